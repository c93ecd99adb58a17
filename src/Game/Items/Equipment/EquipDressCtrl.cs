/*
 * Lets the player pick a piece for one slot of a hero and wear it. UpdateInfo sorts the
 * candidates, keeps or renews the choice, and draws the rows; OnChoose moves the choice, and
 * OnWear checks it and sends it. With no candidates the wear button gives way to the one that
 * tells where to get gear.
 */
namespace Sixways.Game.Items;

/// <summary>The pieces that a hero could put into one slot, those of other heroes included.</summary>
public sealed class EquipDressCtrl : HeroSidePanel
{
    private Label wndTitleLab = null!;
    private EmptyState none = null!;
    private UIEndlessList endlessList = null!;
    private Button sureBtn = null!, getPathBtn = null!;
    private HeroInfo mInfo = null!;
    private int curEquipType;
    private EquipInfo? chosen;

    /// <summary>The choice lasts while hero and slot stay the same and the piece is still listed.</summary>
    public void UpdateInfo(HeroInfo hero, int partType)
    {
        if (hero != mInfo || partType != curEquipType)
        {
            chosen = null;
            endlessList.ToStart();
        }
        (mInfo, curEquipType) = (hero, partType);
        wndTitleLab.Text = LanguageTool.GetText("equip_dress_panel_title", GameUtil.GetEquipTypeName(partType));
        none.Picture = HeroDetaiEquipItem.SignOf(partType);
        // True sorts after false, hence the descending first key: red pieces and those of a
        // material the hero has mastered lead. Within each group, pieces that nobody wears precede
        // worn ones, and worn ones follow the rank of their wearer. Quality, id and power settle
        // the rest. So an unworn piece without mastery still comes after a mastered one on another
        // hero.
        List<EquipInfo> pieces =
        [
            .. EquipManager.Instance.GetEquipInfoListOfPartType(partType, hero.heroId)
                .OrderByDescending(piece => piece.config.Quality == EquipManager.RedEquipQuality || hero.IsMaster(piece.config.Material))
                .ThenBy(piece => piece.userId > 0)
                .ThenByDescending(RankOfWearer)
                .ThenByDescending(piece => (piece.GetQuality(), piece.id, piece.swordVal)),
        ];
        // Falls back to the best candidate, or to null when the list is empty.
        if (chosen == null || !pieces.Contains(chosen))
            chosen = pieces.FirstOrDefault();
        endlessList.Show(pieces, (EquipDressItemCtrl row, EquipInfo piece) =>
            row.SetInfo(hero, piece, isChosen: piece == chosen, OnChoose));
        (sureBtn.Object.Active, getPathBtn.Object.Active) = (chosen != null, chosen == null);
    }

    /// <summary>
    /// Makes the next UpdateInfo see another slot, so a reopened panel drops the old choice and
    /// starts at the top.
    /// </summary>
    protected override void OnDeactivated() => curEquipType = 0;

    /// <summary>
    /// Compared from left to right, battleSword first. Pieces without a wearer all get zeros and so
    /// tie, which leaves them to the next sort key.
    /// </summary>
    private static (int, int, int, int, int, int) RankOfWearer(EquipInfo piece) => piece.Wearer is { } hero
        ? (hero.battleSword, (int)hero.config.Quality, hero.level, hero.starLevel, hero.grade, hero.heroId)
        : default;

    private void OnChoose(ItemBase piece)
    {
        chosen = (EquipInfo)piece;
        // The row callback reads the chosen field anew, so a redraw moves the mark without sorting
        // again.
        endlessList.UpdateItem();
    }

    private void OnWear()
    {
        if (chosen == null)
            WeakTipCtrl.CreateTip("no_selected_equipment");
        else if (!mInfo.CanCarry(chosen))
            WeakTipCtrl.CreateTip("equip_weight_out");
        else
            sureBtn.SendOnce(() => Wear(mInfo, chosen));
    }

    private static void Wear(HeroInfo hero, EquipInfo piece)
    {
        // Taken before the request, so that the reply can set the old state against the hero as it
        // is then.
        var before = new HeroInfo(hero);
        EquipManager.Instance.WearEquip(hero.heroId, piece.uuid, _ => HeroDetailEquipCtrl.ShowNewGear(before, hero));
    }

    private void OnGetPath() =>
        GetPathTipsOther.Create(LanguageTool.GetText("get_path_by_equip_text"), GlobalConfig.Instance.getPathByEquip);
}
