namespace Sixways.LocalServer;

/// <summary>A die with prizes of four kinds, of which each comes once. Some rolls are free, more can be bought at rising prices.</summary>
public static class LuckyRoll
{
    /// <summary>A prize is known by its kind times this and its place.</summary>
    private const int PlacesPerKind = 10;

    private static CalendarEvent Roll => CalendarEvent.Find(OperateEvenType.LuckyRollActivity);

    private static int[] Prices => [.. Roll.Rule("prices").Split(' ').Select(int.Parse)];

    [Command(NetProtocol.BUY_LUCKY_ROLL_TIMES)]
    private static void Buy(Player player, Arguments args)
    {
        var page = EventBook.Page(player, EventBook.Require(player, Roll.Id));
        var bought = page.GetInt("bought");
        Refusal.If(bought >= Prices.Length, Refused.NoneLeftToday);
        player.Spend(KnapsackType.Diamond, Prices[bought]);
        page["bought"] = bought + 1;
    }

    [Command(NetProtocol.LUCKY_ROLL_OPEN)]
    private static void Throw(Player player, Arguments args)
    {
        var page = EventBook.Page(player, EventBook.Require(player, Roll.Id));
        Refusal.If(HeldBy(player, page, player.Now) < 1 || !HasPrizes(page), Refused.NoneLeftToday);
        var (kind, prize) = Draw(player, page);
        player.Give([prize]);
        player.Tell(NetCall.LUCKY_ROLL_OPEN_INFO, new JsonValue { ["rewardInfo"] = Json.Items([prize]), ["gear"] = kind });
    }

    /// <summary>Rolls that were paid for and not used are rolled at the end, and the prizes come by letter.</summary>
    [Hears]
    private static void RollWhatWasBought(Player player, EventOver over)
    {
        if (over.Event.Id != Roll.Id)
            return;
        for (var rolls = Math.Min(over.Page.GetInt("bought"), HeldBy(player, over.Page, over.Run.End - 1));
            rolls > 0 && HasPrizes(over.Page); rolls--)
            player.Give([Draw(player, over.Page).Prize]);
    }

    [Hears]
    private static void Describe(Player player, TellingEvent telling)
    {
        if (telling.Event.Id != OperateEvenType.LuckyRollActivity)
            return;
        telling.Data["currentValue"] = HeldBy(player, telling.Page, player.Now);
        telling.Data["finishCount"] = Prices.Length - telling.Page.GetInt("bought");
        telling.Data["costList"] = JsonValue.Array(Prices);
        telling.Data["targets"] = JsonValue.Array(Kinds(telling.Page).Select(kind => new JsonValue
        {
            ["gear"] = kind.Step.Value,
            ["rewardInfo"] = Json.Items(kind.Step.Rewards),
            ["drew"] = JsonValue.Array(Enumerable.Range(0, kind.Step.Rewards.Count)
                .Where(place => !kind.Left.Contains(PlaceOf(kind.Step, place))).Select(place => place + 1)),
        }));
    }

    /// <summary>The free ones of the first day and of each midnight since, and those bought, without those that are gone.</summary>
    private static int HeldBy(Player player, JsonValue page, long at)
    {
        var free = Roll.Rule("free").Split(' ').Select(int.Parse).ToArray();
        var days = player.Turn.Dates.DayOf(at) - EventBook.BeginOf(player, page);
        return free[0] + free[1] * days + page.GetInt("bought") - page.GetInt("value");
    }

    private static bool HasPrizes(JsonValue page) => Kinds(page).Any(kind => kind.Left.Count > 0);

    /// <summary>The chance of a kind that is empty passes on to the others.</summary>
    private static (int Kind, RewardInfo Prize) Draw(Player player, JsonValue page)
    {
        var kinds = Kinds(page).Where(kind => kind.Left.Count > 0).ToList();
        var lot = player.Random.Next(kinds.Sum(kind => kind.Chance));
        var won = kinds.First(kind => (lot -= kind.Chance) < 0);
        var place = won.Left[player.Random.Next(won.Left.Count)];
        page["value"] = page.GetInt("value") + 1;
        page["taken"].Add(place);
        return (won.Step.Value, won.Step.Rewards[place % PlacesPerKind]);
    }

    private static int PlaceOf(EventStep kind, int place) => kind.Value * PlacesPerKind + place;

    private static IEnumerable<(EventStep Step, int Chance, List<int> Left)> Kinds(JsonValue page)
    {
        var chances = Roll.Rule("odds").Split(' ').Select(kind => kind.Split(':'))
            .ToDictionary(kind => kind[0], kind => int.Parse(kind[1]));
        return Roll.Steps.Select(step => (step, chances[step.Target],
            Enumerable.Range(0, step.Rewards.Count).Select(place => PlaceOf(step, place))
                .Where(place => !page["taken"].Contains(place)).ToList()));
    }
}
