using Sixways.Game.Tests.Support;
using Sixways.LocalServer;
using Sixways.Protocol;
using Sixways.Rules;
using static BaseEntity.Types;

namespace Sixways.Benchmarks;

/// <summary>The computation of whole battles between camps, which the client does within one frame, and the server within one command.</summary>
internal static class CampBenchmarks
{
    private const int Teams = 10, LongestRound = 100, Runs = 20;

    private static readonly Strength Strong = new(Day: 60, Factor: 1);

    [Benchmark]
    private static void CampBattle()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        var (round, relay) = server.Running.Read(player => (Round(player.Turn), Relay(player.Turn)), bot.PlayerId);

        Time("502 frames of 32 units", round, 50);
        Time("ten teams against ten", relay, 1000);
    }

    private static void Time(string what, JsonValue document, double limit)
    {
        var battle = CampBattles.Compute(PackagedTables.Shipped, document);
        Report(what, Milliseconds(() => CampBattles.Compute(PackagedTables.Shipped, document), Runs), "ms", limit);
        Report("their frames", battle.Index - 1, "");
    }

    /// <summary>Nobody can fall, so the round lasts as long as one may.</summary>
    private static JsonValue Round(Turn turn)
    {
        var document = CampBattles.Document(turn, PvpPlayId.Arena, [Full(turn, 1)], [Full(turn, 2)]);
        document["timeout"] = LongestRound;
        return document;
    }

    private static JsonValue Full(Turn turn, int seed)
    {
        var heroes = turn.Tables.Lookup<HeroGrowth>().Heroes.Keys.Where(ItemId.IsHero).Take(15).Select((hero, slot) => (slot, hero));
        var team = Opponents.Make(turn, seed, Strong, heroes);
        foreach (var fighter in team["teamHeros"].Append(team["mainHero"]))
            fighter["battleProp"].Find("attr", (int)AttributeType.MaxHp)!["value"] = int.MaxValue;
        return team;
    }

    private static JsonValue Relay(Turn turn) => CampBattles.Document(
        turn, PvpPlayId.SocietyWar, Enumerable.Range(1, Teams).Select(seed => Opponents.Make(turn, seed, Strong)),
        Enumerable.Range(Teams + 1, Teams).Select(seed => Opponents.Make(turn, seed, Strong)));
}
