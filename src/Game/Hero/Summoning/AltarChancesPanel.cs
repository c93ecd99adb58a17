namespace Sixways.Game.Hero;

/// <summary>All that an altar can give, the best first, each with its chance in a draw.</summary>
public sealed class AltarChancesPanel : UIComponent
{
    private const string GUI_PATH = "AltarChancesPanel";

    private DialogFrame frame = null!;
    private Label note = null!;
    private UIEndlessList list = null!;

    public static AltarChancesPanel Create(CallAltarType altar)
    {
        var panel = Create<AltarChancesPanel>(GUI_PATH);
        panel.frame.Text = LanguageTool.GetTextOf("call_altar_type_name_{0}", (int)altar);
        if (altar == CallAltarType.DiamondCall)
            panel.note.Text += " " + LanguageTool.GetText("altar_chances_first");
        if (CallAltarManager.Instance.GetPool(altar) is not { } pool)
            return panel;
        var rewards = pool.Rewards.Where(reward => reward.Rate > 0)
            .OrderByDescending(reward => GameUtil.GetItemQuality(reward.Id)).ThenBy(pool.ChanceOf).ToList();
        panel.list.Show(rewards, (AltarChanceCell cell, DrawRewardEntity reward) => cell.Show(reward, pool.ChanceOf(reward)));
        return panel;
    }
}
