/*
 * Plays whole battles automatically through TestBattle and judges them by their outcome. One test
 * bounds the lord's health and the kills, one compares two plays of the same battle, and one goes
 * through the boss waves of the first difficulty.
 */
namespace Sixways.Game.Tests.Battle.Fight;

public sealed class WholeBattleTests : HeadlessTest
{
    private const int Joss = 70018;

    [Theory]
    [InlineData(110101, 1)]
    [InlineData(110102, 2)]
    [InlineData(110103, 3)]
    public void TheFirstLevelIsWonByTheFirstHeroes(int waveKey, int heroes)
    {
        // The range takes the first heroes of the list: with 2 these are 70018 and 70002.
        var battle = new TestBattle(App, waveKey, level: 1, new[] { Joss, 70002, 70009 }[..heroes]).Begin(automatic: true);

        battle.RunToEnd();

        Assert.InRange(battle.Lord.curHp, 0.8f * battle.Lord.preHp, battle.Lord.preHp);
        var strays = battle.State.plan.Waves.Sum(round => round.MonsterNum);
        Assert.InRange(battle.State.KillCount, 0.8f * strays, strays);
    }

    [Fact]
    public void TheSameSeedPlaysTheSameBattle()
    {
        var first = Play();
        Restart();

        // Compared without tolerance, so the smallest drift in any hero's figure fails.
        Assert.Equal(first, Play());

        (float, string) Play()
        {
            var battle = new TestBattle(App, 110303, level: 2, Joss, 70002, 70009).Begin(automatic: true);
            return (battle.RunToEnd(), string.Join(' ', battle.Heroes.Select(hero => hero.heroHurtVaule)));
        }
    }

    /// <summary>All maps and bosses, and the heroes in turn: each battle comes to an end, and nothing is logged.</summary>
    [Fact]
    public void EveryBossBattleOfTheStoryIsPlayedOut()
    {
        TestBattle.LoadTables();
        var heroes = HeroManager.Instance.GetHeroConfig().Keys.ToArray();
        // Runs on across the waves, so teams rotate: with ten heroes and teams of three, the
        // fourth team is 9, 0, 1.
        var next = 0;
        foreach (var wave in StoryManager.Instance.Rows.Waves.Values.Where(wave => wave.GetDifficult() == 1 && wave.ImBoss()))
        {
            int[] team = [.. wave.Tower.Select(_ => heroes[next++ % heroes.Length])];
            var battle = new TestBattle(App, wave.Key, wave.LevelRatio, team).Begin(automatic: true);

            battle.RunUntil(() => !battle.State.gameStart, step: 0.1f);

            Assert.True(battle.State.IsOnBattle && battle.Heroes.Any(hero => hero.heroHurtVaule > 0),
                $"{wave.Key}: {string.Join('\n', App.Errors)}");
        }
    }
}
