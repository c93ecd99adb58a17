using System.Text;

namespace Sixways.LocalServer;

/// <summary>The channels in which players talk, and the lines that fly across the sky.</summary>
public static class Chat
{
    /// <summary>Lines for the sky have a number of their own among the messages.</summary>
    private const int Sky = 18;

    public static readonly Section SpeakAgain = new("nextChatSpeakTime", "0");
    public static readonly Section FlyAgain = new("nextDanmuChatSpeakTime", "0");

    /// <summary>When the player's last lines were said.</summary>
    private static readonly Section Said = new("chatSaid", "[]") { Notify = Notify.Private };

    /// <summary>Private lines that came while the player was away.</summary>
    private static readonly Section Waiting = new("chatWaiting", "[]") { Notify = Notify.Private };

    private static readonly Tally LinesWritten = new(62);

    private const int LinesAtOnce = 6, AtOnce = 20, Hush = 30, BetweenFlights = 20;
    private const int LinesKept = 50;
    private const string LeastLevel = "leastLevel";

    /// <summary>Says something to everyone who is online and of this level; the last lines are kept for those who come later.</summary>
    public static void SayToWorld(Player speaker, string text, int leastLevel = 0)
    {
        var line = Line(speaker, (int)ChatType.World, text).Add(LeastLevel, leastLevel);
        Keep(speaker.Turn, "world", line, LinesKept);
        foreach (var player in speaker.Turn.Online.Where(player => player.Level >= leastLevel))
            Deliver(player, [line]);
    }

    /// <summary>Says something to one player; if that is a person who is away, the line waits.</summary>
    public static void SayTo(Player speaker, Player listener, string text)
    {
        var line = Line(speaker, (int)ChatType.Private, text);
        if (speaker.Turn.IsOnline(listener))
            Deliver(listener, [line]);
        else if (!listener.IsOfTheCast)
            listener[Waiting] = JsonValue.Array(listener[Waiting].Append(line).TakeLast(LinesKept));
    }

    /// <summary>Lets a line fly over everyone's screen.</summary>
    public static void Fly(Player speaker, string text)
    {
        var line = Line(speaker, Sky, text);
        Keep(speaker.Turn, "sky", line, speaker.Settings.danmuMaxCount);
        foreach (var player in speaker.Turn.Online.Where(SeesTheSky))
            Deliver(player, [line]);
    }

    /// <summary>For the command of a guild or a team: gives the line that was said to those who are online.</summary>
    public static string SayAmong(Player speaker, ChatType channel, IEnumerable<string> members, Arguments args)
    {
        var text = TextOf(speaker, args);
        SayAmong(speaker, channel, members, text);
        return text;
    }

    /// <summary>Says something to those of a guild or a team who are online.</summary>
    public static void SayAmong(Player speaker, ChatType channel, IEnumerable<string> members, string text)
    {
        var line = Line(speaker, (int)channel, text);
        foreach (var member in speaker.Turn.Online.IntersectBy(members, player => player.Id))
            Deliver(member, [line]);
    }

    /// <summary>Offers a star of the arena to friends who are online; their client words it.</summary>
    internal static void OfferStar(Player speaker, IEnumerable<Player> friends, JsonValue star)
    {
        var line = Line(speaker, (int)ChatType.StarsShare, "").Add("starBuffInfo", star.DeepCopy())
            .Add("battleSword", speaker[Profile.Power]);
        foreach (var friend in friends.Where(speaker.Turn.IsOnline))
            Deliver(friend, [line]);
    }

    private static bool SeesTheSky(Player player) => player.Level >= player.Settings.danmuLevelLimit;

    private static JsonValue Line(Player speaker, int type, string text) => Profile.Face(speaker)
        .Add("type", type)
        .Add("message", Convert.ToBase64String(Encoding.UTF8.GetBytes(text)))
        .Add("time", speaker.Now * 1000);

    private static void Deliver(Player player, List<JsonValue> lines) =>
        player.TellOnline(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(lines));

    private static void Keep(Turn turn, string channel, JsonValue line, int most)
    {
        var lines = turn.Shared("chat").EnsureArray(channel);
        lines.Add(line);
        while (lines.GetLength() > most)
            lines.RemoveAt(0);
    }

    [Command(NetProtocol.ON_SEND_WORLD_CHAT_MSG)]
    private static void SayToWorld(Player player, Arguments args)
    {
        Refusal.If(player.Level < player.Settings.chatLevelLimit, Refused.LevelTooLow);
        var text = TextOf(player, args);
        SayToWorld(player, text);
        SmallTalk.AnswerInWorld(player, text);
    }

    [Command(NetProtocol.ON_SEND_PRIVATE_CHAT_MSG)]
    private static void SayToOne(Player player, Arguments args)
    {
        Refusal.If(player.Level < player.Settings.chatLevelLimit, Refused.LevelTooLow);
        var listener = player.Turn.Find(args.Text("chatId"));
        Refusal.If(listener == null || listener == player, Refused.NobodyThere);
        var text = TextOf(player, args);
        Deliver(player, [Line(player, (int)ChatType.Private, text)]);
        SayTo(player, listener, text);
        SmallTalk.AnswerPrivately(player, listener, text);
    }

    [Command(NetProtocol.ON_SEND_SOCIETY_CHAT_MSG)]
    private static void SayToGuild(Player player, Arguments args)
    {
        var guild = Guild.Require(player);
        SmallTalk.AnswerInGuild(player, guild, SayAmong(player, ChatType.Society, guild.Members.GetKeys(), args));
    }

    [Command(NetProtocol.ON_SEND_DM_MSG)]
    private static void Fly(Player player, Arguments args)
    {
        Refusal.Unless(SeesTheSky(player), Refused.LevelTooLow);
        Refusal.If(player.Now < player[FlyAgain].GetLong(), Refused.SpokeTooSoon);
        player.Spend(player.Settings.msgDMCost);
        player[FlyAgain] = player.Now + BetweenFlights;
        Fly(player, TextOf(player, args));
    }

    /// <summary>What has been said lately, for somebody who comes in, and what was said to them alone meanwhile.</summary>
    [Command(NetProtocol.ON_LOAD_DM_MSG)]
    private static void TellPast(Player player, Arguments args)
    {
        var chat = player.Turn.Shared("chat");
        var world = chat["world"].Where(line => player.Level >= line.GetInt(LeastLevel)).Reverse();
        player.Tell(NetCall.ON_LOAD_DM_MSG, new JsonValue
        {
            ["worldChatInfo"] = JsonValue.Array(world),
            ["danmuChatInfo"] = JsonValue.Array(chat["sky"].Where(_ => SeesTheSky(player))),
        });
        TellWaiting(player);
    }

    [Hears]
    private static void TellWaiting(Player player, LineRestored _) => TellWaiting(player);

    private static void TellWaiting(Player player)
    {
        if (player[Waiting].GetLength() > 0)
            Deliver(player, player[Waiting].ToList());
        player[Waiting].Clear();
    }

    /// <summary>
    /// The line that a command brings, as one plain line no longer than the game lets anybody type. Whoever says many at once has to be
    /// quiet for a while.
    /// </summary>
    private static string TextOf(Player player, Arguments args)
    {
        Refusal.If(player.Now < player[SpeakAgain].GetLong(), Refused.SpokeTooSoon);
        var text = args.Line("msg");
        Refusal.If(text == "" || TypedText.Width(text) > player.Settings.chatContentMaxCount, Refused.NothingToSend);
        player[Said] = JsonValue.Array(player[Said].Where(time => time.GetLong() > player.Now - AtOnce).Append(player.Now));
        if (player[Said].GetLength() >= LinesAtOnce)
            player[SpeakAgain] = player.Now + Hush;
        player.Count(LinesWritten);
        return text;
    }

    [Console("mute", "seconds")]
    private static void Mute(Player player, Arguments args) => player[SpeakAgain] = player.Now + args.Int("seconds", 0);
}
