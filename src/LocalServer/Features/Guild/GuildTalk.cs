namespace Sixways.LocalServer;

/// <summary>
/// What the members of a player's guild say among themselves when something has happened to it, and what a rival calls across. The sheet of
/// replies names the moments in capitals.
/// </summary>
internal static class GuildTalk
{
    private const int Quiet = 60, Soonest = 3, Latest = 12;

    /// <param name="speaker">Without one, somebody who is here.</param>
    public static void Remark(
        Turn turn, Guild guild, string moment, Person? speaker, params IEnumerable<(string Name, string Value)> values)
    {
        speaker ??= OneWhoIsHere(turn, guild);
        if (speaker != null && guild.IsWatched && IsNews(turn, guild, moment))
            Talk.Plan(turn, TalkPlace.Guild, speaker, Words(turn, moment, values), turn.Now + turn.Random.Next(Soonest, Latest), guild.Id);
    }

    /// <summary>An attack of the war is over. Whoever has taken something from a player's guild lets everybody know.</summary>
    public static void Remark(Turn turn, Guild attacker, Guild? holder, string point, bool isWon)
    {
        var name = ("point", point);
        Remark(turn, attacker, isWon ? "WAR TOOK" : "WAR FAILED", null, name);
        if (holder == null)
            return;
        Remark(turn, holder, isWon ? "WAR LOST" : "WAR HELD", null, name);
        if (isWon && holder.Players.Any(turn.IsOnline) && OneWhoIsHere(turn, attacker) is { } winner && IsNews(turn, holder, "WAR BOAST"))
            Talk.Plan(turn, TalkPlace.Sky, winner, Words(turn, "WAR BOAST", [name, ("guild", holder.Name)]), turn.Now + Soonest);
    }

    [Hears]
    private static void Introduce(Player player, GuildEntered entered)
    {
        if (player.IsOfTheCast)
            Remark(player.Turn, entered.Guild, "GUILD NEW", People.Find(player.Id), ("guild", entered.Guild.Name));
    }

    /// <summary>False when somebody has just said the same, and when it happened long ago.</summary>
    private static bool IsNews(Turn turn, Guild guild, string moment)
    {
        var remarked = guild.Record.EnsureObject("remarked");
        if (!turn.IsLive || turn.Now < remarked.GetLong(moment) + Quiet)
            return false;
        remarked[moment] = turn.Now;
        return true;
    }

    private static Person? OneWhoIsHere(Turn turn, Guild guild) =>
        People.Here(turn).Where(person => guild.Members.HasKey(person.Id)).OrderBy(_ => turn.Random.Next()).FirstOrDefault();

    private static string Words(Turn turn, string moment, IEnumerable<(string Name, string Value)> values)
    {
        var texts = Sheet.Lines("replies").First(line => line["to"] == moment).Texts("text");
        return Sheet.Fill(texts[turn.Random.Next(texts.Length)], [.. values]);
    }
}
