/*
 * Reports the modes measured by progress or damage instead of the lord's health. The first
 * PrintOpen takes over each chosen player with Become and sends the kind to the cloister, chapter
 * or ladder printer, or to the second PrintOpen, which fights one row by automatic casting and by
 * hand. Boss fights also fill crowdRatios, which is summed up after the last player, first by boss
 * and then by day. The cloister differs in that its waves are linked: Leftovers hands the strays
 * of one wave to the next.
 */
using System.Globalization;
using Sixways.LocalServer;

namespace Sixways.Balance;

// The modes in which no lord can fall: how far a player gets, or what he deals.
internal sealed partial class ModeReport
{
    private const int CloisterWavesShown = 10, CloisterWavesTried = 4;

    private static readonly int[] UsualDays = [3, 7, 14, 30, 60, 90, 180];

    /// <summary>The waves of the cloister that the keen player has behind him.</summary>
    private static readonly (int Day, int Wave)[] Cloister =
    [
        (1, 10), (3, 20), (7, 35), (14, 57), (30, 97), (60, 158), (90, 210), (180, 300)
    ];

    /// <summary>
    /// The keys are wrapped in functions because Run looks a kind up before the tables are loaded;
    /// the rows are read only when the kind is printed. A lone 0 means that the mode is gone
    /// through once per player.
    /// </summary>
    private static readonly Dictionary<string, Func<IEnumerable<int>>> OpenKinds = new()
    {
        ["cloister"] = () => [0],
        ["tower"] = () => [0],
        ["mirror"] = () => [0],
        ["chapters"] = () => [1, 2, 3],
        ["temple"] = () => Tables.Load<GameConfigTimeTemple>().Root.Select(house => house.Id),
        ["herotrial"] = () => Tables.Load<GameConfigHeroTrialWave>().Root.Select(row => row.Id),
        ["checkpoint"] = () => Tables.Load<GameConfigRandomCheckpointWave>().Root.Select(row => row.Id),
        ["worldboss"] = () => Tables.Load<GameConfigWorldBossWave>().Root.Select(row => row.Id),
        ["guildboss"] = () => Tables.Load<GameConfigSocietyBoss>().Root.Select(row => row.Id),
        ["wildboss"] = () => Tables.Load<GameConfigWildBoss>().Root.Select(row => row.Id),
    };

    /// <summary>Each fight's damage to a boss against what the others do to him who show as much power.</summary>
    private readonly List<(int Boss, int Day, double Ratio)> crowdRatios = [];

    private void PrintOpen(string kind, List<int> days, bool withReserve)
    {
        // PlayerOn answers with the nearest known day, so two days may lead to the same player;
        // Distinct keeps him from being fought twice.
        foreach (var player in (days.Count > 0 ? days : [.. UsualDays]).Select(PlayerOn).Distinct())
        {
            Become(player);
            if (kind == "cloister")
            {
                PrintCloister(player, withReserve);
                continue;
            }
            foreach (var key in OpenKinds[kind]())
            {
                if (kind == "chapters")
                    PrintChapter(key, player);
                else if (kind is "tower" or "temple" or "mirror")
                    PrintLadder(kind, key, player);
                else
                    PrintOpen(kind, key, player);
            }
        }
        PrintCrowd(kind, fight => fight.Boss);
        PrintCrowd($"{kind} day", fight => fight.Day);
    }

    private void PrintCrowd(string title, Func<(int Boss, int Day, double Ratio), int> key)
    {
        // The mean is geometric, so that half and double cancel out: ratios of 0.5 and 2 give
        // 1.00. Kinds that are no bosses leave the list empty and print nothing here.
        foreach (var ratios in crowdRatios.GroupBy(key, fight => fight.Ratio))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{title} {ratios.Key,3} crowd {Math.Exp(ratios.Average(Math.Log)):0.00}, {ratios.Min():0.00} to {ratios.Max():0.00}"));
    }

    private void PrintOpen(string kind, int key, DayPlayer player)
    {
        // Above zero only for boss kinds, and from here on the sign of a boss fight: it decides on
        // the plan, the team and whether a crowd ratio is noted.
        var others = kind.EndsWith("boss", StringComparison.Ordinal) ? fights.DamageOfOthers(kind) : 0;
        var plan = others > 0 ? ModeFights.PlanOfBoss(kind, key, others) : PracticeBattle.PlanOf(kind, key, player.Level)!;
        // A hero trial limits the heroes by its own row, other plans by their towers; MostHeroes
        // caps both.
        var places = plan.Row is HeroTrialWaveEntity { BattleNum: var most } ? most : plan.Towers.Count;
        var team = others > 0 ? fights.Hardest(player, plan) : ModeFights.Strongest(player, Math.Min(MostHeroes, places));
        // The time of each hero depends on who was chosen, so it can enter the plan only after the
        // team is known.
        if (plan.Type == BattleType.PveHeroTrail)
            plan = plan with { HeroSeconds = team.ToDictionary(hero => hero, SecondsOf) };
        Console.Write($"{kind} {key,3} day {player.Day,3} level {player.Level,2} ");
        var attack = AttackOf(team);
        foreach (var casting in (Casting[])[Casting.Automatic, Casting.ByHand])
        {
            var end = fights.Try(plan, team, casting, key);
            Console.Write($"  {end.Killed,4} of {end.Sent,4} strays {end.Damage,12} damage {end.Points,7:0} points {end.Seconds,4:0} s");
            Console.Write(string.Create(CultureInfo.InvariantCulture,
                $", for each attack {end.Damage / attack / end.Seconds:0.0} a second and {end.Points / attack:0.00} points"));
            // Both castings add an entry. With 3000 damage, 1000 by the others and a crowd ratio
            // of 2 for this boss, the entry is 1.5: half as much again as that ratio foretells.
            if (others > 0)
                crowdRatios.Add((key, player.Day, end.Damage / others / ModeFights.CrowdRatios(kind)[key]));
        }
        Console.WriteLine();
    }

    /// <summary>By which the server knows what a client may report, see <c>TowerBattles.MostDamage</c>.</summary>
    private double AttackOf(List<int> team)
    {
        var attack = 0d;
        game.Change(own => attack = team.Select(hero => Roster.Owned(own, hero)).Append(own[LocalServer.Lord.Record])
            .Sum(fighter => fighter["battleProp"].Find("attr", (int)BaseEntity.Types.AttributeType.Attack).GetDouble("value")));
        return attack;
    }

    /// <summary>How long the trial keeps a hero: the longer, the further he has grown.</summary>
    private static int SecondsOf(int heroId)
    {
        var hero = HeroManager.Instance.GetHeroInfoById(heroId)!;
        // Whole numbers throughout, so levels count only in full steps. With parameters 10, 5 and
        // 60, a hero of 3 stars, grade 2 and level 45 stays 60 + 5 * (3 + 2 + 4) = 105 seconds.
        // Fewer than three parameters give 0.
        return GlobalConfig.Instance.trialHeroActiveParams is [var levels, var each, var least, ..]
            ? least + each * (hero.starLevel + hero.grade + hero.level / levels)
            : 0;
    }

    /// <summary>The waves up to that of the player's day, one after the other; each shows how many strays it left.</summary>
    private void PrintCloister(DayPlayer player, bool withReserve)
    {
        // The nearest day counts, and the earlier one on a tie: day 5 lies between 3 and 7 and
        // takes wave 20.
        var reached = Cloister.MinBy(step => Math.Abs(step.Day - player.Day)).Wave;
        Console.Write($"cloister to wave {reached,3} day {player.Day,3} level {player.Level,2} left:");
        foreach (var left in Leftovers(player, reached, CloisterWavesShown, growth: 1))
            Console.Write($"{left,4}");
        if (withReserve)
        {
            var most = GlobalConfig.Instance.endlessCloisterMonsterCountLimit;
            // Highest repeats this for every halving, hence the shorter run of waves. The growth
            // passes if no wave leaves more strays than the limit.
            var reserve = Highest(growth => Leftovers(player, reached, CloisterWavesTried, growth).All(left => left <= most));
            Console.Write(string.Create(CultureInfo.InvariantCulture, $"{reserve,8:0.000}"));
        }
        Console.WriteLine();
    }

    /// <param name="growth">A factor on what each wave adds to the strays' health.</param>
    private IEnumerable<int> Leftovers(DayPlayer player, int lastWave, int waves, float growth)
    {
        IReadOnlyList<SavedMonster> left = [];
        // The run starts with an empty road and ends at lastWave: for wave 35 and 10 waves it goes
        // from 26 to 35, and never begins below wave 1.
        for (var wave = Math.Max(1, lastWave + 1 - waves); wave <= lastWave; wave++)
        {
            var plan = PracticeBattle.PlanOf("cloister", wave, player.Level)!;
            // Strays left by the wave before enter this one. The steps are cut to a whole number,
            // so 37 at a growth of 0.5 become 18.
            plan = plan with { SavedMonsters = left, GrowthSteps = (int)(plan.GrowthSteps * growth) };
            left = fights.Try(plan, ModeFights.Strongest(player, Math.Min(MostHeroes, plan.Towers.Count)), Casting.ByHand, wave).Left;
            yield return left.Count;
            // The count is yielded before the break, so a caller still sees the one that broke the
            // limit; Highest's test relies on that. The waves behind it are not fought.
            if (left.Count > GlobalConfig.Instance.endlessCloisterMonsterCountLimit)
                yield break;
        }
    }
}
