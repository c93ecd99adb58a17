using static BaseEntity.Types;

namespace Sixways.Game.Items;

/// <summary>Anything that the bag shows: a stack of items, or a single piece of gear or artifact with a uuid of its own.</summary>
public abstract class ItemBase
{
    /// <summary>The id of its item row.</summary>
    public int id;

    /// <summary>The count of a stack.</summary>
    public int num;
    public bool isEquip, isArtifact;

    /// <summary>A piece is worn, strengthened and melted by itself.</summary>
    public bool IsPiece => isEquip || isArtifact;

    public HeroInfo? Wearer => HeroManager.Instance.GetOwnHero(GetUserId());

    public abstract int GetQuality();

    public abstract int GetBagType();

    public abstract string GetUuid();

    /// <summary>The hero who wears it, or 0.</summary>
    public abstract int GetUserId();

    /// <summary>How far a piece has been strengthened.</summary>
    public virtual int GetLevel() => 0;

    public virtual int GetStars() => 0;

    /// <summary>Among pieces of one kind, the larger is the better.</summary>
    public virtual int GetWorth() => 0;

    /// <summary>What a piece gives its wearer, as lists tell it.</summary>
    public virtual IReadOnlyList<AddBattleProp> GetAttr() => [];
}
