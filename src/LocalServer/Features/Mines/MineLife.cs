namespace Sixways.LocalServer;

/// <summary>
/// The ladder's lords work in the mines, too: they move in, fight for the better ones, and open chests that others have forgotten. Who
/// they are goes by the rank of the player who was there last.
/// </summary>
public static class MineLife
{
    private const int Every = 15 * Days.Minute, LongestAgo = 11 * Days.Hour;

    // In 10,000 visits, times the mine's grade: a poor mine is half empty, the best ones hardly ever.
    private const int MovesIn = 250, Attacks = 20, Robs = 60, Visits = 10_000;

    /// <summary>Whoever digs looks after the chests as well, every other time. So a forgotten one is a find.</summary>
    private const int LooksEvery = 2;

    // In 100 on the first day, and more for each grade.
    private const int HeldAtFirst = 40, HeldByGrade = 8;

    /// <summary>How many are asked before a mine stays as it is.</summary>
    private const int Asked = 9;

    /// <summary>How far from the sheet's rank one of the sixty others may stand.</summary>
    private const double Range = 2;

    /// <summary>The first player finds everybody at work.</summary>
    internal static void Begin(Player player)
    {
        var (turn, life) = (player.Turn, player.Turn.Shared("mineLife"));
        life["rank"] = Ladder.RankOf(player) is > 0 and var rank ? rank : Ladder.Lords;
        if (life.GetInt("begun") == 1)
            return;
        life["begun"] = 1;
        foreach (var mine in Mine.All(turn).Where(mine =>
            !mine.IsHeld && turn.Random.Next(100) < HeldAtFirst + HeldByGrade * mine.Row.Level))
            MoveIn(turn, mine, turn.Now - turn.Random.Next(LongestAgo));
    }

    /// <summary>The team that defends somebody's mine.</summary>
    internal static JsonValue TeamOf(Turn turn, string id) => Opponents.PlaceOf(id) > 0
        ? Ladder.FindTeam(turn, id)!
        : CampTeams.Of(turn.Find(id)!, PvpPlayId.Mine, defends: true)[0];

    /// <summary>The "profileInfo" of whoever is in the mines, with the power of the team that defends theirs.</summary>
    internal static JsonValue CardOf(Turn turn, string id)
    {
        var (team, player) = (TeamOf(turn, id), turn.Find(id));
        return new()
        {
            ["gpId"] = id,
            ["name"] = team["name"],
            ["icon"] = team["icon"],
            ["iconFrame"] = team["iconFrame"],
            ["level"] = team["level"],
            ["vipLevel"] = player?.VipLevel ?? 0,
            ["battleSword"] = team["battleSword"],
            ["societyName"] = PlayerCards.GuildNameOf(player),
        };
    }

    [Alarm(MakesUp = 12 * Days.Hour)]
    private static long Live(Turn turn)
    {
        if (turn.Shared("mineLife").GetInt("begun") == 1)
        {
            foreach (var mine in Mine.All(turn))
                Visit(turn, mine);
        }
        return turn.Now + Every;
    }

    private static void Visit(Turn turn, Mine mine)
    {
        if (!mine.IsHeld && Happens(MovesIn))
            MoveIn(turn, mine, turn.Now);
        else if (mine.IsHeld && Happens(Attacks))
            Attack(turn, mine);
        else if (mine.IsHeld && Happens(Robs))
            Rob(turn, mine);
        else if (mine.IsHeld && Opponents.PlaceOf(mine.Holder) > 0 && turn.Random.Next(LooksEvery) == 0)
            mine.Chests(turn.Now).ForEach(chest => mine.Shift["boxId"].Add(chest.Id));

        bool Happens(int often) => turn.Random.Next(Visits) < often * mine.Row.Level;
    }

    private static void MoveIn(Turn turn, Mine mine, long since)
    {
        if (Somebody(turn, mine) is not { } lord)
            return;
        mine.Begin(lord, since, turn.Random.Next(MineRows.LastUpgrade + 1));
        mine.Chests(turn.Now - Every).ForEach(chest => mine.Shift["boxId"].Add(chest.Id));
    }

    /// <summary>Players defend themselves. Among the lords one only hears of those who have won.</summary>
    private static void Attack(Turn turn, Mine mine)
    {
        if (Somebody(turn, mine) is not { } lord)
            return;
        if (Opponents.PlaceOf(mine.Holder) == 0)
        {
            var document = CampBattles.Document(turn, PvpPlayId.Mine, [TeamOf(turn, lord.GetString("gpId"))], [TeamOf(turn, mine.Holder)]);
            if (!CampBattles.Compute(turn.Tables, document).IsAttackWin)
                return;
        }
        Mines.Lose(turn, mine, lord);
        mine.Begin(lord, turn.Now, turn.Random.Next(MineRows.LastUpgrade + 1));
    }

    private static void Rob(Turn turn, Mine mine)
    {
        if (mine.Chests(turn.Now) is not [var chest, ..] || Somebody(turn, mine) is not { } lord)
            return;
        MineLog.Note(turn, MineLog.Raid, mine, lord);
        mine.Shift["boxId"].Add(chest.Id);
    }

    /// <summary>
    /// The "profileInfo" of a lord of the right strength who has no mine in this area; null when all who were asked are busy.
    /// </summary>
    private static JsonValue? Somebody(Turn turn, Mine mine) =>
        Enumerable.Range(0, Asked).Select(_ => Ask(turn, mine)).FirstOrDefault(lord => lord != null);

    private static JsonValue? Ask(Turn turn, Mine mine)
    {
        var rank = Strength.RankOf("mine", mine.Row.Level, turn.Shared("mineLife").GetInt("rank", Ladder.Lords));
        var known = People.All.Select(person => person.Id)
            .Where(id => Opponents.PlaceOf(id) is var place && place > rank / Range && place < rank * Range).ToList();
        var id = known.Count > 0 && turn.Random.Next(2) == 0
            ? known[turn.Random.Next(known.Count)]
            : Ladder.HolderOf(turn, Math.Min(Ladder.Lords, rank + turn.Random.Next(Mine.All(turn).Count)));
        return Opponents.PlaceOf(id) == 0 || Mine.HeldBy(turn, id).Exists(other => other.Area == mine.Area) ? null : CardOf(turn, id);
    }

    /// <summary>Takes a mine without a word.</summary>
    [Console("mine", "area", "page", "index")]
    private static void Take(Player player, Arguments args) => Mines.Take(player, Mine.Of(player, args));

    /// <summary>Somebody wins all mines of the player, whoever defends them.</summary>
    [Console("storm")]
    private static void Storm(Player player, Arguments args)
    {
        foreach (var mine in Mine.HeldBy(player.Turn, player.Id))
        {
            var lord = Somebody(player.Turn, mine) ?? throw new Refusal(Refused.BadArguments);
            Mines.Lose(player.Turn, mine, lord);
            mine.Begin(lord, player.Now);
        }
    }
}
