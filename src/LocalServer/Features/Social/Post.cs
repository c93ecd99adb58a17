namespace Sixways.LocalServer;

/// <summary>
/// The letters from the inn, which the twin writes whom the player did not choose: for battles won, levels reached, days away, and every
/// Sunday. Features call <see cref="Send"/> for what nobody came for ("left") and for places on a board ("rank").
/// </summary>
public static class Post
{
    /// <summary>A guide waits for the parcel of the first battles, so hardly another one comes before that.</summary>
    private const int LevelForParcels = 7, EarlyDays = 2;

    /// <summary>The ids of the letters that come once and have come, and the number of days with a login.</summary>
    private static readonly Section Sent = new("lettersSent", "[]") { Notify = Notify.Private };
    private static readonly Section DaysHere = new("daysHere", "1") { Notify = Notify.Private };

    public static int DaysWithLogin(Player player) => player[DaysHere].GetInt();

    /// <summary>Sends a letter of the sheet, with the gift it names and this one.</summary>
    /// <param name="values">What stands in braces in the text, besides {me} and {twin}.</param>
    public static void Send(Player player, string id, IEnumerable<RewardInfo> gift, params IEnumerable<(string Name, string Value)> values)
    {
        var line = Sheet.Lines("letters").FirstOrDefault(line => line["id"] == id) ?? throw new Refusal(Refused.BadArguments);
        var texts = player.Tables.Lookup<Texts>();
        var twin = player.Tables.Load<GameConfigMainHero>().Root.First(lord => lord.Id != player[Lord.Record].GetInt("id"));
        var me = player[Profile.Name].GetText() is { Length: > 0 } name ? name : "you";
        (string, string)[] always = [("me", me), ("twin", texts[twin.Name].Split(' ')[0])];
        var text = Sheet.Fill(line["text"].Replace("\\n", "\n"), [.. values, .. always]);
        Mailbox.Send(player, line["title"], text, [.. line.Items("gift"), .. gift], line.Int("keeps"));
    }

    private static void SendOnce(Player player, string when, Func<int, bool> isReached)
    {
        var due = Sheet.Lines("letters")
            .Where(line => line["when"] == when && isReached(line.Int("at")) && !player[Sent].Contains(line["id"]));
        foreach (var line in due)
        {
            player[Sent].Add(line["id"]);
            Send(player, line["id"], []);
        }
    }

    [Hears]
    private static void AfterBattle(Player player, StoryWaveWon won) => SendOnce(player, "won", won.Wave.Key.Equals);

    [Hears]
    private static void AtLevel(Player player, LevelGained gained)
    {
        if (!player.IsOfTheCast)
            SendOnce(player, "level", gained.Passes);
    }

    [Hears]
    private static void InTheMorning(Player player, NewDay day)
    {
        player.Add(DaysHere);
        var isUnderWay = player.Level >= LevelForParcels;
        SendOnce(player, "day", at => at == player[DaysHere].GetInt() && (isUnderWay || at <= EarlyDays));
        foreach (var line in Sheet.Lines("letters").Where(line => line["when"] == "away" && day.DaysPassed > line.Int("at")))
            Send(player, line["id"], []);
        var calendar = player.Turn.Calendar;
        var weekly = Sheet.Lines("letters").Where(line => line["when"] == "week" && line.Int("at") == calendar.Weekday).ToList();
        if (weekly.Count > 0 && isUnderWay)
            Send(player, weekly[(int)(calendar.Today / Days.Day / ServerCalendar.DaysOfWeek % weekly.Count)]["id"], []);
    }
}
