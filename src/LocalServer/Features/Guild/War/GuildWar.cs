namespace Sixways.LocalServer;

/// <summary>
/// The war of the guilds: who holds which point of the land, and what that has earned. The last war stays as it ended until the next one
/// begins.
/// </summary>
public sealed class GuildWar(Turn turn)
{
    public IReadOnlyList<SocietyWarPointEntity> Rows => turn.Tables.Load<GameConfigSocietyWarPoint>().Root;

    public bool IsOn => Record.GetInt("isOn") == 1;

    /// <summary>Whether there has been a war, or the memory of one.</summary>
    public bool IsKnown => Begun > 0;

    public long Begun => Record.GetLong("begun");

    /// <summary>The second in which the last war was over.</summary>
    public long Ended => IsOn ? 0 : Record.GetLong("settled");

    /// <summary>How often each of the computer's players has attacked, by id.</summary>
    public JsonValue AttacksOfTheCast => Record.EnsureObject("attacks");

    /// <summary>The guilds that have earned something, or are about to, the best first.</summary>
    public IReadOnlyList<Guild> Ranking =>
        [.. Guilds.Where(guild => CreditOf(guild) + PaceOf(guild) > 0).OrderByDescending(CreditOf)
            .ThenBy(guild => guild.Id, StringComparer.Ordinal)];

    /// <summary>The guilds that are large enough to fight.</summary>
    public IEnumerable<Guild> Guilds => Guild.All(turn).Where(guild => guild.Level >= turn.Tables.Settings.societyWarOpenLevel);

    private JsonValue Record => turn.Shared("guildWar");

    private JsonValue Points => Record.EnsureObject("points");

    private JsonValue Credits => Record.EnsureObject("credits");

    public static WarHours Hours(Turn turn) =>
        WarHours.Of(turn.Tables.Load<GameConfigBattleTotalFunction>().Root.FirstOrDefault(row => row.Id == PvpPlayId.SocietyWar),
            turn.Calendar);

    /// <summary>The war as a member of a guild may see it, or the command's refusal.</summary>
    public static (GuildWar War, Guild Guild) Enter(Player player)
    {
        player.RequireOpen(WndType.SocietyWar);
        var guild = Guild.Require(player);
        Refusal.If(guild.Level < player.Settings.societyWarOpenLevel, Refused.NotOpen);
        var war = new GuildWar(player.Turn);
        if (!war.IsKnown)
            war.Remember();
        return (war, guild);
    }

    /// <summary>The same for whoever wants to do something in it.</summary>
    public static (GuildWar War, Guild Guild) Join(Player player)
    {
        var entered = Enter(player);
        Refusal.Unless(entered.War.IsOn, Refused.GuildWarClosed);
        return entered;
    }

    public SocietyWarPointEntity Row(int point) => Rows.FirstOrDefault(row => row.Id == point) ?? throw new Refusal(Refused.BadArguments);

    /// <summary>What is stored of a point: the "guild" that holds it, "since" when, and its "guards" once somebody has looked.</summary>
    public JsonValue Point(int point) => Points[$"{Row(point).Id}"];

    /// <summary>
    /// Who stands at a point. They are made when somebody looks: hundreds of points change hands while the server makes up for an absence.
    /// </summary>
    public JsonValue GuardsAt(int point)
    {
        var stored = Point(point);
        if (!stored.HasKey("guards"))
            stored["guards"] = HolderOf(point) is { } holder ? WarGuards.For(turn, holder, Row(point)) : WarGuards.Watch(turn, Row(point));
        return stored["guards"];
    }

    /// <summary>Null for a point that nobody holds.</summary>
    public Guild? HolderOf(int point) => Guild.Find(turn, Point(point).GetString("guild"));

    public IEnumerable<SocietyWarPointEntity> HeldBy(Guild guild) => Rows.Where(row => Point(row.Id).GetString("guild") == guild.Id);

    /// <summary>What the guild's points earn in a second.</summary>
    public int PaceOf(Guild guild) => HeldBy(guild).Sum(row => row.Productivity);

    public long CreditOf(Guild guild) => Credits.GetLong(guild.Id) + (IsOn ? PaceOf(guild) * (turn.Now - Record.GetLong("settled")) : 0);

    /// <summary>From 1; -1 for a guild that has earned nothing.</summary>
    public int RankOf(Guild guild) => Ranking.ToList().FindIndex(other => other.Id == guild.Id) is >= 0 and var place ? place + 1 : -1;

    /// <summary>The land is free again, but for what the others defend from the first minute: each of their guilds one point.</summary>
    public void Begin()
    {
        Record.Clear();
        (Record["isOn"], Record["begun"], Record["settled"]) = (1, turn.Now, turn.Now);
        foreach (var row in Rows)
            Points[$"{row.Id}"] = new JsonValue { ["guild"] = "", ["since"] = turn.Now };
        var highest = Rows.Max(row => row.Level);
        var homes = Rows.Where(row => row.Level < highest).OrderByDescending(row => row.Level);
        foreach (var (guild, row) in Guilds.Where(guild => guild.IsOfTheCast)
            .OrderByDescending(guild => guild.Record.GetLong("exp")).Zip(homes))
            Take(row.Id, guild);
    }

    public void End()
    {
        Settle();
        Record["isOn"] = 0;
    }

    /// <summary>A server that has seen no war yet remembers one, so that the land and the boards are not empty until Saturday.</summary>
    private void Remember()
    {
        Begin();
        var hours = Hours(turn);
        Record["settled"] = turn.Now - (hours.End - hours.Start);
        End();
        foreach (var guild in Guilds.ToList())
            Credits[guild.Id] = Credits.GetLong(guild.Id) * turn.Random.Next(60, 100) / 100;
    }

    public void Take(int point, Guild guild)
    {
        Settle();
        Points[$"{Row(point).Id}"] = new JsonValue { ["guild"] = guild.Id, ["since"] = turn.Now };
    }

    /// <summary>Adds what has been earned until now, before somebody's pace changes.</summary>
    private void Settle()
    {
        foreach (var guild in Guilds.ToList())
            Credits[guild.Id] = CreditOf(guild);
        Record["settled"] = turn.Now;
    }
}
