namespace Sixways.LocalServer;

/// <summary>
/// The others who take part in an event with a board. The calendar says what the first and the hundredth of them have at the end; the rest
/// lie between and behind them, and all have as much as the time that has passed allows.
/// </summary>
public static class EventBoard
{
    private const int Shown = 50, Hundredth = 100, Nobody = -1;

    /// <summary>From 1; -1 below the least score that counts.</summary>
    public static int RankOf(Player player, CalendarEvent occasion, EventRun run, long score)
    {
        if (score < player.Settings.LeastScore(occasion.Kind))
            return Nobody;
        var (first, hundredth) = RivalsAt(occasion, run, player.Now);
        return first <= score ? 1 : (int)Math.Ceiling(Math.Pow(Hundredth, Math.Log(first / score) / Math.Log(first / hundredth)));
    }

    /// <summary>The best fifty who have enough to rank, with the player among them, whose place is his by his score.</summary>
    public static JsonValue Lines(Player player, CalendarEvent occasion, EventRun run, long score)
    {
        var names = People.All.ToArray();
        new Random((int)(run.Begin / Days.Day)).Shuffle(names);
        var (first, hundredth) = RivalsAt(occasion, run, player.Now);
        var own = RankOf(player, occasion, run, score);
        return JsonValue.Array(Enumerable.Range(1, Shown).TakeWhile(rank => ScoreAt(rank) >= player.Settings.LeastScore(occasion.Kind)).Select(rank =>
        {
            var other = rank == own ? player : player.Turn.Find(names[rank - 1].Id)!;
            return PlayerCards.Summary(other).Add("rank", rank).Add("value", ScoreAt(rank)).Add("score", ScoreAt(rank));
        }));

        long ScoreAt(int rank) => rank == own ? score : (long)(first * Math.Pow(hundredth / first, Math.Log10(rank) / 2));
    }

    [Command(NetProtocol.OPERATIONAL_ACTIVITIES_RANK_LOAD)]
    private static void TellPatrons(Player player, Arguments args)
    {
        var occasion = CalendarEvent.All.FirstOrDefault(occasion => occasion.Id == args.Int("eventId") && occasion.Kind.IsRanking)
            ?? throw new Refusal(Refused.BadArguments);
        var (page, run) = (EventBook.Page(player, occasion), EventBook.RunFor(player, occasion)!.Value);
        player.Tell(NetCall.ON_OPERATE_RANK, new JsonValue
        {
            ["eventId"] = occasion.Id,
            ["myRank"] = RankOf(player, occasion, run, page.GetLong("value")),
            ["myScore"] = page["value"],
            ["rankInfo"] = Lines(player, occasion, run, page.GetLong("value")),
        });
    }

    private static (double First, double Hundredth) RivalsAt(CalendarEvent occasion, EventRun run, long moment)
    {
        var share = Math.Clamp((double)(moment - run.Begin) / (run.End - run.Begin), 0, 1);
        return (occasion.Rivals[0] * share, occasion.Rivals[1] * share);
    }

    /// <summary>The place at the end is paid by letter.</summary>
    [Hears]
    private static void PayPlaces(Player player, EventOver over)
    {
        if (over.Event.Rivals.Count == 0 || over.WasOverBefore)
            return;
        var rank = RankOf(player, over.Event, over.Run, over.Page.GetLong("value"));
        RankRewards.Pay(player, over.Event.Id, rank, $"act_tab_{over.Event.Id}");
        if (over.Event.Steps.FirstOrDefault(step => step.Holds(rank)) is { } band)
            Post.Send(player, "rank", band.Rewards, ("place", $"{rank}"), ("board", over.Event.Name));
    }
}
