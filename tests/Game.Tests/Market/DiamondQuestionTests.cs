namespace Sixways.Game.Tests.Market;

/// <summary>Diamonds are saved up for weeks: no single press takes them, behind whatever door it is found.</summary>
public sealed class DiamondQuestionTests : IDisposable
{
    private readonly TestGame game = new();

    private static long Diamonds => KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoeverPressesAPriceInDiamondsIsAskedFirst()
    {
        game.Enter(advanced: true, "level 50", "day 16", "give 10000 100000");
        game.Ask(NetProtocol.ON_SOCIETY_APPLY, new() { ["societyId"] = "way" });
        var (pressed, taken) = (0, new SortedSet<string>());
        foreach (var function in Enum.GetValues<WndType>().Distinct().Where(function => GotoFucManager.Instance.IsLevelFull(function)))
        {
            for (var tab = 0; Open(function) is { } screen && tab < Math.Max(1, screen.Object.All<Tab>().Count()); tab++)
            {
                for (var place = 0; Open(function) is { } page; place++)
                {
                    if (page.Object.All<Tab>().ElementAtOrDefault(tab) is { } next)
                        Press(next.Object);
                    if (Prices(page).ElementAtOrDefault(place) is not { } button)
                        break;
                    var (path, price, owned) = (button.Object.Path, button.Price, Diamonds);
                    Press(button.Object);
                    pressed++;
                    if (Diamonds < owned)
                        taken.Add($"{function}: {path} took {price}");
                }
            }
        }
        Assert.True(pressed > 40, $"Only {pressed} prices.");
        Assert.True(taken.Count == 0, string.Join('\n', taken));
    }

    /// <summary>These doors are shut to most: only a week's player has bargains, and only who has a VIP level its gift.</summary>
    [Theory]
    [InlineData("vipController/buyBtn")]
    [InlineData("SevenAchievePanel/list/0/buyBtn")]
    public void SoIsWhoeverPressesOneThatFewCanSee(string button)
    {
        game.Enter(before: ["level 12", "give 10000 9000"]);
        game.Change(static player => player[Sixways.LocalServer.Profile.VipScore] = 9000);
        if (button.StartsWith("vip", StringComparison.Ordinal))
        {
            ShopCtrl.Create(ShopCtrl.VIPDetail);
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
        game.Press("CostConfirmDlg/confirmBtn");
        Assert.True(Diamonds < owned);
    }

    private UIComponent? Open(WndType function)
    {
        game.CloseDownTo<MainCtrl>();
        if (!GotoFucManager.Instance.GotoFunctionOfId(function))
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
