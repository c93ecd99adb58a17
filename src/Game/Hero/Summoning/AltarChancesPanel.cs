/*
 * Lists what a draw at one altar can bring today, with the chance of every entry and a line of
 * totals by quality. ChancesAt merges the pool's rewards into one entry per thing and amount,
 * GetPercentShares turns their weights into per cent, and DrawState feeds both the rows and the
 * totals from that one result. The altar is set once in Create, and DrawState reads it from the
 * field.
 */
namespace Sixways.Game.Hero;

/// <summary>All that an altar can give, the best first, each with its chance in a draw.</summary>
public sealed class AltarChancesPanel : UIComponent
{
    private const string GUI_PATH = "AltarChancesPanel";

    private DialogFrame frame = null!;
    private Label note = null!, classes = null!;
    private UIEndlessList list = null!;
    private CallAltarType altar;

    public static AltarChancesPanel Create(CallAltarType altar)
    {
        var panel = Create<AltarChancesPanel>(GUI_PATH);
        panel.altar = altar;
        panel.frame.Text = LanguageTool.GetTextOf("call_altar_type_name_{0}", (int)altar);
        // Only the hero altars add this sentence; the number in it is the altar's MustRareCount,
        // or 0 when no pool is found.
        if (CallAltarManager.PageOf(altar) == 0)
            panel.note.Text += " " + LanguageTool.GetText(
                $"altar_chances_first_{(int)altar}", CallAltarManager.Instance.GetPool(altar)?.Altar.MustRareCount ?? 0);
        return panel;
    }

    protected override void DrawState()
    {
        var chances = ChancesAt(altar);
        // Zip pairs by position, so the shares must keep the order of the chances. Three decimals
        // match what a row prints.
        var shares = GameUtil.GetPercentShares([.. chances.Select(chance => chance.Of)], decimals: 3);
        List<(DrawRewardEntity Reward, decimal Share)> rows = [.. chances.Zip(shares, (chance, share) => (chance.Reward, share))];
        // Gear and artifacts of one quality fall into one class, heroes into another; other things
        // are left out, so the totals can stay below 100. Groups keep the order of their first
        // row, hence the best quality leads. Two S heroes at 0.120 and 0.250 read as 0.37%.
        classes.Text = string.Join("      ",
            from row in rows
            let item = ShownRows.Item(row.Reward.Id)!
            where (BagType)item.Type is BagType.Hero or BagType.Equip or BagType.Artifact
            group row.Share by (item.Quality, IsHero: item.Type == (int)BagType.Hero) into alike
            select OfClass(alike.Key.Quality, alike.Key.IsHero, alike.Sum()));
        list.Show(rows, (AltarChanceCell cell, (DrawRewardEntity Reward, decimal Share) chance) => cell.Show(chance.Reward, chance.Share));
    }

    /// <summary>One of many S heroes is rarer than the only SSS hero whom the player lacks: a whole class tells more.</summary>
    private static string OfClass(int quality, bool isHero, decimal share)
    {
        var look = QualityLook.Of(quality);
        var name = isHero ? look.Letters : GameUtil.GetEquipQualityName(quality);
        return $"{WidgetUtility.GetTextWithColor(look.Text.Readable(), name)} {share:0.00}%";
    }

    /// <summary>What a draw can bring today. A guest has the chances of all in whose place he comes.</summary>
    public static IReadOnlyList<(DrawRewardEntity Reward, double Of)> ChancesAt(CallAltarType altar)
    {
        if (CallAltarManager.Instance.GetPool(altar) is not { } pool)
            return [];
        var (comesFor, isKnown) = (CallAltarManager.WhoComesAt(altar), CallAltarManager.KnownAt(altar));
        // Zero chances go first, so they leave no empty rows. Amount is part of the key: weights 3
        // and 5 for the same hero and amount become one entry of 8, but another amount stays a row
        // of its own. Within a quality the rarest comes first.
        return [.. pool.Rewards.Select(reward => (Row: reward, Of: pool.ChanceOf(reward, isKnown))).Where(chance => chance.Of > 0)
            .GroupBy(chance => (Id: comesFor(chance.Row.Id), chance.Row.Num))
            .Select(alike => (Reward: new DrawRewardEntity { Id = alike.Key.Id, Num = alike.Key.Num },
                Of: alike.Sum(chance => chance.Of)))
            .OrderByDescending(chance => GameUtil.GetItemQuality(chance.Reward.Id)).ThenBy(chance => chance.Of)];
    }
}
