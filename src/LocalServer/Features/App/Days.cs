namespace Sixways.LocalServer;

/// <summary>Heartbeat, time sync and the daily reset, which comes with a player's first command after midnight.</summary>
public static class Days
{
    public const int Minute = 60, Hour = 60 * Minute;
    public const int Day = 24 * Hour;

    private const int LongestJump = 3650 * Day;

    public static readonly Section NextReset = new("nextResetTime", "0");
    public static readonly Section DaysInARow = new("continueLoginCount", "1");

    /// <summary>The daily sections as midnight found them, for a fight that it has overtaken.</summary>
    internal static readonly Section Yesterday = new("yesterday", "{}") { Notify = Notify.Private };

    internal static void CatchUp(Player player)
    {
        // No midnight is more than a day away: the clock was fast when this one was reckoned.
        if (player[NextReset].GetLong() > player.Now + Day)
            player[NextReset] = NextMidnight(player);
        var due = player[NextReset].GetLong();
        if (player.Now >= due)
            BeginDay(player, (int)((player.Now - due) / Day) + 1);
        player.Raise(new TimePassed());
    }

    internal static void TellTime(Player player)
    {
        var time = new JsonValue { ["tz"] = player.Turn.Zone, ["tc"] = player.Now };
        player.Tell(NetCall.ON_TIME_SYNC, player.Raise(new TellingTime(time)).Data);
    }

    [Hears(Order = -100)]
    private static void Begin(Player player, NewPlayer _) => player[NextReset] = NextMidnight(player);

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
        player[NextReset] = Math.Min(player[NextReset].GetLong(), NextMidnight(player));
        CatchUp(player);
        TellTime(player);
    }

    private static void BeginDay(Player player, int daysPassed)
    {
        player.GiveByLetter(() => player.Raise(new DayOver(daysPassed)));
        player[Yesterday] = JsonValue.Object();
        foreach (var section in Catalogue.Sections.Values.Where(section => section.Daily))
        {
            player[Yesterday][section.Key] = player[section];
            player[section] = JsonValue.Parse(section.Initial);
            if (section.Notify != Notify.Private && section.Notify != Notify.AtLoginOnly)
                player.Resend(section);
        }
        player[NextReset] = NextMidnight(player);
        player[DaysInARow] = daysPassed == 1 ? player[DaysInARow].GetInt() + 1 : 1;
        player.Raise(new NewDay(daysPassed));
    }

    private static long NextMidnight(Player player) => player.Turn.StartOfDay(player.Now) + Day;
}
