namespace Sixways.Game.Items;

/// <summary>A piece of gear or an artifact in a list, with its wearer's face. It is filled anew whenever the list reuses it.</summary>
public abstract class EquipRow : Widget
{
    protected Card card = null!;
    protected KnapsackItemCtr icon = null!;
    protected HeroDetarEquipAttr[] attrList = [];

    private Label mName = null!, devourLevelLab = null!;
    private ItemPicture heroIcon = null!;
    private Action<ItemBase>? selectBack;
    private ItemBase piece = null!;

    /// <summary>Leaves the attribute lines empty.</summary>
    protected void Show(ItemBase shown, bool isChosen, bool showsDevourLevel, Action<ItemBase> onClick)
    {
        (piece, selectBack, card.Chosen) = (shown, onClick, isChosen);
        icon.Init(piece);
        icon.HideCollider();
        GameUtil.SetItemNameById(mName, piece.id);
        devourLevelLab.Text = showsDevourLevel && piece is EquipInfo gear ? GearTexts.DevourLevel(gear) : "";
        var wearer = piece.Wearer;
        heroIcon.Object.Active = wearer != null;
        if (wearer != null)
            heroIcon.Show(GameUtil.GetHeroIcon(wearer.heroId), Math.Max(1, wearer.grade));
        foreach (var line in attrList)
            line.Clear();
    }

    protected void OnClick() => selectBack.Call(piece);
}
