/*
 * Holds the shift timing, plunder limit and output additions of the mines.
 */
namespace Sixways.Rules;

public partial class GameSettings
{
    /// <summary>
    /// Used as the stepTime of MineRows.IsDue, 10800 seconds make chest 1 due just after three
    /// hours and chest 4 just after twelve.
    /// </summary>
    public int mineStepTime { get; } = values.Int(10800);
    public int minePlunderTimes { get; } = values.Int();
    /// <summary>
    /// Fits MineRows.OfMembers, which takes the entry with the highest key not above the member
    /// count: with keys 2 and 4, three members get the value of key 2.
    /// </summary>
    public OrderedDictionary<int, int> mineNumberAddition { get; } = values.MineAdditions();
}
