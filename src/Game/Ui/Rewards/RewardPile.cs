/*
 * Lays rewards out as a centred grid of square icons, with Compose trying each number per line and
 * keeping the one whose SideOf is largest.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>A few rewards in the middle of their box, in as many lines as leave them largest.</summary>
public sealed class RewardPile : Block
{
    private const int Gap = 8, Largest = 116;

    private RewardInfo[] rewards = [];

    public void Show(IEnumerable<RewardInfo> list) => Set(ref rewards, [.. list]);

    protected override void Compose()
    {
        // MaxBy below would throw on an empty sequence of tuples.
        if (rewards.Length == 0)
            return;
        // On a tie the fewest per line wins, as MaxBy keeps the first.
        var (side, perLine) = Enumerable.Range(1, rewards.Length).Select(count => (Side: SideOf(count), count))
            .MaxBy(choice => choice.Side);
        var lines = rewards.Chunk(perLine).ToList();
        foreach (var (y, line) in lines.Index())
            foreach (var (x, reward) in line.Index())
                Part<KnapsackItemCtr>($"{y * perLine + x}", Offset(x, line.Length), -Offset(y, lines.Count), side, side).Init(reward);

        float Offset(int place, int count) => (place - (count - 1) / 2f) * (side + Gap);
    }

    private int SideOf(int perLine)
    {
        // Rounds up: five rewards at two per line need three lines.
        var lines = (rewards.Length + perLine - 1) / perLine;
        return Math.Min(Largest, Math.Min((Width + Gap) / perLine, (Height + Gap) / lines) - Gap);
    }
}
