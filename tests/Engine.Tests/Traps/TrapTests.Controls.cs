/*
 * Checks the order in which interface controls arrange, draw, tell and take touches. Each method
 * opens a small screen from XML, acts on it by code or through App.Player, and compares what
 * happened. Handlers write to the shared list Heard, so the order of its lines is often the result
 * itself. The methods are private and run only because the Trap attribute lets the other half of
 * this class find them.
 */
namespace Sixways.Engine.Tests.Traps;

public partial class TrapTests
{
    [Trap]
    private void ARefilledGridHasNoGapAndNoOldRow()
    {
        var grid = Open("""<Grid cell="100,50" perLine="1"><Widget name="0"/><Widget name="1"/></Grid>""");
        grid.Get<Grid>()!.Arrange();
        var firstPlace = grid.Child("0")!.Transform.Position;
        // Destroyed rows leave at the end of a frame, and no frame passes here. The grid must
        // therefore skip them when it arranges again, and Find must return the new row although an
        // old one has the same name.
        foreach (var old in grid.Children)
            old.Destroy();
        var row = SceneObject.Create("0", grid);
        grid.Get<Grid>()!.Arrange();
        Assert.Equal((row, firstPlace), (grid.Find("0"), row.Transform.Position));
    }

    [Trap]
    private void AFigureStaysBelowItsListWhileScreensComeAndGo()
    {
        var screen = Open("""
            <Panel depth="1">
              <Widget name="ground"/><Panel id="list" depth="2"><Widget name="row"/></Panel>
              <Model name="figure" recipe="muddle" below="@list"/>
            </Panel>
            """);
        // Intersect keeps the order of its first sequence, so this yields the names as they are
        // drawn, not as they are listed here. IsWithin leaves out what other screens draw.
        string[] Order() =>
            [.. InterfaceOrder.Now.Drawn.Select(entry => entry.Item.Object).Where(o => o.IsWithin(screen)).Select(o => o.Name)
                .Intersect(["ground", "figure", "row"])];
        var other = Open("""<Panel depth="5"><Widget/></Panel>""");
        Assert.Equal(["ground", "figure", "row"], Order());
        other.Destroy();
        screen.Below<Panel>()!.Depth = -3;
        App.Step();
        Assert.Equal(["ground", "figure", "row"], Order());
    }

    [Trap]
    private void MovingAClipByCodeIsTold()
    {
        var chat = Open("""<Probe name="chat"><panel clip="0,0,100,100" clipMoved="Hear(Moved)"/></Probe>""");
        // Opening the panel sets its clip too, but that must not count as a move.
        Assert.DoesNotContain("chat.Moved", Heard);
        chat.Get<Panel>()!.ClipOffset = new(0, 20);
        Assert.Equal("chat.Moved", Heard[^1]);
    }

    [Trap]
    private void AGridSortsNamesAsText()
    {
        // As text "10" comes before "2", while by order the row written first leads. With one row
        // per line and y pointing upwards, the first row is the one with the highest y.
        foreach (var (sort, first) in new[] { ("Name", "10"), ("Order", "2") })
        {
            var grid = Open($"""<Grid sort="{sort}" cell="100,50" perLine="1"><Widget name="2"/><Widget name="10"/></Grid>""");
            grid.Get<Grid>()!.Arrange();
            Assert.Equal(first, grid.Children.MaxBy(row => row.Transform.Position.Y)!.Name);
        }
    }

    [Trap]
    private void RadioTogglesTellOffBeforeOn()
    {
        // The handlers are attached after the screen has opened and still hear "a True", so the
        // starting state is told only in a later frame.
        Open("""
            <Object name="tabs">
              <Toggle name="a" group="1" startsOn="true" touch="50,50"/><Toggle name="b" group="1" at="100,0" touch="50,50"/>
            </Object>
            """).All<Toggle>().ToList().ForEach(toggle => toggle.Changed += on => Heard.Add($"{toggle.Object.Name} {on}"));
        App.Step(2);
        App.Player.Click("tabs/b");
        Assert.Equal(["a True", "a False", "b True"], Heard);
    }

    [Trap]
    private void OnlyRealChangesAreTold()
    {
        var form = Open("""<Object><Slider/><PopupList entries="one,two"/></Object>""");
        var (slider, list) = (form.Below<Slider>()!, form.Below<PopupList>()!);
        slider.Changed += () => Heard.Add("slid");
        list.Changed += () => Heard.Add(list.Value);
        slider.Value = 0.5f;
        slider.Value = 0.5f;
        list.Value = "two";
        list.Value = "two";
        // Clearing is not told itself, but it forgets the value, so choosing "two" once more is a
        // real change.
        list.Clear();
        list.Value = "two";
        Assert.Equal(["slid", "two", "two"], Heard);
    }

    [Trap]
    private void NothingFallsThroughARestingButtonOrAFaintMask()
    {
        var screen = Open("""
            <Probe name="s">
              <Widget size="400,400" touch="true" click="Hear(behind)"/>
              <Widget name="button" size="50,50" touch="true" click="Hear(clicked)"><clickListener coolDown="1"/></Widget>
              <Widget name="mask" size="400,400" touch="true" alpha="0.01" active="false"/>
            </Probe>
            """);
        App.Player.Click("s/button");
        // The second click falls within the button's cool-down of one second. The button must
        // swallow it without passing it on to the widget behind.
        App.Player.Click("s/button");
        App.Step(1, 2);
        screen.Child("mask")!.Active = true;
        // Two seconds have passed, so the button would answer again if the mask did not cover it.
        // A click by name throws when something else lies on top, and the message says what.
        Assert.Contains("s/mask", Assert.Throws<InvalidOperationException>(() => App.Player.Click("s/button")).Message);
        // A click by position does not ask what it hits, so this one lands on the mask and nothing
        // may be heard.
        App.Player.Click(Screen.Size / 2);
        Assert.Equal(["s.clicked"], Heard.Where(line => line is "s.clicked" or "s.behind"));
    }

    [Trap]
    private void AnUpwardDragPicksUpAndASidewaysOneScrolls()
    {
        var screen = Open("""
            <Object name="team">
              <ScrollView name="row" movement="Horizontal">
                <panel clip="0,0,300,120"/>
                <Widget name="hero" touch="true"><dragItem limit="Vertical"/></Widget><Widget at="600,0"/>
              </ScrollView>
              <DragRoot/>
            </Object>
            """);
        var (hero, row) = (screen.Find("hero")!, screen.Below<ScrollView>()!);
        App.Player.Press("team/hero");
        // The item may be dragged only vertically and the list scrolls only sideways, so the
        // direction of the first movement decides which of them gets the drag.
        App.Player.MoveTo(Pointer.Position + new Vector2(0, 200));
        Assert.Same(hero, Assert.Single(DragItem.Carried).Object);
        App.Player.Release();
        App.Step(60);
        // While it is carried an item may leave its list and stop taking touches. All of that must
        // be restored after the release, or the second half of this test could not press it.
        Assert.True(row.Enabled && hero.Get<HitBox>()!.Enabled && hero.Parent == row.Object);

        hero.Transform.Position = default;
        var before = row.Transform.Position.X;
        App.Player.Press("team/hero");
        App.Player.MoveTo(Pointer.Position - new Vector2(100, 0));
        Assert.Empty(DragItem.Carried);
        // Some of the 100 units may be used up before the drag is recognised, so more than 50 is
        // enough.
        Assert.True(row.Transform.Position.X < before - 50);
    }
}
