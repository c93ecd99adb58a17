namespace Sixways.Game.Events;

/// <summary>What tells the two hunts apart on the client.</summary>
/// <param name="Place">The scenery.</param>
/// <param name="Prize">The sprite of what one hopes for, and where it stands.</param>
/// <param name="Finds">The notify item with what a draw has brought; the others are commands.</param>
public sealed record HuntCodes(string Place, string Prize, Vector2 PrizeAt, int Load, int Draw, int Finds, int TakeReward, int Exchange);
