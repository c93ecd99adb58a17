namespace Sixways.LocalServer;

/// <summary>What everybody can read about the mines, and whom each player has to thank for a loss.</summary>
public static class MineLog
{
    /// <summary>The types of the lines: somebody has won a mine, or has opened another's chest.</summary>
    public const int Conquest = 2, Raid = 3;

    private const int Kept = 50, EnemiesKept = 20;

    /// <summary>One entry for each enemy, the newest first.</summary>
    private static readonly Section Enemies = new("mineEnemies", "[]") { Notify = Notify.Private };

    /// <summary>Somebody has done this to the holder of a mine.</summary>
    /// <param name="doer">The "profileInfo" of whoever it was.</param>
    internal static void Note(Turn turn, int type, Mine mine, JsonValue doer)
    {
        var shared = turn.Shared("mineLog");
        var (number, lines) = (shared.GetInt("count") + 1, shared.EnsureArray("lines"));
        shared["count"] = number;
        lines.Add(new JsonValue
        {
            ["id"] = $"{number}",
            ["type"] = type,
            ["time"] = turn.Now,
            ["logInfo"] = new JsonValue
            {
                ["occupierName"] = doer["name"],
                ["occupantName"] = mine.Shift["profileInfo"]["name"],
                ["area"] = mine.Area,
                ["page"] = mine.Page,
                ["index"] = mine.Index,
            },
        });
        if (lines.GetLength() > Kept)
            lines.RemoveAt(0);
        if (turn.Find(mine.Holder) is not { IsOfTheCast: false } victim)
            return;
        Forgive(victim, doer.GetString("gpId"));
        victim[Enemies].Insert(0, new()
        {
            ["id"] = number, ["type"] = type, ["time"] = turn.Now, ["profileInfo"] = doer.DeepCopy(),
        });
        if (victim[Enemies].GetLength() > EnemiesKept)
            victim[Enemies].RemoveAt(EnemiesKept);
    }

    private static void Forgive(Player player, string enemy) =>
        player[Enemies].RemoveAll(entry => entry["profileInfo"].GetString("gpId") == enemy);

    /// <summary>More may have happened in the second of the last answer. The client knows by the ids what it has read.</summary>
    [Command(NetProtocol.LOAD_MINE_LOG)]
    private static void Tell(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Mine);
        var last = player.KnownUntil(args.Long("lastLoadTime"));
        player.Tell(NetCall.UPDATE_MINE_LOG, JsonValue.Array(
            player.Turn.Shared("mineLog")["lines"].Where(line => line.GetLong("time") >= last).Select(line => line.DeepCopy())));
    }

    /// <summary>Each with the mine in which they can be found now.</summary>
    [Command(NetProtocol.LOAD_MINE_ENEMY)]
    private static void TellEnemies(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Mine);
        var held = Mine.Held(player.Turn);
        player.Tell(NetCall.LOAD_MINE_ENEMY, JsonValue.Array(player[Enemies].Select(entry =>
        {
            var mines = held.Where(mine => mine.Holder == entry["profileInfo"].GetString("gpId"));
            return entry.DeepCopy().Add("mine", JsonValue.Array(mines.Select(mine => mine.Describe())));
        })));
    }

    [Command(NetProtocol.DELETE_ENEMY_LOG)]
    private static void Delete(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Mine);
        Forgive(player, args.Text("targetGpid"));
    }
}
