/*
 * Checks the bar on top of the full screens: its help, its close mark, the stocks it lists, and
 * the way back to the town. Navigation opens screens by their function, Top reads which one is
 * uppermost, and clicks go to places measured on the bar. All tests share the start in an advanced
 * game. Within a test the state carries on, so the long walk closes down to MainCtrl before it
 * opens the next function.
 */
namespace Sixways.Game.Tests.Ui;

public sealed class TitleBarTests : IDisposable
{
    /// <summary>
    /// Bounds for the space left above and below a help text in its frame. A text 300 high, for
    /// example, needs a frame between 380 and 480 high.
    /// </summary>
    private const int LeastRim = 40, WidestRim = 90;

    private readonly TestGame game = new TestGame().Enter(advanced: true);

    private static GotoFucManager Navigation => GotoFucManager.Instance;

    private static UIComponent Top => UIManager.GetInstance().PeakUIComponent()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void EveryFullScreenExplainsItselfAndADoubleClickLeadsNoFurtherThanTheTown()
    {
        // Nobody leaves the first wish without having wished.
        game.Ask(NetProtocol.SAVE_DESIRE_CHOICE, new() { ["item"] = 1 });
        var explained = 0;
        foreach (var function in Tables.Load<GameConfigFunction>().Root.Where(row => Navigation.IsLevelFull(row.Id)))
        {
            game.CloseDownTo<MainCtrl>();
            Navigation.GotoFunctionOfId(function.Id);
            // Functions that open something other than a full screen, or leave the town on top,
            // are passed over.
            if (Top is not { isWndPanel: true, isBasePanel: false } screen)
                continue;
            game.Settle();
            var bar = $"{screen.Object.Name}/WndPanel";
            // The pattern also fails where TopGap is null, so a full screen must have a gap, and
            // one with some width.
            Assert.True(screen.TopGap is var (left, right) && left < right, function.Desc);
            var help = Navigation.GetFunctionConfigOfId((int)screen.wndType)!.HelpDesc;
            // A help button that is missing counts the same as an inactive one.
            Assert.Equal(help != "", Interface.Find($"{bar}/help") is { ActiveInTree: true });
            if (help != "")
            {
                game.Player.Click($"{bar}/help");
                var words = Assert.IsType<HelpController>(Top).Object.Find("desc")!.Get<Label>()!;
                Assert.Equal(LanguageTool.GetText(help), words.Text);
                // Whatever it says fills its window.
                Assert.InRange((Top.Object.Below<DialogFrame>()!.Height - words.TextSize.Y) / 2, LeastRim, WidestRim);
                Top.End();
                game.Settle();
                explained++;
            }
            // Many click twice, quickly or not; the second click must not open what lies below the mark, such as the shop.
            var mark = game.Player.PointOf($"{bar}/close");
            // The place was measured before the first click, since the bar may be gone by the
            // second. All three clicks go to that same point.
            game.Player.Click(mark);
            game.Player.Click(mark);
            // Nine steps of 0.1 second part the quick double click from a late third one.
            game.App.Step(9, .1f);
            game.Player.Click(mark);
            Assert.Equal(Layers.UI, Assert.IsType<MainCtrl>(Top).Object.Layer);
        }
        // Guards against a walk that met no help text and so checked none.
        Assert.NotEqual(0, explained);
    }

    [Fact]
    public void WhoeverClosesPageAfterPageComesHomeAndNoFurther()
    {
        KnapsackController.Create(BagType.All);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
        game.Settle();
        var mark = game.Player.PointOf($"{Top.Object.Name}/WndPanel/close");
        // Two pages lie over the town. The first click uncovers the bag, the second the town, and
        // the third must change nothing.
        foreach (var isHome in (bool[])[false, true, true])
        {
            game.Player.Click(mark);
            Assert.Equal(isHome, Top is MainCtrl);
            game.App.Step(7, .1f);
        }

        Lasting<Main>.Instance.Enabled = true;
        KnapsackController.Create(BagType.All);
        game.Settle();
        game.Player.Strike(Key.Escape);
        game.Settle();
        Assert.IsType<MainCtrl>(Top);
        // The first Escape closed the page; with the town alone, the second one brings up a
        // question.
        game.Player.Strike(Key.Escape);
        game.Settle();
        Assert.IsType<ConfirmDlg>(Top);
    }

    [Fact]
    public void AddedStocksFollowThoseOfTheRowAndDoNotPileUp()
    {
        var bag = KnapsackController.Create(BagType.All);

        bag.AddCostInfo(10012, 10013);
        bag.AddCostInfo(10011);

        var shown = bag.Object.Child("WndPanel")!.All<ConsumablesCtrl>().Select(cell => int.Parse(cell.Object.Name));
        // The second call replaces what the first had added: 10012 and 10013 are gone, and 10011
        // follows the costs of the row.
        Assert.Equal([.. Navigation.GetFunctionConfigOfId((int)WndType.Knapsack)!.WndCost, 10011], shown);
    }

    [Fact]
    public void StoredPagesOpenInTheirOrderWhenTheTownIsEnteredAndOnlyThatOnce()
    {
        Navigation.SetOpenPanel([new((int)WndType.Knapsack), new((int)WndType.BuyCoin)]);

        // The tutorial waits for the town alone.
        BaseGuideDataManager.Instance.SetCurStepData(new() { StartData = { new KeyValEntity { Key = "key", Value = "MainMenuPanel" } } });
        EnterTown();
        // While the tutorial step waits for the main menu, the stored pages are held back but not
        // lost, as the next entry shows.
        Assert.IsType<MainCtrl>(Top);
        BaseGuideDataManager.Instance.SetCurStepData(null);

        EnterTown();
        Assert.IsType<BuyCoinDlgCtrl>(Top);
        // The bag was stored first, so it lies below the page that was stored after it.
        Assert.IsType<KnapsackController>(UIManager.GetInstance().GetUIComponentByIndex(1));
        EnterTown();

        Assert.IsType<MainCtrl>(Top);
    }

    private void EnterTown()
    {
        MainScene.Load();
        game.AwaitScene();
        game.Settle();
    }
}
