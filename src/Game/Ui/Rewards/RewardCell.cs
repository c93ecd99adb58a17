using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>A reward with its name below, as the popups list it.</summary>
public sealed class RewardCell : Component
{
    private const float NameSeconds = .15f;

    private KnapsackItemCtr icon = null!;
    private Label nameLab = null!;

    public static void Fill(RewardCell cell, RewardInfo reward)
    {
        cell.icon.Init(reward);
        cell.nameLab.Text = GameUtil.GetItemNameById(reward.Type);
        cell.nameLab.Colour = QualityLook.Of(GameUtil.GetItemQuality(reward.Type)).Text.Readable();
    }

    /// <summary>The reward leaps to its place from <paramref name="from"/> units beside it, and is named there.</summary>
    internal void Leap(float from, float delay)
    {
        nameLab.Alpha = 0;
        Motion.Fade(nameLab.Object, 1, NameSeconds).After(GoodsLeap.One(icon, from, delay));
    }
}
