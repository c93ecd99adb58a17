namespace Sixways.LocalServer;

/// <summary>
/// Whoever fells the world boss leaves an envelope with shares for fifteen. The others take theirs one after the other, so that the last
/// waits for the player for a while.
/// </summary>
public static class RedEnvelopes
{
    private const int Shares = 15, Keeps = 30 * Days.Minute, SlowestTaker = 25 * Days.Minute, MostOfTheCrowd = 3;

    // In hundredths.
    private const int LuckyOne = 25;

    /// <summary>For nothing, for the middle price and for the high one. Some of the diamonds come back.</summary>
    private static readonly (int Renown, int Diamonds)[] Kinds = [(10, 0), (35, 12), (70, 32)];

    /// <summary>The crowd fells the boss every minute: most leave none, so that nobody has to open dozens.</summary>
    public static void LeaveByCrowd(Turn turn, (string Name, int Icon) author, string boss, long at)
    {
        // Whoever starts the server finds what was left last, not what is about to lapse.
        if (IsOld(turn, at) && at + Keeps > turn.Now && Open(turn).GetLength() >= MostOfTheCrowd)
            DropOldestOfTheCrowd(turn);
        if (Open(turn).GetLength() < MostOfTheCrowd)
            Leave(turn, author, boss, at, isOfCrowd: true);
    }

    public static void Leave(Turn turn, (string Name, int Icon) author, string boss, long at, bool isOfCrowd = false)
    {
        if (at + Keeps <= turn.Now)
            return;
        var all = turn.Shared("envelopes");
        all["count"] = all.GetInt("count") + 1;
        var envelope = new JsonValue
        {
            ["id"] = $"e{all.GetInt("count")}",
            ["authorName"] = JsonValue.Text(author.Name),
            ["authorIcon"] = author.Icon,
            ["createTime"] = at,
            ["expiredTime"] = at + Keeps,
            ["maxCount"] = Shares,
            ["log"] = JsonValue.Array(Takers(turn, at)),
            ["isOfCrowd"] = isOfCrowd ? 1 : 0,
        };
        Open(turn).Add(envelope);
        if (IsOld(turn, at))
            return;
        Announcements.Tell(turn, "boss", ("name", author.Name), ("boss", boss));
        foreach (var player in turn.Online.Where(IsOpenFor))
            player.TellOnline(NetCall.WORLD_BOSS_RED_BAG_UPDATE, JsonValue.Array(Summary(player, envelope)));
    }

    /// <summary>The main screen asks at every start, also for those who know nothing of the boss yet.</summary>
    [Command(NetProtocol.WORLD_BOSS_RED_BAG_LOAD)]
    private static void Load(Player player, Arguments args) => TellOpen(player);

    [Hears]
    private static void TellOpen(Player player, LineRestored _) => TellOpen(player);

    private static void TellOpen(Player player) => player.Tell(
        NetCall.WORLD_BOSS_RED_BAG_LOAD,
        JsonValue.Array(IsOpenFor(player) ? Open(player.Turn).Select(envelope => Summary(player, envelope)) : []));

    [Command(NetProtocol.WORLD_BOSS_RED_BAG_INFO)]
    private static void Look(Player player, Arguments args)
    {
        var envelope = Find(player, args);
        var taken = TakenBy(player.Turn.Now, envelope);
        player.Tell(NetCall.WORLD_BOSS_RED_BAG_INFO, Summary(player, envelope)
            .Add("authorIcon", envelope["authorIcon"])
            .Add("lootAllTime", taken.Count < Shares ? 0 : taken[^1].GetLong("opTime"))
            .Add("log", JsonValue.Array(taken)));
    }

    [Command(NetProtocol.WORLD_BOSS_RED_BAG_OPEN)]
    private static void Take(Player player, Arguments args)
    {
        var (envelope, type) = (Find(player, args), args.Int("type", 0, Kinds.Length - 1));
        Refusal.If(HasOpened(player, envelope), Refused.AlreadyClaimed);
        Refusal.If(TakenBy(player.Now, envelope).Count >= Shares, Refused.EnvelopeEmpty);
        player.Spend(type switch { 1 => player.Settings.redEnvelopeMiddleCost, 2 => player.Settings.redEnvelopeSeniorCost, _ => [] });
        var share = ShareOf(player.Random, type);
        player.Give(share, shown: true);
        envelope["log"].Add(Entry(player, player.Now, share));
        player.Tell(NetCall.WORLD_BOSS_RED_BAG_UPDATE, JsonValue.Array(Summary(player, envelope)));
    }

    /// <summary>Old news is none: the server may have been off.</summary>
    private static bool IsOld(Turn turn, long at) => at < turn.Now - Days.Minute;

    private static bool IsOpenFor(Player player) => player.HasOpen(WndType.WorldBoss);

    /// <summary>Those that have not expired.</summary>
    private static JsonValue Open(Turn turn)
    {
        var envelopes = turn.Shared("envelopes").EnsureArray("open");
        if (envelopes.Any(envelope => envelope.GetLong("expiredTime") <= turn.Now))
            envelopes.RemoveAll(envelope => envelope.GetLong("expiredTime") <= turn.Now);
        return envelopes;
    }

    private static void DropOldestOfTheCrowd(Turn turn)
    {
        if (Open(turn).FirstOrDefault(envelope => envelope.GetInt("isOfCrowd") == 1) is { } oldest)
            Open(turn).RemoveAll(envelope => envelope.GetString("id") == oldest.GetString("id"));
    }

    private static JsonValue Find(Player player, Arguments args)
    {
        player.RequireOpen(WndType.WorldBoss);
        return Open(player.Turn).Find("id", JsonValue.Text(args.Text("envelopeId"))) ?? throw new Refusal(Refused.EnvelopeGone);
    }

    private static IEnumerable<JsonValue> Takers(Turn turn, long since)
    {
        // The shares are taken quickly at first.
        var people = turn.Cast.OrderBy(_ => turn.Random.Next()).Take(Shares - 1);
        return people.Select(person =>
            Entry(person, since + 5 + (long)(Math.Pow(turn.Random.NextDouble(), 3) * SlowestTaker), ShareOf(turn.Random, 0)));
    }

    private static JsonValue Entry(Player taker, long at, IEnumerable<RewardInfo> share) => new()
    {
        ["gpId"] = taker.Id,
        ["gpName"] = JsonValue.Text(Profile.NameOf(taker)),
        ["icon"] = taker[Profile.Icon],
        ["opTime"] = at,
        ["rewardInfo"] = Json.Items(share),
    };

    private static List<RewardInfo> ShareOf(Random luck, int type)
    {
        var (renown, diamonds) = Kinds[type];
        diamonds += luck.Next(100) < LuckyOne ? 1 : 0;
        List<RewardInfo> share = [new() { Type = KnapsackType.PrestigeCoin, Num = renown }];
        return diamonds == 0 ? share : [.. share, new() { Type = KnapsackType.Diamond, Num = diamonds }];
    }

    /// <summary>Those of the crowd who find nothing left are not heard of.</summary>
    private static List<JsonValue> TakenBy(long now, JsonValue envelope) =>
    [
        .. envelope["log"].Where(entry => entry.GetLong("opTime") <= now).OrderBy(entry => entry.GetLong("opTime")).Take(Shares)
            .Select(entry => entry.DeepCopy()),
    ];

    private static bool HasOpened(Player player, JsonValue envelope) => envelope["log"].Find("gpId", player.Id) != null;

    /// <summary>An envelope in which nothing is left counts as opened: there is only its list to see.</summary>
    private static JsonValue Summary(Player player, JsonValue envelope)
    {
        var taken = TakenBy(player.Now, envelope).Count;
        return new()
        {
            ["id"] = envelope["id"],
            ["authorName"] = envelope["authorName"],
            ["createTime"] = envelope["createTime"],
            ["expiredTime"] = envelope["expiredTime"],
            ["maxCount"] = Shares,
            ["recvCount"] = taken,
            ["status"] = HasOpened(player, envelope) || taken >= Shares ? 1 : 0,
        };
    }
}
