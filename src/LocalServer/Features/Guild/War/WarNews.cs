namespace Sixways.LocalServer;

/// <summary>What an attack changes, who hears of it, and the log in which a guild can see it again.</summary>
public static class WarNews
{
    private const int Kept = 20;

    // What a line of the log says, as the client knows it.
    private const int TookFree = 10, FailedAtFree = 11, Took = 20, Failed = 21, Held = 30, Lost = 31;

    /// <param name="document">The battle, if there was one to look at.</param>
    public static void Decide(GuildWar war, Turn turn, Guild attacker, int point, bool isWon, JsonValue? document)
    {
        var (holder, battle) = (war.HolderOf(point), document == null ? 0 : Keep(turn, document));
        if (turn.IsLive)
        {
            attacker.Tell(NetCall.SOCIETY_WAR_POINT_MSG, Alarm(isAttack: true));
            holder?.Tell(NetCall.SOCIETY_WAR_POINT_MSG, Alarm(isAttack: false));
        }
        if (isWon)
        {
            WarAttacks.Dismiss(war, turn, point, attacker);
            war.Take(point, attacker);
        }
        var lines = new List<(Guild Guild, JsonValue Line)>
        {
            (attacker, Write(attacker, (holder, isWon) switch
            {
                (null, true) => TookFree,
                (null, false) => FailedAtFree,
                (_, true) => Took,
                _ => Failed,
            }, holder)),
        };
        if (holder != null)
            lines.Add((holder, Write(holder, isWon ? Lost : Held, attacker)));
        // While the server makes up for an absence, nobody listens.
        if (turn.Online.Any())
            TellState(war, point, lines);
        GuildTalk.Remark(turn, attacker, holder, turn.Tables.Lookup<Texts>()[war.Row(point).Name], isWon);

        JsonValue Alarm(bool isAttack) =>
            new() { ["pointId"] = point, ["attack"] = isAttack, ["attackSociety"] = attacker.Record["name"] };

        JsonValue Write(Guild guild, int result, Guild? other)
        {
            var line = new JsonValue
            {
                ["result"] = result, ["logId"] = battle, ["against"] = other?.Record["name"].DeepCopy() ?? "",
                ["time"] = turn.Now, ["pointId"] = point,
            };
            var log = guild.Record.EnsureArray("warLog");
            log.Insert(0, line);
            while (log.GetLength() > Kept)
                log.RemoveAt(Kept);
            return line;
        }
    }

    /// <summary>Tells everybody who holds a point. Who has a new line in the log gets both at once, for whoever has the map open.</summary>
    private static void TellState(GuildWar war, int point, List<(Guild Guild, JsonValue Line)> lines)
    {
        var state = WarMap.Told(war, point);
        foreach (var (guild, line) in lines)
        {
            var both = state.DeepCopy();
            foreach (var (name, value) in line.Members)
                both[name] = value;
            guild.Tell(NetCall.SOCIETY_WAR_LOG_ADD, JsonValue.Array(both));
        }
        foreach (var guild in war.Guilds.Where(guild => lines.TrueForAll(told => told.Guild.Id != guild.Id)))
            guild.Tell(NetCall.SOCIETY_WAR_OCCUPY_POINT, JsonValue.Array(state));
    }

    /// <summary>All guilds' battles are kept together, and a line may outlive its own.</summary>
    [Command(NetProtocol.SOCIETY_WAR_LOG)]
    private static void Log(Player player, Arguments args)
    {
        var ((_, guild), since) = (GuildWar.Enter(player), args.Long("fromTime"));
        player.Tell(NetCall.SOCIETY_WAR_LOG,
            JsonValue.Array(guild.Record["warLog"].Where(line => line.GetLong("time") >= since).Select(line =>
            {
                var told = line.DeepCopy();
                if (Packed(player.Turn, told.GetLong("logId")) == null)
                    told["logId"] = 0;
                return told;
            })));
    }

    [Command(NetProtocol.SOCIETY_WAR_BATTLE_REC)]
    private static void Replay(Player player, Arguments args)
    {
        var ((_, guild), battle) = (GuildWar.Enter(player), args.Long("battleId"));
        Refusal.If(battle <= 0 || guild.Record["warLog"].Find("logId", battle) == null, Refused.BadArguments);
        CampBattles.Replay(player, FightLog.Unpack(Packed(player.Turn, battle) ?? throw new Refusal(Refused.NoReplay)));
    }

    /// <summary>Only the last battles can be seen again: null for one that is gone.</summary>
    private static string? Packed(Turn turn, long battle) =>
        turn.Shared(SlotOf(battle)) is var slot && slot.GetLong("id") == battle ? slot.GetString("battle") : null;

    /// <summary>Each battle is a record of its own, so that a new one is all that has to be stored.</summary>
    private static long Keep(Turn turn, JsonValue document)
    {
        var count = turn.Shared("guildWarBattles");
        var number = count.GetLong("count") + 1;
        count["count"] = number;
        var kept = turn.Shared(SlotOf(number));
        (kept["id"], kept["battle"]) = (number, FightLog.Pack(document));
        return number;
    }

    private static string SlotOf(long battle) => $"guildWarBattle{battle % Kept}";
}
