/*
 * Checks scrolling by drag, fling, wheel and spring, and the pages, endless rows and nested lists
 * built on it. Most tests take a view from List, feed the pointer through the helpers of
 * ControlTest, run frames until the motion has settled, and compare places. The view's own object
 * moves: its Y grows as later rows come up.
 */
namespace Sixways.Engine.Tests.Controls;

public class ScrollTests : ControlTest
{
    /// <summary>A view 300 high with rows 100 apart; between two rows is a gap of 10.</summary>
    private ScrollView List(int rows, string onRows = "")
    {
        var all = string.Concat(Enumerable.Repeat("<Widget size='200,90' touch='true'/>", rows));
        return Show($"<ScrollView size='200,300'><Grid at='0,95' perLine='1'>{onRows}{all}</Grid></ScrollView>").Get<ScrollView>()!;
    }

    private static float YOf(ScrollView view) => PlaceOf(view.Object).Y;

    /// <summary>
    /// A list can scroll by its rows × 100 less the 300 of the view: four rows end at 100 however
    /// far they are pulled, and two do not scroll at all. A press at 45 hits the gap between rows
    /// and must drag as well.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 80, 80)]
    [InlineData(10, 45, 80, 80)]
    [InlineData(10, 0, -120, 0)]
    [InlineData(4, 0, 340, 100)]
    [InlineData(2, 0, 80, 0)]
    public void ADragScrollsAndTheViewEndsInsideItsContent(int rows, float from, float by, float ends)
    {
        var view = List(rows);
        Drag(new(0, from), new(7, from + by));
        Assert.Equal(new Vector2(0, ends), PlaceOf(view.Object));
        // The clip moves against the object, so the window stays in place while the content runs
        // through it.
        Assert.Equal(-ends, view.Panel.ClipOffset.Y, tolerance: .01);
    }

    [Fact]
    public void AFlungListFliesOnAndThePressThatStopsItChoosesNothing()
    {
        var view = List(50);
        var (clicks, stops) = (0, 0);
        view.Stopped += () => stops++;
        foreach (var row in view.Object.All<HitBox>())
        {
            // Closes the gaps between the rows, so that a tap hits one wherever the list happens
            // to be.
            row.Size = new(200, 100, 0);
            ClickListener.Of(row.Object).SetClick(_ => clicks++);
        }
        // Letting go without a rest keeps the speed, so the list goes well beyond the 200 that it
        // was pulled.
        Pull(new(0, -100), new(0, 100));
        Point(0, 100, down: false);
        App.Step(5);
        Assert.True(YOf(view) > 250);
        Tap(0, 0);
        App.Step(30);
        // The first tap only stops the flight; the same tap on the resting list then counts as a
        // click.
        Assert.Equal((0, 1), (clicks, stops));
        Tap(0, 0);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void TheWheelStopsAtTheEndAndAShorterListComesBack()
    {
        var view = List(6);
        Point(0, 0, down: false, wheel: -20);
        for (var frame = 0; frame < 60; frame++)
        {
            App.Step();
            // Looks at each frame, because a wheel turn may not overshoot the end even for a
            // moment.
            Assert.InRange(YOf(view), 0, 300);
        }
        Assert.Equal(300, YOf(view));
        var grid = view.Object.Below<Grid>()!;
        // Five rows leave only 200 to scroll, so the view must come back by itself from 300.
        grid.Items[0].Destroy();
        grid.Arrange();
        App.Step(60);
        Assert.Equal(200, YOf(view));
        view.Reset();
        Assert.Equal(0, YOf(view));
    }

    [Fact]
    public void ACoveredListHearsNoWheel()
    {
        var view = List(10);
        Show("<Widget size='1280,720' touch='true'><panel depth='5'/></Widget>");
        Point(0, 0, down: false, wheel: -1);
        App.Step(30);
        Assert.Equal(0, YOf(view));
    }

    [Fact]
    public void ASpringKeepsItsPaceAndItsLimits()
    {
        var view = List(10);
        var arrived = 0;
        view.SetLimits(view.Object.Name, up: 500, down: 0, left: 0, right: 0);
        view.SpringTo(new(0, 900, 0), strength: 2, () => arrived++);
        App.Step(30);
        // Thirty frames are half a second, which times the strength of 2 gives the exponent 1. The
        // curve already aims at the limit of 500, not at 900, and has reached about 316.
        Assert.Equal(500 * (1 - MathF.Exp(-1)), YOf(view), tolerance: .1);
        App.Step(300);
        Assert.Equal((500, 1), (YOf(view), arrived));
    }

    /// <summary>
    /// With nextPage at 30, a drag of 20 falls back and one of 40 turns a page, though the old page
    /// is still nearer. A drag of 190 goes to the nearest page, the second.
    /// </summary>
    [Theory]
    [InlineData(20, 0)]
    [InlineData(40, 1)]
    [InlineData(190, 2)]
    public void PagesSnapAndALongEnoughDragTurnsOne(float by, int page)
    {
        var view = List(5, "<centreOnChild nextPage='30'/>");
        var pager = view.Object.Below<CentreOnChild>()!;
        pager.CentreOn(pager.Object.Children[0]);
        App.Step(120);
        Drag(new(0, 0), new(0, by));
        Assert.Same(pager.Object.Children[page], pager.Centred);
        Assert.Equal(0, pager.Centred!.Transform.Position.Y, tolerance: .01);
    }

    [Fact]
    public void FiveRowsServeAThousandEntries()
    {
        var view = List(5, "<wrapContent minIndex='-999'/>");
        var wrap = view.Object.Below<WrapContent>()!;
        // Indices fall on the way down, so the sign is turned and the lowest, -999, shows as
        // "999".
        wrap.FillItem = (row, _, index) => row.Name = $"{-index}";
        wrap.ResetPlaces();
        view.MoveBy(new(0, 50000, 0));
        // Rows are 100 apart, so moving by 50000 brings entry 500 to the place of the first row.
        Assert.Equal("500", NameAt(0, 95));
        Point(0, 0, down: false, wheel: -1000);
        App.Step(120);
        Assert.Equal("999", NameAt(0, -105));
        view.Reset();
        Assert.Equal("0", NameAt(0, 95));
    }

    [Fact]
    public void ARowInsideAListTakesSidewaysDragsAndLeavesTheOthersAndTheWheelToTheList()
    {
        var list = Show("""
            <ScrollView size='200,300'>
              <ScrollView name='row' size='200,280' movement='Horizontal'>
                <panel depth='1'/><Widget size='200,280' touch='true'/><Widget at='600,0'/>
              </ScrollView>
              <Widget at='0,-900'/>
            </ScrollView>
            """);
        var row = list.Child("row")!;
        Drag(new(0, 0), new(-60, 5));
        // The main direction of a drag decides who takes it, and the small part across is dropped,
        // so only one of the two moves.
        Assert.Equal((new Vector2(-60, 0), Vector2.Zero), (PlaceOf(row), PlaceOf(list)));
        Drag(new(0, 0), new(5, 40));
        Assert.Equal((new Vector2(-60, 0), new Vector2(0, 40)), (PlaceOf(row), PlaceOf(list)));
        // The row now reaches up to 180, but the list around it ends at 150, and what is clipped
        // away must not be hit.
        Assert.Null(NameAt(0, 160));
        Point(0, 0, down: false, wheel: -1);
        App.Step(120);
        Assert.Equal((new Vector2(-60, 0), new Vector2(0, 150)), (PlaceOf(row), PlaceOf(list)));
    }
}
