namespace Sixways.LocalServer;

/// <summary>Heartbeat, time sync and the daily reset, which comes with a player's first command after midnight.</summary>
public static class Days
{
    public const int Minute = 60, Hour = 60 * Minute;
    public const int Day = 24 * Hour;

    private const int LongestJump = 3650 * Day;
    private const string Today = "day";

    private static readonly Lazy<List<Section>> daily =
        new(() => [.. Catalogue.Sections.Values.Where(section => section.Daily || section.DailyCounts.Count > 0)]);

    public static readonly Section NextReset = new("nextResetTime", "0");
    public static readonly Section DaysInARow = new("continueLoginCount", "1");

    /// <returns>Whether a new day has begun for the player.</returns>
    internal static bool CatchUp(Player player)
    {
        player.IsBetweenDays = true;
        if (player[PlayerCards.SeenAt].GetLong() - player.Now is >= ClockPutBack.Least and var ahead)
            PutBack(player, new(ahead, EarlyGrowth.LeaptTo(player)));
        var (today, last) = (Periods.Numbers(player).DayOf(player.Now), Periods.Last(player, Today) ?? DayBefore(player));
        if (today > last)
            player.GiveByLetter(() => player.Raise(new DayOver(today - last)));
        var isNew = Periods.Begin(player, Today, today, daily.Value, before: last);
        player.IsBetweenDays = false;
        if (today != last || player[NextReset].GetLong() != NextMidnight(player))
            TurnPage(player);
        if (isNew)
            BeginDay(player);
        player.Raise(new TimePassed());
        return isNew;
    }

    /// <summary>Whether the player has yet to begin the day.</summary>
    internal static bool IsAwaited(Player player) => !HasPageOf(player, player.Now);

    /// <summary>
    /// The daily sections of the day of a moment. For a fight that midnight has overtaken they are as that day has left them. Those of
    /// today begin anew for somebody who has not been here yet, and what others change in them waits there.
    /// </summary>
    /// <returns>Null when the document has them.</returns>
    internal static JsonValue? PageAt(Player player, long moment) =>
        HasPageOf(player, moment) ? null : Periods.PageOf(player, Today, Periods.Numbers(player).DayOf(moment));

    private static bool HasPageOf(Player player, long moment) =>
        Periods.Last(player, Today) is not { } last || last == Periods.Numbers(player).DayOf(moment);

    internal static void TellTime(Player player)
    {
        var time = new JsonValue { ["tz"] = player.Turn.Zone, ["tc"] = player.Now };
        player.Tell(NetCall.ON_TIME_SYNC, player.Raise(new TellingTime(time)).Data);
    }

    [Hears(Order = -100)]
    private static void Begin(Player player, NewPlayer _)
    {
        if (player.IsOfTheCast)
            return;
        player[NextReset] = NextMidnight(player);
        Periods.Begin(player, Today, Periods.Numbers(player).DayOf(player.Now), []);
    }

    [Command(NetProtocol.HEART)]
    private static void Beat(Player player, Arguments args)
    {
        TellTime(player);
        player.Tell(NetCall.SYNCHRO_TIME, new JsonValue { ["tc"] = player.Now });
    }

    /// <summary>
    /// The reset is over by now, or the client's clock is fast. Either way it needs the right time, and its alarm set again.
    /// </summary>
    [Command(NetProtocol.ON_TIME_RESET)]
    private static void ConfirmReset(Player player, Arguments args)
    {
        player.Resend(NextReset);
        TellTime(player);
    }

    [Console("clock", "time")]
    private static void SetClock(Player player, Arguments args)
    {
        Refusal.If(args.Long("time") is < Day or > int.MaxValue, Refused.BadArguments);
        MoveTo(player, args.Long("time"));
    }

    [Console("wait", "seconds")]
    private static void Wait(Player player, Arguments args) => MoveTo(player, player.Now + args.Count("seconds", LongestJump));

    [Console("mock1Day")]
    private static void WaitOneDay(Player player, Arguments args) => MoveTo(player, player.Now + Day);

    /// <summary>Moves to the noon of a day of the server, of which the first is the one on which it opened.</summary>
    [Console("day", "day")]
    private static void GoTo(Player player, Arguments args) =>
        MoveTo(player, player.Turn.StartOfDay(Lobby.OpenedAt(player.Turn)) + (args.Count("day", LongestJump / Day) - 1L) * Day + Day / 2);

    /// <summary>Moves the server's clock for everybody, and tells the player.</summary>
    internal static void MoveTo(Player player, long time)
    {
        player.Turn.MoveClock(time);
        CatchUp(player);
        TellTime(player);
    }

    private static void PutBack(Player player, ClockPutBack clock)
    {
        var kept = player.Document.Keys.Select(key => Catalogue.Sections.GetValueOrDefault(key)).OfType<Section>();
        foreach (var section in kept.Where(section => !section.Expires && section != Inventory.Items))
            player[section] = clock.Move(section.Key, player[section], player.Now);
        player.Raise(clock);
    }

    /// <summary>The client hears of all daily sections: they are those of another day.</summary>
    private static void TurnPage(Player player)
    {
        player[NextReset] = NextMidnight(player);
        foreach (var section in daily.Value.Where(section => section.Daily && section.Notify != Notify.Private
            && section.Notify != Notify.AtLoginOnly))
            player.Resend(section);
        player.Raise(new DayTurned());
    }

    private static void BeginDay(Player player)
    {
        var today = Periods.Numbers(player).DayOf(player.Now);
        // Older saves have only the number.
        var inARow = Periods.InARow(player, Today, today);
        player[DaysInARow] = inARow == 1 ? 1 : Math.Max(inARow, player[DaysInARow].GetInt() + 1);
        player.Raise(new NewDay(Periods.SinceTheLast(player, Today, today)));
    }

    /// <summary>The day in which an older save was left: the one before its next midnight.</summary>
    private static int DayBefore(Player player) => Periods.Numbers(player).DayOf(player[NextReset].GetLong() - 1);

    private static long NextMidnight(Player player) => player.Turn.StartOfDay(player.Now) + Day;
}
