/*
 * Fills the head that all kinds share, then picks a branch by the runtime type of the item: gear,
 * artifact, or else a stack. Each branch writes the two facts, switches on one of five detail
 * panels through ShowOnly, and only then hands it the data. Stacks are split further by the bag
 * type in their row.
 */
namespace Sixways.Game.Items;

/// <summary>One thing of the bag, close up: its picture and name, and below them what can be done with its kind.</summary>
public sealed class ItemDetails : Widget
{
    private KnapsackItemCtr icon = null!;
    private Label nameLab = null!;
    private Fact firstFact = null!, secondFact = null!;
    private KnapsackItemDescCtrl itemTips = null!;
    private ItemChooseTips chooseTips = null!;
    private ItemSynthesisTips synthesisTips = null!;
    private KnapsackEquipDescCtrl equipTips = null!;
    private ArtifactInfoTips artifactTips = null!;

    public void Show(ItemBase item)
    {
        icon.Init(item);
        icon.SetNumLab(item.IsPiece ? icon.Count : "");
        nameLab.Text = GameUtil.GetItemNameById(item.id);
        nameLab.Colour = QualityLook.Of(item.GetQuality()).Text.Readable();
        if (item is EquipInfo piece)
            ShowPiece(piece);
        else if (item is ArtifactInfo artifact)
            ShowArtifact(artifact);
        else
            ShowStack(icon._ItemConfig ?? new ItemEntity { Id = item.id }, item.num);
    }

    /// <summary>
    /// Switches the fact on as well, since a stack shown earlier may have hidden it.
    /// </summary>
    private static void Write(Fact fact, string key, string value, Colour colour) =>
        (fact.Object.Active, fact.Text, fact.Value, fact.ValueColour) = (true, LanguageTool.GetText(key), value, colour);

    private void ShowPiece(EquipInfo piece)
    {
        Write(firstFact, "knapsack_item_type", GameUtil.GetEquipQualityName(piece.config.Quality, piece.config.Type), Palette.Ivory);
        Write(secondFact, "knapsack_power", $"{piece.swordVal:N0}", Palette.Honey);
        ShowOnly(equipTips);
        equipTips.SetInfo(piece);
    }

    private void ShowArtifact(ArtifactInfo artifact)
    {
        Write(firstFact, "artifact_quality_level", artifact.GetGradeText(), Palette.Honey);
        var owner = artifact.isExclusive
            ? GameUtil.GetHeroName(artifact.a_config.ExclusiveHero)
            : LanguageTool.GetText("artifact_for_anybody");
        Write(secondFact, "artifact_made_for", owner, Palette.Ivory);
        ShowOnly(artifactTips);
        artifactTips.Init(artifact);
    }

    private void ShowStack(ItemEntity row, int owned)
    {
        Write(firstFact, "knapsack_own", $"{owned:N0}", Palette.Ivory);
        Write(secondFact, "use_level", $"{row.UseLevel}", KnapsackManager.CanUse(row) ? Palette.Ivory : Palette.Bad);
        // Must follow Write, which switches the fact on. A use level of 0 or 1 hides it; 2 shows
        // it.
        secondFact.Object.Active = row.UseLevel > 1;
        // Order matters: a rune that names itself in SpecialParam makes nothing else and gets the
        // plain panel. Rune 500 with SpecialParam 500 stops at that arm, while one with 501 falls
        // through to synthesis.
        ItemTipsBase tips = (BagType)row.Type switch
        {
            BagType.Box => chooseTips,
            BagType.Rune when row.SpecialParam == row.Id => itemTips,
            BagType.EquipFragment or BagType.RuneFragment or BagType.Rune or BagType.ArtifactFragment => synthesisTips,
            _ => itemTips,
        };
        ShowOnly(tips);
        tips.SetInfo(row, owned);
    }

    private void ShowOnly(Component shown)
    {
        foreach (var tips in (ReadOnlySpan<Component>)[itemTips, chooseTips, synthesisTips, equipTips, artifactTips])
            tips.Object.Active = tips == shown;
    }
}
