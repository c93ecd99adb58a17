namespace Sixways.LocalServer;

/// <summary>
/// What the others do in the war: their guilds attack each other and the players', and the members of a player's guild come to defend what
/// it holds. A battle is fought where a player may want to see it; elsewhere luck decides.
/// </summary>
internal static class WarLife
{
    private const int BetweenAttacks = 45, WonInAHundred = 45, ComesInAHundred = 35;

    [Alarm]
    private static long Fight(Turn turn)
    {
        var (war, hours) = (new GuildWar(turn), GuildWar.Hours(turn));
        if (!hours.IsOpen)
            return hours.NextChange;
        if (war.IsOn)
        {
            Attack(war, turn);
            foreach (var guild in war.Guilds.Where(guild => !guild.IsOfTheCast).ToList())
                Defend(war, turn, guild);
        }
        return turn.Now + BetweenAttacks;
    }

    private static void Attack(GuildWar war, Turn turn)
    {
        var guilds = war.Guilds.Where(guild => guild.IsOfTheCast).ToList();
        if (guilds.Count == 0)
            return;
        var guild = guilds[turn.Random.Next(guilds.Count)];
        var targets = war.Rows.Where(row =>
            war.HolderOf(row.Id) is not { } holder || (holder.Id != guild.Id && !IsLeftInPeace(war, turn, row.Id))).ToList();
        if (targets.Count == 0)
            return;
        var target = targets[turn.Random.Next(targets.Count)];
        var isWatched = turn.Online.Any() && (guild.IsWatched || war.HolderOf(target.Id) is { IsWatched: true });
        if (!isWatched)
        {
            WarNews.Decide(war, turn, guild, target.Id, turn.Random.Next(100) < WonInAHundred, document: null);
            return;
        }
        var document = WarAttacks.Document(war, turn, target.Id, guild, WarGuards.Attackers(turn, guild, target));
        WarNews.Decide(war, turn, guild, target.Id, CampBattles.Compute(turn.Tables, document).IsAttackWin, document);
    }

    /// <summary>Whoever has just taken a point may look around first.</summary>
    private static bool IsLeftInPeace(GuildWar war, Turn turn, int point) =>
        turn.Now < war.Point(point).GetLong("since") + turn.Tables.Settings.societyBattleProtectTime;

    private static void Defend(GuildWar war, Turn turn, Guild guild)
    {
        if (turn.Random.Next(100) >= ComesInAHundred)
            return;
        var post = war.HeldBy(guild).FirstOrDefault(row => !war.GuardsAt(row.Id).All(WarGuards.IsPerson));
        var free = guild.Players.FirstOrDefault(member => member.IsOfTheCast && WarAttacks.MayCome(war, guild, member)
            && !TeamRoom.All(turn).Any(room => room.Has(member.Id)));
        if (post != null && free != null)
            WarGuards.Come(war, free, post.Id);
    }
}
