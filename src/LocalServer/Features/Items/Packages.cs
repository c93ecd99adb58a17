/*
 * Turns items from the bag into other items through three commands. Opening and choosing both go
 * through Take, which checks the kind and level and spends the items, and then give drawn or
 * chosen contents; combining checks the fragment with RowOf and spends what its recipe costs. What
 * comes out goes through Player.Give, so gear and heroes reach the listeners that claim them.
 */
namespace Sixways.LocalServer;

/// <summary>What is done with things in the bag: packages are opened, boxes are chosen from, and fragments become gear.</summary>
public static class Packages
{
    [Command(NetProtocol.ON_KNAPSACK_GET)]
    private static void Open(Player player, Arguments args)
    {
        var (package, count) = Take(player, args, BagType.Package);
        var contents = player.Tables.Lookup<ItemRows>().ContentsOf(package);
        Refusal.If(contents.Count == 0, Refused.BadArguments);
        // Drops of the same item are added up over all opened packages, so each item is given
        // once, with its total.
        var found = new OrderedDictionary<int, long>();
        for (var opened = 0; opened < count; opened++)
        {
            // A package either yields one drop out of its contents or has the draw made for each
            // of them.
            foreach (var drop in ItemRows.GivesOne(package) ? [player.Random.DrawOne(contents)] : player.Random.DrawEach(contents))
                found[drop.Type] = found.GetValueOrDefault(drop.Type) + drop.Num;
        }
        foreach (var (item, amount) in found)
            player.Give(item, amount, shown: true);
    }

    [Command(NetProtocol.ON_KNAPSACK_BOX)]
    private static void Choose(Player player, Arguments args)
    {
        var (box, count) = Take(player, args, BagType.Box);
        var choice = player.Tables.Lookup<ItemRows>().Boxes.GetValueOrDefault(box.Id)?.Find(row => row.RewardId == args.Int("rewardId"))
            ?? throw new Refusal(Refused.BadArguments);
        // Multiplying as long avoids overflow: 3,000,000 times 1,000 doesn't fit in an int.
        player.Give(choice.RewardId, (long)choice.RewardNum * count, shown: true);
    }

    [Command(NetProtocol.ON_EQUIP_COMPOUND)]
    private static void Combine(Player player, Arguments args)
    {
        var (fragment, count) = (RowOf(player, args.Int("debrisId"), BagType.EquipFragment), args.Count("num"));
        var recipe = player.Tables.Lookup<ItemRows>().RecipeOf(fragment.Id) ?? throw new Refusal(Refused.BadArguments);
        player.Spend(recipe.Costs, count);
        player.Give(recipe.Result, count, shown: true);
    }

    /// <summary>
    /// An unknown item and one of another kind get the same refusal, so a command can't be used on
    /// the wrong sort of thing.
    /// </summary>
    private static ItemEntity RowOf(Player player, int item, BagType kind) =>
        player.Tables.Lookup<ItemRows>().Items.GetValueOrDefault(item) is { } row && (BagType)row.Type == kind
            ? row
            : throw new Refusal(Refused.BadArguments);

    /// <summary>
    /// The kind and the level are checked before anything is spent.
    /// </summary>
    private static (ItemEntity Row, int Count) Take(Player player, Arguments args, BagType kind)
    {
        var (row, count) = (RowOf(player, args.Int("type"), kind), args.Count("num"));
        Refusal.If(player.Level < row.UseLevel, Refused.LevelTooLow);
        player.Spend(row.Id, count);
        return (row, count);
    }
}
