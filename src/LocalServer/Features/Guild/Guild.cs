namespace Sixways.LocalServer;

/// <summary>One guild during one command: what is stored of it, and how its members hear of it.</summary>
public sealed class Guild
{
    private const string Ids = "guilds", KeyPrefix = "guild_";

    private readonly Turn turn;

    private Guild(Turn turn, JsonValue record) => (this.turn, Record) = (turn, record);

    /// <summary>What is stored: settings, members, applicants, gifts, technologies and log.</summary>
    public JsonValue Record { get; }

    public string Id => Record.GetString("id");

    public string Name => Record["name"].GetText();

    /// <summary>By the player's id: "joinTime", "contribution", "today", the kind of today's sign-in, and "counts" of each kind.</summary>
    public JsonValue Members => Record["members"];

    /// <summary>The time of each application, by the applicant's id.</summary>
    public JsonValue Applicants => Record["applicants"];

    public int Level => Rows.LevelOf(Record.GetLong("exp"));

    public int Room => (Rows.Level(Level)?.MaxMemberCount ?? 0) - Members.GetLength();

    public IEnumerable<Player> Players => Members.GetKeys().Select(turn.Find).OfType<Player>();

    /// <summary>Whether anybody but the cast is in it.</summary>
    public bool IsWatched => Players.Any(member => !member.IsOfTheCast);

    /// <summary>Whether one of the computer's players leads it.</summary>
    public bool IsOfTheCast => turn.Find(Record.GetString("lord")) is { IsOfTheCast: true };

    public long Power => Players.Sum(member => member[Profile.Power].GetLong());

    private GuildRows Rows => turn.Tables.Lookup<GuildRows>();

    public static IReadOnlyList<Guild> All(Turn turn)
    {
        if (turn.Shared(Ids).GetLength() == 0)
            GuildLife.FoundTheFirst(turn);
        return [.. turn.Shared(Ids).GetKeys().Select(id => Find(turn, id)!)];
    }

    public static Guild? Find(Turn turn, string id)
    {
        if (!turn.Shared(Ids).HasKey(id))
            return null;
        var guild = new Guild(turn, turn.Shared(KeyPrefix + id));
        guild.BeginDay();
        return guild;
    }

    public static Guild? Of(Player player) => player.IsOfTheCast
        ? All(player.Turn).FirstOrDefault(guild => guild.Members.HasKey(player.Id))
        : Find(player.Turn, player[Membership.GuildId].GetString());

    /// <summary>The caller's guild, or the command's refusal.</summary>
    public static Guild Require(Player player) => Of(player) ?? throw new Refusal(Refused.NoGuild);

    public static Guild Found(Turn turn, string id, JsonValue settings)
    {
        turn.Shared(Ids)[id] = turn.Now;
        var record = turn.Shared(KeyPrefix + id);
        foreach (var (name, value) in settings.Members)
            record[name] = value;
        record.Add("id", id).Add("createTime", turn.Now).Add("exp", record.GetLong("exp")).Add("activity", 0).Add("day", turn.Today);
        foreach (var name in (string[])["members", "applicants", "technologies"])
            record[name] = JsonValue.Object();
        foreach (var name in (string[])["viceLord", "gifts", "log"])
            record[name] = JsonValue.Array();
        return new(turn, record);
    }

    /// <summary>Whoever has rolled for something in its warehouse gets their coins back.</summary>
    public void Dissolve()
    {
        GuildRolls.Close(this, turn);
        turn.Shared(Ids).Remove(Id);
        Record.Clear();
    }

    public SocietyDuty DutyOf(string player) => Record.GetString("lord") == player ? SocietyDuty.Lord
        : Record["viceLord"].Contains(player) ? SocietyDuty.ViceLord
        : SocietyDuty.Commom;

    /// <summary>Tells the members who are connected; all others get the whole guild at their next login.</summary>
    public void Tell(int code, JsonValue data)
    {
        foreach (var member in turn.Online.Where(member => Members.HasKey(member.Id)))
            member.TellOnline(code, data.DeepCopy());
    }

    /// <summary>Tells the others how a member stands now.</summary>
    public void TellOf(Player member)
    {
        if (Players.Any(listener => !listener.IsOfTheCast && turn.IsOnline(listener)))
            Tell(NetCall.ON_ADD_SOCIETY_MENBER, GuildDocument.Member(this, member));
    }

    /// <summary>Guild experience can raise the level, which is worth a line in the log.</summary>
    public void Gain(IEnumerable<RewardInfo> rewards)
    {
        var before = Level;
        foreach (var reward in rewards)
        {
            if (reward.Type == KnapsackType.SocietyExp)
                Record["exp"] = Record.GetLong("exp") + reward.Num;
            else if (reward.Type == KnapsackType.SocietyActive)
                Record["activity"] = Record.GetInt("activity") + reward.Num;
        }
        Tell(NetCall.ON_SOCIETY_ASSETS_ADD, Json.Items(rewards.Where(reward => reward.Type == KnapsackType.SocietyExp)));
        if (Level > before)
        {
            Note(SocietyLogType.SocietyUpLevel, null, ("level", Level));
            if (!Players.All(member => member.IsOfTheCast))
                Announcements.Tell(turn, "guild", ("guild", Name), ("count", $"{Level}"));
        }
    }

    /// <summary>Writes a line into the log, and to those who are connected.</summary>
    public void Note(SocietyLogType type, Player? who, params IEnumerable<(string Name, JsonValue Value)> details) =>
        NoteAt(turn.Now, type, who, details);

    /// <summary>The lines stand in the order of their times.</summary>
    internal void NoteAt(long time, SocietyLogType type, Player? who, IEnumerable<(string Name, JsonValue Value)> details)
    {
        var info = new JsonValue { ["gpId"] = who?.Id ?? "", ["name"] = Profile.ShownName(who) };
        foreach (var (name, value) in details)
            info[name] = value;
        Record["lines"] = Record.GetInt("lines") + 1;
        var line = new JsonValue
        {
            ["id"] = $"{Id}_{Record["lines"]}",
            ["societyId"] = Id,
            ["time"] = time,
            ["type"] = (int)type,
            ["logInfo"] = info,
        };
        Record["log"].Add(line);
        DropOldLine(type.Page());
        Tell(NetCall.ON_SOCIETY_LOG, JsonValue.Array(line));
    }

    /// <summary>Whoever signs in every day pushes nobody's joining out.</summary>
    private void DropOldLine(GuildLogPage page)
    {
        var lines = Record["log"].Index().Where(line => ((SocietyLogType)line.Item.GetInt("type")).Page() == page).ToList();
        if (lines.Count > GuildLogPages.MostLines)
            Record["log"].RemoveAt(lines[0].Index);
    }

    /// <summary>What was done today counts no more after midnight.</summary>
    private void BeginDay()
    {
        if (Record.GetLong("day") == turn.Today)
            return;
        foreach (var member in Players.Where(member => !member.IsOfTheCast))
            GuildSignIns.OpenWhatIsLeft(this, member);
        (Record["day"], Record["activity"]) = (turn.Today, 0);
        foreach (var (_, member) in Members.Members)
            (member["today"], member["fights"]) = (0, 0);
        Tell(NetCall.ON_SOCIETY_INFO_CHANGE, new() { ["societyActiveValue"] = 0, ["signInCount"] = 0 });
        foreach (var member in Players)
            TellOf(member);
    }
}
