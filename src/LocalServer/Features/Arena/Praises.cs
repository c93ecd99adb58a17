namespace Sixways.LocalServer;

/// <summary>A player may praise one of those on a board each day, on some of the boards.</summary>
public static class Praises
{
    private static readonly Section Today =
        new("dailyPraiseRankInfo", $"[{None(RankType.SingleHeroBattleSword)},{None(RankType.SocietyRank)},{None(RankType.ArenaRank)}]")
        {
            Daily = true,
        };

    private static string None(int type) => $$"""{"rankType":{{type}},"count":0}""";

    /// <summary>How often somebody has been praised. The others praise, too: whoever stands higher among them, the more.</summary>
    public static long Of(Turn turn, int type, string id) =>
        Given(turn, type).GetLong(id) + (People.Find(id) is { } person ? person.Place * (turn.Today + 1) / 10 : 0);

    [Command(NetProtocol.ON_PRAISE)]
    private static void Praise(Player player, Arguments args)
    {
        var (type, id) = (args.Int("rankType"), args.Text("targetId"));
        var today = player[Today].Find("rankType", type) ?? throw new Refusal(Refused.BadArguments);
        Refusal.If(today.GetInt("count") > 0, Refused.NoneLeftToday);
        Refusal.Unless(type == RankType.SocietyRank ? Guild.Find(player.Turn, id) != null : Exists(player.Turn, id), Refused.BadArguments);
        today["count"] = 1;
        var given = Given(player.Turn, type);
        given[id] = given.GetLong(id) + 1;
    }

    private static bool Exists(Turn turn, string id) => turn.Find(id) != null || Opponents.PlaceOf(id) > 0;

    private static JsonValue Given(Turn turn, int type) => turn.Shared("praises").EnsureObject($"{type}");
}
