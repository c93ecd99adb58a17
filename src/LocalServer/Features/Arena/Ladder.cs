namespace Sixways.LocalServer;

/// <summary>Somebody stands higher on the ladder than before.</summary>
public sealed record Climbed(int Rank);

/// <summary>
/// The arena's ladder: 5,000 lords, who are made when they are asked for, and behind them the players in the order in which they have come.
/// Only the places that have changed hands are stored.
/// </summary>
public static class Ladder
{
    public const int Lords = 5000;

    private const int PlacesOfABlock = 100;

    /// <summary>0 for a player who has not been to the arena.</summary>
    private static readonly Section Rank = new("currentArenaRank", "0");

    public static int RankOf(Player player) => player[Rank].GetInt();

    /// <summary>Where somebody stands now, whoever it is; 0 for nobody.</summary>
    public static int RankOf(Turn turn, string id) => Opponents.PlaceOf(id) switch
    {
        0 => turn.Find(id) is { } player ? RankOf(player) : 0,
        var first when HolderOf(turn, first) == id => first,
        _ => Blocks(turn).SelectMany(block => block.Members).Where(place => place.Value.GetString() == id)
            .Select(place => int.Parse(place.Key)).FirstOrDefault(),
    };

    public static string HolderOf(Turn turn, int rank) =>
        BlockOf(turn, rank).Get($"{rank}") is var holder && !holder.IsNull() ? holder.GetString() : Opponents.IdAt(rank);

    /// <summary>The team with which somebody defends this place.</summary>
    public static JsonValue TeamAt(Turn turn, int rank) => TeamOf(turn, HolderOf(turn, rank));

    /// <summary>Null when there is nobody of this id.</summary>
    public static JsonValue? FindTeam(Turn turn, string id) =>
        Opponents.PlaceOf(id) > 0 || (turn.Find(id) is { } player && RankOf(player) > 0) ? TeamOf(turn, id) : null;

    /// <summary>Gives a player who comes for the first time the last place of all.</summary>
    internal static void Enter(Player player)
    {
        if (RankOf(player) > 0)
            return;
        var arena = player.Turn.Shared("arena");
        arena["players"] = arena.GetInt("players") + 1;
        Place(player.Turn, player.Id, Lords + arena.GetInt("players"));
        Formations.Begin(player, PvpPlayId.Arena);
    }

    /// <summary>Whoever has beaten somebody higher up changes places with them.</summary>
    internal static void Swap(Turn turn, int winner, int loser)
    {
        var (up, down) = (HolderOf(turn, winner), HolderOf(turn, loser));
        Place(turn, up, loser);
        Place(turn, down, winner);
    }

    private static JsonValue TeamOf(Turn turn, string id) => Opponents.PlaceOf(id) is > 0 and var first
        ? Opponents.OnLadder(turn, first)
        : StarTask.Help(turn.Find(id)!, CampTeams.Of(turn.Find(id)!, PvpPlayId.Arena, defends: true)[0]);

    private static void Place(Turn turn, string id, int rank)
    {
        BlockOf(turn, rank)[$"{rank}"] = id;
        if (Opponents.PlaceOf(id) > 0)
            return;
        var player = turn.Find(id)!;
        var before = RankOf(player);
        player[Rank] = rank;
        if (before == 0 || rank < before)
            player.Raise(new Climbed(rank));
    }

    private static JsonValue BlockOf(Turn turn, int rank) => turn.Shared($"ladder{rank / PlacesOfABlock}");

    private static IEnumerable<JsonValue> Blocks(Turn turn) =>
        Enumerable.Range(0, (Lords + turn.Shared("arena").GetInt("players")) / PlacesOfABlock + 1)
            .Select(block => turn.Shared($"ladder{block}"));
}
