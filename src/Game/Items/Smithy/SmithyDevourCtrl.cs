/*
 * Raises the blessing of a piece by feeding it the chosen fragments. SetInfo in the base class
 * asks Takes whether the piece belongs here, calls OnOtherPiece when it differs from the last one,
 * and then Draw, which fills in the values, the potentials and the fragments. A click on a
 * fragment changes chosen and redraws the fragments alone. OnDevour sends the choice, and
 * OnDevourSuccess celebrates the answer.
 */
namespace Sixways.Game.Items;

/// <summary>Feeds fragments of its own slot to a fine piece, blessing after blessing; the last of a tier unlocks a potential.</summary>
public sealed class SmithyDevourCtrl : SmithyBench
{
    /// <summary>Fragments by item id, in the order in which they are eaten.</summary>
    private readonly List<int> chosen = [];
    private Label currLevelLab = null!, nextLevelLab = null!, nextActiveLab = null!, potentialContentLab = null!, needContentLab = null!;
    private Progress need = null!;
    private UIEndlessList potentialGrid = null!, equipGrid = null!;
    private Button devourBtn = null!;

    /// <summary>
    /// The check for a devourConfig is what lets Draw read it without a test of its own.
    /// </summary>
    protected override bool Takes(EquipInfo piece) =>
        piece.GetQuality() >= GlobalConfig.Instance.equipDevourQuality && piece.devourConfig != null;

    /// <summary>
    /// The choice belongs to one piece, and must not be fed to the next one.
    /// </summary>
    protected override void OnOtherPiece() => chosen.Clear();

    protected override void Draw()
    {
        var (stage, next) = (Piece.devourConfig!, Piece.NextStage);
        var goal = next == null ? LanguageTool.GetText("reach_max_level") : GearTexts.Blessing(next);
        (currLevelLab.Text, nextLevelLab.Text) = (GearTexts.Blessing(stage), goal);
        // At the last stage the piece is compared with itself, so both columns show the same
        // bonuses.
        rows.Show(SmithyPropItem.OfBonuses(stage.BlessingAddBattleProp, (next ?? stage).BlessingAddBattleProp));
        var needed = next?.OptionalEquipNum ?? 0;
        need.Show(Piece.devourProgress, needed);
        // With a progress of 4 out of 10 the text asks for 6 more. At the last stage needed is 0,
        // and the text says that the maximum is reached.
        need.Text = next == null ? goal : LanguageTool.GetText("need_fragment") + (needed - Piece.devourProgress);
        devourBtn.Object.Active = next != null;
        InitPotentialItem(stage, next);
        InitDevourEquipFragment(next);
    }

    private void InitPotentialItem(EquipDevourEntity stage, EquipDevourEntity? next)
    {
        // Null at the last stage; the comparison with coming?.PotentialLevel below then fails for
        // every row, and none is marked as coming.
        var coming = next == null ? null : Gear.GetMaxBlessingEquipDevourEntity(Piece.id, next.PotentialLevel);
        potentialContentLab.Text = coming == null
            ? LanguageTool.GetText("devour_lv_max_tips")
            : LanguageTool.GetText("potential_format", LanguageTool.GetText(coming.PotentialName))
                + GearTexts.Potential(coming, isActive: false);
        nextActiveLab.Text = Gear.IsShowNextActive(Piece.id, stage)
            ? LanguageTool.GetText("next_level_active_foramt", LanguageTool.GetText(stage.PotentialName))
            : "";
        var potentials = Gear.GetAllPotentialByID(Piece.id)?.Values.ToList() ?? [];
        potentialGrid.Show(potentials, (SmithyStarPotentialItem item, EquipDevourEntity row) =>
            item.Init(Piece, row, isComing: row.PotentialLevel == coming?.PotentialLevel));
    }

    private void InitDevourEquipFragment(EquipDevourEntity? next)
    {
        var fragments = next == null ? [] : Bag.GetItem(BagType.EquipFragment).FindAll(fragment => Gear.Costs.Feeds(fragment.id, next));
        // Fragments that were eaten up, or that do not feed the next stage, leave the choice here,
        // so it holds only ids that are on show. At the last stage this empties it.
        chosen.RemoveAll(id => !fragments.Exists(fragment => fragment.id == id));
        equipGrid.Show(fragments, (KnapsackItemCtr icon, ItemBase fragment) =>
        {
            icon.Init(fragment, callback: OnEquipFragmentSelect);
            icon.SetNumLab(GameUtil.GetAmountText(fragment.num));
            icon.Selected = chosen.Contains(fragment.id);
        });
        var isMythic = next?.OptionalEquipQuality.FirstOrDefault() == EquipManager.RedEquipQuality;
        needContentLab.Text = next == null ? LanguageTool.GetText("cur_devour_reach_max_level")
            : fragments.Count == 0 ? LanguageTool.GetText(isMythic ? "devour_need_fragment2" : "devour_need_fragment1")
            : "";
        devourBtn.Grey = chosen.Count == 0;
    }

    private void OnEquipFragmentSelect(KnapsackItemCtr icon)
    {
        // A second click takes the fragment out; chosen once more, it goes to the end and is eaten
        // last.
        if (!chosen.Remove(icon.itemType))
            chosen.Add(icon.itemType);
        InitDevourEquipFragment(Piece.NextStage);
    }

    private void OnDevour()
    {
        if (chosen.Count == 0)
            WeakTipCtrl.CreateTip("choose_no_equip_fragment");
        else
            devourBtn.SendOnce(() => Gear.Devour(Piece, chosen, OnDevourSuccess));
    }

    private void OnDevourSuccess(EquipInfo before, EquipInfo piece)
    {
        PlayEff();
        WeakTipCtrl.CreateTip("devour_success");
        var potential = Gear.GetMaxBlessingEquipDevourEntity(piece.id, piece.devourConfig!.PotentialLevel)!;
        // Both tests are needed: the stage must have risen, and it must be the one that completes
        // its tier. If a tier ends at stage 5, going from 4 to 5 announces the potential, and from
        // 3 to 4 does not.
        if (piece.devourStage > before.devourStage && piece.devourStage == potential.Stage)
            GrowShowTipsCtr.CreateEquipPotentialActive(potential);
    }

    private void OnHelp() => SmithyEquipPotentialCtrl.Create(Piece);
}
