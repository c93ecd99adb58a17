namespace Sixways.Game.Tests.Guild;

/// <summary>What the guild has studied is felt where it belongs, and nowhere else.</summary>
public sealed class GuildTechnologyTests : HeadlessTest
{
    private const int CountingWaves = 21, Joss = 70018;

    [Theory]
    [InlineData("cloister", 1.2)]
    [InlineData("star 101", 1)]
    public void HeroesStrikeHarderInTheCloister(string battle, double more)
    {
        var plain = DamageIn(battle, studied: 0);
        Assert.Equal(more, DamageIn(battle, studied: 10) / plain, 0.01);
    }

    /// <summary>What one stray has lost after some seconds, of a battle in which luck repeats itself.</summary>
    private double DamageIn(string battle, int studied)
    {
        var fight = new TestBattle(App, () => PlanOf(battle), level: 1, Joss);
        PlayerInfo.Instance.PlayerInfoAdd(new JsonValue
        {
            ["data"] = new JsonValue { ["technologyInfo"] = JsonValue.Array(
                new JsonValue { ["id"] = CountingWaves, ["level"] = studied }) },
        });
        fight.Begin();
        var stray = fight.Put(at: fight.Heroes[0].Position + new Vector3(1, 0, 0), hp: 1e6f);
        fight.Run(8);
        return stray.GetMaxHp() - stray.curHp;
    }

    private static BattlePlan PlanOf(string battle)
    {
        var (kind, key) = battle.Split(' ') is [var name, var id] ? (name, int.Parse(id)) : (battle, 1);
        return PracticeBattle.PlanOf(kind, key, 1)! with { Waves = [TestBattle.Round(100001, count: 1, at: float.MaxValue)] };
    }
}
