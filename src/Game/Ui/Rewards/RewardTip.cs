using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>Celebrates what the player has just received, equal items as one.</summary>
public sealed class RewardTip : UIComponent
{
    private const float MostDelay = 0.3f;

    /// <summary>What the server sends so soon after the popup has opened was earned by the same press.</summary>
    private const float JoinSeconds = 0.5f;

    private List<RewardInfo> shown = [];
    private UIEndlessList list = null!;
    private Action? mEndCallback;
    private double openedAt;

    /// <summary>Adds the goods to the popup that the same press has opened; false when there is none.</summary>
    public static bool Joins(IReadOnlyList<RewardInfo> goods)
    {
        if (UIManager.GetInstance().PeakUIComponent() is not RewardTip open || Clock.Real - open.openedAt > JoinSeconds)
            return false;
        open.openedAt = Clock.Real;
        open.Show(goods);
        return true;
    }

    /// <summary>Null, and no popup, when there is nothing to show.</summary>
    public static RewardTip? Create(IEnumerable<RewardInfo>? rewardInfo, Action? endCallback = null)
    {
        var rewards = rewardInfo?.ToList() ?? [];
        if (rewards.Count == 0)
            return null;
        var popup = Create<RewardTip>("RewardTipPanel");
        (popup.mEndCallback, popup.openedAt) = (endCallback, Clock.Real);
        popup.Show(rewards);
        return popup;
    }

    public static List<RewardInfo> TransformToReward(JsonValue json) =>
        [.. json.Select(entry => new RewardInfo { Type = entry.GetInt("type"), Num = entry.GetInt("num") })];

    public override void BackEnd() => EndAfter(mEndCallback);

    public override void End()
    {
        if (!IsClosed)
            GoodsFlight.Launch(Object.All<KnapsackItemCtr>());
        base.End();
    }

    private void Show(IEnumerable<RewardInfo> rewards)
    {
        var before = shown.Count;
        shown = [.. shown.Concat(rewards).Heaped()];
        list.Show<RewardCell, RewardInfo>(shown, RewardCell.Fill);
        LeapOut(before);
    }

    /// <summary>The new ones burst out of the middle, one after the other.</summary>
    private void LeapOut(int before)
    {
        foreach (var (place, row) in list.Rows.Index().Skip(before))
            row.Get<RewardCell>()!.Leap(-row.Transform.LocalPosition.X - list.Rows[0].Parent!.Transform.LocalPosition.X,
                (place + 1) * MostDelay / (list.Rows.Count + 2));
    }
}
