/*
 * Runs the prayer events, which differ only in the id that each command brings along. Pray spends
 * the cost, draws from the pool and adds to the player's count on the event's page. That count
 * fills his own chests, while the area score, worked out anew from the time passed and the scores
 * of the players, fills the shared ones. GiftsOf turns both rows into gifts, and Open takes one of
 * them through EventGifts. The listeners add the state of the chests to what the client is told
 * and note on the page how many shared ones are full.
 */
using static Sixways.Rules.OperateEvenType;

namespace Sixways.LocalServer;

/// <summary>
/// The well, the owl and the bell. Each prayer draws one thing from the pool named like its event, and fills two rows of chests: the
/// player's own, and everybody's.
/// </summary>
public static class PrayerEvents
{
    /// <summary>
    /// The two values that the client may send as type. They also serve as the limits when the
    /// argument is read.
    /// </summary>
    private const int One = 0, Ten = 1;

    private static readonly Tally Prayed = new(57);

    private static readonly CalendarEvent[] places = [.. CalendarEvent.All.Where(occasion => occasion.Kind == EventKind.Prayers)];

    /// <summary>
    /// A chest is ready once its score is reached: the player's own by the prayers counted on his
    /// page, a shared one by the area score. Both rows end up in one sequence, so a gift is known
    /// by the id of its box alone.
    /// </summary>
    internal static IEnumerable<EventGift> GiftsOf(Player player, CalendarEvent occasion, EventRun run, JsonValue page) =>
        BoxesOf(player, Prayers.OwnBoxes(occasion.Id))
            .Select(box => new EventGift(box.Id, page.GetLong("value") >= box.TargetScore, box.RewardInfo))
            .Concat(BoxesOf(player, Prayers.AreaBoxes(occasion.Id))
                .Select(box => new EventGift(box.Id, AreaScore(player, occasion, run) >= box.TargetScore, box.RewardInfo)));

    [Command(NetProtocol.ON_PRAY, For = PrayActivity)]
    [Command(NetProtocol.ON_PRAY_2, For = PrayActivity2)]
    [Command(NetProtocol.ON_PRAY_3, For = PrayActivity3)]
    private static void Pray(Player player, Arguments args, int id)
    {
        var occasion = EventBook.Require(player, id);
        var isTen = args.Int("type", One, Ten) == Ten;
        player.Spend([player.Settings.PrayerCost(id, isTen)]);
        // The row of the pool has the same id as the event. An event without such a row makes
        // First throw.
        var pool = player.Tables.Load<GameConfigDrop>().Root.First(row => row.Id == id).DropInfo;
        var prayers = isTen ? 10 : 1;
        // Ten prayers are ten draws from the pool, each given by itself. Only the cost is settled
        // in one go.
        for (var prayer = 0; prayer < prayers; prayer++)
            player.Give([player.Random.DrawOne(pool)], shown: true);
        var page = EventBook.Page(player, occasion);
        // Counts prayers and not commands: a ten adds 10, and so brings the next chest as near as
        // ten single ones.
        page["value"] = page.GetInt("value") + prayers;
        player.Count(Prayed, prayers);
    }

    [Command(NetProtocol.ON_GET_PRAY_REWARD, For = PrayActivity)]
    [Command(NetProtocol.ON_GET_PRAY_REWARD_2, For = PrayActivity2)]
    [Command(NetProtocol.ON_GET_PRAY_REWARD_3, For = PrayActivity3)]
    private static void Open(Player player, Arguments args, int id) =>
        EventGifts.Take(player, EventBook.Require(player, id), args.Int("boxId"));

    [Command(NetProtocol.ON_ADD_PRAY_TIMES, For = PrayActivity)]
    [Command(NetProtocol.ON_ADD_PRAY_TIMES_2, For = PrayActivity2)]
    [Command(NetProtocol.ON_ADD_PRAY_TIMES_3, For = PrayActivity3)]
    private static void Buy(Player player, Arguments args, int id)
    {
        // Called for its check alone, so that coins can't be bought for an event that the player
        // doesn't have now.
        EventBook.Require(player, id);
        var count = args.Count("count");
        player.Spend([player.Settings.PrayerCoinCost(id)], count);
        player.Give(KnapsackType.PrayCoin, count);
    }

    [Command(NetProtocol.ON_GET_PRAY_RANK, For = PrayActivity)]
    [Command(NetProtocol.ON_GET_PRAY_RANK_2, For = PrayActivity2)]
    [Command(NetProtocol.ON_GET_PRAY_RANK_3, For = PrayActivity3)]
    private static void TellRanks(Player player, Arguments args, int id)
    {
        var occasion = EventBook.Require(player, id);
        // There is a run to be found here, because Require has just accepted the event.
        var run = EventBook.RunFor(player, occasion)!.Value;
        player.Tell(Prayers.Ranking(id), new JsonValue
        {
            ["rankInfo"] = EventBoard.Lines(player, occasion, run),
            ["myRank"] = new JsonValue
            {
                ["rank"] = EventBoard.RankOf(player, occasion, run), ["value"] = EventBook.ScoreOf(player, occasion, run)
            },
        });
    }

    [Hears]
    private static void Describe(Player player, TellingEvent telling)
    {
        // This hears of other events too, whose ids have no boxes to describe.
        if (!places.Contains(telling.Event))
            return;
        telling.Data["areaScore"] = AreaScore(player, telling.Event, telling.Run);
        telling.Data["gamerProgress"] = Opened(Prayers.OwnBoxes(telling.Event.Id));
        telling.Data["areaProgress"] = Opened(Prayers.AreaBoxes(telling.Event.Id));

        // The page keeps the chests taken from both rows in one place, so the type of the box
        // decides which row an opened one is listed in.
        JsonValue Opened(int type) =>
            JsonValue.Array(BoxesOf(player, type).Select(box => box.Id).Where(id => EventGifts.TimesTaken(telling.Page, id) > 0));
    }

    /// <summary>The others fill their chests while the player is elsewhere. He hears of each, as of all that changes on a page.</summary>
    [Hears]
    private static void NoteFullChests(Player player, TimePassed _)
    {
        foreach (var occasion in places)
        {
            if (EventBook.RunFor(player, occasion) is not { } run)
                continue;
            var page = EventBook.Page(player, occasion);
            var score = AreaScore(player, occasion, run);
            // Nothing in this class reads the number back. It is written so that the page changes
            // when another chest fills up; whether a chest may be opened is decided in GiftsOf
            // from the score itself.
            page["full"] = BoxesOf(player, Prayers.AreaBoxes(occasion.Id)).Count(box => score >= box.TargetScore);
        }
    }

    /// <summary>The others pray all the time, and each prayer of a player counts several times.</summary>
    private static long AreaScore(Player player, CalendarEvent occasion, EventRun run)
    {
        // The rule holds two numbers: the points for each full hour of the run, and the points for
        // each prayer scored. With "30 5", two and a half hours and scores of 40 in all, the
        // result is 2 * 30 + 40 * 5 = 260.
        var rule = occasion.Rule("area").Split(' ').Select(int.Parse).ToArray();
        // The division comes first and drops the hour that has only begun. After the end of the
        // run the hours stand still.
        return (Math.Min(player.Now, run.End) - run.Begin) / Days.Hour * rule[0]
            + EventBook.Scores(player, occasion, run).Sum(other => other.Score) * rule[1];
    }

    private static IEnumerable<TaskScoreBoxEntity> BoxesOf(Player player, int type) =>
        player.Tables.Load<GameConfigTaskScoreBox>().Root.Where(box => box.Type == type);
}
