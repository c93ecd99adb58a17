/*
 * Computes one arena battle between two made-up teams of six and checks, camp by camp, that the
 * damage credited to single heroes adds up to what the battle counted for that camp.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Battle.Camps;

/// <summary>What the result tells of each hero.</summary>
public sealed class DeedsTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    /// <summary>Between camps like these, burns, poisons and wounds do a third of it.</summary>
    [Fact]
    public void AllDamageIsToldWhetherABlowDidItOrAFire()
    {
        var bot = server.NewPlayer();
        var battle = server.Running.Read(player =>
        {
            // Slots and heroes are paired by position, so both camps field the same six and only
            // the seed, 1 or 2, differs.
            int[] slots = [0, 5, 10, 1, 6, 11], burners = [70033, 70013, 70026, 70002, 70011, 70032];
            return CampBattles.Compute(player.Tables, CampBattles.Document(player.Turn, PvpPlayId.Arena, [Team(1)], [Team(2)]));

            JsonValue Team(int seed) => Opponents.Make(player.Turn, seed, new(60, 1), slots.Zip(burners));
        }, bot.PlayerId);

        foreach (var camp in new[] { PvpCampType.Attack, PvpCampType.Defend })
        {
            var deeds = PvpDeeds.Of(battle, camp);
            Assert.Equal(battle.Damage.Of(camp).Values.Sum(), deeds.Sum(hero => hero.Dealt));
            // There is no upper bound, as a fallen hero may have taken more than he began with.
            Assert.All(deeds.Where(hero => hero.FellAfter is not null),
                hero => Assert.InRange(hero.Taken, hero.Hero.FirstHp, long.MaxValue));
        }
    }
}
