/*
 * Writes one chest log line from a raw server entry, naming the first reward alone; an entry
 * without rewards leaves the line blank.
 */
namespace Sixways.Game.Bosses;

/// <summary>What somebody has found.</summary>
public sealed class WorldBossBoxLogItem : Component
{
    private Label text = null!;

    public void SetInfo(JsonValue entry)
    {
        var found = RewardTip.TransformToReward(entry["rewardInfo"]).FirstOrDefault();
        text.Text = found is null ? "" : LanguageTool.GetText(
            "world_boss_box_log_item", Label.Plain(entry["gpName"].GetText()), GameUtil.GetItemNameHasColor(found.Type), $"{found.Num:N0}");
    }
}
