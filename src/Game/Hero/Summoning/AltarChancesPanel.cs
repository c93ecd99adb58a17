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
        var guest = altar == CallAltarType.DiamondCall ? ActivityManager.Instance.VisitingHero : 0;
        if (altar == CallAltarType.DiamondCall)
            panel.note.Text += " " + LanguageTool.GetText("altar_chances_first");
        if (CallAltarManager.Instance.GetPool(altar) is { } pool)
            panel.list.Show(ChancesIn(pool, guest), (AltarChanceCell cell, (DrawRewardEntity Reward, double Of) chance) => cell.Show(chance.Reward, chance.Of));
        return panel;
    }

    /// <param name="guest">Who comes in place of all heroes of the same quality, and so has their chances; 0 for nobody.</param>
    private static List<(DrawRewardEntity Reward, double Of)> ChancesIn(AltarPool pool, int guest)
    {
        var quality = ShownRows.Hero(guest)?.Quality;
        return [.. pool.Rewards.Where(reward => reward.Rate > 0)
            .GroupBy(reward => (Id: quality != null && ShownRows.Hero(reward.Id)?.Quality == quality ? guest : reward.Id, reward.Num))
            .Select(alike => (Reward: new DrawRewardEntity { Id = alike.Key.Id, Num = alike.Key.Num }, Of: alike.Sum(pool.ChanceOf)))
            .OrderByDescending(chance => GameUtil.GetItemQuality(chance.Reward.Id)).ThenBy(chance => chance.Of)];
    }
}
