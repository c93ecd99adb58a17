/*
 * Checks the caller's duty and the person named in the arguments, then changes the guild's record
 * and tells its members. Applicants are let in through Membership.Enter, whether one by one, all
 * together or through the internal Accept that GuildLife also calls. Changes to lord or vice lords
 * rewrite the record first and call TellDuties after, because it reads the new duties back from
 * the guild. Refusals come before the first change to the record, so a refused command leaves
 * duties as they were.
 */
namespace Sixways.LocalServer;

/// <summary>What the lord and the vice lords decide about people: applicants, duties, and who has to go.</summary>
public static class GuildOffice
{
    /// <summary>The guild's lord and vice lords, to all members.</summary>
    internal static void TellDuties(Guild guild, params IEnumerable<Player> changed)
    {
        // Duties are looked up here and not passed in, so callers must have finished changing
        // "lord" and "viceLord" before they call.
        var duties = changed.Select(player => new JsonValue { ["gpId"] = player.Id, ["dutyType"] = (int)guild.DutyOf(player.Id) });
        guild.Tell(NetCall.ON_SOCIETY_MEMBER_DUTY_CHANGE, JsonValue.Array(duties));
        guild.Tell(NetCall.ON_SOCIETY_INFO_CHANGE,
            new() { ["lord"] = guild.Record["lord"], ["viceLord"] = guild.Record["viceLord"].DeepCopy() });
        // Players outside the cast also carry their duty on their own record, which has to be kept
        // in step with the guild's.
        foreach (var player in changed.Where(player => !player.IsOfTheCast))
            player[Membership.Duty] = (int)guild.DutyOf(player.Id);
    }

    /// <summary>
    /// The officer check is evaluated before the applicant is looked up, so a common member is
    /// refused for their role whatever id they send.
    /// </summary>
    [Command(NetProtocol.ON_SOCIETY_APPLY_OK)]
    private static void Accept(Player player, Arguments args) => Accept(GuildSettings.RequireOfficer(player), Applicant(player, args));

    [Command(NetProtocol.ON_SOCIETY_APPLY_NO)]
    private static void Reject(Player player, Arguments args) =>
        Membership.DropApplicants(GuildSettings.RequireOfficer(player), Applicant(player, args).Id);

    /// <summary>Takes those who came first, as long as there is room.</summary>
    [Command(NetProtocol.ON_SOCIETY_APPLY_ALL_OK)]
    private static void AcceptAll(Player player, Arguments args)
    {
        var guild = GuildSettings.RequireOfficer(player);
        Refusal.If(guild.Room < 1, Refused.NoRoomLeft);
        // Room is read once and the keys are copied before anybody enters, so the loop doesn't
        // depend on what Accept changes. With 3 places and 5 applicants, the first 3 keys are
        // taken and 2 stay.
        foreach (var applicant in guild.Applicants.GetKeys().Take(guild.Room).ToList())
            Accept(guild, player.Turn.Find(applicant)!);
    }

    [Command(NetProtocol.ON_SOCIETY_APPLY_ALL_NOT)]
    private static void RejectAll(Player player, Arguments args)
    {
        var guild = GuildSettings.RequireOfficer(player);
        guild.Applicants.Clear();
        guild.Tell(NetCall.ON_SOCIETY_APPLY_ALL_DEL, JsonValue.Array());
    }

    /// <summary>Passes the guild on to a vice lord.</summary>
    [Command(NetProtocol.ON_SOCIETY_TRANSFER_LORD)]
    private static void PassOn(Player player, Arguments args)
    {
        var (guild, heir) = Colleague(player, args, SocietyDuty.Lord);
        Refusal.Unless(guild.DutyOf(heir.Id) == SocietyDuty.ViceLord, Refused.BadArguments);
        // The heir leaves the vice lords before becoming lord, so nobody holds both duties. The
        // old lord is not added to that list and becomes a common member, which is why both are
        // passed to TellDuties.
        guild.Record["viceLord"].RemoveAll(vice => vice.GetString() == heir.Id);
        guild.Record["lord"] = heir.Id;
        TellDuties(guild, player, heir);
        guild.Note(SocietyLogType.LordChange, player, ("targetGpId", heir.Id), ("targetName", Profile.ShownName(heir)));
    }

    [Command(NetProtocol.ON_SOCIETY_DUTY_UP)]
    private static void Promote(Player player, Arguments args)
    {
        var (guild, member) = Colleague(player, args, SocietyDuty.Lord);
        // Only a common member can rise here, and only to vice lord; lordship is handed on by
        // PassOn.
        Refusal.Unless(guild.DutyOf(member.Id) == SocietyDuty.Commom, Refused.AtHighestLevel);
        Refusal.If(guild.Record["viceLord"].GetLength() >= GuildRows.MostViceLords, Refused.NoRoomLeft);
        guild.Record["viceLord"].Add(member.Id);
        TellDuties(guild, member);
        NoteAbout(guild, SocietyLogType.AppointViceLord, player, member, SocietyDuty.ViceLord);
    }

    [Command(NetProtocol.ON_SOCIETY_DUTY_DOWN)]
    private static void Demote(Player player, Arguments args)
    {
        var (guild, member) = Colleague(player, args, SocietyDuty.Lord);
        Refusal.Unless(guild.DutyOf(member.Id) == SocietyDuty.ViceLord, Refused.BadArguments);
        guild.Record["viceLord"].RemoveAll(vice => vice.GetString() == member.Id);
        TellDuties(guild, member);
        NoteAbout(guild, SocietyLogType.DismissViceLord, player, member, SocietyDuty.ViceLord);
    }

    [Command(NetProtocol.ON_SOCIETY_MEMBER_OUT)]
    private static void Expel(Player player, Arguments args)
    {
        var (guild, member) = Colleague(player, args, SocietyDuty.ViceLord);
        // Read before Leave, since the log line below needs the duty the member had while still in
        // the guild.
        var duty = guild.DutyOf(member.Id);
        // The caller must stand strictly higher: a vice lord can expel common members but no other
        // vice lord, while the lord can expel both.
        Refusal.Unless(guild.DutyOf(player.Id) > duty, Refused.NotInYourRole);
        Membership.Leave(guild, member);
        NoteAbout(guild, SocietyLogType.ExpelMember, player, member, duty);
    }

    internal static void Accept(Guild guild, Player applicant)
    {
        // Checked for each applicant, because callers other than AcceptAll come here without
        // looking at the room first.
        Refusal.If(guild.Room < 1, Refused.NoRoomLeft);
        Membership.Enter(guild, applicant);
    }

    /// <summary>
    /// Takes over a duty, in a guild of the others' if the player has none. A lord who is followed stays as a member, and one who steps
    /// down is followed by another.
    /// </summary>
    [Console("duty", "duty")]
    private static void TakeOver(Player player, Arguments args)
    {
        if (Guild.Of(player) == null)
            Membership.Enter(Guild.All(player.Turn).First(guild => guild.Room > 0), player);
        var (guild, duty) = (Guild.Require(player), (SocietyDuty)args.Int("duty", (int)SocietyDuty.Commom, (int)SocietyDuty.Lord));
        var former = player.Turn.Find(guild.Record.GetString("lord"))!;
        // A player who asks for lordship gets it; otherwise the present lord stays, unless that is
        // the player, whose place goes to the first other member. If lord L of L, A and B asks to
        // be vice lord, A becomes lord and L joins the vice lords. A lord who is alone is refused
        // before the record changes.
        var lord = duty == SocietyDuty.Lord ? player
            : former != player ? former
            : guild.Players.FirstOrDefault(member => member != player) ?? throw new Refusal(Refused.LeaderMustStay);
        guild.Record["lord"] = lord.Id;
        // Both are taken out first, so the new lord is not also a vice lord and the player can't
        // be listed twice when added below.
        guild.Record["viceLord"].RemoveAll(vice => vice.GetString() == player.Id || vice.GetString() == lord.Id);
        if (duty == SocietyDuty.ViceLord)
            guild.Record["viceLord"].Add(player.Id);
        TellDuties(guild, player, former, lord);
    }

    /// <summary>
    /// The duty is handed in because the record has already changed by now: after a demotion it
    /// would no longer say vice lord.
    /// </summary>
    private static void NoteAbout(Guild guild, SocietyLogType type, Player player, Player member, SocietyDuty duty) =>
        guild.Note(type, player, ("targetGpId", member.Id), ("targetName", Profile.ShownName(member)), ("duty", (int)duty));

    private static Player Applicant(Player player, Arguments args) =>
        Guild.Require(player).Applicants.HasKey(args.Text("targetGpId"))
            ? player.Turn.Find(args.Text("targetGpId"))!
            : throw new Refusal(Refused.BadArguments);

    /// <summary>Another member of the caller's guild, if the caller's duty is high enough.</summary>
    private static (Guild Guild, Player Member) Colleague(Player player, Arguments args, SocietyDuty least)
    {
        var (guild, id) = (GuildSettings.RequireOfficer(player, least), args.Text("targetGpId"));
        // Callers can't name themselves, so a lord can't demote or expel themselves through these
        // commands. Membership is confirmed before the player is looked up.
        Refusal.If(id == player.Id || !guild.Members.HasKey(id), Refused.BadArguments);
        return (guild, player.Turn.Find(id)!);
    }
}
