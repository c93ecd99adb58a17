/*
 * Presses the button that claims everything on a page, for each page that offers it, and then
 * disturbs it while it works. Pages maps a page's type to the console commands that fill it with
 * rewards and to the action that opens it; Open runs both and waits until replies and windows have
 * settled. The remaining tests mostly use the daily quests, with a server that refuses, delays or
 * drops the claims. They compare how many requests the server has heard with how many quests
 * remain finished, which shows whether a claim was lost or sent twice.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Ui;

/// <summary>One press takes all that stands ready on a page, wherever several things can.</summary>
public sealed class ClaimAllTests : IDisposable
{
    /// <summary>Each with what makes several of its rewards ready, and the way there.</summary>
    private static readonly Dictionary<Type, (string[] Before, Action<TestGame> Open)> Pages = new()
    {
        [typeof(DailyTaskCtrl)] = (["level 9", "count 9 60", "count 11 60", "count 72 60", "count 64 60"], To(WndType.DailyTask)),
        [typeof(AchieveCtrl)] = (["grow 45"], To(WndType.Achieve)),
        [typeof(SevenAchievePanelCtrl)] = (["grow 45"], To(WndType.SevenAchieve)),
        [typeof(ArenaRewardCtr)] = (["grow 45", "arena 240"], _ => ArenaRewardCtr.Create()),
        [typeof(ComActContentCtrl)] = (["grow 60"], _ => WelfareBasePanelCtrl.Create(LongTimeActivityEventId.LevelGift)),
        [typeof(OpenServerOnlineCtrl)] = (["level 9", "wait 7200"], _ => WelfareBasePanelCtrl.Create(WelfareEvent.FirstDay)),
        [typeof(GrowthFunActCtrl)] = (["grow 60"], game =>
        {
            // The fund is given on the server first, so that the window finds its rewards when it
            // is created.
            game.Server.Running.Change(PermanentEvents.GiveFund);
            WelfareBasePanelCtrl.Create(LongTimeActivityEventId.GrowthFun);
        }),
        [typeof(WarTokenMainCtrl)] = (["grow 45", "day 30"], game =>
        {
            // Only the first token on the record is raised, and before its window is created.
            game.Change(player => player[new Section("warTokens", "[]")][0]["currValue"] = 1500);
            WarTokenCtrl.Create();
        }),
        [typeof(WarTokenTotalCtrl)] = (["grow 45", "day 30"], game =>
        {
            game.Change(player => player[new Section("warTokenInfo", "{}")]["boughtItems"].Add(411));
            WarTokenTotalCtrl.Create(1);
        }),
        [typeof(SevenRankCtrl)] = (["grow 45", "arena 240", "mock1Day", "mock1Day", "mock1Day"], To(WndType.SevenDayRank)),
        [typeof(GrowthFeastController)] = (["grow 45", "give 10035 400"], game =>
        {
            // Three requests in a row, made before the window opens, so that it has several levels
            // to reward.
            for (var level = 0; level < 3; level++)
                game.Ask(NetProtocol.FEAST_UP_LEVEL);
            GrowthFeastController.Create();
        }),
        [typeof(SocietyGiftController)] = (["grow 45"], game => InGuild(game, (guild, player) =>
        {
            // Three gifts are one more than the test needs, which asks for at least two.
            foreach (var gift in player.Tables.Lookup<GuildRows>().Gifts.Values.Take(3))
                GuildGifts.Leave(guild, player, gift);
        }, () => SocietyGiftController.Create())),
        [typeof(SocietySignInController)] =
            (["grow 45"], game => InGuild(game, (guild, _) => guild.Record["activity"] = 95, () => SocietySignInController.Create())),
        [typeof(SocietyStoryBossCtrl)] = (["grow 45"], game => InGuild(
            game, (_, player) => player[new Section("societyBossBattleCount", "0") { Daily = true }] = 3, () => SocietyStoryCtrl.Create())),
        [typeof(WorldBossRedBagCtr)] = (["grow 45", "wait 18000"], game =>
        {
            // Each envelope has an author of its own, so that three separate ones lie ready.
            game.Change(player =>
            {
                foreach (var author in (string[])["Ann", "Bob", "Cleo"])
                    RedEnvelopes.Leave(player.Turn, (author, 1), "The Boss", player.Now);
            });
            WorldBossRedBagCtr.Create();
        }),
        [typeof(SecretHuntTreasureCtrl)] = (["grow 45", "day 16", "give 14219 60"], game =>
        {
            // Five requests of ten each make fifty draws. The code of the request is taken from
            // the hunt that is running.
            for (var draws = 0; draws < 5; draws++)
                game.Ask(HuntTreasureMgr.Instance.Hunt.Codes.Draw, new() { ["count"] = 10 });
            To(WndType.HuntTreasure)(game);
        }),
        [typeof(LuckeyTurntablePanel)] = (["grow 45", "give 10001 9000000"], game =>
        {
            // Two requests of ten each make twenty turns.
            for (var draws = 0; draws < 2; draws++)
                game.Ask(NetProtocol.ON_TURNTABLE_START, new() { ["count"] = 10, ["type"] = 0 });
            LuckeyTurntablePanel.Create();
        }),
        [typeof(ActivityPrayPanel)] = (["grow 45", "day 8", "give 10068 90"], game =>
        {
            for (var prayers = 0; prayers < 3; prayers++)
                game.Ask(NetProtocol.ON_PRAY, new() { ["type"] = 1 });
            To(WndType.ActivityPray)(game);
        }),
        [typeof(ScoreArenaCtrl)] = (["grow 45", "summit 1"], game =>
        {
            // The window is opened twice. The record is changed while the first one stands, which
            // is then ended; the one that the test finds on top was created when active already
            // stood at 999.
            ScoreArenaCtrl.Create();
            game.AwaitReplies();
            game.Change(player => player[new Section("scoreMatch", "{}")]["active"] = 999);
            UIManager.Find<ScoreArenaCtrl>()!.End();
            game.Settle();
            ScoreArenaCtrl.Create();
        }),
        [typeof(MagicTowerPanelCtrl)] = (["grow 45", "tower 12"], game =>
        {
            To(WndType.MagicTower)(game);
            game.AwaitReplies();
            // A blessing is to be chosen.
            game.CloseDownTo<MagicTowerPanelCtrl>();
        }),
        [typeof(StarBattlefieldCtrl)] = (["grow 60"], game =>
        {
            // The server is asked to jump ahead before the window is created.
            game.Ask(NetProtocol.CONSOLE_STAR_BATTLEFIELD_JUMP, new() { ["chapterId"] = 5, ["waveId"] = 1 });
            StarBattlefieldCtrl.Create();
        }),
        [typeof(StoryWaveChooseController)] = (["level 60", "pass 6 10", "pass 1 5 2"], To(WndType.Copy, StoryKey.Elite, 1, 5, 1)),
        [typeof(StoryLimitStartRewardCtrl)] = (["grow 45"], _ => StoryLimitStartRewardCtrl.Create(StoryKey.Normal)),
    };

    private readonly TestGame game = new();

    /// <summary>
    /// The cases are the keys of Pages, so a page added there is tried without any other change.
    /// </summary>
    public static TheoryData<Type> All => [.. Pages.Keys];

    private static UIComponent Top => UIManager.GetInstance().PeakUIComponent()!;

    public void Dispose() => game.Dispose();

    /// <summary>A double click does no more than one, and all that has come in is told together.</summary>
    [Theory]
    [MemberData(nameof(All))]
    public void OnePressTakesAllThatIsReady(Type kind)
    {
        Open(kind);
        // The window on top and the page that holds the claims may be two components: the button
        // is sought below the first, the claims are read from the second.
        var (screen, page) = (Top, Top.ClaimsPage!);
        // A class derived from the listed one will do as well.
        Assert.IsType(kind, page, exactMatch: false);
        // With a single reward the press couldn't show that it takes several.
        Assert.True(page.Claims.Count() >= 2, $"{page.Claims.Count()} stand ready.");
        if (screen.Object.Below<TitleBar>() is { } bar)
            Assert.True(bar.Gap.Left < bar.Gap.Right, "The button lies on a stock.");
        // The place is kept instead of the button, so that the second click lands on the same spot
        // whatever the first has done to the button.
        var place = Interface.ToScreen(screen.Object.Below<ClaimAll>()!.Transform.Position.AsVector2());
        game.Player.Click(place);
        game.Player.Click(place);
        game.App.Until(() => !ClaimAll.IsUnderWay, within: 20);
        Assert.Empty(page.Claims);
        // Some rewards are told in the usual window of prizes and others as a moment, so either
        // will do.
        game.App.Until(() => TestGame.IsPrizeTold || UIManager.GetInstance().IsMomentOn, within: 5);
        // Closes one window after another above the page, settling after each, as the next may
        // appear only then.
        for (game.Settle(); Top != screen; game.Settle())
            Top.BackEnd();
        // Nothing is left to claim, so the button has gone too.
        Assert.Null(screen.Object.Below<ClaimAll>());
        Assert.Empty(game.App.Errors);
    }

    /// <summary>
    /// Goes through each class in the assembly of IHasClaims that implements it, and wants the
    /// class or one of its bases among the keys of Pages. A new page with claims fails here until
    /// it has a row there; IsClass leaves out the interface itself.
    /// </summary>
    [Fact]
    public void EveryPageThatOffersItIsTriedHere() => Assert.DoesNotContain(typeof(IHasClaims).Assembly.GetTypes(), type =>
        type.IsAssignableTo(typeof(IHasClaims)) && type.IsClass && !Pages.Keys.Any(page => page.IsAssignableFrom(type)));

    /// <summary>What one refuses doesn't keep the others.</summary>
    [Fact]
    public void ARefusalEndsOnlyItsOwnClaim()
    {
        const int Claim = NetProtocol.GET_DAILY_TASK_REWARD;
        var ready = OpenQuests();
        // Set up before the press, so that the refusal meets one of the claims that the press
        // sends.
        game.Server.Faults.AnswerWithStatus(Claim, Refused.BadArguments);
        Press();
        game.App.Until(() => !ClaimAll.IsUnderWay, within: 20);
        // The server has heard as many claims as there were quests, so the refusal didn't stop the
        // round, and only the refused quest is still waiting.
        Assert.Equal((ready, 1), (game.Server.Faults.Heard(Claim).Count, TaskManager.Instance.Finished.Count()));
    }

    /// <summary>What was on its way is told all the same, and the rest waits for him.</summary>
    [Fact]
    public void WhoeverClosesThePageMeanwhileHearsWhatHasComeIn()
    {
        const int Claim = NetProtocol.GET_DAILY_TASK_REWARD;
        var ready = OpenQuests();
        // The server holds back its reply until the returned action is called, so the page can be
        // closed between request and answer.
        var answer = game.Server.Faults.AnswerLate(Claim);
        Press();
        game.App.Step(5);
        Top.End();
        game.Settle();
        // Nothing may be told before the answer is in, or the wait below would prove nothing.
        Assert.False(TestGame.IsPrizeTold);
        answer();
        game.App.Until(() => TestGame.IsPrizeTold, within: 10);
        // The claims go out one after another, each waiting for the former's answer. With five
        // quests ready, one would have been heard and four would remain.
        Assert.Equal((1, ready - 1), (game.Server.Faults.Heard(Claim).Count, TaskManager.Instance.Finished.Count()));
    }

    [Fact]
    public void ALineThatBreaksMeanwhileLosesAndDoublesNothing()
    {
        const int Claim = NetProtocol.GET_DAILY_TASK_REWARD;
        OpenQuests();
        // The line breaks on the claims themselves, twice, so the round is given sixty here
        // instead of twenty.
        game.Server.Faults.HangUp(Claim, times: 2);
        Press();
        game.App.Until(() => !ClaimAll.IsUnderWay, within: 60);
        game.App.Until(() => TestGame.IsPrizeTold, within: 10);
        Assert.Empty(TaskManager.Instance.Finished);
    }

    /// <summary>Claimed by itself just before, one has no answer yet.</summary>
    [Fact]
    public void WhatIsAlreadyBeingClaimedKeepsNoOther()
    {
        const int Claim = NetProtocol.GET_DAILY_TASK_REWARD;
        var ready = OpenQuests();
        var answer = game.Server.Faults.AnswerLate(Claim);
        // The last claim is sent by itself and its answer held back, so the press finds it still
        // on its way.
        Top.Object.SendOnce(Top.ClaimsPage!.Claims.Last().Send);
        Press();
        game.App.Step(5);
        answer();
        game.App.Until(() => !ClaimAll.IsUnderWay, within: 20);
        // With five ready, the single claim and the four others make five requests. A sixth would
        // mean that the waiting one was sent again.
        Assert.Equal((ready, 0), (game.Server.Faults.Heard(Claim).Count, TaskManager.Instance.Finished.Count()));
    }

    [Fact]
    public void WhoeverLogsOutMeanwhileIsToldNothingAtTheGate()
    {
        OpenQuests();
        Press();
        // The second request goes out only after the first is answered, so by now something has
        // come in that could be told, and the round is still going on.
        game.App.Until(() => game.Server.Faults.Heard(NetProtocol.GET_DAILY_TASK_REWARD).Count > 1);
        SVSceneManager.GetInstance().Logout();
        game.AwaitScene();
        game.Settle();
        // Checked after the change of scene: neither the round nor its news may outlive the
        // session.
        Assert.False(ClaimAll.IsUnderWay || TestGame.IsPrizeTold);
    }

    /// <summary>The guild's chests show what lies in them.</summary>
    [Fact]
    public void WhatDeservesNoPopupAloneHasNoneTogether()
    {
        Open(typeof(SocietySignInController));
        // The reply for a chest is replaced by one with a bag notice of 9999 diamonds, so that
        // there is something a RewardTip could show. It holds for nine requests, to cover the
        // whole round and not just its first claim.
        game.Server.Faults.AnswerWith(NetProtocol.SOCIETY_BOX_REWARD, JsonValue.Parse($$"""
            {"notifyList": [{"resCmd": {{NetCall.ON_BAG_CHANGE}}, "data": [{"cmd": {{NetCall.ON_BAG_ADD_TIP}}, "data":
                [{"type": {{KnapsackType.Diamond}}, "num": 9999}]}]}]}
            """), times: 9);
        Press();
        // Only when the prizes have been told does the absence of a RewardTip mean anything.
        game.App.Until(() => TestGame.IsPrizeTold, within: 10);
        Assert.Null(UIManager.Find<RewardTip>());
    }

    /// <returns>How many wait to be claimed.</returns>
    private int OpenQuests()
    {
        // The count is taken before anything is pressed, and the tests measure the requests and
        // the remaining quests against it.
        Open(typeof(DailyTaskCtrl));
        return TaskManager.Instance.Finished.Count();
    }

    /// <summary>
    /// The commands run as the game is entered, so the rewards are there before the window opens.
    /// After that the replies must be in, as a page may show its claims only when they have come.
    /// </summary>
    private void Open(Type kind)
    {
        var (before, open) = Pages[kind];
        game.Enter(before: before);
        open(game);
        game.AwaitReplies();
        game.Settle();
    }

    /// <summary>
    /// Clicks the button as it is found now, and fails if the page on top has none.
    /// </summary>
    private void Press() => game.Player.Click(Top.Object.Below<ClaimAll>()!.Object);

    /// <summary>
    /// Wraps the way to a function as an action that doesn't need the game it is given.
    /// </summary>
    private static Action<TestGame> To(WndType function, params int[] values) =>
        _ => GotoFucManager.Instance.GotoFunctionOfId(function, values);

    /// <summary>
    /// Enters the player into the guild on the server, then lets prepare add what the page shall
    /// offer. The client knows nothing of this until it has loaded the society and its gifts, so
    /// open is called only after those replies.
    /// </summary>
    private static void InGuild(TestGame game, Action<LocalServer.Guild, LocalServer.Player> prepare, Action open)
    {
        game.Change(player =>
        {
            var guild = LocalServer.Guild.Find(player.Turn, "fees")!;
            Membership.Enter(guild, player);
            prepare(guild, player);
        });
        SocietyManager.Instance.LoadSociety();
        SocietyManager.Instance.LoadGifts();
        game.AwaitReplies();
        open();
    }
}
