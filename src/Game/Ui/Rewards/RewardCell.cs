using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>A reward with its name below, as the popups list it.</summary>
public sealed class RewardCell : Component
{
    private const float LeapSeconds = .32f, CountSeconds = .3f, NameSeconds = .15f;

    private KnapsackItemCtr icon = null!;
    private Label nameLab = null!;

    public static void Fill(RewardCell cell, RewardInfo reward)
    {
        cell.icon.Init(reward);
        cell.nameLab.Text = GameUtil.GetItemNameById(reward.Type);
        cell.nameLab.Colour = QualityLook.Of(GameUtil.GetItemQuality(reward.Type)).Text.Readable();
    }

    /// <summary>The reward flies to its place from <paramref name="from"/> units beside it, and is counted there.</summary>
    internal void Leap(float from, float delay)
    {
        var (home, amount, counted) = (icon.Transform.LocalPosition, icon.itemNum, icon.Count);
        icon.Transform.LocalPosition = home with { X = home.X + from };
        icon.Transform.LocalScale = Vector3.Zero;
        nameLab.Alpha = 0;
        Motion.Move(icon.Object, home, LeapSeconds).After(delay).Ease(Ease.OutBack);
        Motion.Scale(icon.Object, Vector3.One, LeapSeconds).After(delay).Ease(Ease.OutBack);
        Motion.Fade(nameLab.Object, 1, NameSeconds).After(delay + LeapSeconds);
        if (amount > 1 && counted != "")
        {
            Motion.Number(icon.Object, 1, amount, CountSeconds, now => icon.Count = GameUtil.GetAmountText((int)now))
                .After(delay + LeapSeconds / 2).Then(() => icon.Count = counted);
        }
    }
}
