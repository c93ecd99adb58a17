/*
 * Opens gifts one by one as the money paid reaches their targets, and hands each out once. Advance
 * runs after a purchase and on a new day, and adds at most one step to each list with status 0;
 * Take sets it to 1 and gives the reward. The index into Steps is also the type of the rows, so
 * the two must stay in line.
 */
namespace Sixways.LocalServer;

/// <summary>
/// The gifts for the first payment, and for having paid so much in all: one a day, from the day on which that is reached.
/// </summary>
public static class PaymentGifts
{
    // By the type of their rows.
    private static readonly Section[] Steps = [new("luxuryGiftInfo", "[]"), new("superGiftInfo", "[]")];

    [Command(NetProtocol.ON_GET_PAY_REWARD)]
    private static void Take(Player player, Arguments args)
    {
        var (type, id) = (args.Int("type", 0, Steps.Length - 1), args.Int("id"));
        var step = player[Steps[type]].Find("id", id) ?? throw new Refusal(Refused.BadArguments);
        Refusal.If(step.GetInt("status") != 0, Refused.AlreadyClaimed);
        (step["status"], step["time"]) = (1, player.Now);
        player.Give(RowsOf(player, type).First(row => row.Id == id).RewardInfo, shown: true);
    }

    /// <summary>
    /// Payments adds to MoneyTotal before it raises Purchased, so the purchase just made already
    /// counts here.
    /// </summary>
    [Hears(Order = 10)]
    private static void Follow(Player player, Purchased _) => Advance(player);

    [Hears(Order = 10)]
    private static void Renew(Player player, NewDay _) => Advance(player);

    private static IEnumerable<PayEventEntity> RowsOf(Player player, int type) =>
        player.Tables.Load<GameConfigPayEvent>().Root.Where(row => row.Type == type);

    private static void Advance(Player player)
    {
        for (var type = 0; type < Steps.Length; type++)
        {
            var steps = player[Steps[type]];
            // The first row in table order that is not yet in the list comes next, so a gift
            // cannot open before those listed ahead of it.
            var next = RowsOf(player, type).FirstOrDefault(row => steps.Find("id", row.Id) == null);
            // This looks at "came" because Take overwrites "time" with the moment of claiming. One
            // step a day for each type: whoever pays enough for three at once gets the second and
            // third on later days.
            var cameToday = steps.Any(step => step.GetLong("came") >= player.Turn.StartOfDay(player.Now));
            if (next != null && !cameToday && player[Payments.MoneyTotal].GetLong() >= next.Target)
                steps.Add(new JsonValue { ["id"] = next.Id, ["time"] = player.Now, ["status"] = 0, ["came"] = player.Now });
        }
    }
}
