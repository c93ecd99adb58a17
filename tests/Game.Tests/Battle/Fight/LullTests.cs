namespace Sixways.Game.Tests.Battle.Fight;

/// <summary>Nobody waits for strays who are still on their way, or watches the last of them fall one by one.</summary>
public sealed class LullTests : IDisposable
{
    private const int LevelOfAutoBattle = 7, Crowd = 7;
    private const float SecondsToCalmDown = 0.5f;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(LevelOfAutoBattle - 1, 1.6f)]
    [InlineData(LevelOfAutoBattle, 2.2f)]
    public void NobodyWaitsForLongAndACrowdComesAtItsUsualSpeed(int level, float quickest)
    {
        var battle = new BattleDriver(game.Enter(before: [$"level {level}", "pass 1 1"])).Enter(110201).Fill().Start();
        var (fighters, paces, crowdedFor) = (battle.State.agentManager, new List<float>(), 0f);
        battle.EachFrame = () =>
        {
            if (!battle.State.GameStart())
                return;
            crowdedFor = fighters.agentMonsterList.Count(static stray => !stray.IsDie()) < Crowd || !fighters.IsAnyoneNear(way: 0)
                ? 0 : crowdedFor + Clock.RealStep;
            if (crowdedFor > SecondsToCalmDown)
                Assert.Equal(1, battle.State.Pace);
            paces.Add(battle.State.Pace);
        };

        battle.Fight(byHand: false);

        Assert.Equal(quickest, paces.Max());
    }

    [Fact]
    public void WhoeverHasChosenAHigherSpeedSeesNothingHurryBeyondTheUsualLull()
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 1"])).Enter(110201).Fill().Start();
        battle.State.SetBattleTimeScale(1.5f);
        battle.EachFrame = static () => Assert.InRange(Clock.Scale, 0, 2.21f);

        battle.Fight(byHand: false);
    }

    [Theory]
    [InlineData(110201, 0.4f, 0.8f)]
    [InlineData(110401, 1.1f, 10)]
    public void AVictoryIsShownForLongOnlyWhereItIsNew(int wave, float shortest, float longest)
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 3"])).Enter(wave).Fill().Start();
        battle.State.agentManager.Decide();
        battle.Finish(closePopups: false);
        var shownAt = Clock.Real;

        game.App.Until(static () => UIManager.Find<BattleEndWnd>()!.IsRevealed);

        Assert.InRange(Clock.Real - shownAt, shortest, longest);
    }
}
