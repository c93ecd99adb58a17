/*
 * Times the computation of camp battles and the replay of one on screen. Round builds a long fight
 * between two full teams and Relay a battle of ten teams against ten; both give a JSON document
 * that CampBattles.Compute or the replay takes. CampBattle computes the two documents through
 * Time, while CampReplay brings a game to the middle of the fight with Show and then measures its
 * frames and allocations.
 */
using Sixways.Game.Tests.Support;
using Sixways.LocalServer;
using static BaseEntity.Types;

namespace Sixways.Benchmarks;

/// <summary>
/// The computation of whole battles between camps, which the client does within one frame, and the server within one command.
/// </summary>
internal static class CampBenchmarks
{
    private const int Teams = 10, LongestRound = 100, Runs = 20, Frames = 200, SecondsToTheClash = 5;

    private static readonly Strength Strong = new(Day: 60, Factor: 1);

    [Benchmark]
    private static void CampBattle()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        // Both documents are built inside Read, where the player's turn is at hand, and computed
        // after it, so building them is not timed.
        var (round, relay) = server.Running.Read(player => (Round(player.Turn), Relay(player.Turn)), bot.PlayerId);

        Time("502 frames of 32 units", round, 50);
        Time("ten teams against ten", relay, 1000);
    }

    /// <summary>Thirty heroes and two lords, who all fight on until the end, as they are shown at the highest speed.</summary>
    [Benchmark]
    private static void CampReplay()
    {
        using (var game = new TestGame())
        {
            Show(game);
            Report("frame before drawing, speed 3", Milliseconds(() => game.App.Step(), Frames), "ms", 4);
            // Each frame is measured alone and the results are sorted, so the first is the leanest
            // frame and index 100 of 200 the median. An average would blur the two.
            var frames = Enumerable.Range(0, Frames).Select(_ => AllocatedAFrame(game.App)).Order().ToList();
            // With thirty who fight there are few of these.
            Report("allocated in a frame in which nobody strikes", frames[0], "bytes", 0);
            Report("allocated in the median frame", frames[Frames / 2], "bytes");
        }
        using (var game = new TestGame(Path.GetTempPath()))
        {
            Show(game);
            game.App.DrawsOnlyCaptures = false;
            game.App.Step(10);
            Report("whole frame, speed 3", Milliseconds(() => game.App.Step(), Frames / 2), "ms", 16.6);
        }
    }

    private static void Show(TestGame game)
    {
        game.Enter(advanced: true);
        PvpBattleLogManager.Instance.Replay(game.Server.Running.Read(player => Round(player.Turn)));
        game.AwaitScene();
        // Fifty steps of a tenth of a second carry the teams through five seconds, up to the
        // clash. Only then is the speed raised, and fifty more steps pass before the caller
        // measures.
        game.App.Step(SecondsToTheClash * 10, 0.1f);
        PvpScheduler.Instance!.CurTimeScale = 3;
        game.App.Step(SecondsToTheClash * 10);
    }

    /// <summary>
    /// Counts what this thread alone allocates; work on other threads does not show in the figure.
    /// </summary>
    private static long AllocatedAFrame(Application app)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        app.Step();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private static void Time(string what, JsonValue document, double limit)
    {
        // One computation runs ahead of the timing, because the number of frames is read from its
        // result.
        var battle = CampBattles.Compute(PackagedTables.Shipped, document);
        Report(what, Milliseconds(() => CampBattles.Compute(PackagedTables.Shipped, document), Runs), "ms", limit);
        Report("their frames", battle.Index - 1, "");
    }

    /// <summary>Nobody can fall, so the round lasts as long as one may.</summary>
    private static JsonValue Round(Turn turn)
    {
        var document = CampBattles.Document(turn, PvpPlayId.Arena, [Full(turn, 1)], [Full(turn, 2)]);
        // With health at its highest nobody falls, so this limit is what ends the round.
        document["timeout"] = LongestRound;
        return document;
    }

    private static JsonValue Full(Turn turn, int seed)
    {
        // Up to fifteen heroes take slots 0 to 14. With the main hero that makes 16 on a side, and
        // 32 units in the round.
        var heroes = turn.Tables.Lookup<HeroGrowth>().Heroes.Keys.Where(KnapsackType.IsHero).Take(15).Select((hero, slot) => (slot, hero));
        var team = Opponents.Make(turn, seed, Strong, heroes);
        // Raises the health of the main hero as well as the others. Each fighter must already have
        // a MaxHp attribute, since the entry is changed and not added.
        foreach (var fighter in team["teamHeros"].Append(team["mainHero"]))
            fighter["battleProp"].Find("attr", (int)AttributeType.MaxHp)!["value"] = int.MaxValue;
        return team;
    }

    /// <summary>
    /// Seeds 1 to 10 make one side and 11 to 20 the other, so no seed serves twice and each run
    /// gets the same seeds.
    /// </summary>
    private static JsonValue Relay(Turn turn) => CampBattles.Document(
        turn, PvpPlayId.SocietyWar, Enumerable.Range(1, Teams).Select(seed => Opponents.Make(turn, seed, Strong)),
        Enumerable.Range(Teams + 1, Teams).Select(seed => Opponents.Make(turn, seed, Strong)));
}
