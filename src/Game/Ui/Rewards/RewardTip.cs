using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>Shows what the player has just received, equal items as one.</summary>
public sealed class RewardTip : UIComponent
{
    private const float MostDelay = 0.3f;

    private UIEndlessList list = null!;
    private Action? mEndCallback;

    /// <summary>Null, and no popup, when there is nothing to show.</summary>
    public static RewardTip? Create(IEnumerable<RewardInfo>? rewardInfo, Action? endCallback = null)
    {
        List<RewardInfo> rewards = [.. (rewardInfo ?? []).Heaped()];
        if (rewards.Count == 0)
            return null;
        var popup = Create<RewardTip>("RewardTipPanel");
        popup.mEndCallback = endCallback;
        popup.list.Show<RewardCell, RewardInfo>(rewards, RewardCell.Fill);
        popup.LeapOut();
        return popup;
    }

    public static List<RewardInfo> TransformToReward(JsonValue json) =>
        [.. json.Select(entry => new RewardInfo { Type = entry.GetInt("type"), Num = entry.GetInt("num") })];

    public override void BackEnd() => EndAfter(mEndCallback);

    /// <summary>They burst out of the middle, one after the other.</summary>
    private void LeapOut()
    {
        foreach (var (place, row) in list.Rows.Index())
            row.Get<RewardCell>()!.Leap(-row.Transform.LocalPosition.X - list.Rows[0].Parent!.Transform.LocalPosition.X,
                (place + 1) * MostDelay / (list.Rows.Count + 2));
    }
}
