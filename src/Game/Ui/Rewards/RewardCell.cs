using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>A reward with its name below, as the popups list it.</summary>
public sealed class RewardCell : Component
{
    private KnapsackItemCtr icon = null!;
    private Label nameLab = null!;

    public static void Fill(RewardCell cell, RewardInfo reward)
    {
        cell.icon.Init(reward);
        cell.nameLab.Text = GameUtil.GetItemNameById(reward.Type);
        cell.nameLab.Colour = QualityLook.Of(GameUtil.GetItemQuality(reward.Type)).Text.Readable();
    }
}
