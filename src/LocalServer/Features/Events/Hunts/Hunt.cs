namespace Sixways.LocalServer;

/// <summary>
/// A treasure hunt for one player: draws cost keys and bring points, everyday deeds count on the side, and all points end with the hunt.
/// </summary>
/// <param name="record">Kept as the client reads it, besides the "begin" of the hunt to which it belongs.</param>
/// <param name="drawn">The notify code of what a draw has brought.</param>
internal sealed class Hunt(HuntKind kind, Section record, int loaded, int drawn)
{
    public const string NoRecord = """{"begin":0,"taskInfo":[],"receiveInfo":[],"score":0,"exchangeInfo":[]}""";

    private const int Single = 1, Ten = 10;

    private readonly int id = (int)kind.Function;

    private string Name => $"hunt {id}";

    /// <summary>The hunt that the player can take part in now.</summary>
    public EventRun? RunFor(Player player) => EventBook.RunFor(player, CalendarEvent.Find(id));

    public bool OpensWith(LevelGained gained) => gained.Passes(CalendarEvent.Find(id).Level);

    public void Load(Player player) => player.Tell(loaded, Enter(player).DeepCopy());

    public void Draw(Player player, int count)
    {
        var (hunt, prices) = (Enter(player), kind.Prices(player.Settings));
        Refusal.Unless(count is Single or Ten, Refused.BadArguments);
        var price = (count == Single ? prices.One : prices.Ten) ?? throw new Refusal(Refused.NotOpen);
        player.Spend(price.Type, price.Num);
        var pool = player.Tables.Lookup<StoryTables>().Drops[id].DropInfo;
        var finds = Enumerable.Range(0, count).Select(_ => player.Random.DrawOne(pool)).ToList();
        // The client digs them up one by one.
        player.Give(finds);
        player.Tell(drawn, JsonValue.Array(finds.Select(find => new JsonValue { ["itemType"] = find.Type, ["itemNum"] = find.Num })));
        hunt["score"] = hunt.GetInt("score") + prices.Points * count;
        Add(hunt["taskInfo"], "taskType", id, count);
    }

    public void TakeReward(Player player, int taskId)
    {
        var (hunt, task) = (Enter(player), kind.Tasks(player.Tables).FirstOrDefault(task => task.Id == taskId)
            ?? throw new Refusal(Refused.BadArguments));
        Refusal.If(hunt["receiveInfo"].Contains(taskId), Refused.AlreadyClaimed);
        Refusal.Unless(IsDone(hunt, task), Refused.BadArguments);
        hunt["receiveInfo"].Add(taskId);
        player.Give(task.RewardInfo, shown: true);
    }

    public void Exchange(Player player, int goodId)
    {
        var (hunt, good) = (Enter(player), kind.Exchanges(player.Tables).FirstOrDefault(good => good.Id == goodId)
            ?? throw new Refusal(Refused.BadArguments));
        Refusal.If(hunt.GetInt("score") < good.Integral, Refused.NotEnoughItems);
        Refusal.If(good.RemainingTimes != HuntKind.Unlimited && CountOf(hunt["exchangeInfo"], "id", goodId) >= good.RemainingTimes,
            Refused.NoneLeftToday);
        hunt["score"] = hunt.GetInt("score") - good.Integral;
        Add(hunt["exchangeInfo"], "id", goodId, 1);
        player.Give(good.Item, shown: true);
    }

    /// <summary>Something that one of the tasks may ask for has been done.</summary>
    public void Count(Player player, Counted counted)
    {
        if (kind.Tasks(player.Tables).Any(task => task.TaskType == counted.Counter) && RunFor(player) != null)
            Add(Enter(player)["taskInfo"], "taskType", counted.Counter, counted.Amount);
    }

    /// <summary>What was earned in a hunt that is over comes by letter; its points are gone.</summary>
    public void Close(Player player)
    {
        var (hunt, dates) = (player[record], player.Turn.Dates);
        if (hunt.GetLong("begin") == 0 || dates.ReadDay(hunt.GetLong("begin")) is var begin && begin == BeginOf(player, RunFor(player)))
            return;
        var left = kind.Tasks(player.Tables).Where(task => IsDone(hunt, task) && !hunt["receiveInfo"].Contains(task.Id)).ToList();
        left.ForEach(task => hunt["receiveInfo"].Add(task.Id));
        player.GiveByLetter(() => player.Give(left.SelectMany(task => task.RewardInfo)));
        Periods.Leave(player, Name, begin, hunt);
        player[record] = JsonValue.Parse(NoRecord);
    }

    /// <summary>The player's record of the present hunt.</summary>
    private JsonValue Enter(Player player)
    {
        var run = RunFor(player) ?? throw new Refusal(Refused.NotOpen);
        Close(player);
        if (player[record].GetLong("begin") == 0)
        {
            var begin = BeginOf(player, run)!.Value;
            player[record] = Periods.Return(player, Name, begin) ?? player[record];
            player[record]["begin"] = begin;
        }
        return player[record];
    }

    private static int? BeginOf(Player player, EventRun? run) => run is { } known ? player.Turn.Dates.DayOf(known.Begin) : null;

    private static bool IsDone(JsonValue hunt, TreasurehuntTaskEntity task) =>
        CountOf(hunt["taskInfo"], "taskType", task.TaskType) >= task.Target;

    private static long CountOf(JsonValue counts, string key, int value) => counts.Find(key, value).GetLong("count");

    private static void Add(JsonValue counts, string key, int value, long amount)
    {
        if (counts.Find(key, value) is { } known)
            known["count"] = known.GetLong("count") + amount;
        else
            counts.Add(new JsonValue { [key] = value, ["count"] = amount });
    }
}
