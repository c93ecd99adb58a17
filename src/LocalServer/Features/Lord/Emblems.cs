/*
 * Trades emblems by the rules in their own table row. Both commands find the row, refuse what it
 * does not allow, spend the cost and only then give the result; an unknown id is refused in Row.
 */
namespace Sixways.LocalServer;

/// <summary>Combining emblems into the next grade, and converting them into another kind.</summary>
public static class Emblems
{
    [Command(NetProtocol.EMBLEM_COMPOUND)]
    private static void Combine(Player player, Arguments args)
    {
        var (emblem, count) = (Row(player, args.Int("emblemId")), args.Count("count"));
        // A row without a result or without a cost cannot be combined; a cost of 0 would give
        // emblems for nothing.
        Refusal.If(emblem.RewardType == 0 || emblem.CostNum < 1, Refused.AtHighestLevel);
        // CostNum is the price of one result: at 3 each, a count of 5 spends 15 and gives 5. The
        // product is reckoned as a long so that it does not overflow.
        player.Spend(emblem.Id, (long)emblem.CostNum * count);
        player.Give(emblem.RewardType, count);
    }

    [Command(NetProtocol.EMBLEM_CHANGE)]
    private static void Convert(Player player, Arguments args)
    {
        var (emblem, target, count) = (Row(player, args.Int("costId")), args.Int("targetId"), args.Count("count"));
        Refusal.Unless(emblem.TransTarget.Contains(target), Refused.BadArguments);
        player.Spend(emblem.Id, count);
        // Only the first entry of TransCost is charged, and an empty list charges nothing beyond
        // the emblems.
        player.Spend(emblem.TransCost.Take(1), count);
        player.Give(target, count);
    }

    private static EmblemEntity Row(Player player, int id) =>
        player.Tables.Load<GameConfigEmblem>().Root.LastOrDefault(row => row.Id == id) ?? throw new Refusal(Refused.BadArguments);
}
