/*
 * Tests the RandomCheckpoint mode from two sides. Some tests play it through the client, and call
 * game.Enter themselves as no constructor does so; others send commands to a TestServer of their
 * own through a bot and read the stored player. Together they cover how strays are drawn and grow,
 * what a road costs and pays, when a victory counts, chest swaps, and the level from which energy
 * is held.
 */
namespace Sixways.Game.Tests.Trials;

public sealed class RandomCheckpointTests : IDisposable
{
    private readonly TestGame game = new();

    private static RandomCheckpointManager Checkpoint => RandomCheckpointManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ACleanRoadPaysForItsStakeAndTheNextOneIsAnotherAndHarder()
    {
        var battle = new BattleDriver(game.Enter(advanced: true));
        var (road, strays) = (Checkpoint.curWaveId, Strays());
        // Asking for the strays must not draw them anew, neither twice in a row nor after the game
        // has been reopened.
        Assert.Equal(strays, Strays());
        game.Reopen();
        game.Enter();
        Assert.Equal(strays, Strays());

        GotoFucManager.Instance.GotoFunctionOfId(WndType.RandomCheckpoint);
        game.Settle();
        game.Player.Click("RandomCheckpointPanel/rightSelectBtn");
        game.Settle();
        // Taken right before the battle as the base for what the road costs and pays.
        var (chips, energy) = (Owned(KnapsackType.Start), Owned(KnapsackType.Vitality));
        new BattleDriver(game).GoBy("RandomCheckpointPanel/battleBtn").Fill().Start();
        // Set by hand, so that the pay for a clean road does not hang on how many strays the
        // battle fells.
        battle.State.KillCount = 1000;
        battle.State.agentManager.Decide();
        battle.Finish();

        Assert.Equal((chips + 200, energy - 20), (Owned(KnapsackType.Start), Owned(KnapsackType.Vitality)));
        // In spite of its name the value includes the player's own level: for a player of level 60
        // it must be 65 after this win.
        Assert.Equal(PlayerInfo.Instance.Level + 5, Checkpoint.MonsterDeltaLevel);
        Assert.NotEqual(road, Checkpoint.curWaveId);
        Assert.NotEqual(strays, Strays());
    }

    /// <summary>Their level is all that grows with heroes who have reached the last one.</summary>
    [Fact]
    public void StraysGrowWithTheHeroes()
    {
        game.Enter(advanced: true);
        // ToList runs the three steps here and in this order. Each one overwrites the heroes'
        // power, refreshes the map and waits for the replies, since the level read before them
        // would belong to the step before.
        var levels = new[] { 5_000, 25_000, 40_000 }.Select(power =>
        {
            game.Change(player =>
            {
                foreach (var hero in player[LocalServer.Roster.Heroes])
                    hero["battleSword"] = power;
            });
            Checkpoint.RefreshMap();
            game.AwaitReplies();
            return Checkpoint.MonsterDeltaLevel - PlayerInfo.Instance.Level;
        }).ToList();
        Assert.Equal(0, levels[0]);
        // Each step must add more than 10 levels: 0, 11, 22 would pass, while 0, 11, 21 would not.
        Assert.True(levels[1] > 10 && levels[2] > levels[1] + 10, string.Join(' ', levels));
        Assert.Equal(1, Checkpoint.Difficulty);

        // The next login reckons the heroes anew, and the strays of the road that has waited with them.
        var road = Checkpoint.curWaveId;
        game.Reopen();
        game.Enter();
        Assert.Equal((road, PlayerInfo.Instance.Level), (Checkpoint.curWaveId, Checkpoint.MonsterDeltaLevel));
    }

    /// <summary>Some strays may get by: quests count what has paid.</summary>
    [Theory]
    [InlineData(29, 0)]
    [InlineData(30, 1)]
    [InlineData(100, 1)]
    public void AVictoryCountsForQuestsWhetherCleanOrNot(int felled, int victories)
    {
        const int RandomCheckpointsWon = 55;
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("grow 60");
        // The notification that answers the start carries the battle's id, which the report below
        // has to name.
        var battle = bot.Do(NetProtocol.ON_RANDOMPOINT_BATTLE_START, new() { ["teamInfo"] = JsonValue.Array([70018]), ["costEnergy"] = 10 })
            .Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single()["battleId"].DeepCopy();
        bot.Console("wait 120");
        bot.Do(NetProtocol.ON_SUBMIT_BATTLE_RESULT,
            new() { ["battleId"] = battle, ["damageInfo"] = new JsonValue { ["killPercent"] = felled } });
        // The border lies at 30 percent: 29 counts nothing, 30 counts one victory, and a clean 100
        // counts no more than that one.
        Assert.Equal(victories, server.Running.Read(player => LocalServer.Counters.Of(player, RandomCheckpointsWon)));
    }

    [Fact]
    public void WhoeverPaysForAnotherChestGetsAnother()
    {
        using var server = new TestServer();
        using var bot = server.NewPlayer();
        bot.Console("grow 60");
        bot.Console($"give {KnapsackType.Diamond} 1000");
        // Forty swaps in a row, since a draw that could repeat the last chest might pass a single
        // one by luck.
        for (var (chest, swaps) = (Chest(), 0); swaps < 40; swaps++)
        {
            bot.Do(NetProtocol.ON_EXCHANGE_BOX);
            // Arguments are evaluated from left to right, so the old chest is passed before the
            // variable takes the new one.
            Assert.NotEqual(chest, chest = Chest());
        }

        int Chest() => server.Running.Read(player => player[new("randomCheckPointBox", "0")].GetInt(), bot.PlayerId);
    }

    /// <summary>In a newcomer's bag they would be riddles.</summary>
    [Theory]
    [InlineData(KnapsackType.Vitality, 27)]
    [InlineData(KnapsackType.ChaosPower, 32)]
    public void WhatPaysForAModeComesWithIt(int energy, int lastLevelWithout)
    {
        using var server = new TestServer();
        using var bot = server.NewPlayer();
        bot.Console($"level {lastLevelWithout}");
        // Even a long wait must bring nothing at this level, so the energy does not gather unseen
        // before the mode opens.
        bot.Console("wait 90000");
        Assert.Equal(0, Held());

        bot.Console($"level {lastLevelWithout + 1}");
        // The next level brings 100 at once: Vitality is 0 at level 27 and 100 at level 28.
        Assert.Equal(100, Held());

        long Held() => server.Running.Read(player => player.Count(energy), bot.PlayerId);
    }

    /// <summary>Camp battles are reported by the command that ends a road.</summary>
    [Fact]
    public void WhoeverLeavesTheRoadFightsBetweenCampsAllTheSame()
    {
        game.Enter(advanced: true);
        var camps = new CampDriver(game).LineUp(PvpPlayId.Mirror);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.RandomCheckpoint);
        game.Settle();
        // The road is begun and then left without Finish, so that the camp battle below follows
        // upon an unfinished one.
        new BattleDriver(game).GoBy("RandomCheckpointPanel/battleBtn").Fill().Start().State.Leave();
        game.AwaitScene();
        game.CloseDownTo<MainCtrl>();
        // The town's own screen comes once nothing lies over it.
        game.Settle();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mirror);
        game.Settle();
        Assert.True(camps.Fight<MirrorController>("MirrorPanel/faceOff/playerGameBtn"));
    }

    private static long Owned(int item) => KnapsackManager.Instance.GetItemNum(item);

    /// <summary>
    /// Joins the strays of all waves into one text, so that a comparison also notices a changed
    /// order and a failure prints them.
    /// </summary>
    private static string Strays() => string.Join(' ', Checkpoint.GetMonsterWaveDic().Values.SelectMany(path => path));
}
