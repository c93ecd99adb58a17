/*
 * Keeps one record per stacked item, with a count between 1 and a fixed cap, and drops the record
 * when the count reaches 0. Change is the step that alters these counts and returns what really
 * changed, so a caller can see what had no room. The rest fills the bag of new and grown players
 * through Player.Give, sends the bag on request and serves the console commands.
 */
namespace Sixways.LocalServer;

/// <summary>
/// The counts of the bag. They change through <see cref="Player.Give(int, long, bool)"/> and
/// <see cref="Player.Spend(int, long)"/>.
/// </summary>
public static class Inventory
{
    public static readonly Section Items = new("bagInfo", "[]") { Notify = Notify.AtLoginOnly };

    // The client reads a count as a 32-bit number.
    private const long MostOfAnItem = 2_000_000_000;
    private const int GrownCurrency = 20_000;
    private const int GrownStack = 200;

    /// <summary>
    /// Kinds that Grow must not hand out by the stack.
    /// </summary>
    private static readonly BagType[] NotStacked = [BagType.Equip, BagType.Hero, BagType.IconFrame, BagType.Artifact, BagType.Auto];

    private static readonly (int Item, int Count)[] firstItems =
    [
        (KnapsackType.Diamond, 100), (KnapsackType.Coin, 2000), (KnapsackType.HeroExp, 100), (KnapsackType.Sweep, 5),
        (KnapsackType.CallAltarReel, 1)
    ];

    private static readonly (int Item, int Count)[] grownItems =
        [(KnapsackType.Coin, 3_000_000), (KnapsackType.HeroExp, 500_000)];

    /// <summary>Changes a count and tells nobody; gives the change that there was room for.</summary>
    public static long Change(Player player, int item, long by)
    {
        var entry = player[Items].Find("type", item);
        var before = entry.GetLong("num");
        // Limiting the addition first keeps the sum from overflowing. From 1,999,999,990 a gain of
        // 50 stops at the cap and returns 10; from 5 a loss of 8 stops at 0 and returns -5.
        var after = Math.Clamp(before + Math.Min(by, MostOfAnItem), 0, MostOfAnItem);
        // No record is kept with a count of 0. If there was none to begin with, nothing is
        // removed.
        if (after == 0)
            player[Items].RemoveAll(held => ReferenceEquals(held, entry));
        else if (entry == null)
            player[Items].Add(Json.Item(item, after));
        else
            entry["num"] = after;
        return after - before;
    }

    /// <summary>
    /// Lets a shortage of diamonds, coins or stamina be refused with a status of its own; other
    /// items share the general one.
    /// </summary>
    internal static int StatusWhenShortOf(int item) => item switch
    {
        KnapsackType.Diamond => Refused.NotEnoughDiamonds,
        KnapsackType.Coin => Refused.NotEnoughCoins,
        KnapsackType.Power => Refused.NotEnoughStamina,
        _ => Refused.NotEnoughItems,
    };

    private static bool IsCurrency(ItemEntity row) => (BagType)row.Type == BagType.Other;

    /// <summary>
    /// The low order puts these gifts ahead of the first hero, whose listener has order -40.
    /// </summary>
    [Hears(Order = -50)]
    private static void Begin(Player player, NewPlayer _)
    {
        foreach (var (item, count) in firstItems)
            player.Give(item, count);
    }

    [Hears]
    private static void Grow(Player player, Growing _)
    {
        var stacks = player.Tables.Lookup<ItemRows>().Items.Values
            .Where(row => !NotStacked.Contains((BagType)row.Type) && row.Id != KnapsackType.BuildersBag)
            .Select(row => (row.Id, IsCurrency(row) ? GrownCurrency : GrownStack));
        // The two lists are joined, not merged, so an item that is in both is given both amounts.
        foreach (var (item, count) in grownItems.Concat(stacks))
            player.Give(item, count);
    }

    [Command(NetProtocol.ON_SYN_KNAPSACK_INFO)]
    private static void SendAll(Player player, Arguments args) => player.Tell(NetCall.ON_UPDATE_BAG_INFO, player[Items]);

    /// <summary>What one draw from a battle's drops brings.</summary>
    [Console("dropTest", "type")]
    private static void Draw(Player player, Arguments args)
    {
        var drops = StoryProgress.Rows(player).Drops.GetValueOrDefault(args.Int("type")) ?? throw new Refusal(Refused.BadArguments);
        player.Give(player.Random.DrawEach(drops.DropInfo), shown: true);
    }

    /// <summary>A count below 0 takes away.</summary>
    [Console("give", "type", "num")]
    [Console("addBag", "type", "num")]
    private static void Give(Player player, Arguments args)
    {
        // The count is widened to long so that even the lowest int can be negated below.
        var (item, count) = (args.Int("type"), (long)args.Int("num"));
        Refusal.Unless(player.Tables.Lookup<ItemRows>().Items.ContainsKey(item), Refused.BadArguments);
        if (count >= 0)
            player.Give(item, count);
        else
            player.Spend(item, Math.Min(-count, player.Count(item)));
    }
}
