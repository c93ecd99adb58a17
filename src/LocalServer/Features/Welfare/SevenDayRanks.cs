namespace Sixways.LocalServer;

/// <summary>
/// The races of a server's first week, one a day, each on a board of its own. At midnight the places are written down, and whoever stands
/// in a band may fetch its reward until the week is over; then it comes by letter.
/// </summary>
public static class SevenDayRanks
{
    private const int RewardsFrom = 700, RowsKept = 50, NotRanked = -1;
    private const int Locked = 0, Running = 1, Ended = 2;

    private const string Results = "sevenDayRanks";

    private static readonly Section Taken = new("sevenDayRanksTaken", "[]") { Notify = Notify.Private };

    /// <summary>Their rewards are those of their numbers, and their boards are called 700 less.</summary>
    private static readonly IReadOnlyList<CalendarEvent> races =
        [.. CalendarEvent.All.Where(occasion => occasion.Kind == EventKind.Race)];

    /// <summary>
    /// Of the others only those race who have come no further than one can who began with the server, so a keen newcomer may win. The
    /// calendar says how far that is: in levels where strength counts, elsewhere in what the board counts.
    /// </summary>
    public static bool IsRival(Player other, int type) =>
        races.FirstOrDefault(race => race.Id == RewardsFrom + type)?.Rivals is not [var most, _]
        || (type is RankType.LevelRank or RankType.SingleHeroBattleSword or RankType.BattleSwordRank
            ? other.Level
            : Ranks.CountedOn(type)!(other)) <= most;

    [Command(NetProtocol.SEVEN_RANK_LOAD)]
    private static void Load(Player player, Arguments args) => player.Tell(NetCall.SEVEN_RANK_DATA, Records(player));

    [Hears]
    private static void TellAgain(Player player, LineRestored _)
    {
        if (player.Turn.Today < player.Settings.sevenDayRankActivityPeriod)
            player.Tell(NetCall.SEVEN_RANK_DATA, Records(player));
    }

    [Command(NetProtocol.GET_SEVEN_RANK)]
    private static void ShowBoard(Player player, Arguments args)
    {
        var result = ResultOf(player.Turn, args.Int("rankType"));
        Refusal.If(result.IsNull(), Refused.BadArguments);
        player.Tell(NetCall.SEVEN_RANKING_DATA, result["rows"]);
    }

    [Command(NetProtocol.GET_SEVEN_RANK_REWARD)]
    private static void Take(Player player, Arguments args)
    {
        player.RequireOpen(WndType.SevenDayRank);
        var type = args.Int("rankType");
        Refusal.If(player.Turn.Today >= player.Settings.sevenDayRankActivityPeriod, Refused.NotOpen);
        Refusal.If(player[Taken].Contains(type), Refused.AlreadyClaimed);
        var rewards = RankRewards.Of(player.Tables, RewardsFrom + type, ResultOf(player.Turn, type)["ranks"].GetInt(player.Id));
        Refusal.If(rewards.Count == 0, Refused.BadArguments);
        player[Taken].Add(type);
        player.Give(rewards, shown: true);
        player.Tell(NetCall.UPDATE_SEVEN_RANK_REC, new JsonValue { ["rankType"] = type, ["received"] = true });
    }

    /// <summary>Null while the race isn't over.</summary>
    private static JsonValue ResultOf(Turn turn, int type) => turn.Shared(Results).Get($"{type}");

    private static JsonValue Records(Player player) => JsonValue.Array(races.Select(race => Record(player, race)));

    private static JsonValue Record(Player player, CalendarEvent race)
    {
        var (type, run) = (race.Id - RewardsFrom, race.RunAt(player.Turn, long.MaxValue)!.Value);
        var result = ResultOf(player.Turn, type);
        var status = !result.IsNull() ? Ended : player.Now >= run.Begin ? Running : Locked;
        var rank = status switch { Ended => result["ranks"].GetInt(player.Id), Running => Ranks.Of(player, type, isRace: true), _ => 0 };
        var record = new JsonValue
        {
            ["rankType"] = type,
            ["myRank"] = rank > 0 ? rank : NotRanked,
            ["status"] = status,
            ["received"] = player[Taken].Contains(type) ? 1 : 0,
            ["beginTime"] = run.Begin,
            ["endTime"] = run.End,
        };
        var rows = status switch { Ended => result["rows"], Running => Ranks.RowsOfRace(player, type, 1), _ => [] };
        if (rows.FirstOrDefault() is { } first)
        {
            record["topGamer"] = JsonValue.GetJsonByDictionary(
                ((string[])["gpId", "name", "icon", "iconFrame"]).Select(key => KeyValuePair.Create(key, first[key].DeepCopy())));
        }
        return record;
    }

    /// <summary>Writes down the places of the races that are over, tells those who are here, and ends the week.</summary>
    [Alarm]
    private static long EndRaces(Turn turn)
    {
        // A server from before these races has none to make up. Any other has the list from its first day on, though nobody may come back
        // for months.
        if (turn.Today > turn.Tables.Settings.sevenDayRankActivityPeriod && !turn.SharedKeys.Contains(Results))
            return long.MaxValue;
        turn.Shared(Results);
        foreach (var race in races)
        {
            if (race.RunAt(turn, long.MaxValue)!.Value.End is var end && turn.Now >= end)
                WriteDown(turn, race, end - 1);
        }
        foreach (var player in turn.Online)
            player.TellOnline(NetCall.SEVEN_RANK_DATA, Records(player));
        if (turn.Today < turn.Tables.Settings.sevenDayRankActivityPeriod)
            return turn.StartOfDay(turn.Now) + Days.Day;
        foreach (var player in Profile.Named(turn))
            SendWhatIsLeft(player);
        return long.MaxValue;
    }

    /// <summary>All races end now.</summary>
    [Console("settleServerRank")]
    private static void EndNow(Player player, Arguments args)
    {
        foreach (var race in races)
            WriteDown(player.Turn, race, player.Now);
        player.Tell(NetCall.SEVEN_RANK_DATA, Records(player));
    }

    /// <param name="last">The moment whose places count.</param>
    private static void WriteDown(Turn turn, CalendarEvent race, long last)
    {
        var type = race.Id - RewardsFrom;
        if (!ResultOf(turn, type).IsNull())
            return;
        var (players, ranks) = (Profile.Named(turn.At(last)).ToList(), JsonValue.Object());
        foreach (var player in players)
            ranks[player.Id] = Ranks.Of(player, type, isRace: true);
        var rows = players.Count > 0 ? Ranks.RowsOfRace(players[0], type, RowsKept) : [];
        turn.Shared(Results)[$"{type}"] = new JsonValue { ["ranks"] = ranks, ["rows"] = JsonValue.Array(rows) };
    }

    private static void SendWhatIsLeft(Player player)
    {
        foreach (var type in races.Select(race => race.Id - RewardsFrom).Where(type => !player[Taken].Contains(type)))
        {
            player[Taken].Add(type);
            RankRewards.Pay(player, RewardsFrom + type, ResultOf(player.Turn, type)["ranks"].GetInt(player.Id), $"seven_rank_{type}");
        }
    }
}
