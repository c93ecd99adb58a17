using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>
/// Rewards side by side, as high as its box or smaller, and in two rows where these show them larger. A tap on one explains it.
/// </summary>
public sealed class RewardRow : Block
{
    private const float Gap = 10;

    private RewardInfo[] rewards = [];

    public bool Centred { get; set => Set(ref field, value); }

    /// <summary>A box that is high for two rows shows one row no larger than this, and at its top if it is not centred.</summary>
    public float Largest { get; set => Set(ref field, value); } = float.MaxValue;

    /// <summary>These have been taken already.</summary>
    public bool Grey { get; set => Set(ref field, value); }

    /// <summary>A light shines behind what is rarer than this quality.</summary>
    public int PlainUpTo { get; set => Set(ref field, value); } = int.MaxValue;

    public void Show(IEnumerable<RewardInfo> list) => Set(ref rewards, [.. list]);

    /// <summary>Shows the rewards as just won.</summary>
    public void LeapOut(float delay = 0) => GoodsLeap.All(Object.All<KnapsackItemCtr>(), delay);

    protected override void Compose()
    {
        var rows = Step(2) > Step(1) ? 2 : 1;
        var (step, inRow) = (Step(rows), InRow(rows));
        var side = step - Gap;
        var up = Centred || Largest == float.MaxValue ? 0 : (Height + Gap - rows * step) / 2;
        foreach (var (place, reward) in rewards.Index())
        {
            var (row, column) = (place / inRow, place % inRow);
            var start = Centred ? -(Math.Min(inRow, rewards.Length - row * inRow) * step - Gap) / 2 : Left;
            var icon = Part<KnapsackItemCtr>($"{place}", start + column * step + side / 2, up + ((rows - 1) / 2f - row) * step, side, side);
            icon.Init(reward);
            icon.Grey = Grey;
            icon.SetQualityEffect(GameUtil.GetItemQuality(reward.Type) > PlainUpTo);
        }
    }

    private int InRow(int rows) => Math.Max(1, (rewards.Length + rows - 1) / rows);

    /// <summary>From one reward to the next, in so many rows.</summary>
    private float Step(int rows) =>
        MathF.Floor(Math.Min(Largest + Gap, Math.Min((Height + Gap) / rows, (Width + Gap) / InRow(rows))));
}
