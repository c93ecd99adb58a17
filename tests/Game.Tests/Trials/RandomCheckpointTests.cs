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
        Assert.Equal(strays, Strays());
        game.Reopen();
        game.Enter();
        Assert.Equal(strays, Strays());

        GotoFucManager.Instance.GotoFunctionOfId(WndType.RandomCheckpoint);
        game.Settle();
        game.Player.Click("RandomCheckpointPanel/rightSelectBtn");
        game.Settle();
        var (chips, energy) = (Owned(KnapsackType.Start), Owned(KnapsackType.Vitality));
        new BattleDriver(game).GoBy("RandomCheckpointPanel/battleBtn").Fill().Start();
        battle.State.KillCount = 1000;
        battle.State.agentManager.Decide();
        battle.Finish();

        Assert.Equal((chips + 20, energy - 20), (Owned(KnapsackType.Start), Owned(KnapsackType.Vitality)));
        Assert.Equal(PlayerInfo.Instance.Level + 5, Checkpoint.MonsterDeltaLevel);
        Assert.NotEqual(road, Checkpoint.curWaveId);
        Assert.NotEqual(strays, Strays());
    }

    private static long Owned(int item) => KnapsackManager.Instance.GetItemNum(item);

    private static string Strays() => string.Join(' ', Checkpoint.GetMonsterWaveDic().Values.SelectMany(path => path));
}
