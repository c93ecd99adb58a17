namespace Sixways.Game.Items;

/// <summary>The counter of one item in a title bar.</summary>
public sealed class ConsumablesCtrl : Stock
{
    public void SetInfo(int itemId) => Item = itemId;
}
