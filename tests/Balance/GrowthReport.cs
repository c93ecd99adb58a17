/*
 * Compares the power of a player's best heroes with what it would be after one change, such as
 * gear taken off or a star added. Run sets up a fresh game for each fitting row of the players'
 * sheet and finds a later row of the same player; Print works from these two. The changes are made
 * on copies of HeroProgress, so the heroes in the game stay as they are. The later row only tells
 * how many steps were gained meanwhile.
 */
using Sixways.LocalServer;

namespace Sixways.Balance;

/// <summary>Tells what the next step of each kind brings the best heroes of a day, and how long players save for it.</summary>
internal static class GrowthReport
{
    private const int Best = 6, UsualDay = 30, StepsInStar = 5, DaysAhead = 30;

    public static int Run(string[] words)
    {
        // Words that are no positive number are dropped; if none is left, day 30 is used.
        var days = words.Select(word => int.TryParse(word, out var day) ? day : 0).Where(day => day > 0)
            .DefaultIfEmpty(UsualDay).ToList();
        var players = DayPlayer.Load("tests/Balance/players.tsv");
        Console.WriteLine($"The {Best} best heroes, in % of their power: what they have, what one more brings, and how long they save.");
        foreach (var who in players.Where(player => days.Contains(player.Day)))
        {
            using var game = new TestGame().Enter();
            who.Take(game);
            // The player's own row fits too, so Last finds at least that one, and then no days are
            // shown. Rows must be in order of days for Last to be the latest.
            game.Change(player => Print(player, who, players.Last(later => later.Who == who.Who && later.Day <= who.Day + DaysAhead)));
        }
        return 0;
    }

    private static void Print(LocalServer.Player player, DayPlayer who, DayPlayer later)
    {
        var (growth, gear) = (player.Tables.Lookup<HeroGrowth>(), player.Tables.Lookup<GearGrowth>());
        var heroes = player[Roster.Heroes].OrderByDescending(hero => hero.GetLong("battleSword")).Take(Best)
            .Select(hero => Roster.ProgressOf(player, hero)).ToList();
        var starSteps = heroes.Average(hero => StepsOf(later, hero) - StepsOf(who, hero));
        var gradeSteps = StageOf(later) - StageOf(who);
        Console.WriteLine($"\n{who.Who}, day {who.Day}: {heroes.Sum(PowerOf):N0}");
        Show("gear", without: hero => hero with { Gear = [] });
        Show("levels", without: hero => hero with { Level = 1 });
        Show("all gear a level higher", with: hero => Dressed(hero, piece => piece with { Level = piece.Level + 1 }));
        Show("a star on all gear", without: hero => Dressed(hero, piece => piece with { Star = 0 }),
            with: hero => Dressed(hero, piece => piece with { Star = piece.Star + 1 }));
        Show("a step of a grade", hero => hero with { Grade = 0, GradeStep = 0 }, hero => Climbed(growth, hero), gradeSteps);
        Show("a star", hero => hero with { Star = 0, StarStep = 0 }, hero => hero with { Star = hero.Star + 1 }, starSteps / StepsInStar);

        int PowerOf(HeroProgress hero) => growth.Power(growth.Attributes(hero));

        // Turns grade and step into one running number that can be subtracted, by the table of the
        // strongest hero.
        int StageOf(DayPlayer player) =>
            growth.Grades[heroes[0].HeroId].First(step => (step.Grade, step.Step) == (player.Grade, player.GradeStep)).Stage;

        void Show(string name, Func<HeroProgress, HeroProgress>? without = null, Func<HeroProgress, HeroProgress>? with = null,
            double gained = 0)
        {
            // Taking something away makes Change negative: power falling from 100 to 60 gives -40,
            // shown as 40.0.
            var has = without == null ? "" : $"{-Change(heroes, without):0.0}";
            // Heroes who cannot take the step are left out of both sums; if nobody can, gain and
            // days stay blank.
            var raised = with == null ? [] : heroes.FindAll(hero => IsPossible(with(hero)));
            var brings = raised.Count == 0 || with == null ? "" : $"+{Change(raised, with):0.00}";
            // Six steps gained in 30 days make 5 days for each.
            var days = gained > 0 && brings != "" ? $"{(later.Day - who.Day) / gained:0} days" : "";
            Console.WriteLine($"  {name,-26}{has,6}{brings,8}{days,10}");
        }

        bool IsPossible(HeroProgress hero) => hero.Grade >= 0 && growth.Stars.ContainsKey((hero.HeroId, hero.Star))
            && hero.Gear.All(piece => gear.Stars.ContainsKey((piece.EquipId, piece.Star)));

        double Change(List<HeroProgress> some, Func<HeroProgress, HeroProgress> change) =>
            100.0 * some.Sum(hero => PowerOf(change(hero))) / some.Sum(PowerOf) - 100;
    }

    private static int StepsOf(DayPlayer player, HeroProgress hero) => player.Heroes.FirstOrDefault(own => own.Id == hero.HeroId).StarSteps;

    private static HeroProgress Dressed(HeroProgress hero, Func<GearProgress, GearProgress> raise) =>
        hero with { Gear = [.. hero.Gear.Select(raise)] };

    /// <summary>
    /// The table must list the steps in climbing order. Whoever stands on the last one gets grade
    /// -1, which IsPossible refuses. The runes are emptied, so the gain shown is net of what they
    /// gave.
    /// </summary>
    private static HeroProgress Climbed(HeroGrowth growth, HeroProgress hero) =>
        growth.Grades[hero.HeroId].SkipWhile(step => (step.Grade, step.Step) != (hero.Grade, hero.GradeStep))
            .ElementAtOrDefault(1) is { } next
            ? hero with { Grade = next.Grade, GradeStep = next.Step, Runes = [] }
            : hero with { Grade = -1 };
}
