namespace Sixways.LocalServer;

/// <summary>The arena: four lords to choose from, five fights a day, and the place of whoever is beaten.</summary>
public static class Arena
{
    private const int Offered = 4, NearTheTop = 20, Neighbours = 8, MostLooks = 5, PartSeen = 3;

    /// <summary>
    /// Between which shares of the own rank each of the others stands; the boldest choice comes first. The last is the weakest of many, so
    /// that one fight upwards is a fair one, but of a part of them only, so that it is another at the next look.
    /// </summary>
    private static readonly (double From, double To, int Looks)[] Steps = [(.5, .6, 1), (.7, .8, 1), (.85, .999, 60)];

    /// <summary>
    /// The ids of those whom the player may challenge: the four offered last, and the four before them, since the offer can change while
    /// the player still sets up a team against one of them.
    /// </summary>
    private static readonly Section Offer = new("arenaOffer", "[]") { Notify = Notify.Private };

    /// <summary>The fight that goes on, as the log keeps it.</summary>
    private static readonly Section Current = new("arenaCurrent", "\"\"") { Notify = Notify.Private };
    private static readonly Section Bought = new("arenaBought", "0") { Notify = Notify.Private, Daily = true };
    private static readonly Tally Fights = new(24), Victories = new(25);

    /// <summary>How a list shows whoever holds a place.</summary>
    public static JsonValue Line(Turn turn, int rank)
    {
        var team = Ladder.TeamAt(turn, rank);
        var id = team.GetString("id");
        return new()
        {
            ["rank"] = rank,
            ["gpId"] = id,
            ["name"] = team["name"],
            ["icon"] = team["icon"],
            ["iconFrame"] = team["iconFrame"],
            ["level"] = team["level"],
            ["battleSword"] = team["battleSword"],
            ["societyName"] = PlayerCards.GuildNameOf(turn.Find(id)),
            ["teamInfo"] = PlayerCards.LineUpOf(team),
        };
    }

    [Command(NetProtocol.ON_GET_ARENA_DATA)]
    private static void Load(Player player, Arguments args)
    {
        player.RequireOpen(WndType.KingdomWar);
        Ladder.Enter(player);
        StarTask.Deal(player);
        // Whoever is shown the arena by a guide meets neighbours only.
        var rank = Ladder.RankOf(player);
        var looksAhead = rank > NearTheTop && !args.Flag("isGuide");
        var from = looksAhead ? Math.Min(rank, WhereEqualsAreHigherUp(player)) : rank;
        var offered = (looksAhead ? HigherUp(player, from) : Around(player, rank)).ToList();
        Recall(player, rank, offered);
        offered.Add(FurtherDown(player, from, offered));
        player[Offer] = JsonValue.Array(
            offered.Select(lord => lord.GetString("gpId")).Concat(player[Offer].Take(Offered).Select(id => id.GetString())));
        player.Tell(NetCall.ON_ARENA_DATA, Times(player)
            .Add("ranks", JsonValue.Array(offered))
            .Add("arenaLogs", ArenaLog.After(player, player.KnownUntil(args.Long("lastLogTime")))));
    }

    [Command(NetProtocol.ON_GET_RANK_DATA)]
    private static void AskForRank(Player player, Arguments args) => player.RequireOpen(WndType.KingdomWar);

    /// <summary>Against one of the four.</summary>
    [Command(NetProtocol.ON_ARENA_BATTLE)]
    private static void Fight(Player player, Arguments args)
    {
        player.RequireOpen(WndType.KingdomWar);
        var (turn, target) = (player.Turn, args.Text("targetGpId"));
        Refusal.Unless(player[Offer].Contains(target), Refused.BadArguments);
        Refusal.If(Left(player) <= 0, Refused.NoFightsLeft);
        var team = StarTask.Help(player, CampTeams.Of(player, PvpPlayId.Arena)[0]);
        var document = Document(turn, team, Ladder.FindTeam(turn, target)!);
        var camps = JsonValue.Array(team["teamHeros"].Select(hero => hero.GetInt("camp")));
        CampBattles.Begin(player, document, about: new() { ["target"] = target, ["camps"] = camps });
        player[Current] = FightLog.Pack(document);
        ArenaRewards.CountFight(player);
        player.Count(Fights);
    }

    internal static JsonValue Document(Turn turn, JsonValue attacker, JsonValue defender) =>
        CampBattles.Document(turn, PvpPlayId.Arena, [attacker], [defender]);

    /// <summary>What a fight changes, whoever has fought it.</summary>
    internal static void Settle(Turn turn, string packed, int attacker, int defender, bool isWin)
    {
        ArenaLog.Add(turn, packed, attacker, defender, isWin);
        if (isWin && defender < attacker)
            Ladder.Swap(turn, winner: attacker, loser: defender);
    }

    [Hears]
    private static void End(Player player, CampBattleEnded battle)
    {
        if (battle.Play != PvpPlayId.Arena || !battle.About.HasKey("target"))
            return;
        var (turn, target) = (player.Turn, battle.About.GetString("target"));
        var rank = Ladder.RankOf(player);
        Settle(turn, player[Current].GetString(), rank, Ladder.RankOf(turn, target), battle.IsWin);
        battle.Move("arena", rank, Ladder.RankOf(player));
        player[Current] = "";
        StarTask.Count(player, battle.About["camps"].Select(camp => camp.GetInt()), battle.IsWin);
        if (battle.IsWin)
            player.Count(Victories);
        if (People.Find(target) is { } person)
            SmallTalk.Remark(player, battle.IsWin ? "ARENA WON" : "ARENA LOST", person);
    }

    [Command(NetProtocol.ON_BUY_ARENA_COUNT)]
    private static void Buy(Player player, Arguments args)
    {
        player.RequireOpen(WndType.KingdomWar);
        var (bought, prices) = (player[Bought].GetInt(), player.Settings.buyArenaCountMoney);
        Refusal.If(bought >= player.Settings.buyArenaCountMax, Refused.NoneLeftToday);
        Refusal.If(Left(player) >= player.Settings.maxBattleCountOfArena, Refused.FreeFightsFirst);
        player.Spend(KnapsackType.Diamond, prices[Math.Min(bought, prices.Count - 1)]);
        player.Add(Bought);
        player.Tell(NetCall.ON_ARENA_DATA, Times(player));
    }

    private static JsonValue Times(Player player) => new() { ["battleTimes"] = Left(player), ["hasBuyTimes"] = player[Bought].GetInt() };

    private static int Left(Player player) =>
        player.Settings.maxBattleCountOfArena + player[Bought].GetInt() - ArenaRewards.FightsToday(player);

    /// <summary>
    /// The place from which the boldest choice is as strong as the player. Whoever comes late, and grown, looks on from there: thousands of
    /// lords behind it would be no match for him.
    /// </summary>
    private static int WhereEqualsAreHigherUp(Player player) =>
        Math.Max(NearTheTop, (int)(Opponents.PlaceOfPower(player.Turn, PowerOf(player)) / Steps[0].From));

    private static long PowerOf(Player player) => PowerOf(CampTeams.Of(player, PvpPlayId.Arena)[0]);

    private static long PowerOf(JsonValue team) => team.GetLong("battleSword");

    /// <summary>Lords from higher up, the highest first, each with another face.</summary>
    private static IEnumerable<JsonValue> HigherUp(Player player, int rank)
    {
        var faces = new HashSet<int>();
        foreach (var (from, to, looks) in Steps)
        {
            var places = Enumerable.Range((int)(rank * from), (int)(rank * to) - (int)(rank * from)).ToArray();
            player.Random.Shuffle(places);
            var count = Math.Clamp(places.Length / PartSeen, 1, looks);
            var seen = Look(places.Take(count)).OrderBy(PowerOf).ToList();
            yield return seen.Concat(Look(places.Skip(count).Take(MostLooks))).FirstOrDefault(lord => faces.Add(lord.GetInt("icon")))
                ?? seen[0];
        }

        IEnumerable<JsonValue> Look(IEnumerable<int> places) => places.Select(place => Line(player.Turn, place));
    }

    /// <summary>
    /// Whoever has beaten the player stands in the place of the one who looks like him, or of the nearest, but not of the weakest, whom the
    /// player may well beat.
    /// </summary>
    private static void Recall(Player player, int rank, List<JsonValue> offered)
    {
        var rival = ArenaLog.Unavenged(player).Select(id => Ladder.RankOf(player.Turn, id))
            .FirstOrDefault(place => place > 0 && place < rank);
        if (rival == 0)
            return;
        if (offered.Find(lord => lord.GetInt("rank") == rival) is { } same)
        {
            same["hasWon"] = 1;
            return;
        }
        var line = Line(player.Turn, rival).Add("hasWon", 1);
        offered.Remove(offered.OrderBy(PowerOf).Skip(1)
            .MinBy(lord => (lord.GetInt("icon") != line.GetInt("icon"), Math.Abs(lord.GetInt("rank") - rival)))!);
        offered.Add(line);
        offered.Sort((one, other) => one.GetInt("rank").CompareTo(other.GetInt("rank")));
    }

    /// <summary>Neighbours, as far as possible from above.</summary>
    private static IEnumerable<JsonValue> Around(Player player, int rank)
    {
        var near = Enumerable.Range(Math.Max(1, rank - Neighbours), Neighbours + Steps.Length).Where(place => place != rank).ToArray();
        player.Random.Shuffle(near);
        return near.OrderBy(place => place > rank).Take(Steps.Length).Order().Select(place => Line(player.Turn, place));
    }

    /// <summary>
    /// The nearest of some below the player whom he well beats, so that nobody has to go home without a victory; else the last of all.
    /// </summary>
    /// <param name="others">Those who are offered already. He has another face, if there is one near.</param>
    private static JsonValue FurtherDown(Player player, int rank, List<JsonValue> others)
    {
        HashSet<int> taken = [Ladder.RankOf(player), .. others.Select(lord => lord.GetInt("rank"))];
        JsonValue? twin = null;
        var looks = MostLooks;
        var power = PowerOf(player);
        for (var place = rank + Offered + player.Random.Next(Offered + rank / Neighbours);
            place < Ladder.Lords; place += 1 + place / Neighbours)
        {
            if (taken.Contains(place))
                continue;
            var lord = Line(player.Turn, place);
            if (LineUps.OddsOf(PvpPlayId.Arena, PowerOf(lord), power) != Odds.Good)
                continue;
            if (others.TrueForAll(other => other.GetInt("icon") != lord.GetInt("icon")))
                return lord;
            twin ??= lord;
            if (--looks <= 0)
                break;
        }
        return twin ?? Line(player.Turn, Enumerable.Sequence(Ladder.Lords, 1, -1).First(place => !taken.Contains(place)));
    }
}
