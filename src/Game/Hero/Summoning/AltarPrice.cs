namespace Sixways.Game.Hero;

/// <summary>What one draw or ten cost at an altar at this moment.</summary>
public readonly record struct AltarPrice(int Item, int Count, bool IsScroll)
{
    public UseItemType UseItem => IsScroll ? UseItemType.Use : UseItemType.NoUse;

    public long Owned => KnapsackManager.Instance.GetItemNum(Item);

    public void ShowOn(PriceButton button) => button.Show(Item, Count, Owned);
}
