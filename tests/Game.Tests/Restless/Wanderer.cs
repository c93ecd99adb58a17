using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Restless;

/// <summary>
/// Somebody who knows nothing of the game and goes everywhere: he presses whatever can be pressed, those things first that were pressed
/// least, at wrong moments and twice, plays every part, lets hours, nights and weeks pass, and closes or kills what runs.
/// </summary>
public sealed partial class Wanderer(int seed)
{
    private const int StepsAway = 30;

    /// <summary>What befalls him while he stands in town, once the function is open; one of the numbers in brackets is drawn.</summary>
    private static readonly (WndType Function, string Line)[] Fates =
    [
        (WndType.Suzerain, "poor"), (WndType.Suzerain, "console give 10000 [0-900]"), (WndType.Suzerain, "console give 10001 900000"),
        (WndType.Suzerain, "console give 10004 [100-20000]"), (WndType.Suzerain, "console pass [1-6] [1-10]"),
        (WndType.Suzerain, "console purse 100"),
        (WndType.Suzerain, "console count 9 3"), (WndType.Suzerain, "console wait [1-32400]"), (WndType.Suzerain, "console wait 86400"),
        (WndType.Suzerain, "console wait [100000-1900000]"), (WndType.Friend, "console friend [1-60]"),
        (WndType.Friend, "console friend 0"),
        (WndType.Chat, "console mute 300"), (WndType.BlackMark, "console cart [1-7200]"),
        (WndType.Guild, "console duty [0-2]"), (WndType.Guild, "console duty [1-2]"), (WndType.SocietyWar, "console war"),
        (WndType.KingdomWar, "console attack"), (WndType.Mine, "console storm"), (WndType.MagicTower, "console tower [1-40]"),
        (WndType.LostCloister, "console cloister [1-60]"), (WndType.WildBossList, "console resetWildBoss"),
        (WndType.ScoreArena, "console summit [1-9]"), (WndType.ScoreArena, "console score [0-3000]"),
        (WndType.ScoreArena, "console give 10069 5000"),
        (WndType.TeamCopy, "console team full"), (WndType.TeamCopy, "console team guest"), (WndType.TeamCopy, "console team placing"),
        (WndType.TeamCopy, "console team asked"), (WndType.TeamArena, "console team matching"), (WndType.TeamArena, "console team banning"),
        (WndType.TeamArena, "console team swap"), (WndType.TeamArena, "console team tired"),
    ];

    /// <summary>
    /// Where one fights. Most of what breaks lies between the battles of two modes, so he is here as often as everywhere else together.
    /// </summary>
    private static readonly WndType[] Modes =
    [
        WndType.Copy, WndType.KingdomWar, WndType.LostCloister, WndType.Mirror, WndType.MagicTower, WndType.SocietyStory,
        WndType.Mine, WndType.WorldBoss,
        WndType.HeroTrial, WndType.RandomCheckpoint, WndType.TeamCopy, WndType.TeamArena, WndType.Purgatory,
        WndType.ChaosStory, WndType.TrialStory,
        WndType.WildBossList, WndType.TimeTemple, WndType.CampTrail, WndType.StarBattlefield, WndType.SocietyWar, WndType.ScoreArena,
    ];

    private static readonly string[] Texts = ["", "0", "-4", "999999999999", "Nell", "a;b", "[ff0000]x[-]", "{x}", "  ", "1"];

    /// <summary>Every third leads or serves a guild more than others do, and every third plays in teams.</summary>
    private readonly WndType[] part = (seed % 3) switch
    {
        1 =>
        [
            WndType.Guild, WndType.SocietySignIn, WndType.SocietyGift, WndType.SocietyTechnology,
            WndType.SocietyHouse, WndType.SocietyStory,
            WndType.SocietyWar,
        ],
        2 => [WndType.TeamCopy, WndType.TeamArena],
        _ => [],
    };

    private readonly Random dice = new(seed);
    private readonly Dictionary<string, int> done = [];
    private int held, sinceTown;
    private bool isEager;

    /// <summary>Where he feels what has just befallen him.</summary>
    private WndType? affected;

    /// <summary>
    /// Every fourth is new, and the guides speak to him. Every fifth has a window, whose frames take their time, so he does less.
    /// </summary>
    /// <returns>What he has found; null when all was well.</returns>
    public Find? Wander(int steps)
    {
        var start = $"{(seed % 4 == 0 ? "new" : "grown")} {seed}";
        if (seed % 5 == 1)
            (start, steps) = ($"{start} {Walk.Window}", steps / 4);
        return Find.Play(start, () => steps-- > 0 ? Next() : null);
    }

    /// <summary>His next line, from where the game stands.</summary>
    public string Next()
    {
        sinceTown = Walk.IsInTown ? 0 : sinceTown + 1;
        if (held == 0 && dice.Next(12) == 0)
            return "recount";
        if (held > 0 && dice.Next(8) == 0)
            return Leave();
        if (held > 0 && dice.Next(12) == 0)
            return dice.Next(2) == 0 ? "escape" : "hang-up";
        if (held > 0)
            return --held == 0 ? $"answer {Something()}" : $"quick {Something()}";
        if (sinceTown > StepsAway)
        {
            // A guide may hold him wherever he is.
            sinceTown = 0;
            return "home";
        }
        // The world goes on while a question stands open.
        if (Walk.Top is CostConfirmDlg or ConfirmDlg && dice.Next(4) == 0)
            return $"console wait {dice.Next(1, 100_000)}";
        if (Walk.IsWatching && dice.Next(4) > 0)
            return "watch";
        if (Walk.IsInTown && dice.Next(3) > 0)
            return SetOut();
        if (BattleManager.Instance.gameStart && dice.Next(4) == 0)
            return $"decide {dice.Next(2) * 50}";
        if (Walk.Top is FightWnd { canUpHero: true } && dice.Next(3) == 0)
            return "line-up";
        return dice.Next(100) switch
        {
            0 => $"away {Any((int[])[0, 0, 0, 30_000, 86_400, 700_000])}",
            1 => $"console wait {dice.Next(1, 32_400)}",
            2 => dice.Next(2) == 0 ? "restart" : "log-out",
            3 => "hang-up",
            4 or 5 => "escape",
            < 10 => SlowDown(),
            < 18 => $"quick {Something()}",
            < 20 => Type(),
            < 23 => $"wait {dice.Next(1, 50)}",
            < 26 => $"drag {Anywhere()} {Anywhere()}",
            _ => $"press {Something()}",
        };
    }

    /// <summary>Nobody waits for the answers any more.</summary>
    private string Leave()
    {
        held = 0;
        return Any((string[])["restart", "away 0", "log-out"]);
    }

    private string SetOut()
    {
        if (affected is { } function)
        {
            affected = null;
            return $"open {(int)function}";
        }
        var open = Tables.Load<GameConfigFunction>().Root.Select(row => row.Id)
            .Where(id => GotoFucManager.Instance.OpenFunction(id, tip: false)).ToList();
        var (own, modes) = (open.FindAll(id => part.Contains((WndType)id)), open.FindAll(id => Modes.Contains((WndType)id)));
        isEager = dice.Next(2) == 0;
        if (own.Count > 0 && dice.Next(3) == 0)
            return dice.Next(3) == 0 || LacksOffice(own) ? Befall(own) : GoTo(own);
        if (isEager && modes.Count > 0)
            return GoTo(modes);
        return dice.Next(15) switch
        {
            0 => $"compare {Any(open)}",
            < 4 => Befall(open),
            _ => GoTo(open),
        };
    }

    private static bool LacksOffice(List<int> own) => own.Contains((int)WndType.Guild) && !SocietyManager.Instance.IsOfficer;

    private string GoTo(List<int> functions) => $"open {Rarest(functions, id => $"open {id}")}";

    private string Befall(List<int> functions)
    {
        var (function, line) = Any(Fates.Where(fate => functions.Contains((int)fate.Function)).ToList());
        affected = function == WndType.Suzerain ? null : function;
        return Drawn(line);
    }

    private string Type() => Walk.Ways().FindAll(way => way.Target.Get<Input>() != null) is { Count: > 0 } fields
        ? $"type {Any(fields).Path} {Any(Texts)}"
        : $"press {Something()}";

    private T Any<T>(IReadOnlyList<T> things) => things[dice.Next(things.Count)];

    private string Anywhere() => $"{dice.Next(Screen.Width)},{dice.Next(Screen.Height)}";

    private string Drawn(string fate) =>
        Range().Replace(fate, range => $"{dice.Next(int.Parse(range.Groups[1].Value), int.Parse(range.Groups[2].Value) + 1)}");

    private string SlowDown()
    {
        held = dice.Next(2, 5);
        return "slow";
    }

    private string Something()
    {
        var ways = Walk.Ways();
        if (dice.Next(isEager ? 5 : 20) < 4 && ways.FindAll(way => Fight().IsMatch(way.Target.Name)) is { Count: > 0 } fights)
            return Any(fights).Path;
        return ways.Count == 0 ? "" : Rarest(ways, way => way.Kind).Path;
    }

    /// <summary>What he has done least. Now and then anything, or the order of things would always be the same.</summary>
    private T Rarest<T>(List<T> things, Func<T, string> kindOf)
    {
        var least = things.Min(thing => done.GetValueOrDefault(kindOf(thing)));
        var chosen = Any(dice.Next(6) == 0 ? things : things.FindAll(thing => done.GetValueOrDefault(kindOf(thing)) == least));
        done[kindOf(chosen)] = done.GetValueOrDefault(kindOf(chosen)) + 1;
        return chosen;
    }

    [GeneratedRegex("^(battle|fight|challenge|start|trial|timeTrial|playerGame|saveEmbattle|oneEmbattle|quit)Btn$")]
    private static partial Regex Fight();

    [GeneratedRegex(@"\[(\d+)-(\d+)\]")]
    private static partial Regex Range();
}
