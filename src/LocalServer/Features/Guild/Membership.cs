namespace Sixways.LocalServer;

/// <summary>Somebody has become a member.</summary>
public sealed record GuildEntered(Guild Guild);

/// <summary>Founding a guild, joining one, and leaving it.</summary>
public static class Membership
{
    /// <summary>A client without a guild has the empty text; a new id makes it load its guild.</summary>
    public static readonly Section GuildId = new("societyId", "\"\"");

    public static readonly Section Duty = new("societyDuty", "0");

    /// <summary>Who has left a guild of his own will waits until then before the next.</summary>
    public static readonly Section JoinAgain = new("societyCoolingTime", "0");

    private const int MostLetters = 200;

    /// <summary>Makes somebody a member, of the cast or not.</summary>
    public static void Enter(Guild guild, Player player, SocietyDuty duty = SocietyDuty.Commom)
    {
        guild.Members[player.Id] = new JsonValue
        {
            ["joinTime"] = player.Now,
            ["contribution"] = 0,
            ["today"] = 0,
            ["counts"] = JsonValue.Object(),
        };
        foreach (var other in Guild.All(player.Turn).Where(other => other.Applicants.HasKey(player.Id)))
            DropApplicants(other, player.Id);
        if (!player.IsOfTheCast)
            (player[GuildId], player[Duty]) = (guild.Id, (int)duty);
        if (!player.IsOfTheCast && duty == SocietyDuty.Commom)
            Post.Send(player, "guild", [], ("guild", guild.Name));
        guild.TellOf(player);
        guild.Note(SocietyLogType.AddSociety, player);
        player.Raise(new GuildEntered(guild));
    }

    public static void DropApplicants(Guild guild, params IEnumerable<string> applicants)
    {
        string[] gone = [.. applicants];
        foreach (var applicant in gone)
            guild.Applicants.Remove(applicant);
        guild.Tell(NetCall.ON_REMOVE_SOCIETY_APPLY, JsonValue.Array(gone));
    }

    /// <summary>Ends a membership, whoever has ended it.</summary>
    internal static void Leave(Guild guild, Player player)
    {
        WarAttacks.GoHome(player);
        guild.Members.Remove(player.Id);
        guild.Record["viceLord"].RemoveAll(vice => vice.GetString() == player.Id);
        if (!player.IsOfTheCast)
        {
            GuildSignIns.OpenWhatIsLeft(guild, player);
            (player[GuildId], player[Duty]) = ("", 0);
        }
        guild.Tell(NetCall.ON_SOCIETY_MEMBER_DEL, player.Id);
    }

    [Command(NetProtocol.ON_SOCIETY_CREATE)]
    private static void Found(Player player, Arguments args)
    {
        RequireFree(player);
        var (settings, name) = (GuildSettings.Read(player, args), ReadName(player, args));
        settings.Add("name", JsonValue.Text(name)).Add("lord", player.Id);
        foreach (var (part, value) in GuildSettings.ReadBadge(player, args))
            settings[part] = value;
        player.Spend(player.Settings.societyCreateCost);
        Enter(Guild.Found(player.Turn, $"g{player.Id}_{player.Now}", settings), player, SocietyDuty.Lord);
        player.Turn.Wake(GuildLife.Live, player.Now + GuildLife.FirstVisit);
    }

    /// <summary>A guild that is open takes whoever reaches its limits; another one keeps the request.</summary>
    [Command(NetProtocol.ON_SOCIETY_APPLY)]
    private static void Apply(Player player, Arguments args)
    {
        RequireFree(player);
        var guild = Guild.Find(player.Turn, args.Text("societyId")) ?? throw new Refusal(Refused.BadArguments);
        var status = (SocietyJoinStatus)guild.Record.GetInt("joinStatus");
        var reaches = player.Level >= guild.Record.GetInt("levelLimit")
            && player[Profile.Power].GetLong() >= guild.Record.GetLong("swordLimit");
        Refusal.If(guild.Room < 1, Refused.NoRoomLeft);
        Refusal.If(status == SocietyJoinStatus.Closed, Refused.GuildTakesNobody);
        if (status == SocietyJoinStatus.Open && reaches)
        {
            Enter(guild, player);
            return;
        }
        var requests = Guild.All(player.Turn).Count(other => other.Applicants.HasKey(player.Id));
        Refusal.If(guild.Applicants.HasKey(player.Id), Refused.AlreadyClaimed);
        Refusal.If(requests >= player.Settings.societyGpApplyCount, Refused.TooManyGuildRequests);
        Refusal.If(guild.Applicants.GetLength() >= player.Settings.societyMaxApplyCount, Refused.NoRoomLeft);
        guild.Applicants[player.Id] = player.Now;
        guild.Tell(NetCall.ON_ADD_SOCIETY_APPLY, GuildDocument.Applicant(player));
        player.Turn.Wake(GuildLife.Live, player.Now + GuildLife.FirstVisit);
    }

    /// <summary>Whom the guild has turned down in the meantime is told nothing else than that it is done.</summary>
    [Command(NetProtocol.ON_SOCIETY_APPLY_CANCEL)]
    private static void Withdraw(Player player, Arguments args)
    {
        var guild = Guild.Find(player.Turn, args.Text("societyId")) ?? throw new Refusal(Refused.BadArguments);
        if (guild.Applicants.HasKey(player.Id))
            DropApplicants(guild, player.Id);
    }

    /// <summary>The last one to leave takes the guild along.</summary>
    [Command(NetProtocol.ON_SOCIETY_WITHDRAW)]
    private static void Quit(Player player, Arguments args)
    {
        var guild = Guild.Require(player);
        Refusal.If(guild.DutyOf(player.Id) == SocietyDuty.Lord && guild.Members.GetLength() > 1, Refused.LeaderMustStay);
        Leave(guild, player);
        player[JoinAgain] = player.Now + player.Settings.societyExitCoolingTime * Days.Hour;
        if (guild.Members.GetLength() == 0)
            guild.Dissolve();
        else
            guild.Note(SocietyLogType.OutSociety, player);
    }

    internal static string ReadName(Player player, Arguments args)
    {
        var (name, settings) = (TypedText.AsName(args.Text("name")), player.Settings);
        var length = TypedText.Width(name);
        Refusal.If(length < settings.societyNameLengthMinLimit || length > settings.societyNameLengthLimit, Refused.BadGuildName);
        Refusal.Unless(TypedText.IsName(name), Refused.BadGuildName);
        // A guild may write its own name in another way.
        Refusal.If(Guild.All(player.Turn).Any(guild =>
            guild.Members.HasKey(player.Id) ? guild.Name == name : TypedText.LookAlike(guild.Name, name)),
            Refused.GuildNameTaken);
        return name;
    }

    internal static JsonValue Notice(Arguments args, string field, int limit)
    {
        var text = args.Text(field);
        Refusal.If(text.EnumerateRunes().Count() > Math.Min(limit, MostLetters), Refused.BadArguments);
        return JsonValue.Text(text);
    }

    private static void RequireFree(Player player)
    {
        player.RequireOpen(WndType.Guild);
        Refusal.If(Guild.Of(player) != null, Refused.HasGuild);
        Refusal.If(player.Now < player[JoinAgain].GetLong(), Refused.JustLeftGuild);
    }

    [Counts(61)]
    private static long IsMember(Player player) => Guild.Of(player) == null ? 0 : 1;

    /// <summary>Whoever is told of a guild asks for all of it, and for its gifts.</summary>
    [Hears]
    private static void TellAgain(Player player, LineRestored _)
    {
        if (Guild.Of(player) != null)
            player.Resend(GuildId);
    }

    /// <summary>The guild may have gone, or have made somebody else its lord, while the player was away.</summary>
    [Hears(Order = -10)]
    private static void Refresh(Player player, LoggingIn _)
    {
        if (player.IsOfTheCast)
            return;
        var guild = Guild.Of(player) is { } own && own.Members.HasKey(player.Id) ? own : null;
        (player[GuildId], player[Duty]) = (guild?.Id ?? "", (int)(guild?.DutyOf(player.Id) ?? 0));
    }
}
