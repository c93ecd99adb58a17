namespace Sixways.Game.Tests.Market;

/// <summary>
/// Diamonds are saved up for weeks: no single press takes them, behind whatever door it is found, and the question says what they are for.
/// </summary>
public sealed class DiamondQuestionTests : IDisposable
{
    private readonly TestGame game = new();

    private static long Diamonds => KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);

    /// <summary>The question has no words but those that stand in for missing ones.</summary>
    private bool IsAskedForNothing => UIManager.Find<CostConfirmDlg>() is { IsClosed: false }
        && game.Player.Text("CostConfirmDlg/content") == LanguageTool.GetText("cost_tip");

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoeverPressesAPriceInDiamondsIsAskedFirst()
    {
        Enter(day: 16);
        game.Ask(NetProtocol.ON_SOCIETY_APPLY, new() { ["societyId"] = "way" });
        var functions = Enum.GetValues<WndType>().Distinct().Where(function => GotoFucManager.Instance.IsLevelFull(function));
        var pressed = PressPrices(functions.Select(function =>
            ($"{function}", (Func<bool>)(() => GotoFucManager.Instance.GotoFunctionOfId(function)))));
        Assert.True(pressed > 40, $"Only {pressed} prices.");
    }

    /// <summary>What comes and goes in the town's upper corner, on the days of different events.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(27)]
    [InlineData(36)]
    public void SoIsWhoeverPressesOneOfAnEvent(int day)
    {
        Enter(day);
        var icons = Catalogue.Marked<ShowsIconAttribute>().Select(found => found.Method);
        var pressed = PressPrices(icons.Select(icon => (icon.DeclaringType!.Name, (Func<bool>)(() =>
        {
            var shown = icon.CreateDelegate<Func<EventIcon?>>()();
            shown?.Open();
            return shown != null;
        }))));
        Assert.True(pressed > 2, $"Only {pressed} prices.");
    }

    /// <summary>
    /// These doors are shut to most: only a week's player has bargains, only who has a VIP level its gift, and only who has no guild founds
    /// one.
    /// </summary>
    [Theory]
    [InlineData("vipController/buyBtn")]
    [InlineData("SevenAchievePanel/list/0/buyBtn")]
    [InlineData("SocietyCreateWnd/createBtn")]
    public void SoIsWhoeverPressesOneThatFewCanSee(string button)
    {
        game.Enter(before: ["level 12", "give 10000 9000"]);
        game.Change(static player => player[Sixways.LocalServer.Profile.VipScore] = 9000);
        if (button.StartsWith("vip", StringComparison.Ordinal))
        {
            ShopCtrl.Create(ShopCtrl.VIPDetail);
        }
        else if (button.StartsWith("Society", StringComparison.Ordinal))
        {
            game.Console("level 20");
            game.CloseDownTo<MainCtrl>();
            SocietyCreateWnd.Create();
            game.Player.Type("SocietyCreateWnd/nameInput", "Late Lunch");
        }
        else
        {
            SevenAchievePanelCtrl.Create();
            game.Settle();
            game.Press("SevenAchievePanel/types/2");
        }
        game.Settle();
        var owned = Diamonds;
        game.Press(button);
        Assert.Equal(owned, Diamonds);
        Assert.False(IsAskedForNothing);
        game.Press("CostConfirmDlg/confirmBtn");
        Assert.True(Diamonds < owned);
    }

    private void Enter(int day) => game.Enter(advanced: true, "level 50", $"day {day}", "give 10000 100000");

    /// <summary>Presses each price on each page behind these doors once, and complains of those that have taken diamonds.</summary>
    private int PressPrices(IEnumerable<(string Name, Func<bool> Open)> doors)
    {
        var (pressed, taken) = (0, new SortedSet<string>());
        foreach (var (name, open) in doors)
        {
            for (var tab = 0; Open(open) is { } screen && tab < Math.Max(1, screen.Object.All<Tab>().Count()); tab++)
            {
                for (var place = 0; Open(open) is { } page; place++)
                {
                    if (page.Object.All<Tab>().ElementAtOrDefault(tab) is { } next)
                        Press(next.Object);
                    if (Prices(page).ElementAtOrDefault(place) is not { } button)
                        break;
                    var (path, price, owned) = (button.Object.Path, button.Price, Diamonds);
                    Press(button.Object);
                    pressed++;
                    if (Diamonds < owned)
                        taken.Add($"{name}: {path} took {price}");
                    if (IsAskedForNothing)
                        taken.Add($"{name}: {path} asks for {price} and doesn't say what for");
                }
            }
        }
        Assert.True(taken.Count == 0, string.Join('\n', taken));
        return pressed;
    }

    private UIComponent? Open(Func<bool> door)
    {
        game.CloseDownTo<MainCtrl>();
        if (!door())
            return null;
        game.AwaitReplies();
        game.Settle();
        return UIManager.GetInstance().PeakUIComponent();
    }

    private void Press(SceneObject button)
    {
        Interface.Click(button);
        game.AwaitReplies();
        game.Settle();
    }

    private static IEnumerable<PriceButton> Prices(UIComponent page) => page.Object.All<PriceButton>()
        .Where(button => button is { ActiveAndEnabled: true, Coin: KnapsackType.Diamond, Price: not "", Grey: false });
}
