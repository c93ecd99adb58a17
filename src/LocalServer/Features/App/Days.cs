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
        if (player[PlayerCards.SeenAt].GetLong() - player.Now is >= ClockPutBack.Least and var ahead)
            PutBack(player, new(ahead, EarlyGrowth.LeaptTo(player)));
        var dates = Periods.Numbers(player);
        // An older save has only the end of its day.
        if (Periods.Last(player, Today) == null)
            Periods.Begin(player, Today, dates.DayOf(player[NextReset].GetLong() - 1), []);
        var (today, last) = (dates.DayOf(player.Now), Periods.Last(player, Today)!.Value);
        if (last < today)
            player.GiveByLetter(() => CloseUntil(player, last, today));
        var isNew = Periods.Begin(player, Today, today, daily.Value);
        if (today != last || player[NextReset].GetLong() != NextMidnight(player) || player.Turn.IsLogin)
            TurnPage(player);
        if (isNew)
            BeginDay(player);
        player.Raise(new TimePassed());
        return isNew;
    }

    /// <summary>Pays by letter what is left on the page of a day, by its number for <see cref="Periods"/>.</summary>
    internal static void Close(Player player, int day, int daysPassed = 0) => player.CountFor(
        Periods.Numbers(player).StartOf(day + 1) - 1, () => player.GiveByLetter(() => player.Raise(new DayOver(daysPassed))));

    /// <summary>The daily sections of the day of a moment.</summary>
    /// <returns>Null when the document has them: they are those of the day on which the player was here last.</returns>
    internal static JsonValue? PageAt(Player player, long moment) =>
        Periods.Last(player, Today) is { } last && Periods.Numbers(player).DayOf(moment) is var day && day != last
            ? Periods.PageOf(player, Today, day)
            : null;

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
            player.Document.Set(section.Key, clock.Move(section.Key, player.Document.Get(section.Key)!, player.Now));
        player.Raise(clock);
    }

    /// <summary>Closes the day on which the player was here last, and those since then on whose pages others have written.</summary>
    private static void CloseUntil(Player player, int last, int today)
    {
        Close(player, last, today - last);
        foreach (var day in Periods.PagesOf(player, Today).Where(day => last < day && day < today).Order().ToList())
            Close(player, day);
    }

    /// <summary>The client hears of all daily sections: they are those of another day.</summary>
    private static void TurnPage(Player player)
    {
        player[NextReset] = NextMidnight(player);
        foreach (var section in daily.Value.Where(section => section.Daily && section.Notify != Notify.Private
            && section.Notify != Notify.AtLoginOnly))
            player.Resend(section);
        player.Raise(new TellingDate());
    }

    private static void BeginDay(Player player)
    {
        var today = Periods.Numbers(player).DayOf(player.Now);
        // Older saves have only the number.
        var inARow = Periods.InARow(player, Today, today);
        player[DaysInARow] = inARow == 1 ? 1 : Math.Max(inARow, player[DaysInARow].GetInt() + 1);
        player.Raise(new NewDay(Periods.SinceTheLast(player, Today, today)));
    }

    private static long NextMidnight(Player player) => player.Turn.StartOfDay(player.Now) + Day;
}
