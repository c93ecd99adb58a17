/*
 * Checks the draw list that is painted from a screen: what is left out, which rectangles a sprite
 * becomes, how much is drawn together, and in what order. Each test shows some XML, calls Paint
 * and looks at the batches, each of which counts as a draw call. The last test paints into the
 * same list repeatedly to measure memory.
 */
namespace Sixways.Engine.Tests.Controls;

public class PaintingTests : ControlTest
{
    /// <summary>
    /// The undrawn cases are a sprite without a picture, an empty fill, an alpha of 0 that reaches
    /// through an inner panel, and a label outside the clip of the panel around its own.
    /// </summary>
    [Theory]
    [InlineData("<Sprite spriteName='ground_card'/>", true)]
    [InlineData("<Label text='勇'/>", true)]
    [InlineData("<Sprite spriteName='null'/>", false)]
    [InlineData("<Sprite spriteName='bar_jade' fill='0'/>", false)]
    [InlineData("<Widget alpha='0'><Panel><Label text='a'/></Panel></Widget>", false)]
    [InlineData("<Panel clip='0,0,100,100'><Panel><Label at='300,0' text='a'/></Panel></Panel>", false)]
    public void OnlyWhatCanBeSeenIsDrawn(string xml, bool drawn)
    {
        Show(xml);
        Assert.Equal(drawn, Paint().Batches.Count > 0);
    }

    /// <summary>"white" is 4 pixels wide and high.</summary>
    [Theory]
    [InlineData("Tiled", "10,4", "0>4 4>8 8>10")]
    [InlineData("Mirrored", "10,4", "0>5 10>5")]
    [InlineData("Quarter", "10,4", "0>5 10>5 0>5 10>5")]
    public void TilesAndMirroredHalvesCoverTheRectangle(string type, string size, string spans)
    {
        Show($"<Sprite spriteName='white' type='{type}' box='0,0,{size}'/>");
        // Four vertices make a rectangle, and corners 0 and 2 lie opposite each other, so a
        // mirrored half shows as a span that runs backwards, 10>5.
        var quads = Assert.Single(Paint().Batches).Vertices.ToArray().Chunk(4).ToList();
        Assert.Equal(spans, string.Join(' ', quads.Select(corners => $"{corners[0].Position.X}>{corners[2].Position.X}")));
        // The areas must add up to 40, which together with the spans rules out gaps and overlaps;
        // the four quarters are 5 × 2 each.
        Assert.Equal(10 * 4, quads.Select(corners => Vector2.Abs(corners[2].Position - corners[0].Position)).Sum(side => side.X * side.Y));
    }

    [Theory]
    [InlineData(108, 2)]
    [InlineData(80, 12)]
    public void ANeighboursShadowCostsNoDrawCallButWhatCoversAWordStaysAboveIt(int step, int calls)
    {
        // Cards 100 wide at steps of 108 do not touch, so all cards go into one call and all
        // labels into another. At steps of 80 each card covers the end of its neighbour's label,
        // so card and label must alternate: 6 × 2 calls.
        var cards = Enumerable.Range(0, 6).Select(i =>
            $"<Sprite spriteName='ground_card' box='{100 + i * step},100,100,100'><Label text='88' pivot='Right' at='50,0'/></Sprite>");
        Show($"<Object>{string.Concat(cards)}</Object>");
        Assert.Equal(calls, Paint().Batches.Count);
    }

    [Fact]
    public void AMeshStaysAtItsPlaceWhenItsPanelChangesDepth()
    {
        var screen = Show("""
            <Object>
              <Panel depth='1'><Sprite spriteName='ground_card'/></Panel>
              <Panel name='list' id='list' depth='2'><Sprite spriteName='ground_card'/></Panel>
              <MeshRenderer below='@list'/>
            </Object>
            """);
        // The mesh comes right below the list: first after the other panel, then, once the list
        // has sunk to depth 0, before everything.
        Assert.Equal(1, Paint().Batches.FindIndex(batch => batch.Meshes.Count > 0));
        screen.Find("list")!.Get<Panel>()!.Depth = 0;
        Assert.Equal(0, Paint().Batches.FindIndex(batch => batch.Meshes.Count > 0));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void AStillOrScrollingScreenAllocatesNothing(float scroll)
    {
        var view = Show("""
            <ScrollView size='300,300'>
              <Sprite spriteName='ground_card' touch='true'><pressLook/><Label style='Title' anchors='0,0,1,1' text='Bag xx|'/></Sprite>
              <Widget at='0,-900'/>
            </ScrollView>
            """).Get<ScrollView>()!;
        Point(0, 0, down: false);
        // Painting once beforehand lets the list grow to its size, since it is used again below.
        var list = Paint();
        // The least of five rounds is taken, so that a single allocation on first use does not
        // fail the test, but one in each frame does.
        Assert.Equal(0, Enumerable.Range(0, 5).Min(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            view.MoveBy(new(0, scroll, 0));
            App.Step();
            Paint(list);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }));
    }
}
