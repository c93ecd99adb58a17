using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>Shows what the player has just received, equal items as one.</summary>
public sealed class RewardTip : UIComponent
{
    private const float MostDelay = 0.3f;

    private UIEndlessList list = null!;
    private Action? mEndCallback;

    /// <summary>From an array of "type" and "num"; null for anything else.</summary>
    public static RewardTip? Create(JsonValue? json) => json?.IsArray() == true ? Create(TransformToReward(json)) : null;

    /// <summary>Null, and no popup, when there is nothing to show.</summary>
    public static RewardTip? Create(IEnumerable<RewardInfo>? rewardInfo, Action? endCallback = null)
    {
        var merged = Merged(rewardInfo ?? []);
        if (merged.Count == 0)
            return null;
        var popup = Create<RewardTip>("RewardTipPanel");
        popup.mEndCallback = endCallback;
        popup.list.Show<RewardCell, RewardInfo>(merged, RewardCell.Fill);
        popup.LeapOut();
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

    private static List<RewardInfo> Merged(IEnumerable<RewardInfo> rewards) =>
        [.. rewards.GroupBy(reward => reward.Type, (type, alike) => new RewardInfo
        {
            Type = type,
            Num = int.CreateSaturating(alike.Sum(reward => (long)reward.Num)),
        })];

    /// <summary>They burst out of the middle, one after the other.</summary>
    private void LeapOut()
    {
        foreach (var (place, row) in list.Rows.Index())
            row.Get<RewardCell>()!.Leap(-row.Transform.LocalPosition.X - list.Rows[0].Parent!.Transform.LocalPosition.X, (place + 1) * MostDelay / (list.Rows.Count + 2));
    }
}
