namespace Sixways.Game.Events;

/// <summary>The best of an event that ranks its players, and where this one stands.</summary>
/// <param name="MyRank">Below 1 for a player who is not placed.</param>
public sealed record EventBoardData(int MyRank, long MyScore, IReadOnlyList<ArenaRankData> Rows);
