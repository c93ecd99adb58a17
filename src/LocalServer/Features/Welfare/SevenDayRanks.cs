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

    /// <summary>Rank type and day, from 0, in the order of the calendar.</summary>
    private static readonly (int Type, int Day)[] races =
    [
        .. Sheet.Lines("events").Where(line => line.Int("id") is > RewardsFrom and < RewardsFrom + 100)
            .Select(line => (line.Int("id") - RewardsFrom, line.Int("from") - 1)).OrderBy(race => race.Item2),
    ];

    [Command(NetProtocol.SEVEN_RANK_LOAD)]
    private static void Load(Player player, Arguments args) => player.Tell(NetCall.SEVEN_RANK_DATA, Records(player));

    [Command(NetProtocol.GET_SEVEN_RANK)]
    private static void ShowBoard(Player player, Arguments args)
    {
        var result = player.Turn.Shared(Results).Get($"{args.Int("rankType")}");
        Refusal.If(result.IsNull(), Status.BadArguments);
        player.Tell(NetCall.SEVEN_RANKING_DATA, result["rows"]);
    }

    [Command(NetProtocol.GET_SEVEN_RANK_REWARD)]
    private static void Take(Player player, Arguments args)
    {
        player.RequireOpen(WndType.SevenDayRank);
        var type = args.Int("rankType");
        Refusal.If(player.Turn.Today >= player.Settings.sevenDayRankActivityPeriod, Status.NotOpen);
        Refusal.If(player[Taken].Contains(type), Status.AlreadyClaimed);
        var band = BandOf(player, type);
        Refusal.If(band == null, Status.BadArguments);
        player[Taken].Add(type);
        player.Give(band!.RewardInfo, shown: true);
        player.Tell(NetCall.UPDATE_SEVEN_RANK_REC, new JsonValue { ["rankType"] = type, ["received"] = true });
    }

    /// <summary>Null while the race isn't over, and for those who have no place in it.</summary>
    private static RankRewardEntity? BandOf(Player player, int type)
    {
        var rank = player.Turn.Shared(Results)[$"{type}"]["ranks"].GetInt(player.Id);
        return player.Tables.Load<GameConfigRankReward>().Root
            .FirstOrDefault(row => row.Type == RewardsFrom + type && row.RankStart <= rank && rank <= row.RankEnd);
    }

    private static JsonValue Records(Player player)
    {
        var opened = player.Turn.StartOfDay(Lobby.OpenedAt(player.Turn));
        return JsonValue.Array(races.Select(race =>
        {
            var result = player.Turn.Shared(Results).Get($"{race.Type}");
            var status = !result.IsNull() ? Ended : player.Turn.Today >= race.Day ? Running : Locked;
            var rank = status switch
            {
                Ended => result["ranks"].GetInt(player.Id),
                Running => Ranks.Of(player, race.Type),
                _ => 0,
            };
            var record = new JsonValue
            {
                ["rankType"] = race.Type,
                ["myRank"] = rank > 0 ? rank : NotRanked,
                ["status"] = status,
                ["received"] = player[Taken].Contains(race.Type) ? 1 : 0,
                ["beginTime"] = opened + race.Day * Days.Day,
                ["endTime"] = opened + (race.Day + 1) * Days.Day,
            };
            if (status != Locked && (status == Ended ? result["rows"] : Ranks.Rows(player, race.Type, 1)).FirstOrDefault() is { } first)
                record["topGamer"] = new JsonValue { ["gpId"] = first["gpId"], ["name"] = first["name"], ["icon"] = first["icon"], ["iconFrame"] = first["iconFrame"] };
            return record;
        }));
    }

    /// <summary>Writes down the places of the races that are over, tells those who are here, and ends the week.</summary>
    [Alarm]
    private static long EndRaces(Turn turn)
    {
        var players = Profile.Named(turn).ToList();
        foreach (var race in races.Where(race => turn.Today > race.Day && turn.Shared(Results).Get($"{race.Type}").IsNull()))
        {
            var ranks = JsonValue.Object();
            foreach (var player in players)
                ranks[player.Id] = Ranks.Of(player, race.Type);
            var rows = players.Count > 0 ? Ranks.Rows(players[0], race.Type, RowsKept) : [];
            turn.Shared(Results)[$"{race.Type}"] = new JsonValue { ["ranks"] = ranks, ["rows"] = JsonValue.Array(rows) };
        }
        foreach (var player in turn.Online)
            player.TellOnline(NetCall.SEVEN_RANK_DATA, Records(player));
        if (turn.Today < turn.Tables.Settings.sevenDayRankActivityPeriod)
            return turn.StartOfDay(turn.Now) + Days.Day;
        foreach (var player in players)
            SendWhatIsLeft(player);
        return long.MaxValue;
    }

    private static void SendWhatIsLeft(Player player)
    {
        foreach (var (type, _) in races.Where(race => !player[Taken].Contains(race.Type)))
        {
            if (BandOf(player, type) is not { } band)
                continue;
            player[Taken].Add(type);
            Post.Send(player, "rank", band.RewardInfo, ("place", $"{player.Turn.Shared(Results)[$"{type}"]["ranks"].GetInt(player.Id)}"),
                ("board", player.Tables.Lookup<Texts>()[$"seven_rank_{type}"]));
        }
    }
}
