namespace Sixways.LocalServer;

/// <summary>
/// A player's camp battle is over. <paramref name="About"/> is what the play wrote down at its start. Rewards given now are shown with the
/// result.
/// </summary>
/// <param name="IsWin">Whether the player has won, on whichever side.</param>
public sealed record CampBattleEnded(int Play, bool IsWin, JsonValue About);

/// <summary>
/// Battles between camps. The server computes each one as the client does, so it knows the end before the client has begun, and a report
/// only tells it that the player has come so far.
/// </summary>
public static class CampBattles
{
    private const int UsualSeconds = 60;

    /// <summary>In a running battle: it has moved ranks and scores before its report came.</summary>
    private const string HasMoved = "moves";

    private static readonly Section Running = new("campBattle", "{}") { Notify = Notify.Private };

    /// <summary>A battle's document. It can be begun, computed, kept for a replay, and changed before any of that.</summary>
    public static JsonValue Document(Turn turn, int play, IEnumerable<JsonValue> attackers, IEnumerable<JsonValue> defenders)
    {
        var row = turn.Tables.Lookup<PvpTables>().Plays[play];
        return new()
        {
            ["id"] = play,
            ["battleId"] = Guid.NewGuid().ToString("N"),
            ["timeout"] = UsualSeconds,
            ["battleSeed"] = turn.Random.NextInt64(),
            ["isVideo"] = 0,
            ["attack"] = Camp(attackers),
            ["defend"] = Camp(defenders),
        };

        JsonValue Camp(IEnumerable<JsonValue> teams)
        {
            var list = teams.ToList();
            list.ForEach(team => Enter(row, team));
            return new() { ["playerList"] = JsonValue.Array(list), ["areaId"] = Lobby.AreaId };
        }
    }

    private static void Enter(PvpBattleFunctionEntity play, JsonValue team)
    {
        if (!LineUps.HasLords(play))
            CampTeams.ShareOneRoad(team, play.MaxHeroNum / play.MaxTeamNum);
    }

    /// <summary>The battle as every client will see it. For one that nobody looks at, this is all it takes.</summary>
    public static PvpBattleManager Compute(PackagedTables tables, JsonValue document)
    {
        var rows = tables.Lookup<PvpTables>();
        // What the client reads is the text, in which numbers have fewer digits.
        var info = new PvpBattleInfo(JsonValue.Parse(document.ToJson()), play => rows.Plays.GetValueOrDefault(play));
        var battle = new PvpBattleManager(info, rows, rows.FieldOf(info.BattleFunctionEntity!));
        battle.OnStart();
        return battle;
    }

    /// <summary>
    /// Sends the player into a battle. Its end comes as <see cref="CampBattleEnded"/>: with the report, else with the next battle or login.
    /// </summary>
    /// <param name="about">What the play wants to know again at the end.</param>
    /// <param name="guildId">The player's guild, in a war of guilds.</param>
    public static PvpBattleManager Begin(Player player, JsonValue document, JsonValue? about = null, string guildId = "")
    {
        Settle(player);
        var battle = Compute(player.Tables, document);
        player[Running] = new JsonValue
        {
            ["battleId"] = document["battleId"],
            ["play"] = document["id"],
            ["begun"] = player.Now,
            ["isWin"] = battle.IsWonBy(player.Id, guildId),
            ["check"] = battle.Check,
            ["about"] = about ?? JsonValue.Object(),
        };
        player.Tell(NetCall.ON_LOAD_PVP_BATTLE_INFO, document);
        return battle;
    }

    /// <summary>Shows a battle that is over, or one that counts for nothing.</summary>
    public static void Replay(Player player, JsonValue document)
    {
        var shown = document.DeepCopy();
        shown["isVideo"] = 1;
        player.Tell(NetCall.ON_ARENA_LOG, shown);
    }

    [Command(NetProtocol.ON_SUBMIT_BATTLE_RESULT)]
    private static void Report(Player player, Arguments args)
    {
        if (!RandomCheckpoints.Ends(player, args))
            Report(player, args, isWin: args.Int("isWin", 0, 1) == 1);
    }

    [Command(NetProtocol.ON_SUBMIT_SOCIETY_RESULT)]
    private static void ReportWar(Player player, Arguments args) => Report(player, args, isWin: args.Flag("win"));

    /// <summary>
    /// Only the battle that was begun last can be reported, only once, and only as it was computed here. Any other report is refused; that
    /// battle is settled later by itself.
    /// </summary>
    private static void Report(Player player, Arguments args, bool isWin)
    {
        var running = player[Running];
        Refusal.Unless(running.GetLength() > 0 && args.Text("battleId") == running.GetString("battleId"), Refused.BadArguments);
        var check = running.GetLong("check");
        Refusal.Unless(isWin == running.GetBoolean("isWin") && args.Long("flag") == check, Refused.BadArguments);
        Refusal.Unless(args.Int("checkWin") == PvpBattleManager.CheckWin(check, isWin), Refused.BadArguments);
        Settle(player);
        player.Tell(NetCall.ON_LOAD_PVP_BATTLE_RESULT, new JsonValue { ["isWin"] = isWin ? 1 : 0 });
    }

    /// <summary>
    /// Ends the battle that still runs before something closes in which it counts. Its report may come later, and is told the same.
    /// </summary>
    /// <param name="play">Whatever else the player fights goes on.</param>
    internal static void SettleEarly(Player player, int? play = null)
    {
        var running = player[Running];
        if (running.GetLength() == 0 || (play != null && running.GetInt("play") != play))
            return;
        Settle(player);
        running[HasMoved] = true;
        player[Running] = running;
    }

    /// <summary>Ends the battle that still runs, if there is one.</summary>
    private static void Settle(Player player)
    {
        var running = player[Running];
        if (running.GetLength() == 0)
            return;
        player[Running] = JsonValue.Object();
        if (running.HasKey(HasMoved))
            return;
        var ended = new CampBattleEnded(running.GetInt("play"), running.GetBoolean("isWin"), running["about"]);
        player.CountFor(running.GetLong("begun"));
        player.Raise(ended);
        player.CountForNow();
    }

    /// <summary>Whoever has left in the middle of a battle finds it decided.</summary>
    [Hears]
    private static void SettleAtLogin(Player player, LoggingIn _) => SettleEarly(player);
}
