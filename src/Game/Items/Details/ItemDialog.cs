namespace Sixways.Game.Items;

/// <summary>The details of one stack as a dialog, for opening or combining it outside the bag.</summary>
public sealed class ItemDialog : UIComponent
{
    private const string PATH = "ItemDialog";

    private ItemDetails details = null!;
    private int itemId;

    public static ItemDialog Create(int itemId)
    {
        var dialog = Create<ItemDialog>(PATH);
        dialog.itemId = itemId;
        dialog.RedrawOn(dialog.SetInfo, KnapsackManager.ChangeOf(itemId));
        dialog.SetInfo();
        return dialog;
    }

    private void SetInfo() => details.Show(new KnapsackItem(itemId, KnapsackManager.Instance.GetItemNum(itemId)));
}
