namespace Sixways.Game.Items;

/// <summary>Anything that the bag shows: a stack of items, or a single piece with a uuid of its own.</summary>
public abstract class ItemBase
{
    /// <summary>The id of its item row.</summary>
    public int id;

    /// <summary>The count of a stack.</summary>
    public int num;
    public bool isEquip;

    public abstract int GetQuality();

    public abstract int GetBagType();

    public abstract string GetUuid();

    /// <summary>The hero who wears it, or 0.</summary>
    public abstract int GetUserId();
}
