namespace Sixways.LocalServer;

/// <summary>What anyone may know of anyone: who it is, whether they are here, and how well they fight.</summary>
public static class PlayerCards
{
    private const int SeenEvery = 60, HeroesShown = 5;

    internal static readonly Section SeenAt = new("lastSeen", "0") { Notify = Notify.Private };

    public static bool IsHere(Player player) =>
        People.Find(player.Id) is { } person ? person.IsHere(player.Turn) : player.Turn.IsOnline(player);

    /// <summary>The server second at which somebody was here last.</summary>
    public static long LastSeen(Player player) => People.Find(player.Id)?.LastHere(player.Turn) ?? player[SeenAt].GetLong();

    /// <summary>The line of a list, with the guild's name.</summary>
    public static JsonValue Summary(Player player) => Profile.Summary(player).Add("societyName", GuildNameOf(player));

    /// <summary>Empty for who has no guild, and for the lords whom only the arena knows.</summary>
    internal static JsonValue GuildNameOf(Player? player) => JsonValue.Text(player == null ? "" : Guild.Of(player)?.Name ?? "");

    [Command(NetProtocol.UPDATE_INFO_ONLINE)]
    private static void TellWhoIsOnline(Player player, Arguments args) => player.Tell(NetCall.ON_PLAYER_ONLINE_STATE, JsonValue.Array(
        args.Texts("gpIds").Select(player.Turn.Find).OfType<Player>()
            .Select(other => new JsonValue { ["gpId"] = other.Id, ["isOnline"] = IsHere(other) ? 1 : 0 })));

    /// <summary>The card of any player: who it is, and the strongest heroes.</summary>
    [Command(NetProtocol.PLAYER_INFO_DET)]
    private static void ShowCard(Player player, Arguments args)
    {
        if (player.Turn.Find(args.Text("targetGpId")) is not { } other)
        {
            ShowLordOfTheLadder(player, args.Text("targetGpId"));
            return;
        }
        player.Tell(NetCall.PLAYER_INFO_DES, Summary(other)
            .Add("inviteCode", other[Profile.InviteCode])
            .Add("teamInfo", StrongestOf(other)));
    }

    internal static JsonValue StrongestOf(Player player) => JsonValue.Array(
        player[Roster.Heroes].OrderByDescending(hero => hero.GetLong("battleSword")).Take(HeroesShown).Select(Known));

    /// <summary>The arena's lords are met nowhere else: their card has the whole line-up, and no invite code.</summary>
    private static void ShowLordOfTheLadder(Player player, string id)
    {
        Refusal.If(Ladder.FindTeam(player.Turn, id) == null, Refused.BadArguments);
        var line = Arena.Line(player.Turn, Ladder.RankOf(player.Turn, id));
        player.Tell(NetCall.PLAYER_INFO_DES, line.Add("teamInfo", line["teamHeros"]).Remove("teamHeros"));
    }

    internal static JsonValue Known(JsonValue hero) => new()
    {
        ["heroId"] = hero["heroId"],
        ["grade"] = hero["grade"],
        ["level"] = hero["level"],
        ["starLevel"] = hero["starLevel"],
    };

    /// <summary>A fight for the fun of it: nobody gains or loses anything.</summary>
    [Command(NetProtocol.ON_FRIEND_BATTLE)]
    private static void Spar(Player player, Arguments args)
    {
        const int play = PvpPlayId.CompareNotes;
        var id = args.Text("targetGpId");
        Refusal.If(id == player.Id, Refused.BadArguments);
        var theirs = player.Turn.Find(id) is { } other ? CampTeams.Of(other, play, defends: true)
            : [Ladder.FindTeam(player.Turn, id) ?? throw new Refusal(Refused.BadArguments)];
        var ours = CampTeams.Of(player, play);
        CampBattles.Begin(player, CampBattles.Document(player.Turn, play, ours, theirs));
    }

    [Hears]
    private static void NoteSeen(Player player, TimePassed _)
    {
        if (player.Now >= player[SeenAt].GetLong() + SeenEvery)
            player[SeenAt] = player.Now;
    }
}
