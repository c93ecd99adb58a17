namespace Sixways.LocalServer;

/// <summary>
/// What the first guilds have behind them when a player meets them. Their boards tell of real people from the first day on; without it all
/// of them would seem to have been founded that minute, by nobody in particular.
/// </summary>
internal sealed class GuildPast(Guild guild, Turn turn)
{
    private const int DaysInTheLog = 3, SignInsInAHundred = 65;
    private const int FirstHour = 7, FirstEveningHour = 18, LastHour = 23;

    // In 100 sign-ins.
    private const int ForDiamonds = 5, ForGold = 30;

    private readonly List<Line> lines = [];
    private readonly long midnight = turn.StartOfDay(turn.Now);

    private readonly record struct Line(long Time, SocietyLogType Type, Player Who, params (string, JsonValue)[] Details);

    /// <param name="studies">The technologies that the guild knows, the latest last.</param>
    public void Remember(IEnumerable<int> studies)
    {
        foreach (var member in guild.Players)
            SignIn(member);
        var (lord, luck) = (turn.Find(guild.Record.GetString("lord"))!, new Random(guild.Level));
        foreach (var (ago, study) in studies.Reverse().Take(DaysInTheLog).Index())
            lines.Add(new(Evening(ago + 1), SocietyLogType.TechUpLevel, lord, ("techId", study), ("techLevel", 1)));
        lines.Add(new(Evening(2), SocietyLogType.SocietyUpLevel, lord, ("level", guild.Level)));
        lines.Add(new(Evening(DaysInTheLog), SocietyLogType.ChangeNotice, lord));
        foreach (var line in lines.OrderBy(line => line.Time))
            guild.NoteAt(line.Time, line.Type, line.Who, line.Details);

        long Evening(int ago) => midnight - ago * Days.Day + luck.Next(FirstEveningHour * Days.Hour, LastHour * Days.Hour);
    }

    /// <summary>On most days since the member has joined; the log still knows the last of them.</summary>
    private void SignIn(Player member)
    {
        var (record, kinds) = (guild.Members[member.Id], turn.Tables.Lookup<GuildRows>().SignIns);
        // A luck of their own: that of the running game stays as it is.
        var luck = new Random(Opponents.PlaceOf(member.Id));
        for (var ago = (midnight - record.GetLong("joinTime")) / Days.Day; ago > 0; ago--)
        {
            if (luck.Next(100) >= SignInsInAHundred)
                continue;
            var kind = luck.Next(100) is var coin && coin < ForDiamonds ? 3 : coin < ForDiamonds + ForGold ? 2 : 1;
            GuildSignIns.Count(record, kinds[kind - 1]);
            if (ago <= DaysInTheLog)
                lines.Add(new(midnight - ago * Days.Day + luck.Next(FirstHour * Days.Hour, LastHour * Days.Hour), SocietyLogType.SignIn,
                    member, ("status", kind)));
        }
    }
}
