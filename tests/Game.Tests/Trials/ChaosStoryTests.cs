/*
 * Plays the chaos story through a whole running game and checks which battles open, which one the
 * page chooses, and how fights are counted, bought and renewed. The constructor enters the game,
 * opens the story page and lets it settle, so a test starts with that page on top. A fight goes
 * through the shared BattleDriver in a fixed order: GoBy, Fill, Start, Decide, Finish, and Leave
 * once the player is to return to the page. What the screen shows is compared with
 * ChaosStoryManager, which belongs to the running game. xUnit builds a new instance for each test,
 * so no progress passes from one to the next.
 */
namespace Sixways.Game.Tests.Trials;

public sealed class ChaosStoryTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly BattleDriver battle;

    public ChaosStoryTests()
    {
        battle = new(game.Enter(advanced: true));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.ChaosStory);
        game.Settle();
    }

    private static ChaosStoryManager Chaos => ChaosStoryManager.Instance;

    /// <summary>
    /// Looks the row up at each call through the manager, so it can only be used while the game
    /// runs.
    /// </summary>
    private static ChaoticRealmWaveEntity First => Chaos.GetChaosWaveConfigs(1001)[0];

    public void Dispose() => game.Dispose();

    [Fact]
    public void AVictoryOpensTheNextBattleTheBoxTheSweepAndTheSameBattleOfTheHarderRoad()
    {
        var energy = KnapsackManager.Instance.GetItemNum(KnapsackType.ChaosPower);
        var next = Chaos.GetChaosWaveConfigs(1001)[1];
        var harder = Chaos.GetChaosWaveConfigs(2001)[0];
        // Both must be closed beforehand, or the same check after the victory would prove nothing.
        Assert.Equal((false, false), (Chaos.IsOpen(next), Chaos.IsOpen(harder)));
        battle.GoBy("ChaosStoryPanel/fightBtn").Fill().Start().State.agentManager.Decide();
        Assert.Equal(3, battle.Finish());
        battle.Leave();
        Assert.Equal((true, true), (Chaos.IsOpen(next), Chaos.IsOpen(harder)));

        // The victory has moved the choice on, so the first battle is chosen again before its box
        // and sweep buttons are pressed.
        game.Player.Click("ChaosStoryPanel/1/icon");
        Press("rewardBox");
        game.CloseDownTo<ChaosStoryPanel>();
        Press("sweepBtn");
        game.CloseDownTo<ChaosStoryPanel>();
        // One battle fought and one swept make two: a sweep uses up a fight of the day just as a
        // battle does. Together they cost the 20 power checked next.
        Assert.Equal(First.FightCount - 2, Chaos.GetChaosStoryFightCount(First));
        Assert.Equal(energy - 20, KnapsackManager.Instance.GetItemNum(KnapsackType.ChaosPower));
    }

    [Fact]
    public void AfterAFightTheNextBattleIsChosenAndWhoOpensAChestStaysThere()
    {
        Win("ChaosStoryPanel/fightBtn");
        // Goes on from the end window without returning to the page, so two victories lie behind
        // the player when he leaves and 1-3 is the battle chosen.
        Win("BattleEndWnd/goOnBtn");
        battle.Leave();
        Assert.True(game.Player.Sees("Chaotic Realm 1-3"));
        game.Player.Click("ChaosStoryPanel/1/icon");
        Press("rewardBox");
        game.CloseDownTo<ChaosStoryPanel>();
        // Opening the box must not move the choice on to 1-3, although that is still the first
        // battle to be won.
        Assert.True(Chaos.IsBoxTaken(First) && game.Player.Sees("Chaotic Realm 1-1"));

        // Its chest stands open already: it is not heard again when the player comes back from one that waits.
        game.Player.Click("ChaosStoryPanel/2/icon");
        // Clears the last sound first. Otherwise the chest opened above could leave its clip here
        // and the check could not tell an old sound from a new one.
        AudioManager.Instance.Sound.Clip = null;
        game.Player.Click("ChaosStoryPanel/1/icon");
        game.Settle();
        Assert.NotEqual("BoxOpen", AudioManager.Instance.Sound.Clip?.Name);

        Press("levelTabs/1");
        Win("ChaosStoryPanel/fightBtn");
        Win("BattleEndWnd/goOnBtn");
        battle.Leave();
        Assert.True(game.Player.Sees("Chaotic Realm 1-3"));
        // Only two battles are won on this tab, so the fourth is still closed and a click on it
        // must leave 1-3 chosen.
        game.Player.Click("ChaosStoryPanel/4/icon");
        Assert.True(game.Player.Sees("Chaotic Realm 1-3"));
        game.Player.Click("ChaosStoryPanel/2/icon");
        Press("sweepBtn");
        game.CloseDownTo<ChaosStoryPanel>();

        // Stops at the end window on purpose: the next call may press its goOnBtn, which would be
        // gone after Leave.
        void Win(string button)
        {
            battle.GoBy(button).Fill().Start().State.agentManager.Decide();
            battle.Finish();
        }
    }

    [Fact]
    public void WhoeverComesBackFindsTheFirstBattleThatIsStillToBeWon()
    {
        WinAndLeave();
        Assert.Contains("Chaotic Realm 1-2", game.Player.Texts("ChaosStoryPanel"));
        // Fights 1-1 a second time. The page must still come back to 1-2, since a repeated victory
        // wins nothing new.
        game.Player.Click("ChaosStoryPanel/1/icon");
        WinAndLeave();
        Assert.Contains("Chaotic Realm 1-2", game.Player.Texts("ChaosStoryPanel"));

        void WinAndLeave()
        {
            battle.GoBy("ChaosStoryPanel/fightBtn").Fill().Start().State.agentManager.Decide();
            battle.Finish();
            battle.Leave();
        }
    }

    [Fact]
    public void TheLastVictoryOfAChapterLeadsToTheNext()
    {
        game.Console("chapterCheat 1");
        // Three chapters are fought in a row, so the power is topped up before the first fight.
        game.Change(me => me.Give(KnapsackType.ChaosPower, 100));
        WinAll();
        Assert.True(game.Player.Sees("Chaotic Realm 2-1"));
        WinAll();
        WinAll();
        // The third run ends the third chapter. The page then stays on 3-5 instead of leading to a
        // further chapter.
        Assert.True(game.Player.Sees("Chaotic Realm 3-5"));

        void WinAll()
        {
            Win("ChaosStoryPanel/fightBtn");
            // The plan names the battle that follows within the chapter. Null means that the last
            // one has been fought, and only then is the page returned to.
            while (battle.State.plan.Next is not null)
                Win("BattleEndWnd/goOnBtn");
            battle.Leave();
        }

        void Win(string button)
        {
            battle.GoBy(button).Fill().Start().State.agentManager.Decide();
            battle.Finish();
        }
    }

    [Fact]
    public void FightsAreBoughtAndANewDayBringsThemBack()
    {
        // Nothing has been fought yet, so there is nothing to buy back and the player gets a
        // message instead of the cost dialog.
        Press("addFightCountBtn");
        Assert.True(game.Player.Sees("You still have all of today's battles here."));
        battle.GoBy("ChaosStoryPanel/fightBtn").Fill().Start().State.agentManager.Decide();
        battle.Finish();
        battle.Leave();
        game.Player.Click("ChaosStoryPanel/1/icon");
        Press("addFightCountBtn");
        game.Player.Click("CostConfirmDlg/confirmBtn");
        game.AwaitReplies();
        // One fight was used and one bought, so the count is full again, and of three purchases a
        // day two are left.
        Assert.Equal((First.FightCount, 2), (Chaos.GetChaosStoryFightCount(First), Chaos.GetChaosStoryBuyCount(First)));

        // The server may tell of one battle alone.
        game.Change(player => player.Tell(NetCall.ON_PLAYER_ADD, new JsonValue
        {
            ["chaoticDailyCountInfo"] = JsonValue.Array(new JsonValue { ["parentId"] = 1001, ["id"] = 2, ["count"] = 1, ["buy"] = 0 }),
        }));
        // The message names only battle 2 of the group. The counts of the first battle must
        // survive it, which fails if the client replaces its whole list with what arrives.
        game.AwaitReplies();
        Assert.Equal((First.FightCount, 2), (Chaos.GetChaosStoryFightCount(First), Chaos.GetChaosStoryBuyCount(First)));

        // 86400 seconds are one day, so a day's change is crossed whatever the hour. The purchases
        // go from 2 back to 3.
        game.Console("wait 86400");
        Assert.Equal((First.FightCount, 3), (Chaos.GetChaosStoryFightCount(First), Chaos.GetChaosStoryBuyCount(First)));
    }

    [Fact]
    public void ThePlayerIsLedToTheFirstBattleThatIsNotWonThoughTheStoryHasOpenedAllRoads()
    {
        // The constructor has opened the page already. It is closed first, so that the battle is
        // chosen anew after the cheat has opened the roads.
        game.CloseDownTo<MainCtrl>();
        game.Console("chapterCheat 1");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.ChaosStory);
        game.Settle();
        // The last battle of the chapter being open shows that the cheat worked. Choosing the
        // furthest open battle would therefore miss 1-1.
        Assert.True(Chaos.IsOpen(Chaos.GetChaosConfigs(1)[^1]));
        Assert.True(game.Player.Sees("Chaotic Realm 1-1"));
    }

    /// <summary>
    /// Takes a path below the story page. The replies are awaited before the screen settles, so
    /// that a test reads what the server's answer has changed.
    /// </summary>
    private void Press(string button)
    {
        game.Player.Click($"ChaosStoryPanel/{button}");
        game.AwaitReplies();
        game.Settle();
    }
}
