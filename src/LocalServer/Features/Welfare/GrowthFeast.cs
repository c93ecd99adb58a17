/*
 * Trades feast currency for levels, then hands out plates, for which both the level and the total
 * of diamonds bought must suffice.
 */
namespace Sixways.LocalServer;

/// <summary>A long table: each level has a free plate, and others for those who have paid enough in all.</summary>
public static class GrowthFeast
{
    private static readonly Section Level = new("featLevel", "0");

    /// <summary>Texts of level and target, such as 3-0.</summary>
    private static readonly Section Eaten = new("growthFeastRecvInfo", "[]");

    [Command(NetProtocol.FEAST_UP_LEVEL)]
    private static void Rise(Player player, Arguments args)
    {
        player.RequireOpen(WndType.GrowFeast);
        // The level serves as an index: at level 2 the third row holds the price of the next rise,
        // so the rows must stay in order. Past the last row, or at a price of 0, the rise is
        // refused.
        var step = player.Tables.Load<GameConfigFeatLevel>().Root.ElementAtOrDefault(player[Level].GetInt());
        Refusal.Unless(step?.CostFeatNum > 0, Refused.AtHighestLevel);
        player.Spend(KnapsackType.Feast, step!.CostFeatNum);
        player.Add(Level);
    }

    [Command(NetProtocol.FEAST_GET_REWARD)]
    private static void Eat(Player player, Arguments args)
    {
        player.RequireOpen(WndType.GrowFeast);
        var (level, target) = (args.Int("level"), args.Int("target"));
        var plate = player.Tables.Load<GameConfigGrowthFeast>().Root.FirstOrDefault(row => row.Level == level && row.Target == target);
        Refusal.If(plate == null, Refused.BadArguments);
        // A plate with target 0 asks for the level alone. Plates of lower levels stay open after a
        // rise.
        Refusal.If(level > player[Level].GetInt() || Counters.Of(player, Spending.DiamondsBought) < target, Refused.NotOpen);
        var name = JsonValue.Text($"{level}-{target}");
        Refusal.If(player[Eaten].Contains(name), Refused.AlreadyClaimed);
        player[Eaten].Add(name);
        player.Give(plate!.RewardInfo, shown: true);
    }
}
