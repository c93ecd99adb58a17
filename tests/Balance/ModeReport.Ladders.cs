/*
 * Measures how far a player gets on the tower, the mirror trial and the temple, where camps fight
 * camps and a lost step ends the climb. PrintLadder lines up the camp for the mode, runs the
 * matching climb inside game.Change and prints the count or storey it returns. The climbs walk
 * their table rows in order and leave each verdict to IsWon, which grants a step several tries.
 * The tower alone carries something from step to step: stars and the blessings bought with them.
 */
using Sixways.LocalServer;

namespace Sixways.Balance;

// The ladders on which camps fight: how far a player climbs who tries each step a few times.
internal sealed partial class ModeReport
{
    private const int Tries = 3, Climbs = 5;

    private void PrintLadder(string kind, int house, DayPlayer player)
    {
        new CampDriver(game).LineUp(kind switch
        {
            "tower" => PvpPlayId.MagicTower,
            "mirror" => PvpPlayId.Mirror,
            _ => PvpPlayId.CampTrial,
        });
        var passed = 0;
        // The climb runs inside the callback, so its result leaves through the captured variable.
        // Only the temple uses house to pick its waves; for the mirror the steps of the player's
        // heroes are added up.
        game.Change(own => passed = kind switch
        {
            "tower" => ClimbTower(own),
            // The account has heroes whom this player does not own.
            "mirror" => player.Heroes.Sum(hero => BeatReflections(own, Roster.Owned(own, hero.Id))),
            _ => PassWaves(own, house),
        });
        Console.WriteLine($"{kind} {house} day {player.Day,3} level {player.Level,2}: passed {passed}");
    }

    /// <summary>
    /// Counts the waves of one house won in a row: TakeWhile stops at the first wave that is lost
    /// in all its tries, so later waves are not fought.
    /// </summary>
    internal static int PassWaves(LocalServer.Player player, int house) => player.Tables.Load<GameConfigTimeTempleWave>().Root
        .Where(wave => wave.TrialType == house)
        .TakeWhile(wave =>
            IsWon(player, PvpPlayId.CampTrial, CampTeams.Of(player, PvpPlayId.CampTrial), () => CampTrials.EnemyOf(player, wave)))
        .Count();

    /// <summary>
    /// A mission that MayTry refuses ends the count just as a defeat does, and being asked first it
    /// spares the battle.
    /// </summary>
    internal static int BeatReflections(LocalServer.Player player, JsonValue hero)
    {
        var id = hero.GetInt("heroId");
        return player.Tables.Load<GameConfigMirrorTrial>().Root
            .TakeWhile(mission => MirrorTrial.MayTry(hero, mission)
                && IsWon(player, PvpPlayId.Mirror, [MirrorTrial.Helped(player, id)],
                    () => MirrorTrial.ReflectionOf(player, id, mission.Mission)))
            .Count();
    }

    /// <summary>The highest storey of some days: each begins below, with other blessings.</summary>
    internal static int ClimbTower(LocalServer.Player player) => Enumerable.Range(0, Climbs).Max(_ => ClimbTowerOnce(player));

    /// <summary>Takes each storey as hard as it goes, and for the stars the dearest blessing, whatever it is.</summary>
    private static int ClimbTowerOnce(LocalServer.Player player)
    {
        var blessings = player.Tables.Load<GameConfigMagicTowerBuff>().Root;
        List<Blessing> bought = [];
        var (passed, stars) = (0, 0);
        foreach (var storey in player.Tables.Load<GameConfigMagicTower>().Root.GroupBy(row => row.Storey))
        {
            // The levels of a storey are tried from the hardest down, and the first victory counts
            // with its stars. If none is won, the climb ends with the storey before, or 0 on the
            // first.
            if (storey.OrderByDescending(row => row.Level).FirstOrDefault(IsPassed) is not { } won)
                break;
            (passed, stars) = (won.Storey, stars + won.Star);
            // Grouped by price, so that the dearest affordable price is found first and chance
            // then picks among its blessings. With 5 stars and prices of 3 and 6, one for 3 is
            // bought and 2 stars stay for later storeys.
            var affordable = blessings.Where(blessing => blessing.StarCost <= stars).ToLookup(blessing => blessing.StarCost);
            if (won.IsBuff == 0 || affordable.Count == 0)
                continue;
            var choice = affordable.MaxBy(size => size.Key)!.ToList();
            var blessing = choice[player.Random.Next(choice.Count)];
            bought.Add(new(blessing.AttrType, blessing.AttrValue));
            stars -= blessing.StarCost;
        }
        return passed;

        bool IsPassed(MagicTowerEntity row)
        {
            var own = CampTeams.Of(player, PvpPlayId.MagicTower);
            own.ForEach(team => CampTeams.Bless(player.Settings, team, bought));
            return IsWon(player, PvpPlayId.MagicTower, own, () => MagicTower.HostOf(player, row));
        }
    }

    /// <summary>
    /// Stops at the first victory. Each try builds the opponent anew and fights with deep copies of
    /// the player's teams, so a battle cannot leave its marks on the next try.
    /// </summary>
    private static bool IsWon(LocalServer.Player player, int play, List<JsonValue> own, Func<JsonValue> opponent) =>
        Enumerable.Range(0, Tries).Any(_ => CampBattles.Compute(player.Tables,
            CampBattles.Document(player.Turn, play, own.Select(team => team.DeepCopy()), [opponent()])).IsAttackWin);
}
