namespace Sixways.LocalServer;

/// <summary>
/// Everybody may back one side of each match of the evening. The bets are kept with the match, and paid when the evening is over.
/// </summary>
public static class SummitBets
{
    private const int HistoryLength = 20;

    /// <summary>A fair bet would pay 1 for each part of the chance. Somebody has to pay for the chalk.</summary>
    private const double PaidShare = .9, LeastRate = 1.02, BestRate = 5;

    /// <summary>The bets that are decided, newest first.</summary>
    private static readonly Section History = new("summitBets", "[]") { Notify = Notify.Private };

    internal static double RateAt(double chance) => Math.Clamp(Math.Round(PaidShare / chance, 2), LeastRate, BestRate);

    /// <summary>In whole hundredths, as the rate is shown: a coin that is lost in rounding would be missed.</summary>
    public static int Payout(int coins, double chance) => (int)(coins * (decimal)RateAt(chance));

    /// <summary>The player's bet on a match, in a list.</summary>
    internal static JsonValue Of(JsonValue match, Player player) =>
        match["bets"].Get(player.Id) is { } bet && !bet.IsNull() ? JsonValue.Array(bet.DeepCopy()) : JsonValue.Array();

    /// <summary>The match is over: whoever has bet on it can read what came of it.</summary>
    /// <param name="chance">How likely the winner was to win.</param>
    internal static void Settle(Bracket bracket, JsonValue match, double chance)
    {
        foreach (var (id, bet) in match["bets"].Members)
        {
            var player = bracket.Turn.Find(id)!;
            bet["won"] = Bracket.Winner(match) == bet.GetString("gpId") ? Payout(bet.GetInt("betNum"), chance) : 0;
            var history = player[History];
            history.Insert(0, new JsonValue
            {
                ["id"] = match.GetString("logId"),
                ["attack"] = Side("attack"), ["defend"] = Side("defend"),
                ["isWin"] = match["isWin"],
                ["betId"] = bet["gpId"], ["betNum"] = bet["betNum"], ["winNum"] = bet["won"],
                // The client asks for what is newer than its newest.
                ["createAt"] = Math.Max(player.Now, history.FirstOrDefault().GetLong("createAt") + 1),
                ["groupName"] = bracket.Name, ["teamId"] = match["teamId"], ["logId"] = match["logId"],
            });
            if (history.GetLength() > HistoryLength)
                history.RemoveAt(HistoryLength);
        }

        JsonValue Side(string side)
        {
            var id = match.GetString(side);
            return new JsonValue { ["gpId"] = id, ["areaId"] = Lobby.AreaId }.Add("name", bracket.Lords[id]["name"]);
        }
    }

    /// <summary>One letter with all that somebody has won on an evening.</summary>
    internal static void Pay(Turn turn, PeakGameState step)
    {
        var won = Bracket.All(turn).SelectMany(bracket => bracket.MatchesOf(step)).SelectMany(match => match["bets"].Members)
            .GroupBy(bet => bet.Key, bet => bet.Value.GetInt("won"));
        foreach (var bets in won.Where(bets => bets.Sum() > 0))
        {
            var (right, all) = (bets.Count(coins => coins > 0), bets.Count());
            Post.Send(turn.Find(bets.Key)!, "bets", [new RewardInfo { Type = KnapsackType.PeakCoin, Num = bets.Sum() }],
                ("right", $"{right}"), ("all", $"{all}"));
        }
    }

    [Command(NetProtocol.PEAK_GAME_OUT_ARENA_BET)]
    private static void Bet(Player player, Arguments args)
    {
        player.RequireOpen(WndType.OutGame);
        var (turn, settings) = (player.Turn, player.Settings);
        var bracket = Bracket.Find(turn, args);
        var (match, target, range) = (bracket.Match(args.Int("teamId")), args.Text("targetGpId"), settings.summitBetNumRange);
        Refusal.Unless(SummitSeason.TakesBets(turn) && turn.Calendar.IsWithin(settings.summitBetTimeRange), Refused.NotOpen);
        Refusal.Unless(match.GetInt("step") == (int)SummitSeason.StepOf(turn) && Bracket.HasSide(match, target), Refused.BadArguments);
        var coins = args.Int("betNum", range.FirstOrDefault(1), range.LastOrDefault(1));
        var bets = match.EnsureObject("bets");
        Refusal.If(bets.HasKey(player.Id), Refused.BetStands);
        player.Spend(KnapsackType.PeakCoin, coins);
        bets[player.Id] = new JsonValue { ["gpId"] = target, ["betNum"] = coins };
    }

    [Command(NetProtocol.LOAD_PEAK_GAME_BET_HISTORY)]
    private static void TellHistory(Player player, Arguments args)
    {
        player.RequireOpen(WndType.OutGame);
        var since = player.KnownUntil(args.Long("lastLoadTime"));
        player.Tell(NetCall.GET_BET_HISTORY, JsonValue.Array(
            player[History].Where(bet => bet.GetLong("createAt") > since).Take(args.Count("count")).Select(bet => bet.DeepCopy())));
    }
}
