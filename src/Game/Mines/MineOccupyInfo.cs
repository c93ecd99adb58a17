namespace Sixways.Game.Mines;

/// <summary>Somebody who has won a mine from the player, or opened a chest in one.</summary>
/// <param name="Mine">Where they dig now; null when they have no mine.</param>
public sealed record MineOccupyInfo(int Type, int Id, BasePlayer Player, MineInfo? Mine, long CreateAt)
{
    /// <summary>The type of those who have won a mine. All others have opened a chest.</summary>
    public const int Occupied = 2;
}
