/*
 * Fights one battle automatically to its end: the lord must keep his full health, and the kills
 * must equal the monsters of all waves.
 */
namespace Sixways.Game.Tests.Fight;

public sealed class WholeBattleTests : HeadlessTest
{
    [Fact]
    public void TheFirstBattleIsWonByTheFirstHero()
    {
        var battle = new TestBattle(App, 110101, level: 1, 70018).Begin(automatic: true);

        battle.RunToEnd();

        Assert.Equal(battle.Lord.preHp, battle.Lord.curHp);
        Assert.Equal(battle.State.plan.Waves.Sum(round => round.MonsterNum), battle.State.KillCount);
    }
}
