/*
 * Keeps the chests that a player's fights have earned, opens them, and sends what is left by
 * letter once their time is up. Their number stands in WorldBossFights.Last beside the end of the
 * hour in which the player fought, and they can be opened while that hour is the last one that
 * ended. Players' openings are logged in a shared record; those of the crowd are not stored but
 * worked out anew from the hour's end.
 */
namespace Sixways.LocalServer;

/// <summary>
/// When the boss leaves, chests stay behind for all who have fought in that hour. They can be opened for a few minutes; who misses them
/// gets what was in them by letter.
/// </summary>
public static class WorldBossChests
{
    /// <summary>
    /// Set after a fight, not added, so two fights in one hour still leave 2.
    /// </summary>
    internal const int ForAFighter = 2;

    /// <summary>
    /// The drop's number is FirstDrop plus the boss's weekday: 61303 for Wednesday's.
    /// </summary>
    private const int FirstDrop = 61300, LinesOfTheLog = 20, BetweenTheCrowd = 4;

    [Command(NetProtocol.WORLD_BOSS_BOX_OPEN_COUNT)]
    private static void Load(Player player, Arguments args)
    {
        if (player.HasOpen(WndType.WorldBoss))
            player.Tell(NetCall.WORLD_BOSS_BOX_OPEN_COUNT, StateFor(player));
    }

    /// <summary>The boss has left this second.</summary>
    internal static void Announce(Player player)
    {
        if (StateFor(player) is var state && state.GetInt("availableCount") > 0)
            player.TellOnline(NetCall.WORLD_BOSS_BOX_OPEN_TIME, state);
    }

    [Hears]
    private static void Announce(Player player, LineRestored _) => Announce(player);

    [Command(NetProtocol.WORLD_BOSS_BOX_OPEN)]
    private static void Open(Player player, Arguments args)
    {
        var boss = WorldBossFights.Enter(player);
        Refusal.Unless(boss.Hours.AreChestsHere, Refused.NotOpen);
        Refusal.If(Left(player, boss.Hours) == 0, Refused.NoneLeftToday);
        player[WorldBossFights.Last]["chests"] = Left(player, boss.Hours) - 1;
        var found = Draw(player, player.Random, boss.Id);
        player.Give(found, shown: true);
        var log = player.Turn.Shared("worldBossChests");
        // The log holds the openings of one hour: the first chest opened after another hour
        // empties it.
        if (log.GetLong("hour") != boss.Hours.LastEnd)
            (log["hour"], log["opened"]) = (boss.Hours.LastEnd, JsonValue.Array());
        log["opened"].Add(Entry(Profile.NameOf(player), found).Add("at", player.Now));
        player.Tell(NetCall.WORLD_BOSS_BOX_OPEN_TIME, StateFor(player));
    }

    /// <summary>Who has found what, the last first.</summary>
    [Command(NetProtocol.WORLD_BOSS_BOX_LOG)]
    private static void TellLog(Player player, Arguments args)
    {
        var boss = WorldBossFights.Enter(player);
        if (!boss.Hours.AreChestsHere)
            return;
        var log = player.Turn.Shared("worldBossChests");
        var players = log.GetLong("hour") == boss.Hours.LastEnd ? log["opened"].Select(entry => entry.DeepCopy()) : [];
        player.Tell(NetCall.WORLD_BOSS_BOX_OPEN_LOG, JsonValue.Array(
            players.Concat(OthersUntilNow(player, boss)).OrderByDescending(entry => entry.GetLong("at")).Take(LinesOfTheLog)));
    }

    /// <summary>The chests are gone, but not what was in them.</summary>
    [Hears]
    private static void SendWhatIsLeft(Player player, TimePassed _)
    {
        var (last, keeps) = (player[WorldBossFights.Last], player.Settings.worldBossBoxKeepTime);
        if (last.GetInt("chests") == 0 || player.Now < last.GetLong("hour") + keeps)
            return;
        // The weekday of the hour that earned the chests, for another boss may have come by now.
        // DayOfWeek counts Sunday as 0, the bosses count it as 7.
        var boss = player.Turn.Calendar.DateOf(last.GetLong("hour")).DayOfWeek is var day && day == DayOfWeek.Sunday ? 7 : (int)day;
        player.GiveByLetter(() =>
            player.Give(Enumerable.Range(0, last.GetInt("chests")).SelectMany(_ => Draw(player, player.Random, boss))));
        // Cleared after the letter, whose contents are counted from this very number.
        last["chests"] = 0;
    }

    private static JsonValue StateFor(Player player)
    {
        // Asks for the hours alone, without the catching up that WorldBoss.Of brings.
        var hours = new WorldBossHours(player.Turn);
        return new()
        {
            ["boxTime"] = hours.AreChestsHere ? hours.LastEnd : 0,
            ["availableCount"] = hours.AreChestsHere ? Left(player, hours) : 0,
        };
    }

    private static int Left(Player player, WorldBossHours hours) =>
        player[WorldBossFights.Last].GetLong("hour") == hours.LastEnd ? player[WorldBossFights.Last].GetInt("chests") : 0;

    /// <summary>The crowd opens theirs one after the other, in the same order for everybody who looks.</summary>
    private static IEnumerable<JsonValue> OthersUntilNow(Player player, WorldBoss boss)
    {
        var (crowd, end) = (WorldBossCrowd.Of(player.Turn, player.Turn.Today).Fighters, boss.Hours.LastEnd);
        // One chest is opened every 4 seconds. After 100 seconds 25 are open, and the last 20 of
        // them are numbers 5 to 24, opened from second 24 to second 100.
        var opened = (int)(player.Now - end) / BetweenTheCrowd;
        return Enumerable.Range(Math.Max(0, opened - LinesOfTheLog), Math.Min(opened, LinesOfTheLog)).Select(number =>
        {
            // Seeded by the hour's end and the number, so each look finds the same chest. The name
            // is drawn before the contents; another order would change both.
            var luck = new Random((int)(end % int.MaxValue) + number);
            return Entry(crowd[luck.Next(crowd.Count)].Name, Draw(player, luck, boss.Id)).Add("at", end + (number + 1) * BetweenTheCrowd);
        });
    }

    private static List<RewardInfo> Draw(Player player, Random luck, int boss) =>
        [.. luck.DrawEach(StoryProgress.Rows(player).Drops[FirstDrop + boss].DropInfo)];

    /// <summary>The rarest comes first, for the client shows one thing of each chest.</summary>
    private static JsonValue Entry(string name, List<RewardInfo> found) =>
        new() { ["gpName"] = JsonValue.Text(name), ["rewardInfo"] = Json.Items(Enumerable.Reverse(found)) };
}
