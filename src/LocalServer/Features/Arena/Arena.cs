namespace Sixways.LocalServer;

/// <summary>The arena: four lords to choose from, five fights a day, and the place of whoever is beaten.</summary>
public static class Arena
{
    private const int Offered = 4, Remembered = 100, NearTheTop = 20, Neighbours = 8;

    /// <summary>Between which shares of the own rank each of the three from higher up stands; the boldest choice comes first.</summary>
    private static readonly (double From, double To)[] Steps = [(.5, .6), (.7, .8), (.88, .98)];

    /// <summary>
    /// The ids of those whom the player may challenge, the last offered first. While the player sets up a team against one of them, each
    /// new day, lost rank and lost line brings another offer.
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
            ["teamHeros"] = JsonValue.Array(team["teamHeros"].Select(PlayerCards.Known)),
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
        var places = rank > NearTheTop && !args.Flag("isGuide") ? FromFarAndNear(player, rank) : Around(player, rank);
        var offered = places.Select(place => Line(player.Turn, place)).ToList();
        player[Offer] = JsonValue.Array(
            offered.Select(lord => lord.GetString("gpId")).Union(player[Offer].Select(id => id.GetString())).Take(Remembered));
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

    /// <summary>Three from higher up, the highest first, and one from further down, if there is anybody.</summary>
    private static IEnumerable<int> FromFarAndNear(Player player, int rank) =>
    [
        .. Steps.Select(step => player.Random.Next((int)(rank * step.From), (int)(rank * step.To))),
        rank < Ladder.Lords
            ? player.Random.Next(rank + 1, Math.Min(Ladder.Lords, rank + rank / Neighbours) + 1)
            : Math.Min(rank - 1, Ladder.Lords),
    ];

    /// <summary>The same from the nearest places; at either end of the ladder more from the other side.</summary>
    private static IEnumerable<int> Around(Player player, int rank)
    {
        var first = Math.Max(1, Math.Min(rank, Ladder.Lords) - Neighbours);
        var near = Enumerable.Range(first, 2 * Neighbours).Where(place => place != rank && place <= Ladder.Lords).ToArray();
        player.Random.Shuffle(near);
        return near.Where(place => place < rank).Take(Steps.Length).Concat(near.Where(place => place > rank)).Concat(near)
            .Distinct().Take(Offered).Order();
    }
}
