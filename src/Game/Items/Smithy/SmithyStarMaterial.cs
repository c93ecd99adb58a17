namespace Sixways.Game.Items;

/// <summary>One kind of whetstone: how many are owned and what one is worth. A plus invites getting more when there is none.</summary>
public sealed class SmithyStarMaterial : Widget
{
    private KnapsackItemCtr icon = null!;
    private SceneObject addIcon = null!;
    private Label expValue = null!;

    /// <param name="itemId">0 hides it.</param>
    public void Show(int itemId, Action<KnapsackItemCtr> onClick)
    {
        Object.Active = itemId != 0;
        if (itemId == 0)
            return;
        var owned = KnapsackManager.Instance.GetItemNum(itemId);
        icon.Init(itemId, owned, callback: onClick);
        icon.SetNumLab(GameUtil.GetAmountText(owned), owned, 1);
        icon.Grey = addIcon.Active = owned == 0;
        expValue.Text = $"{LanguageTool.GetText("dialog_star_exp")} +{EquipManager.Instance.Costs.StarExpOf(itemId):N0}";
    }
}
