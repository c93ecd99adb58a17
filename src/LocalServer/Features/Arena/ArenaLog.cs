/*
 * Keeps the record and the replay of each arena fight for the players who took part in it.
 * Arena.Settle hands over the packed fight with both ranks, and Add builds one record from it and
 * files a copy with each side that is a player. After supplies the records for the arena screen,
 * and Replay looks one up again by its id. Fell is raised in Add and lowered when the client
 * reports that the player has looked.
 */
namespace Sixways.LocalServer;

/// <summary>A player's last fights in the arena.</summary>
public static class ArenaLog
{
    /// <summary>Newest first.</summary>
    private static readonly Section Fights = new("arenaLog", "[]") { Notify = Notify.Private };

    private static readonly Section[] Documents = FightLog.Documents("arenaFight");
    private static readonly FightLog Log = new(Fights, Documents);

    /// <summary>1 while a player has not read of a defeat that has cost a rank.</summary>
    private static readonly Section Fell = new("arenaRankDecRedPoint", "0");

    internal static JsonValue After(Player player, long time) => Log.After(player, time);

    /// <summary>Both sides can read of a fight. Those of the ladder's lords do not read.</summary>
    /// <param name="attackerRank">As it was before the fight, like the other's.</param>
    internal static void Add(Turn turn, string packed, int attackerRank, int defenderRank, bool isWin)
    {
        var document = FightLog.Unpack(packed);
        var (attacker, defender) = (document["attack"]["playerList"][0], document["defend"]["playerList"][0]);
        var shared = turn.Shared("arena");
        // Counted up before it is used, so that each fight gets a number of its own; both sides'
        // records carry the same id.
        shared["fights"] = shared.GetLong("fights") + 1;
        var record = new JsonValue
        {
            ["id"] = $"{shared.GetLong("fights")}",
            ["createAt"] = turn.Now,
            ["isWin"] = isWin ? 1 : 0,
            ["battleRank"] = attackerRank,
            ["targetRank"] = defenderRank,
            ["battleSword"] = attacker["battleSword"],
            ["targetBattleSword"] = defender["battleSword"],
        };
        Describe(turn, record, "battle", "societyName", attacker);
        Describe(turn, record, "target", "targetSocietyName", defender);
        // A place of 0 marks a player, whose document can hold a log. Each reader gets a separate
        // copy of the record, so that a change to one can't show in the other.
        foreach (var reader in new[] { attacker, defender }.Select(team => team.GetString("id")).Where(id => Opponents.PlaceOf(id) == 0))
            Log.Add(turn.Find(reader)!, record.DeepCopy(), packed);
        // The same condition under which Arena.Settle swaps the places. If rank 30 beats rank 12,
        // the loser drops to 30 and is warned; if rank 12 beats rank 30, nobody moves.
        if (isWin && defenderRank < attackerRank && Opponents.PlaceOf(defender.GetString("id")) == 0)
            turn.Find(defender.GetString("id"))![Fell] = 1;
    }

    /// <summary>
    /// Adds one side's fields under its prefix. The guild's key is passed in whole because the
    /// attacker's is plain "societyName", without a prefix. A lord of the ladder may have no player
    /// behind the id, and then counts as VIP 0.
    /// </summary>
    private static void Describe(Turn turn, JsonValue record, string side, string guild, JsonValue team)
    {
        var player = turn.Find(team.GetString("id"));
        record.Add($"{side}GpId", team["id"]).Add($"{side}Name", team["name"]).Add($"{side}Icon", team["icon"])
            .Add($"{side}Level", team["level"]).Add($"{side}Vip", player?.VipLevel ?? 0).Add(guild, PlayerCards.GuildNameOf(player));
    }

    [Command(NetProtocol.ON_GET_ARENA_RECORD)]
    private static void Replay(Player player, Arguments args) =>
        Refusal.Unless(Log.Replay(player, args.Text("id")), Refused.BadArguments);

    [Command(NetProtocol.ON_ARENA_BATTLE_RED_CANCEL)]
    private static void See(Player player, Arguments args) => player[Fell] = 0;
}
