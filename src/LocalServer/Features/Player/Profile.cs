namespace Sixways.LocalServer;

/// <summary>Who the player is: name, portrait, frame, combat power and VIP score.</summary>
public static class Profile
{
    public static readonly Section Id = new("gpId", "\"\"") { Notify = Notify.AtLoginOnly };
    public static readonly Section AreaId = new("areaId", "0") { Notify = Notify.AtLoginOnly };
    public static readonly Section CreatedAt = new("createdAt", "0") { Notify = Notify.AtLoginOnly };
    public static readonly Section ServerOpenedAt = new("serverPublishTime", "0") { Notify = Notify.AtLoginOnly };
    public static readonly Section InviteCode = new("inviteCode", "\"\"") { Notify = Notify.AtLoginOnly };
    public static readonly Section Name = new("name", "\"\"");
    public static readonly Section Icon = new("icon", "0");
    public static readonly Section Frame = new("iconFrame", $"{KnapsackType.StartIconFrame}");
    public static readonly Section Frames = new("unlockIconFrames", "[]");
    public static readonly Section TimedFrames = new("iconFrameTime", "[]") { Expires = true };
    public static readonly Section VipScore = new("vipScore", "0");
    public static readonly Section Power = new("battleSword", "0");

    private const int LordPortrait = 2;
    private const int InviteCodeLength = 8;

    // The bag holds the experience; the login data have it under a key of its own, too.
    private static readonly Section Exp = new("exp", "0") { Notify = Notify.AtLoginOnly };

    /// <summary>Whoever has no name yet is called a lord.</summary>
    public static string NameOf(Player player) =>
        player[Name].GetText() is { Length: > 0 } name ? name : player.Tables.Lookup<Texts>()["suzerain"];

    /// <summary>The same as lists and logs hold it; empty for nobody.</summary>
    public static JsonValue ShownName(Player? player) => JsonValue.Text(player == null ? "" : NameOf(player));

    /// <summary>The members by which every list of people shows a player. A list adds what it needs besides.</summary>
    public static JsonValue Summary(Player player) => Face(player).Add("battleSword", player[Power]);

    /// <summary>The same without the power, for which the computer's players would have to be assembled.</summary>
    public static JsonValue Face(Player player) => new()
    {
        ["gpId"] = player.Id,
        ["name"] = JsonValue.Text(NameOf(player)),
        ["level"] = player.Level,
        ["vipLevel"] = player.VipLevel,
        ["icon"] = player[Icon],
        ["iconFrame"] = player[Frame],
    };

    /// <summary>The real players whom others meet: those who have a name by now, and grown accounts, which no guide asks for one.</summary>
    public static IEnumerable<Player> Named(Turn turn) =>
        turn.Shared("names").Members.Select(name => turn.Find(name.Key)).OfType<Player>().ToList();

    /// <summary>The player's combat power is that of the lord and all heroes together.</summary>
    public static void ReckonPower(Player player) =>
        player[Power] = player[Roster.Heroes].Append(player[Lord.Record]).Sum(record => record.GetLong("battleSword"));

    internal static void Begin(Player player, PlayerMainHeroEntity lord)
    {
        player[Id] = player.Id;
        player[AreaId] = Lobby.AreaId;
        player[CreatedAt] = player.Now;
        player[ServerOpenedAt] = Lobby.OpenedAt(player.Turn);
        player[InviteCode] = player.Id[^InviteCodeLength..].ToUpperInvariant();
        player[Icon] = lord.Icon;
    }

    [Hears]
    private static void Grow(Player player, Growing _) => player.Turn.Shared("names")[player.Id] = player[Name].DeepCopy();

    /// <summary>The first name is free. Later ones take a rename card, or else diamonds.</summary>
    [Command(NetProtocol.CHANGE_USER_NAME)]
    private static void Rename(Player player, Arguments args)
    {
        var name = TypedText.AsName(args.Text("name"));
        Refusal.Unless(PlayerName.HasFittingLength(name, player.Settings), Refused.BadName);
        Refusal.Unless(TypedText.IsName(name), Refused.BadName);
        var names = player.Turn.Shared("names");
        var others = names.Members.Where(other => other.Key != player.Id).Select(other => other.Value.GetText());
        Refusal.If(others.Concat(People.All.Select(person => person.Name)).Any(other => TypedText.LookAlike(other, name)),
            Refused.NameTaken);
        if (player[Name].GetText() is var old && old == name)
            return;
        if (old != "" && player.Count(KnapsackType.ChangNameCard) > 0)
            player.Spend(KnapsackType.ChangNameCard, 1);
        else if (old != "")
            player.Spend(KnapsackType.Diamond, player.Settings.changePlayerNameMoneyCost);
        names[player.Id] = player[Name] = JsonValue.Text(name);
    }

    [Command(NetProtocol.CHANGE_USER_HEAD)]
    private static void ChangeHead(Player player, Arguments args)
    {
        var icon = player.Tables.Lookup<Rows>().Icons.GetValueOrDefault(args.Int("icon")) ?? throw new Refusal(Refused.BadArguments);
        var frame = args.Int("iconFrame");
        Refusal.Unless(icon.Type == LordPortrait || Roster.Find(player, icon.UnlockValue) != null, Refused.NotOwned);
        Refusal.Unless(frame == KnapsackType.StartIconFrame || player[Frames].Contains(frame), Refused.NotOwned);
        player[Icon] = icon.Icon;
        player[Frame] = frame;
        // The client redraws the head only when it hears of the frame.
        player.Resend(Frame);
    }

    /// <summary>A server that opened by a fast clock has opened later than its first players were told.</summary>
    [Hears(Order = -100)]
    private static void TellOpening(Player player, TellingDate _)
    {
        player[ServerOpenedAt] = Lobby.OpenedAt(player.Turn);
        // Nobody has been here for longer than the server, though a slow clock may say so.
        player[CreatedAt] = Math.Max(player[CreatedAt].GetLong(), Lobby.OpenedAt(player.Turn));
    }

    [Hears]
    private static void UnlockFrame(Player player, Giving giving)
    {
        if (!KnapsackType.IsFrame(giving.Item))
            return;
        giving.Taken = true;
        if (!player[Frames].Contains(giving.Item))
            player[Frames].Add(giving.Item);
        if (player.Tables.Lookup<Rows>().Frames.GetValueOrDefault(giving.Item) is not { ExpireTime: > 0 } row)
            return;
        var end = Math.Max(player.Now, player[TimedFrames].Find("iconFrame", row.Id).GetLong("expireTime")) + row.ExpireTime * giving.Count;
        player[TimedFrames].RemoveAll(timed => timed.GetInt("iconFrame") == row.Id);
        player[TimedFrames].Add(new JsonValue { ["iconFrame"] = row.Id, ["expireTime"] = end });
    }

    [Hears]
    private static void ExpireFrames(Player player, TimePassed _)
    {
        foreach (var timed in player[TimedFrames].Where(timed => timed.GetLong("expireTime") <= player.Now).ToList())
        {
            player[TimedFrames].RemoveAll(timed.Equals);
            player[Frames].RemoveAll(timed["iconFrame"].Equals);
            if (player[Frame].Equals(timed["iconFrame"]))
                player[Frame] = KnapsackType.StartIconFrame;
        }
    }

    [Hears(Order = int.MaxValue)]
    private static void CopyExperience(Player player, LoggingIn _) => player[Exp] = player.Count(KnapsackType.PlayerExp);
}
