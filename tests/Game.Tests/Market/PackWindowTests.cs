using Sixways.LocalServer;

namespace Sixways.Game.Tests.Market;

public sealed class PackWindowTests : IDisposable
{
    private const float Patience = 10;

    private readonly TestGame game = new();

    private static PrivilegeGiftMgr Packs => PrivilegeGiftMgr.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ThePackOfALevelComesWithTheLevelAndShowsItselfOnce()
    {
        game.Enter(before: "level 9");
        Assert.False(Packs.HaveGift());
        game.Console("level 10");
        game.App.Until(() => Packs.GetLevelMinGiftInfo() != null, Patience);
        game.AwaitReplies();
        CloseTop<PlayerLevelUpController>();
        game.App.Until(() => UIManager.Find<PrivilegeGiftCtrl>() != null, Patience);
        Assert.Contains("Besh Sells a Map", game.Player.Texts("PrivilegeGiftPanel"));
        CloseTop<PrivilegeGiftCtrl>();
        Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>The server tells of all packs anew then. What waits for the town opens one by one, at each return to it.</summary>
    [Fact]
    public void APackThatIsKnownDoesNotShowItselfAtMidnight()
    {
        game.Enter(before: "level 10");
        game.Console($"clock {PlayerInfo.Instance.GetNextResetTime() + 1}");
        game.AwaitReplies();
        Assert.NotNull(Packs.GetLevelMinGiftInfo(from: 10));
        HelpController.Create("help_desc_title");
        while (UIManager.GetInstance().PeakUIComponent() is { } top and not MainCtrl)
        {
            Assert.IsNotType<PrivilegeGiftCtrl>(top);
            top.End();
            game.App.Step(20, .1f);
        }
    }

    /// <summary>Every result page gives what waits in the queue some time to be read first.</summary>
    [Fact]
    public void APackThatWaitsForTheTownHoldsNothingUpBefore()
    {
        game.Enter(before: "level 9");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy);
        game.Settle();
        game.Console("level 10");
        game.App.Until(() => Packs.GetLevelMinGiftInfo() != null, Patience);
        game.AwaitReplies();
        CloseTop<PlayerLevelUpController>();
        Assert.False(GotoFucManager.Instance.HasWaitingPopups);
        Assert.Null(UIManager.Find<PrivilegeGiftCtrl>());
        UIManager.GetInstance().PeakUIComponent()!.End();
        game.App.Until(() => UIManager.Find<PrivilegeGiftCtrl>() != null, Patience);
    }

    [Fact]
    public void APackThatEndsWhileSomebodyLooksAtItSaysSo()
    {
        game.Enter(before: "level 9");
        game.Console("level 10");
        game.App.Until(() => Packs.GetLevelMinGiftInfo() != null, Patience);
        game.CloseDownTo<MainCtrl>();
        var pack = Packs.GetLevelMinGiftInfo()!;
        PrivilegeGiftCtrl.Create(pack.tabId);
        game.Settle();
        game.Console($"clock {pack.endTime + 1}");
        game.AwaitReplies();
        game.App.Step(15, .1f);
        Assert.Contains("Ended", game.Player.Texts("PrivilegeGiftPanel"));
        game.Player.Click("PrivilegeGiftPanel/special/buyBtn");
        Assert.True(game.Player.Sees("This event has ended."));
        game.Player.Click("PrivilegeGiftPanel/tabs/0");
        game.Settle();
        Assert.DoesNotContain("Ended", game.Player.Texts("PrivilegeGiftPanel"));
    }

    [Fact]
    public void WhoeverLooksAtAPackStaysThereWhenAnotherOneEnds()
    {
        game.Enter(before: "level 10");
        game.Console("wait 7200");
        game.Console("level 20");
        game.App.Until(() => Packs.GetTabList().Count == 3, Patience);
        game.CloseDownTo<MainCtrl>();
        PrivilegeGiftCtrl.Create(Packs.GetTabList()[2].tabId);
        game.Settle();
        game.Console($"clock {Packs.GetLevelMinGiftInfo()!.endTime + 1}");
        game.App.Step(15, .1f);
        Assert.Equal(2, Packs.GetTabList().Count);
        Assert.Contains("Tamsin Counts Again", game.Player.Texts("PrivilegeGiftPanel"));
        Assert.True(Interface.Find("PrivilegeGiftPanel/tabs")!.Get<TabRail>()!.Tabs[1].Chosen);
    }

    /// <summary>For a moment nothing is for sale: the next packs are still on their way.</summary>
    [Fact]
    public void WhoeverBrowsesOnSundayNightSeesTheNewWeek()
    {
        game.Enter(before: "level 12");
        var end = Packs.GetGiftInfoList(1)[0].endTime;
        game.Console($"clock {end - 1}");
        PrivilegeGiftCtrl.Create();
        game.App.Until(() => Packs.GetTabList().Count == 0, Patience);
        game.App.Step(15, .1f);
        game.Console("wait 3");
        game.App.Until(() => Packs.HaveGift(), Patience);
        game.App.Step(15, .1f);
        Assert.Contains("6d 23:59:5", string.Join(' ', game.Player.Texts("PrivilegeGiftPanel/normalList")));
    }

    [Fact]
    public void EachLoginTellsOfTheGiftsForAFirstPaymentUntilOneIsTaken()
    {
        game.Enter(before: "level 9");
        Assert.False(IsToldAtLogin());
        game.Console("level 10");
        Assert.True(IsToldAtLogin());
        game.Console("mock1Day");
        Assert.True(IsToldAtLogin());
        Assert.True(IsToldAtLogin());
        game.Change(player => player[new LocalServer.Section("luxuryGiftInfo", "[]")].Add(new JsonValue { ["id"] = 1, ["status"] = 1 }));
        Assert.False(IsToldAtLogin());
    }

    /// <summary>A hero who is owned already comes as fragments, and so he is promised.</summary>
    [Fact]
    public void WhoeverHasTheHeroOfAGiftHearsWhatComesInstead()
    {
        const int Kesh = 70031, Arch = 70005;
        game.Enter(before: ["level 12", $"give {Kesh} 1", $"give {Arch} 1"]);
        var heroes = HeroManager.Instance;
        int Owned(int hero) => KnapsackManager.Instance.GetItemNum(heroes.GetHeroConfigById(hero)!.DebrisId);
        var before = (Owned(Kesh), Owned(Arch));
        game.Console($"give {Kesh} 1");
        game.Console($"give {Arch} 1");
        var (ofKesh, ofArch) = (Owned(Kesh) - before.Item1, Owned(Arch) - before.Item2);
        game.CloseDownTo<MainCtrl>();

        PayEventPanelController.Create();
        game.Settle();
        Assert.Contains($"{ofKesh} fragments", game.Player.Text("PayEventPanel/words"));
        Assert.Contains((heroes.GetHeroConfigById(Kesh)!.DebrisId, ofKesh), Icons("PayEventPanel/rewards/0"));
        game.CloseDownTo<MainCtrl>();

        SevenAchievePanelCtrl.Create();
        game.Settle();
        Assert.Contains($"{ofArch} fragments", game.Player.Text("SevenAchievePanel/heroTitle"));
        game.Press("SevenAchievePanel/boxes/chest4");
        Assert.Equal([(heroes.GetHeroConfigById(Arch)!.DebrisId, ofArch)], Icons("ShowRewardPanel"));

        static IEnumerable<(int, int)> Icons(string place) =>
            Interface.Find(place)!.All<KnapsackItemCtr>().Select(icon => (icon.itemType, icon.itemNum));
    }

    private bool IsToldAtLogin()
    {
        PlayerInfo.Instance.NetLoadInfo(
            GameUtil.GetServerJsonToData(game.Ask(NetProtocol.GET_USER_INFO), NetCall.SERVER_CREATE_USER_INFO)!);
        game.AwaitReplies();
        var isTold = false;
        while (GotoFucManager.Instance.HasWaitingPopups)
        {
            GotoFucManager.Instance.DequeueFunc();
            isTold |= UIManager.Find<PayEventPanelController>() is { IsClosed: false };
            game.CloseDownTo<MainCtrl>();
        }
        return isTold;
    }

    [Fact]
    public void OnMondayTheWeeksPacksBeginAnew()
    {
        game.Enter(before: "level 10");
        var before = Packs.GetGiftInfoList(1)[0].beginTime;
        game.Console($"clock {before + 7 * Days.Day - 2}");
        game.Console("wait 3");
        game.App.Until(() => Packs.GetGiftInfoList(1)[0].beginTime == before + 7 * Days.Day, Patience);
    }

    [Fact]
    public void APackIsLookedAtBeforeItIsPaidFor()
    {
        game.Enter(before: "level 10");
        game.Console("give 10000 500");
        PrivilegeGiftCtrl.Create();
        game.AwaitReplies();
        game.Press("PrivilegeGiftPanel/normalList/0/buyBtn");
        Assert.Equal(0, Packs.GetGiftInfoList(1)[0].boughtCount);
        game.Press("PrivilegeNormalDetailPanel/maxBtn");
        game.Press("PrivilegeNormalDetailPanel/buyBtn");
        Assert.Equal(0, Packs.GetGiftInfoList(1)[0].Left);
        Assert.Contains("Sold out", game.Player.Texts("PrivilegeGiftPanel/normalList/0"));
    }

    [Fact]
    public void TheTillNamesThePack()
    {
        game.Enter(before: "level 10");
        PrivilegeGiftCtrl.Create();
        game.AwaitReplies();
        var pack = Packs.GetGiftInfoList(1).First(gift => gift.IsForMoney);
        Packs.Buy(pack, 1);
        game.App.Until(() => UIManager.Find<ConfirmDlg>() != null, Patience);
        Assert.Contains(game.Player.Texts("ConfirmDlgTwo"), text => text.StartsWith($"{pack.giftName}: "));
    }

    private void CloseTop<T>() where T : UIComponent
    {
        Assert.IsType<T>(UIManager.GetInstance().PeakUIComponent()).BackEnd();
        game.Settle();
    }
}
