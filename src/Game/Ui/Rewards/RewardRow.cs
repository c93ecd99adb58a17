using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>A few rewards side by side, as high as its box or smaller where they would not fit. A tap on one explains it.</summary>
public sealed class RewardRow : Block
{
    private const float Gap = 10;

    private RewardInfo[] rewards = [];

    public bool Centred { get; set => Set(ref field, value); }

    public void Show(IEnumerable<RewardInfo> list) => Set(ref rewards, [.. list]);

    /// <summary>Shows the rewards as just won.</summary>
    public void LeapOut(float delay = 0) => GoodsLeap.All(Object.All<KnapsackItemCtr>(), delay);

    protected override void Compose()
    {
        var step = MathF.Floor(Math.Min(Height + Gap, (Width + Gap) / Math.Max(1, rewards.Length)));
        var (side, start) = (step - Gap, Centred ? -(rewards.Length * step - Gap) / 2 : Left);
        foreach (var (place, reward) in rewards.Index())
            Part<KnapsackItemCtr>($"{place}", start + place * step + side / 2, 0, side, side).Init(reward);
    }
}
