/*
 * Plays the lost cloister through a whole running game: waves and the strays left over from them,
 * line-ups, idle income, first-pass rewards, sweeping and the ranking. Console commands such as
 * "cloister 9" set the waves already passed, and "wait" moves the clock. A test then opens the
 * page or talks to LostCloisterManager, awaits the replies and compares the manager with the
 * screen and the bag. Console changes reach the manager only through a message or a call of
 * LoadInfo, so the replies have to be awaited before reading it.
 */
namespace Sixways.Game.Tests.Trials;

public sealed class LostCloisterTests : IDisposable
{
    private readonly TestGame game = new();

    private static LostCloisterManager Cloister => LostCloisterManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoeverIsLeftStaysForTheNextWaveAndADefeatClearsTheCloister()
    {
        var battle = new BattleDriver(game.Enter(advanced: true, "cloister 9"));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.LostCloister);
        game.AwaitReplies();
        game.Settle();
        battle.GoBy("LostCloisterPanel/button").Fill().Start();
        // Nine waves are passed, so the battle must ask the server for the tenth, and ask once:
        // Single fails on a second start.
        Assert.Equal(10, game.Server.Faults.Heard(NetProtocol.LOST_CLOISTER_BATTLE_START).Single().GetInt("wave"));
        Assert.True(game.Player.Sees("Lost Cloister, wave 10"));
        // Needs at least four living strays, so that some can be given odd values and still count
        // among those left over.
        battle.RunUntil(() => battle.State.agentManager.agentMonsterList.Count(stray => !stray.IsDie()) > 3);
        // Neither health nor rage comes in whole points.
        var living = battle.State.agentManager.agentMonsterList.FindAll(stray => !stray.IsDie());
        (living[0].curHp, living[1].curHp) = (0.4f, 152.7f);
        // Rage gets a fraction as well, because the result is sent to the server in whole numbers.
        battle.State.agentManager.agentHeroList[0].CurAnger = 12.5f;
        battle.State.agentManager.Decide();
        // Counted after the decision and before Finish, as this number must match what the server
        // stores and the window tells.
        var left = battle.State.agentManager.agentMonsterList.Count(stray => !stray.IsDie());
        battle.Finish();
        Assert.Equal((10, left), (Cloister.HighWave, Cloister.Run!.monsterInfoList.Count));
        // Health is cut to whole points but never to nothing: 152.7 becomes 152, and 0.4 becomes
        // 1, since a living stray with 0 would count as dead.
        Assert.Equal([1, 152], Cloister.Run.monsterInfoList.Take(2).Select(stray => stray.Hp));
        Assert.True(game.Player.Sees("New Record!"));
        Assert.True(game.Player.Sees($"{left} strays stay."));

        battle.Next();
        // The next battle starts with just the strays that were left, before any of its own have
        // come, and with a hero in each place.
        Assert.Equal(left, battle.State.agentManager.agentMonsterList.Count);
        Assert.DoesNotContain(0, battle.LineUp);
        battle.Start();
        // A defeat comes from too many strays at once. One more than the limit is needed, so the
        // loop also runs while the count equals it.
        while (battle.State.agentManager.agentMonsterList.Count <= GlobalConfig.Instance.endlessCloisterMonsterCountLimit)
            GameMgr.Instance!.CreatObj(AgentMonster.Of(100001, 9, PathType.Middle, 1)!);
        // One step lets the game notice the crowd before the battle is decided.
        game.App.Step();
        battle.State.agentManager.Decide();
        battle.Finish();

        Assert.False(UIManager.Find<BattleEndWnd>()!.battleWin);
        Assert.False(game.Player.Sees("You held out until wave"));
        // The defeat takes neither the best wave nor the turn: wave 11 is still to be fought, but
        // with no strays left from before.
        Assert.Equal((10, 11, 0), (Cloister.HighWave, Cloister.WaveToFight, Cloister.Run.monsterInfoList.Count));
        battle.Leave();
        Assert.IsType<LostCloisterController>(battle.Top);
    }

    /// <summary>Also before anybody has fought, and in the battle that is begun anew.</summary>
    [Fact]
    public void WhoWasPlacedStandsThereWhenTheCloisterIsEnteredAgain()
    {
        var battle = new BattleDriver(game.Enter(advanced: true, "cloister 9"));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.LostCloister);
        game.AwaitReplies();
        game.Settle();
        // Empties place 0 and moves the hero from place 1 there. The line-up now has a gap and a
        // changed order, which an automatic filling would not produce.
        battle.GoBy("LostCloisterPanel/button").Fill().TakeOff(0).Move(1, 0);
        var chosen = battle.LineUp;
        Assert.Contains(0, chosen);
        // Quits before the battle has started, so the places must have been kept without a start.
        battle.State.OnQuitGame();
        game.Settle();
        battle.GoBy("LostCloisterPanel/button");
        Assert.Equal(chosen, battle.LineUp);

        battle.Move(0, 1);
        chosen = battle.LineUp;
        // Begins the running battle anew. The line-up was changed once more just before, so an
        // older stored one would be noticed.
        battle.Start().Arrive(battle.State.OnResetGame);
        Assert.Equal(chosen, battle.LineUp);
    }

    [Fact]
    public void AForcedWaveHasStraysAsStrongAsItsNumber()
    {
        var battle = new BattleDriver(game.Enter(advanced: true, "cloister 9"));
        // Set before the page is opened. It overrides the nine waves passed, which would lead to
        // wave 10, and makes 41 the next.
        battle.State.endlessLv = 40;
        GotoFucManager.Instance.GotoFunctionOfId(WndType.LostCloister);
        game.AwaitReplies();
        game.Settle();
        battle.GoBy("LostCloisterPanel/button");
        Assert.True(game.Player.Sees("Lost Cloister, wave 41"));
        // The strays' growth must follow the forced 40 waves too, and not the nine that the server
        // knows.
        Assert.Equal(40 + GlobalConfig.Instance.endlessHpRatio, battle.State.plan.GrowthSteps);
    }

    [Fact]
    public void TheFirstIncomeAndEachBetterOneAreMarkedUntilThePlayerHasLooked()
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.LostCloister);
        game.AwaitReplies();
        // The order counts, because each step is judged by what was looked at before: wave 1
        // brings the first income, wave 2 nothing better, and wave 11 a better one again.
        foreach (var (wave, isNew) in new[] { (0, false), (1, true), (2, false), (11, true) })
        {
            game.Console($"cloister {wave}");
            // The console changes the server only, so the client has to ask for the new state.
            Cloister.LoadInfo();
            game.AwaitReplies();
            game.Settle();
            // The wave stands on both sides only so that a failure tells which step it was.
            Assert.Equal((wave, isNew), (wave, Interface.Find("LostCloisterPanel/lookBtn")!.Get<MenuButton>()!.Red));
            if (!isNew)
                continue;
            game.Press("LostCloisterPanel/lookBtn");
            game.CloseDownTo<LostCloisterController>();
            // Looking is enough to take the mark away, without a further load.
            Assert.False(Interface.Find("LostCloisterPanel/lookBtn")!.Get<MenuButton>()!.Red);
        }
    }

    [Fact]
    public void ANightOfTheCloisterEarnsEightHoursAndFirstPassesArePaidOnce()
    {
        game.Enter(advanced: true, "cloister 17", "wait 3600");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.LostCloister);
        game.AwaitReplies();
        game.Settle();
        game.Press("LostCloisterPanel/getRewardBtn");
        game.AwaitReplies();
        game.CloseDownTo<LostCloisterController>();
        // Collecting sets the idle time back to 0. The few seconds allowed are those that the game
        // runs on meanwhile.
        Assert.InRange(Cloister.IdleSeconds(), 0, 30);

        var before = KnapsackManager.Instance.GetItemNum(KnapsackType.Coin);
        game.Console("wait 40000");
        game.Settle();
        // 40000 seconds are more than the limit, so the idle time stops exactly there.
        Assert.Equal(GlobalConfig.Instance.endlessCloisterMaxHookTime, Cloister.IdleSeconds());
        game.Press("LostCloisterPanel/getRewardBtn");
        game.AwaitReplies();
        game.CloseDownTo<LostCloisterController>();
        // The tier's Num is the pay for a full stretch of idle time, so it can be compared without
        // any reckoning. Single demands exactly one entry for coins.
        var coins = Cloister.Tier!.DropInfo.Single(gain => gain.Type == KnapsackType.Coin).Num;
        Assert.Equal(before + coins, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));

        // With 17 waves passed, first-pass rewards wait from wave 5 up to wave 15. Once they are
        // taken together, the next is that of wave 20, which is not yet reached.
        Assert.Equal((5, 15, true), (Cloister.GetNextRewardWave(), Cloister.GetMaxRewardWave(), Cloister.CanOneKeyGetReward()));
        game.Press("LostCloisterPanel/oneKeyGetRewardBtn");
        game.AwaitReplies();
        Assert.Equal((20, false), (Cloister.GetNextRewardWave(), Cloister.CanRecvedFristReward()));
    }

    /// <summary>Whether strays are left or not.</summary>
    [Fact]
    public void EachBattlePassesOneWaveAndPaysForIt()
    {
        game.Enter(advanced: true);
        var purse = KnapsackManager.Instance.GetItemNum(KnapsackType.AncientCoin);
        // The fights run while Equal goes through the sequence, in the order 0, 1, 0 strays left.
        // Each returns the wave after it: 2, 3 and 4.
        Assert.Equal([2, 3, 4], new[] { 0, 1, 0 }.Select(Fight));
        Assert.Equal(3, Cloister.HighWave);
        // Adds up the rewards of waves 1 to 3 without looking at their kind, so it holds only
        // while these waves pay nothing but ancient coins.
        Assert.Equal(purse + Enumerable.Range(1, 3).Sum(wave => Cloister.GetRewardInfoList(wave).Sum(reward => reward.Num)),
            KnapsackManager.Instance.GetItemNum(KnapsackType.AncientCoin));

        int Fight(int left)
        {
            // Sends the messages without a battle on the screen. The line-up must come first, then
            // the start, then the result.
            game.Ask(NetProtocol.LOST_CLOISTER_BATTLE_ARRAY, JsonValue.Parse("{\"heroIds\":[70018]}"));
            game.Ask(NetProtocol.LOST_CLOISTER_BATTLE_START, new() { ["wave"] = Cloister.WaveToFight });
            var stray = JsonValue.Parse("""
                {"monsterId":100001,"pos":{"x":1,"y":0,"z":1},"dir":{"x":0,"y":90,"z":0},"hp":7,"pathId":9,"pathIndex":2,"pathType":0}
                """);
            game.Ask(NetProtocol.LOST_CLOISTER_BATTLE_SAVA, new()
            {
                ["energyArray"] = JsonValue.Array(), ["buffInfo"] = JsonValue.Array(),
                ["monsterInfo"] = JsonValue.Array(Enumerable.Repeat(stray, left)),
            });
            return Cloister.WaveToFight;
        }
    }

    /// <summary>The others climb on while the player is away.</summary>
    [Fact]
    public void TheBestRankOutlivesALongRest()
    {
        game.Enter(advanced: true, "cloister 40", "wait 86400");
        Cloister.Sweep();
        game.AwaitReplies();
        var best = Cloister.Run!.myRank;
        // 5184000 seconds are sixty days, long enough for others to pass the player.
        game.Console("wait 5184000");
        Cloister.LoadInfo();
        game.AwaitReplies();
        // A greater number is a worse rank. The present one has fallen, while lastRank still holds
        // the best from before the rest.
        Assert.Equal((true, best), (Cloister.Run.myRank > best, Cloister.Run.lastRank));
    }

    [Fact]
    public void TheNightTakesWavesBackAndASweepWinsThemAgain()
    {
        game.Enter(advanced: true, "cloister 17");
        game.Console("wait 86400");
        game.AwaitReplies();
        // One night takes the run from 17 waves back to 12, so 13 is the next to fight. The best
        // wave stays at 17, and the gap is what can be swept.
        Assert.Equal((17, 13, true), (Cloister.HighWave, Cloister.WaveToFight, Cloister.CanSweep));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.LostCloister);
        game.AwaitReplies();
        game.Settle();

        var before = KnapsackManager.Instance.GetItemNum(KnapsackType.AncientCoin);
        // The second argument of Range is a count: 13 with 5 means waves 13 to 17, those that the
        // sweep wins back.
        var pay = Enumerable.Range(13, 5).Sum(wave => Cloister.GetRewardInfoList(wave).Sum(reward => reward.Num));
        game.Press("LostCloisterPanel/sweep");
        game.AwaitReplies();
        game.CloseDownTo<LostCloisterController>();
        Assert.Equal((18, false), (Cloister.WaveToFight, Cloister.CanSweep));
        game.Press("LostCloisterPanel/sweep");
        Assert.True(game.Player.Sees("There is nothing to sweep."));
        // Checked after the second press, so it also shows that a sweep with nothing to win pays
        // nothing.
        Assert.Equal(before + pay, KnapsackManager.Instance.GetItemNum(KnapsackType.AncientCoin));
        // The day's first battle is still to come, with all its rage.
        Assert.True(Cloister.Run!.TadayFirstOpen());
    }

    [Fact]
    public void TheRankingHasNamesAsTheyWereTypedAndOpensTheirCards()
    {
        game.Enter(advanced: true, "cloister 200");
        // Quotation marks and a backslash must come through JSON unchanged. With 200 waves passed
        // the player leads the ranking, so his name is in the first row.
        game.Change(player => player[LocalServer.Profile.Name] = JsonValue.Text("Al \"Bo\" \\o/"));
        LostCloisterRankingCtrl.Create();
        game.AwaitReplies();
        game.Settle();
        Assert.Equal("Al \"Bo\" \\o/", UIManager.Find<LostCloisterRankingCtrl>()!.Object.All<RankRow>().First().Text);

        game.Press("LostCloisterRankingPanel/list/1");
        // Lines count from 0, so this is the second one. The card must belong to the same entry of
        // the board.
        Assert.Equal(Cloister.Board[1].GetString("name"), game.Player.Text("OtherPlayerInfoPanel/playerName"));
    }
}
