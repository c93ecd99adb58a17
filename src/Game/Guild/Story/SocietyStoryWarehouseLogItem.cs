namespace Sixways.Game.Guild;

/// <summary>A line of the warehouse's log: who gave what to whom. What the dice gave names no giver.</summary>
public sealed class SocietyStoryWarehouseLogItem : Component
{
    private Label timeLab = null!, contentLab = null!;

    public void Init(SocietyLogInfo line)
    {
        var told = line.societyLog;
        // Lines of older saves call it a list.
        var item = told[told.HasKey("rewardInfo") ? "rewardInfo" : "rewardInfoList"].FirstOrDefault()?.GetInt("type") ?? 0;
        timeLab.Text = line.Day;
        contentLab.Text = LanguageTool.GetText(
            "society_warehouse_log_format",
            told["name"].GetText() is { Length: > 0 } giver ? Label.Plain(giver) : LanguageTool.GetText("society_warehouse_luck"),
            GameUtil.GetQualityColorStr(KnapsackManager.Instance.GetItem_tab(item)?.Quality ?? 1), GameUtil.GetItemNameById(item),
            Label.Plain(told["targetName"].GetText()));
    }
}
