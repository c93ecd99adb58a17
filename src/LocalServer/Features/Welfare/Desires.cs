namespace Sixways.LocalServer;

/// <summary>One wish after the other, each with a reward of the player's choice, kept once the combat power is there.</summary>
public static class Desires
{
    private const int Kept = 1;

    private static readonly Section Wish = new("desireInfo", """{"id":0,"item":0,"status":0}""");

    [Command(NetProtocol.SAVE_DESIRE_CHOICE)]
    private static void Choose(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Desire);
        var choice = args.Int("item", 1, 3);
        var wish = player[Wish];
        // The client moves on by itself from a wish that has been kept.
        var id = wish.GetInt("id") == 0 || wish.GetInt("status") == Kept ? wish.GetInt("id") + 1 : wish.GetInt("id");
        Refusal.If(Row(player, id) == null, Refused.NoneLeftToday);
        player[Wish] = new JsonValue { ["id"] = id, ["item"] = choice, ["status"] = 0 };
    }

    [Command(NetProtocol.GET_DESIRE_REWARD)]
    private static void Keep(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Desire);
        var wish = player[Wish];
        Refusal.If(wish.GetInt("status") == Kept, Refused.AlreadyClaimed);
        var row = Row(player, wish.GetInt("id"));
        Refusal.If(row == null || wish.GetInt("item") == 0, Refused.BadArguments);
        Refusal.If(player[Profile.Power].GetLong() < row!.Value, Refused.NotFinished);
        wish["status"] = Kept;
        player.Give([row.Choices[wish.GetInt("item") - 1]], shown: true);
    }

    private static DesireEntity? Row(Player player, int id) =>
        player.Tables.Load<GameConfigDesire>().Root.FirstOrDefault(row => row.Id == id);
}
