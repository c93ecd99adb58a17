namespace Sixways.Game.Hero;

/// <summary>One of a hero's six slots: the worn piece with its values, or a plus when the bag has something for it.</summary>
public sealed class HeroDetaiEquipItem : Component
{
    /// <summary>What stands pale in an empty slot, from the weapon on.</summary>
    private static readonly string[] SlotSigns = ["item_20211", "item_20224", "item_20231", "item_20241", "item_20251", "item_20261"];

    private Card bg = null!;
    private Sprite slotSign = null!;
    private KnapsackItemCtr itemObj = null!;
    private Label mName = null!, attributes = null!, mDesc = null!, devourLevelLab = null!;
    private SceneObject mAddIcon = null!;
    private Particles equipEff = null!;
    private HoverTip masteryHint = null!;
    private EquipInfo? e_info;
    private Action<int>? euiqpAddBtn;
    private Action<int, string>? lookBtn;
    private int mPos;

    /// <param name="slot">From 1, the weapon.</param>
    public static string SignOf(int slot) => SlotSigns.At(slot - 1) ?? "";

    /// <param name="fun_1">Hears a click on the empty slot.</param>
    /// <param name="fun_2">Hears a click on the worn piece.</param>
    /// <returns>Whether the slot now shows a piece that it did not show before.</returns>
    public bool SetInfo(int heroId, int pos, Action<int>? fun_1, Action<int, string>? fun_2, bool isForSimithy = false)
    {
        (mPos, euiqpAddBtn, lookBtn) = (pos, fun_1, fun_2);
        var (hero, before) = (HeroManager.Instance.GetOwnHero(heroId), GetUUID());
        Refresh(hero?.GetEquipInfoByPos(pos));
        mAddIcon.Active = e_info == null && !isForSimithy && EquipManager.Instance.GetBestEquipByPartType(heroId, pos) != null;
        if (hero != null)
            DrawMastery(hero);
        return e_info != null && e_info.uuid != before;
    }

    /// <summary>Shows a piece without its wearer.</summary>
    public void Refresh(EquipInfo? piece)
    {
        e_info = piece;
        (mAddIcon.Active, mDesc.Text, masteryHint.Text) = (false, "", "");
        slotSign.SpriteName = piece == null ? SignOf(mPos) : "";
        itemObj.HideCollider();
        if (piece == null)
        {
            itemObj.Clear();
            (mName.Text, mName.Colour) = (GameUtil.GetEquipTypeName(mPos), Palette.Mist);
            attributes.Text = devourLevelLab.Text = "";
            return;
        }
        itemObj.Init(piece);
        itemObj.SetRed(piece.isRed);
        GameUtil.SetItemNameById(mName, piece.id);
        var types = piece.config.BaseBattleProp.Concat(piece.starConfig?.ExtraBattleProp ?? []).Select(bonus => bonus.Attr).Distinct();
        var values = types.Where(type => piece.GetAttrDicByType(type) > 0)
            .Select(type => Line(GameUtil.GetAttributeText(type), GearTexts.Value(type, piece.GetAttrDicByType(type), 0)));
        // Weight matters for all pieces together, and stands back.
        attributes.Text = string.Join('\n', values.Append($"{LanguageTool.GetText("equip_weight")} {piece.weight}"));
        devourLevelLab.Text = GearTexts.DevourLevel(piece);
    }

    public string GetUUID() => e_info?.uuid ?? "";

    public int GetEquipId() => e_info?.id ?? 0;

    public void Selected(bool isSelected) => bg.Chosen = isSelected;

    public void PlayEff() => equipEff.Play();

    private static string Line(string caption, string value) => $"{caption} {WidgetUtility.GetTextWithColor(Palette.Ivory, value)}";

    /// <summary>A word says how it stands with the hero's mastery; its name is longer than the slot is wide.</summary>
    private void DrawMastery(HeroInfo hero)
    {
        var material = (int)GameUtil.GetEquipMaterial((int)hero.config.Type, mPos);
        if (hero.GetMasterInfo(material) is not { } mastery)
            return;
        var key = e_info is { isMaster: true } ? "hero_equip_master_enabled"
            : hero.IsMasterStady(material) ? "hero_equip_master_unenabled"
            : "hero_equip_master_unlock";
        mDesc.Text = LanguageTool.GetText(key, mastery.UnlockGrade);
        masteryHint.Text = LanguageTool.GetText($"{key}_hint", LanguageTool.GetText(mastery.Name));
    }

    private void onLookBtn()
    {
        if (e_info == null)
            euiqpAddBtn.Call(mPos);
        else
            lookBtn.Call(mPos, e_info.uuid);
    }
}
