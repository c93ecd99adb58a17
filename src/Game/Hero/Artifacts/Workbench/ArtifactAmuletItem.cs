namespace Sixways.Game.Hero;

/// <summary>An amulet in a list, with what it does.</summary>
public sealed class ArtifactAmuletItem : Widget
{
    private Card card = null!;
    private KnapsackItemCtr item = null!;
    private Label itemName = null!, itemDesc = null!;
    private Action<int>? callBack;
    private int amuletId;

    public void Init(ArtifactAmuletEntity amulet, bool isChosen, Action<int> onClick)
    {
        (amuletId, callBack, card.Chosen) = (amulet.Id, onClick, isChosen);
        item.Init(amulet.Id, KnapsackManager.Instance.GetItemNum(amulet.Id));
        item.HideCollider();
        GameUtil.SetItemNameById(itemName, amulet.Id);
        // What it does; the saying below that stays with the item's own tips.
        itemDesc.Text = GameUtil.GetItemDesById(amulet.Id).Split('\n')[0];
    }

    private void OnClickItem() => callBack.Call(amuletId);
}
