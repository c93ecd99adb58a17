/*
 * Checks the scrolling lists, tabs, pagers and lazy scrollers against a running TestGame without a
 * login. Most list tests go through Open, which builds a 400 by 400 list with cells of 100 from
 * markup, and Fill, which gives it the numbers from 0 up as data. A row's text is therefore its
 * own index, and a test can tell from it whether a reused copy shows the right data in the right
 * place. xUnit builds a new instance for each case, so no two cases share a game.
 */
namespace Sixways.Game.Tests.Ui;

public sealed class ListTests : IDisposable
{
    private readonly TestGame game = new TestGame().WithoutLogin();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The copies are the lines that fit into the view and one more, times perLine: 400 / 100 + 1 =
    /// 5 lines, so 5, 20 and 15.
    /// </summary>
    [Theory]
    [InlineData("Vertical", 1, 5)]
    [InlineData("Vertical", 4, 20)]
    [InlineData("Horizontal", 3, 15)]
    public void WhereverItIsScrolledAFewCopiesShowTheRightDataInTheRightPlaces(string movement, int perLine, int copies)
    {
        var list = Open($"""movement="{movement}" perLine="{perLine}" """, 4999);
        foreach (var amount in new[] { 0, .5f, .4997f, 1, .2f })
        {
            list.ScrollView.SetAmount(amount, amount);
            // Hidden buttons are counted too, and one of them is the template the rows are copied
            // from, hence the minus one.
            Assert.Equal(copies, list.Object.All<Button>(hidden: true).Count - 1);
            Assert.All(list.Rows, row =>
            {
                var (line, place) = Math.DivRem(int.Parse(row.Get<Button>()!.Text), perLine);
                Assert.Equal(movement == "Vertical" ? new(place, -line, 0) : new(line, -place, 0), row.Transform.LocalPosition / 100);
            });
            // Rows are named after their data index, not their copy. Amount .4997 of the last
            // index 4998 gives row 2497, which must then be within reach of a click.
            game.Player.Click($"Sheet/rows/{(int)(amount * 4998)}");
        }
    }

    [Fact]
    public void TabsThatFillTheirRowDoSoWhenOneIsHidden()
    {
        var tabs = SceneObject.Create("tabs", Interface.EnsureRoot()).Add<SubTabs>();
        tabs.Size = new(428, 38);
        foreach (var text in (string[])["Heroes", "Gear", "Artifacts"])
            tabs.Add(text);
        tabs.Show(2, false);
        game.App.Step();
        // Two tabs of 210 take 420 of the 428, and three of 142 take 426. The widths are read
        // after a step in both cases.
        Assert.Equal([210, 210], tabs.Tabs.Take(2).Select(tab => tab.Width));
        tabs.Show(1, false);
        game.App.Step();
        Assert.Equal(142, tabs[0].Width);
    }

    [Fact]
    public void ARedrawKeepsThePlaceAndAShorterListNeverAsksBeyondItsData()
    {
        var list = Open("""perLine="4" """, 400);
        list.RepositionNow(200);
        // One more item must not throw the list back to its start: row 200 can still be clicked.
        Fill(list, 401);
        game.Settle();
        game.Player.Click("Sheet/rows/200");

        // The list still stands near row 200 here, far beyond the six items left, so it has to
        // come back to row 0 without asking for data past number 5.
        Fill(list, 6);
        game.Player.Click("Sheet/rows/0");
        Assert.Equal(["0", "1", "2", "3", "4", "5"], list.Rows.Select(row => row.Get<Button>()!.Text));
        Assert.False(list.empty!.Active);

        Fill(list, 0);
        Assert.Empty(game.Player.Texts("Sheet/rows"));
        Assert.True(list.empty.Active);
    }

    [Fact]
    public void RowsFlyInOneAfterAnotherAndEndInTheirPlaces()
    {
        var list = Open("", 3, """<uiListItemAnim isTweenAlpha="true"/>""");
        var finished = 0;
        list.Object.Get<UIListItemAnim>()!.SetFinishDel(() => finished++);
        game.App.Step(6, .03f);
        var ways = list.Rows.Select(row => row.Transform.LocalPosition.X).ToList();
        // After .18 seconds the later rows are still further to the right than the earlier ones,
        // and the finish callback has not run.
        Assert.True(ways[0] < ways[1] && ways[1] < ways[2] && finished == 0);

        game.Settle();
        Assert.Equal([new(0, 0, 0), new(0, -100, 0), new(0, -200, 0)], list.Rows.Select(row => row.Transform.LocalPosition));
        // The callback runs once for the whole list, not once a row, and no tween stays behind on
        // the rows.
        Assert.Equal((1, 0), (finished, list.Object.All<Tween>().Count));
    }

    /// <summary>Pages that open again after a battle cover one another within a frame, and guides wait for each to be complete.</summary>
    [Fact]
    public void AListThatIsCoveredBeforeItsRowsFlyIsCompleteAllTheSame()
    {
        var list = Open("", 3, "<uiListItemAnim/>");
        var finished = 0;
        list.Object.Get<UIListItemAnim>()!.SetFinishDel(() => finished++);
        game.App.Step();
        // Hidden after a single frame, the list can't play its animation out, yet the callback
        // must still come once and the panel must end fully opaque.
        list.Object.Active = false;
        game.Settle();
        Assert.Equal((1, 1), (finished, list.ScrollView.Panel.Alpha));
    }

    /// <summary>
    /// The limit is nextPage, 100. A drag of 130 turns the page although it is less than half of
    /// the 400 wide page, so the nearest page is not what decides.
    /// </summary>
    [Theory]
    [InlineData(40, "first")]
    [InlineData(130, "second")]
    public void APageTurnsOnlyAfterALongEnoughDrag(float way, string page)
    {
        var pages = TestTemplate.Sheet("""
            <ScrollView size="400,300" movement="Horizontal">
              <Grid cell="400,300">
                <uiCenteronChildEx nextPage="100"/><Window name="first" size="400,300"/><Window name="second" size="400,300"/>
              </Grid>
            </ScrollView>
            """).Below<UICenteronChildEx>()!;
        game.Settle();
        game.Player.Drag(Screen.Size / 2, Screen.Size / 2 - new Vector2(way, 0));
        Assert.Equal(page, pages.Centred!.Name);
    }

    /// <summary>
    /// The view is 102 long, so 510 moves it by exactly five lengths and 560 by about five and a
    /// half, which is enough to drop item 4.
    /// </summary>
    [Theory]
    [InlineData("Vertical", 0, 510, "0 4 5 6 7 99")]
    [InlineData("Vertical", 0, 560, "0 5 6 7 99")]
    [InlineData("Horizontal", -560, 0, "0 5 6 7 8 99")]
    public void ALazyScrollerKeepsItsEndsAndWhatIsNearTheView(string movement, float x, float y, string kept)
    {
        var scroller = TestTemplate.Sheet($"""
            <ScrollView id="view" size="102,102" movement="{movement}">
              <UIInfiniteScroller panel="@view" itemTemplate="@item" arrangement="{movement}"/>
            </ScrollView>
            <Window id="item" size="102,102" active="false"><uiInfiniteItem/></Window>
            """).Below<UIInfiniteScroller>()!;
        string Kept() => string.Join(' ', scroller.Object.All<UIInfiniteItem>().Select(item => item.index).Order());
        scroller.Reposition();
        // Straight after Reposition only the two ends exist; the items near the view come while
        // the game settles.
        Assert.Equal("0 99", Kept());
        game.Settle();

        List<int> gone = [];
        scroller.onDragDelItemEventHandler = (_, index) => gone.Add(index);
        scroller.panel.Get<ScrollView>()!.MoveBy(new(x, y, 0));
        game.Settle();
        Assert.Equal(kept, Kept());
        // Items 1 and 2 had been made near the start and are reported once each as they go. The
        // ends are not reported, as they stay until Clear.
        Assert.Equal([1, 2], gone);

        scroller.Clear();
        game.Settle();
        Assert.Equal("", Kept());
    }

    /// <summary>
    /// Four rows fill the view. Three leave nothing on either side, twenty go on after it, row 8
    /// has rows on both sides, and row 19 is the last. No frame passes in between, so the marks
    /// must be right as soon as Show or RepositionNow returns.
    /// </summary>
    [Fact]
    public void AListTellsOnWhichSideItGoesOn()
    {
        var list = Open("", 3);
        Assert.Equal((false, false), Ends());
        Fill(list, 20);
        Assert.Equal((false, true), Ends());
        list.RepositionNow(8);
        Assert.Equal((true, true), Ends());
        list.RepositionNow(19);
        Assert.Equal((true, false), Ends());

        (bool, bool) Ends() => (IsShown("before"), IsShown("after"));
        bool IsShown(string end) => list.Object.Find($"ends/{end}") is { ActiveInTree: true };
    }

    /// <summary>
    /// Row 8 is approached once from above and once from below, so that it would come to rest at
    /// either end of the view.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(19)]
    public void ARowThatIsSoughtStandsClearOfTheDarkAtBothEnds(int before)
    {
        const int sought = 8;
        var list = Open("", 20);
        list.RepositionNow(before);
        list.RepositionNow(sought);
        var fromMiddle = MathF.Abs(list.GetItemObj(sought)!.Transform.Position.Y - list.Transform.Position.Y);
        // 45 is half the height of the row's button and 200 half that of the list. The far edge of
        // the button must stay 40 short of the list's end, so its middle may lie at most 115 from
        // the list's.
        Assert.InRange(fromMiddle + 45, 0, 200 - 40);
    }

    /// <summary>
    /// The first list comes within 10 of the window's edges, and its shade is 24 narrower than its
    /// 380. The second keeps 20 away and has its full 360.
    /// </summary>
    [Theory]
    [InlineData("10,10,380,380", 356)] // into the corner
    [InlineData("20,20,360,360", 360)] // clear of it
    public void TheDarkAtAListsEndLeavesTheWindowsCornersFree(string box, int width)
    {
        var list = TestTemplate.Sheet($"""
            <Window box="100,50,400,400"><UIEndlessList box="{box}" cell="100,100"><Button box="5,5,90,90"/></UIEndlessList></Window>
            """).Below<UIEndlessList>()!;
        Fill(list, 20);
        Assert.Equal(width, list.Object.Find("ends/after/shade")!.Get<Sprite>()!.Width);
    }

    /// <summary>
    /// Its rows may come only after it has opened. What is said of an empty list stands in the middle of what is left of it.
    /// </summary>
    [Theory]
    [InlineData("DialogFrame", true, "", 0)]
    [InlineData("DialogFrame", true, "<SubTabs box='50,5,400,40'/>", 1)] // its tabs stay under the hand
    [InlineData("Window", false, "", 1)] // it stands beside others
    public void AWindowGrowsWithItsListAndKeepsItBelowTheTitle(string kind, bool isWithMask, string tabs, float hangs)
    {
        var frame = TestTemplate.Sheet($"""
            <{kind} box="100,50,500,600">
              {tabs}
              <UIEndlessList box="50,50,400,500" cell="100,100" empty="@none" endsWindow="true"><Button box="5,5,90,90"/></UIEndlessList>
              <EmptyState id="none" name="none" box="50,200,400,200"/>
              <Button name="inItsPlace" box="50,380,400,40"/>
              <Button name="below" box="50,555,400,40"/>
            </{kind}>
            """).Below<UIEndlessList>()!.Object.Parent!.Get<Block>()!;
        frame.Object.Above<UIComponent>()!.isWithMask = isWithMask;
        var list = frame.Object.Below<UIEndlessList>()!;
        var middleOfAll = frame.Transform.LocalPosition.Y;
        // The window is 100 higher than its rows: 3 rows give 400. Nine would need 1000 but stop
        // at the 600 it was laid out with, and none leaves 300, room for the 200 high EmptyState.
        // One row after nine shows that it shrinks again.
        foreach (var (rows, height, middle) in new[] { (0, 300, 150), (3, 400, 200), (9, 600, 300), (1, 200, 100) })
        {
            Fill(list, rows);
            Assert.Equal(
                (height, 300, middle, 25),
                (frame.Height, FromTop(list.Object), FromTop(list.empty!), frame.Height - FromTop(frame.Object.Child("below")!)));
            // This button is laid out against the top, 380 + 20, and stays there, while the one
            // called below keeps its 25 from the bottom edge.
            Assert.Equal(400, FromTop(frame.Object.Child("inItsPlace")!));
            // With hangs 1 the top edge stays where it was, so the middle rises by half of what
            // the height lost: 150 at a height of 300. With 0 the middle itself stays.
            Assert.Equal(middleOfAll + hangs * (600 - height) / 2, frame.Transform.LocalPosition.Y);
        }

        // A child's position is measured from the middle of the frame with y upwards, so this
        // turns it into a distance from the top edge.
        float FromTop(SceneObject child) => frame.Height / 2f - child.Transform.LocalPosition.Y;
    }

    [Fact]
    public void WhatAnEmptyPageSaysCanBeReadInNarrowOnes()
    {
        var caption = TestTemplate.Sheet("<EmptyState box='0,0,328,170' key='artifact_curr_level_full'/>")
            .Below<EmptyState>()!.Object.Child("caption")!.Get<Label>()!;
        // The caption has to fit into the 328 of its box without its font falling below 18.
        Assert.InRange(caption.FontSize, 18, 24);
        Assert.InRange(caption.Width, 1, 328);
    }

    /// <summary>
    /// Attributes go into the list's own tag, and extra goes in ahead of the row template. The list
    /// is filled at once, but no frame has passed when it is returned, so a test that needs one has
    /// to step.
    /// </summary>
    private static UIEndlessList Open(string attributes, int count, string extra = "")
    {
        var list = TestTemplate.Sheet($"""
            <UIEndlessList box="100,100,400,400" cell="100,100" empty="@none" {attributes}>{extra}<Button box="5,5,90,90"/></UIEndlessList>
            <EmptyState id="none"/>
            """).Below<UIEndlessList>()!;
        Fill(list, count);
        return list;
    }

    private static void Fill(UIEndlessList list, int count) =>
        list.Show([.. Enumerable.Range(0, count)], (Button row, int number) => row.Text = $"{number}");
}
