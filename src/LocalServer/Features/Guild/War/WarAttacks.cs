namespace Sixways.LocalServer;

/// <summary>
/// Members of a guild gather in a team room to take a point, or stand at one that is theirs. An attack is fought as soon as its captain
/// begins; everybody comes with the line-up that they have saved for the war.
/// </summary>
public static class WarAttacks
{
    private static readonly Section Used = new("societyBattleCount", "0") { Daily = true };
    private static readonly Section Bought = new("societyBattleBuyCount", "0") { Daily = true };

    /// <summary>The point at which the player stands guard; 0 for none.</summary>
    private static readonly Section Post = new("currentSocietyPointId", "0");
    private static readonly Tally Fights = new(49);

    internal static int LeftOf(GuildWar war, Player player) => Math.Max(0, player.IsOfTheCast
        ? player.Settings.societyBattleFreeCount - war.AttacksOfTheCast.GetInt(player.Id)
        : player.Settings.societyBattleFreeCount + player[Bought].GetInt() - player[Used].GetInt());

    /// <summary>Whether a member of the guild could come along just now.</summary>
    internal static bool MayCome(GuildWar war, Guild guild, Player player) =>
        guild.Members.HasKey(player.Id) && LeftOf(war, player) > 0 && WarGuards.PostOf(war, player.Id) == 0;

    internal static void RequireFighter(Player player, TeamRoom room)
    {
        var (war, guild) = GuildWar.Join(player);
        Refusal.Unless(guild.Members.HasKey(room.Captain.Id), Refused.BadArguments);
        RequireAttack(war, player);
    }

    internal static void Fight(TeamRoom room)
    {
        var turn = room.Captain.Turn;
        var (war, guild, lords) = (new GuildWar(turn), Guild.Of(room.Captain)!, room.Lords.ToList());
        var document = Document(war, turn, room.WarPoint, guild, room.Members.ConvertAll(member => WarGuards.TeamOf(member)));
        var isWon = false;
        foreach (var lord in lords)
        {
            isWon = CampBattles.Begin(lord, document, guildId: guild.Id).IsAttackWin;
            lord.Add(Used);
            lord.Count(Fights);
            WarSpoils.NoteFighter(war, lord);
        }
        foreach (var mate in room.Members.Where(member => member.IsOfTheCast))
            war.AttacksOfTheCast[mate.Id] = war.AttacksOfTheCast.GetInt(mate.Id) + 1;
        room.GatherAgain();
        WarNews.Decide(war, turn, guild, room.WarPoint, isWon, document);
        foreach (var tired in room.Members.Where(member => LeftOf(war, member) == 0))
            TeamGathering.Leave(room, tired);
    }

    public static JsonValue Document(GuildWar war, Turn turn, int point, Guild guild, List<JsonValue> attackers)
    {
        var document = CampBattles.Document(
            turn, PvpPlayId.SocietyWar, attackers, WarGuards.Teams(turn, war.Row(point), war.GuardsAt(point)));
        document["attack"]["societyInfo"] = WarMap.Banner(guild, turn);
        if (war.HolderOf(point) is { } holder)
            document["defend"]["societyInfo"] = WarMap.Banner(holder, turn);
        return document;
    }

    /// <summary>The guard of a point ends when somebody else has taken it, and so do attacks by the guild that has.</summary>
    /// <param name="winner">Null at the end of the war, which ends all.</param>
    internal static void Dismiss(GuildWar war, Turn turn, int point, Guild? winner = null)
    {
        foreach (var lord in war.Point(point)["guards"].Select(guard => turn.Find(guard.GetString("gpId"))).OfType<Player>())
        {
            if (!lord.IsOfTheCast)
                lord[Post] = 0;
        }
        foreach (var room in TeamRoom.All(turn).Where(room => room.WarPoint == point))
        {
            if (winner == null || !room.Attacks || winner.Members.HasKey(room.Captain.Id))
                room.Lords.ToList().ForEach(lord => TeamGathering.Leave(room, lord));
            else
                room.TellAll();
        }
    }

    /// <summary>Whoever leaves the room of the defenders leaves the point.</summary>
    internal static void LeavePost(Player player)
    {
        var war = new GuildWar(player.Turn);
        if (war.IsOn && WarGuards.PostOf(war, player.Id) is > 0 and var point)
            WarGuards.Go(war, player, point);
        if (!player.IsOfTheCast)
            player[Post] = 0;
    }

    /// <summary>Nobody fights for a guild that they have left.</summary>
    internal static void GoHome(Player player)
    {
        if (TeamRoom.All(player.Turn).FirstOrDefault(room => room.WarPoint > 0 && room.Has(player.Id)) is { } room)
            TeamGathering.Leave(room, player);
        LeavePost(player);
    }

    [Command(NetProtocol.SOCIETY_WAR_FIGHT)]
    private static void Attack(Player player, Arguments args)
    {
        var ((war, guild), point) = (GuildWar.Join(player), args.Int("pointId"));
        Refusal.If(war.HolderOf(point)?.Id == guild.Id, Refused.PointIsYours);
        RequireAttack(war, player);
        SetOut(player, point, attacks: true);
    }

    [Command(NetProtocol.SOCIETY_WAR_DEF)]
    private static void Defend(Player player, Arguments args)
    {
        var ((war, guild), point) = (GuildWar.Join(player), args.Int("pointId"));
        Refusal.Unless(war.HolderOf(point)?.Id == guild.Id, Refused.BadArguments);
        Refusal.If(player[Post].GetInt() > 0, Refused.OnGuard);
        SetOut(player, point, attacks: false);
        WarGuards.Come(war, player, point);
        player[Post] = point;
        WarSpoils.NoteFighter(war, player);
    }

    [Command(NetProtocol.SOCIETY_WAR_BUY_ACT)]
    private static void Buy(Player player, Arguments args)
    {
        GuildWar.Join(player);
        var bought = player[Bought].GetInt();
        Refusal.If(bought >= player.Settings.societyBattleBuyCountLimit, Refused.NoneLeftToday);
        player.Spend(KnapsackType.Diamond, player.Settings.societyBattleBuyCost.AtOrLast(bought));
        player.Add(Bought);
    }

    private static void RequireAttack(GuildWar war, Player player)
    {
        Refusal.If(player[Post].GetInt() > 0, Refused.OnGuard);
        Refusal.If(LeftOf(war, player) == 0, Refused.NoneLeftToday);
    }

    private static void SetOut(Player player, int point, bool attacks) => TeamGathering.Enter(player, () =>
    {
        var room = TeamRoom.Create(player, PvpPlayId.SocietyWar);
        room.SetOut(point, attacks);
        return room;
    });
}
