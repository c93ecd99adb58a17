/*
 * Builds objects from small XML templates and checks what reaches their components. Make turns the
 * text into an object at once, while AddTemplate stores a block under a name, from which Use,
 * Resources.Load and the template check can find it. Sample is the usual target: attributes fill
 * its public fields by name, bind puts parts of the template into them, and its handler turns a
 * call made by the template into a number that the test can read.
 */
namespace Sixways.Engine.Tests.Templates;

public class TemplateTests : EngineTest
{
    [Fact]
    public void ValuesFollowTheMembersType()
    {
        var sample = Make("""
            <Sample number="-3" kind="game" tint="FF000080" named="Ivory" pair="000000,FFFFFF" levels="1, 2,3" other="@b" scale="2">
              <Object id="b" name="b" at="1,2" layer="Hero" active="false"/>
            </Sample>
            """).Get<Sample>()!;
        Assert.Equal((-3, TimeKind.Game, "FF000080", Palette.Ivory), (sample.number, sample.kind, sample.tint.ToString(), sample.named));
        Assert.Equal((Colour.Black, Colour.White), sample.pair);
        Assert.Equal([1, 2, 3], sample.levels);
        Assert.Equal((new Vector3(2, 4, 0), "Hero", false), (sample.other!.Transform.Position, sample.other.Layer, sample.other.Active));
    }

    [Fact]
    public void BoxesCountFromTheUpperLeftOfTheScreenOrTheBoxAbove()
    {
        var top = Make("""
            <Object>
              <Object box="40,60,200,100" name="card">
                <Object at="7,7"><Object name="icon" box="10,10,20,20" touch="true"/></Object>
              </Object>
            </Object>
            """);
        // A box gives left, top, width and height from the upper left corner, while positions
        // count from the middle with y upwards. On the 1280 by 720 screen x is 40 + 100 - 640 =
        // -500 and y is 360 - 60 - 50 = 250.
        Assert.Equal(new(-500, 250, 0), top.Find("card")!.Transform.Position);
        // The card's upper left corner lies at -600,300, so the icon's middle is -600 + 10 + 10 =
        // -580 and 300 - 10 - 10 = 280. The object between them has no box, and its 7,7 must not
        // be added.
        Assert.Equal(new(-580, 280, 0), top.Find("icon")!.Transform.Position);
        Assert.Equal(new(20, 20, 0), top.Find("icon")!.Get<HitBox>()!.Size);
    }

    [Fact]
    public void AUsedBlockKeepsItsOwnBindsAndTakesTheOverrides()
    {
        AddTemplate("Block", """<Sample number="1" text="old"><Probe name="part" bind="probe" note="old"/></Sample>""");
        var outer = Make("""
            <Sample>
              <Use template="Block" bind="rows[]" number="2"><Set path="part" note="new"/><Object name="extra" bind="other"/></Use>
              <Use template="block" bind="rows[2]"/>
            </Sample>
            """).Get<Sample>()!;
        // An empty index appends, so the first block takes place 0. The second asks for place 2,
        // and the array grows to reach it, leaving null at 1. The second block also keeps the
        // template's own number, and finds it by a name in different case.
        Assert.Equal([2, null, 1], outer.rows.Select(row => row?.number));
        Assert.Equal(("new", "old"), (outer.rows[0].probe!.note, outer.rows[2].probe!.note));
        // The part's bind belongs to the block's own Sample, so nothing may leak into the Sample
        // that uses the block.
        Assert.Null(outer.probe);
        Assert.Equal("Block", outer.rows[0].Object.Name);
    }

    [Fact]
    public void ACopyPointsIntoItselfAndKeepsOnlyTheTemplatesHandlers()
    {
        var panel = Make("""
            <Sample id="panel">
              <Sample name="row" bind="rows[]" other="@panel" levels="1"><Probe bind="probe" counted="OnCounted"/></Sample>
            </Sample>
            """).Get<Sample>()!;
        var row = panel.rows[0];
        // This handler is added by code and not by the template, so the copy must not inherit it.
        // If it did, counting on the copy would raise panel.number.
        row.probe!.Counted += _ => panel.number++;
        var copy = row.Object.Copy(panel.Object).Get<Sample>()!;
        copy.probe!.Count(7);
        copy.levels.Add(2);
        Assert.Equal((7, 0, 0), (copy.number, row.number, panel.number));
        // The panel lies outside the copied row, so the reference to it stays as it was, while the
        // handler inside the row now points to the copy.
        Assert.Equal(("row(Clone)", panel.Object), (copy.Object.Name, copy.other));
        Assert.Single(row.levels);
    }

    [Fact]
    public void AClipMovesItsPartsAndCallsItsMethodsBothWays()
    {
        var sample = Make("""
            <Sample>
              <clipPlayer playOnActivated="true">
                <clip name="open">
                  <track path="door" set="at" keys="0: 0,0; 1: 10,0"/>
                  <event at="0.5" call="OnCounted(5)"/><event at="end" call="OnCounted(9)"/>
                </clip>
              </clipPlayer>
              <Object name="door"/>
            </Sample>
            """).Get<Sample>()!;
        var door = sample.Object.Child("door")!.Transform;
        // One frame of 0.75 seconds brings the door to 7.5 of 10 and passes the event at 0.5. The
        // next frame would reach 1.5 seconds, but the clip stops at its last key and fires its end
        // event.
        App.Step(1, 0.75f);
        Assert.Equal((7.5f, 5), (door.Position.X, sample.number));
        App.Step(1, 0.75f);
        Assert.Equal((10, 9), (door.Position.X, sample.number));
        // Played backwards from the end, the clip passes the event at 0.5 on its way to the first
        // key, so 5 is the last number written.
        sample.Object.Get<ClipPlayer>()!.Play("open", -1);
        App.Step(1, 2);
        Assert.Equal((0, 5), (door.Position.X, sample.number));
    }

    [Theory]
    [InlineData("<Smaple/>", "no component 'Smaple'")]
    [InlineData("<Sample numbr='1'/>", "no attribute 'numbr'")]
    [InlineData("<Sample number='many'/>", "'many' is no Int32")]
    [InlineData("<Sample other='@nobody'/>", "no id '@nobody'")]
    [InlineData("<Sample block='Nothing'/>", "no Template 'Nothing'")]
    [InlineData("<Object bind='nothing'/>", "a field 'nothing'")]
    [InlineData("<Object bind='probe'/>", "wants a Probe")]
    [InlineData("<Object bind='other'/><Object bind='other'/>", "bound twice")]
    [InlineData("<Probe counted='OnNothing'/>", "fits 'OnNothing'")]
    [InlineData("<Probe counted='OnCounted(x)'/>", "fits 'OnCounted(x)'")]
    [InlineData("<Use template='Faulty'/>", "uses itself")]
    [InlineData("<Object layer='Attic'/>", "no layer 'Attic'")]
    [InlineData("<Object box='1,2,3'/>", "is no Box")]
    [InlineData("<Object><clip name='c'><track path='x' set='at' keys='0: 0'/></clip></Object>", "no part 'x'")]
    public void AFaultIsNamedWithItsLineAndTheRestIsStillMade(string line, string message)
    {
        AddTemplate("Faulty", $"<Sample number='4'>\n{line}\n</Sample>");
        var fault = Assert.Single(Engine.Templates.Check(ContentFolder));
        Assert.Contains(message, fault.Message);
        Assert.Equal(("Faulty.xml", 2), (Path.GetFileName(fault.File), fault.Line));
        // The outer Sample must still receive its number, although something inside it failed.
        // Creating the template reports the fault again, this time as a logged error, which
        // ExpectError accounts for.
        Assert.Equal(4, Resources.Load<Template>("Faulty")!.Create().Get<Sample>()!.number);
        ExpectError(message);
    }
}

public sealed class Sample : Component
{
    public int number;
    public string text = "";
    public TimeKind kind;
    public Colour tint;
    public Colour named;
    public (Colour, Colour)? pair;
    public List<int> levels = [];
    public Template? block;
    public SceneObject? other;
    public Probe? probe;
    public Sample[] rows = [];

    /// <summary>
    /// Templates reach this private method by name, either with the number that Probe passes on or
    /// with one written in brackets, as in OnCounted(5).
    /// </summary>
    private void OnCounted(int count) => number = count;
}
