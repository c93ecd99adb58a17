namespace Sixways.Game.Ui;

/// <summary>What a red dot tells of; the later, the sooner the player should go there.</summary>
public enum Urge
{
    /// <summary>Another matter, which this screen only leads to.</summary>
    Aside,

    /// <summary>Something on another page, while this one has something to do too.</summary>
    Elsewhere,

    /// <summary>Another thing of a list, while the chosen one can be raised.</summary>
    Beside,
    Here,
    News,
    Growth,

    /// <summary>What makes the player clearly stronger at once.</summary>
    Strength,

    /// <summary>A reward that lies there until the player takes it, however late.</summary>
    Kept,

    /// <summary>A chance that lapses today.</summary>
    Today,

    /// <summary>A reward that only wants to be taken.</summary>
    Prize,
}

public static class UrgeExtensions
{
    /// <summary>A reward, or what today gives for nothing.</summary>
    public static bool IsFree(this Urge urge) => urge is Urge.Kept or Urge.Today or Urge.Prize;

    /// <summary>What could be raised, which something nearly always can.</summary>
    public static bool IsGrowth(this Urge urge) => urge is Urge.Growth or Urge.Strength;

    /// <summary>Nothing is lost to whoever comes another day.</summary>
    public static bool CanWait(this Urge urge) => urge is Urge.Aside or Urge.News or Urge.Kept || urge.IsGrowth();

    /// <summary>Where the player's heroes, gear and lord get stronger.</summary>
    public static bool Strengthens(this WndType page) => page is WndType.HeroList or WndType.Hero or WndType.Artifact
        or WndType.Smithy or WndType.Suzerain or WndType.Pyx;

    /// <summary>The page is there to raise something.</summary>
    public static bool IsForGrowth(this WndType page) =>
        page.Strengthens() || page is WndType.Knapsack or WndType.StarAtlas or WndType.DaduruCode;
}
