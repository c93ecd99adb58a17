/*
 * Pairs an id and a count with the item's row, looked up once on creation; without a row, quality
 * and bag type are 0.
 */
namespace Sixways.Game.Items;

/// <summary>A stack of one item.</summary>
public sealed class KnapsackItem : ItemBase
{
    private readonly ItemEntity? row;

    public KnapsackItem(int itemId, int count) => (id, num, row) = (itemId, count, KnapsackManager.Instance.GetItem_tab(itemId));

    public int GetNum() => num;

    public override int GetQuality() => row?.Quality ?? 0;

    public override int GetBagType() => row?.Type ?? 0;

    public override string GetUuid() => "";

    public override int GetUserId() => 0;
}
