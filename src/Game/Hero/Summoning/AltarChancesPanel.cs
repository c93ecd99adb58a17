namespace Sixways.Game.Hero;

/// <summary>All that an altar can give, the best first, each with its chance in a draw.</summary>
public sealed class AltarChancesPanel : UIComponent
{
    private const string GUI_PATH = "AltarChancesPanel";

    private DialogFrame frame = null!;
    private Label note = null!;
    private UIEndlessList list = null!;
    private CallAltarType altar;

    public static AltarChancesPanel Create(CallAltarType altar)
    {
        var panel = Create<AltarChancesPanel>(GUI_PATH);
        panel.altar = altar;
        panel.frame.Text = LanguageTool.GetTextOf("call_altar_type_name_{0}", (int)altar);
        if (CallAltarManager.PageOf(altar) == 0)
            panel.note.Text += " " + LanguageTool.GetTextOf("altar_chances_first_{0}", (int)altar);
        return panel;
    }

    protected override void DrawState()
    {
        var chances = ChancesAt(altar);
        var shares = GameUtil.GetPercentShares([.. chances.Select(chance => chance.Of)], decimals: 3);
        list.Show([.. chances.Zip(shares, (chance, share) => (chance.Reward, Share: share))],
            (AltarChanceCell cell, (DrawRewardEntity Reward, decimal Share) chance) => cell.Show(chance.Reward, chance.Share));
    }

    /// <summary>What a draw can bring today. A guest has the chances of all in whose place he comes.</summary>
    public static IReadOnlyList<(DrawRewardEntity Reward, double Of)> ChancesAt(CallAltarType altar)
    {
        if (CallAltarManager.Instance.GetPool(altar) is not { } pool)
            return [];
        var (comesFor, isKnown) = (CallAltarManager.WhoComesAt(altar), CallAltarManager.KnownAt(altar));
        return [.. pool.Rewards.Select(reward => (Row: reward, Of: pool.ChanceOf(reward, isKnown))).Where(chance => chance.Of > 0)
            .GroupBy(chance => (Id: comesFor(chance.Row.Id), chance.Row.Num))
            .Select(alike => (Reward: new DrawRewardEntity { Id = alike.Key.Id, Num = alike.Key.Num },
                Of: alike.Sum(chance => chance.Of)))
            .OrderByDescending(chance => GameUtil.GetItemQuality(chance.Reward.Id)).ThenBy(chance => chance.Of)];
    }
}
