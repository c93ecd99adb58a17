/*
 * Ties each player to one device at a time and sends the client the sections it may see. ON_LOGIN
 * only reports whether the login id already has a player, while CREATE_USER_INFO creates a missing
 * one and sends the data as well. Both resolve the id through PlayerIdOf and let the player in
 * through Admit, which writes the device into the player's document. Identify compares that entry
 * with the device of the present turn, so a login on a second device shuts out the first.
 */
namespace Sixways.LocalServer;

/// <summary>
/// The way into the game server: login, role creation and the login data. A player id counts only from the device on which the
/// player's login id was shown last.
/// </summary>
internal static class Login
{
    private const int AdvancedLevel = 45;

    private static readonly Section Device = new("device", "\"\"") { Notify = Notify.Private };

    /// <summary>The player that a command names, or its refusal.</summary>
    public static Player Identify(Turn turn, string playerId)
    {
        // An id without the prefix is never looked up; it ends like an unknown player, with the
        // demand to log in again.
        var player = playerId.StartsWith(Accounts.PlayerIdPrefix, StringComparison.Ordinal) ? turn.Find(playerId) : null;
        Refusal.If(player == null, StatusCode.MustLogInAgain);
        Refusal.Unless(IsOn(player, turn.Device), StatusCode.LoggedInElsewhere);
        return player;
    }

    public static bool IsOn(Player player, string device) => player[Device].GetString() == device;

    public static bool HasPlayedOnThisDevice(Turn turn) => turn.Shared("logins")["devices"].Contains(turn.Device);

    /// <summary>Fills an empty document with a new player.</summary>
    public static void Begin(Player player, PlayerMainHeroEntity lord)
    {
        Profile.Begin(player, lord);
        Lord.Begin(player, lord);
        player.Raise(new NewPlayer());
    }

    [Request(NetProtocol.ON_LOGIN)]
    private static void LogIn(Turn turn, Arguments args)
    {
        var player = turn.Find(PlayerIdOf(turn, args));
        if (player != null)
            Admit(player);
        turn.Reply.Add("exist", player == null ? 0 : 1).Add("gpId", player?.Id ?? "");
    }

    /// <summary>Asked for a role that exists, because an answer was lost, this is a login.</summary>
    [Request(NetProtocol.CREATE_USER_INFO)]
    private static void CreateRole(Turn turn, Arguments args)
    {
        var playerId = PlayerIdOf(turn, args);
        if (turn.Find(playerId) is not { } player)
        {
            var lord = turn.Tables.Load<GameConfigMainHero>().Root.FirstOrDefault(row => row.Id == args.Int("heroId"));
            player = turn.Enter(turn.Open(playerId));
            Begin(player, lord ?? throw new Refusal(Refused.BadArguments));
            if (turn.Options.StartAdvanced)
                player.Raise(new Growing(AdvancedLevel));
        }
        turn.Caller = player;
        Admit(player);
        // Catching up comes before the data is sent, because SendLoginData copies the sections as
        // they stand at that moment.
        Days.CatchUp(player);
        SendLoginData(player, args);
    }

    [Command(NetProtocol.GET_USER_INFO)]
    private static void SendLoginData(Player player, Arguments args)
    {
        // Raised before the sections are gathered, so that what listeners change still goes out
        // with this data.
        player.Raise(new LoggingIn());
        var data = JsonValue.Object();
        // Private sections, such as Device above, stay on the server.
        foreach (var section in Catalogue.Sections.Values.Where(section => section.Notify != Notify.Private))
            data[section.Key] = player[section];
        player.StartAfresh();
        Days.TellTime(player);
        player.Tell(NetCall.SERVER_CREATE_USER_INFO, data);
    }

    private static string PlayerIdOf(Turn turn, Arguments args)
    {
        Refusal.If(args.Int("areaId") != Lobby.AreaId, Refused.BadArguments);
        var playerId = Accounts.PlayerIdOf(turn, args.Text("loginId")) ?? throw new Refusal(StatusCode.MustLogInAgain);
        // Refused here, before either caller looks the player up, so that CreateRole can't take a
        // damaged save for a missing one and begin a new player over it.
        Refusal.If(turn.IsDamaged(playerId), Refused.SaveDamaged);
        return playerId;
    }

    private static void Admit(Player player)
    {
        var logins = player.Turn.Shared("logins");
        player[Device] = player.Turn.Device;
        logins["latest"] = player.Id;
        // The list belongs to the whole server, not to one player, and takes a device only once
        // however often it logs in.
        if (!HasPlayedOnThisDevice(player.Turn))
            logins.EnsureArray("devices").Add(player.Turn.Device);
    }
}
