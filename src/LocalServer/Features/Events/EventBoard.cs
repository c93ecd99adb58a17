namespace Sixways.LocalServer;

/// <summary>
/// The others who take part in an event with a board. The calendar says what the first and the hundredth of them have at the end; the rest
/// lie between and behind them, and all have as much as the time that has passed allows.
/// </summary>
public static class EventBoard
{
    private const int Shown = 50, Hundredth = 100, Nobody = -1;

    /// <summary>From 1; -1 below the least score that counts.</summary>
    public static int RankOf(Player player, CalendarEvent occasion, EventRun run)
    {
        var score = EventBook.ScoreOf(player, occasion, run);
        return score < player.Settings.LeastScore(occasion.Kind)
            ? Nobody
            : RivalsAhead(player, occasion, run, score) + Ranks.PlaceAmong(EventBook.Scores(player, occasion, run), player, score);
    }

    /// <summary>The best fifty who have enough to rank, the players among them.</summary>
    public static JsonValue Lines(Player player, CalendarEvent occasion, EventRun run)
    {
        var people = People.All.ToArray();
        new Random((int)(run.Begin / Days.Day)).Shuffle(people);
        var (first, hundredth) = RivalsAt(occasion, run, player.Now);
        var rivals = people.Index().Select(rival =>
            (rival.Item.Id, Score: (long)(first * Math.Pow(hundredth / first, Math.Log10(rival.Index + 1) / 2)), Ahead: rival.Index));
        var players = EventBook.Scores(player, occasion, run).Order(Ranks.BestFirst)
            .Select(other => (other.Player.Id, other.Score, Ahead: RivalsAhead(player, occasion, run, other.Score)));
        // With as many rivals ahead as the next rival has, a player stands before him.
        var lines = players.Concat(rivals).Where(line => line.Score >= player.Settings.LeastScore(occasion.Kind))
            .OrderBy(line => line.Ahead);
        return JsonValue.Array(lines.Take(Shown).Index().Select(line => PlayerCards.Summary(player.Turn.Find(line.Item.Id)!)
            .Add("rank", line.Index + 1).Add("value", line.Item.Score).Add("score", line.Item.Score)));
    }

    [Command(NetProtocol.OPERATIONAL_ACTIVITIES_RANK_LOAD)]
    private static void TellPatrons(Player player, Arguments args)
    {
        var occasion = CalendarEvent.All.FirstOrDefault(occasion => occasion.Id == args.Int("eventId") && occasion.Kind.IsRanking)
            ?? throw new Refusal(Refused.BadArguments);
        var run = EventBook.RunFor(player, occasion) ?? throw new Refusal(Refused.NotOpen);
        player.Tell(NetCall.ON_OPERATE_RANK, new JsonValue
        {
            ["eventId"] = occasion.Id,
            ["myRank"] = RankOf(player, occasion, run),
            ["myScore"] = EventBook.ScoreOf(player, occasion, run),
            ["rankInfo"] = Lines(player, occasion, run),
        });
    }

    private static int RivalsAhead(Player player, CalendarEvent occasion, EventRun run, long score)
    {
        var (first, hundredth) = RivalsAt(occasion, run, player.Now);
        return first <= score ? 0 : (int)Math.Ceiling(Math.Pow(Hundredth, Math.Log(first / score) / Math.Log(first / hundredth))) - 1;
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
        var rank = RankOf(player, over.Event, over.Run);
        RankRewards.Pay(player, over.Event.Id, rank, $"act_tab_{over.Event.Id}");
        if (over.Event.Steps.FirstOrDefault(step => step.Holds(rank)) is { } band)
            Post.Send(player, "rank", band.Rewards, ("place", $"{rank}"), ("board", over.Event.Name));
    }
}
