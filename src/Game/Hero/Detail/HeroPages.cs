namespace Sixways.Game.Hero;

/// <summary>The pages of the hero window, in the order of their tabs.</summary>
public static class HeroPages
{
    /// <summary>The numbers by which jumps name the pages.</summary>
    public const int Attributes = 0, Stars = 1, Grade = 2, Equipment = 3, Fates = 4;

    internal static readonly List<Kind> All =
    [
        new(Attributes, "attribute", "HeroDetailAttribute", _ => false),
        new(Stars, "evaluate", "HeroDetailStar", hero => hero.isRedStar(), WndType.HeroUpStar),
        new(Grade, "military_rank", "HeroDetailRank", hero => hero.IsRedGrade(), WndType.Rune),
        new(Equipment, "equipment", "HeroDetailEquip", hero => hero.isRedEquip()),
        new(Fates, "fate", "HeroDetailFate", hero => hero.IsRedFate()),
    ];

    /// <param name="Function">Without it, the page can only be looked at.</param>
    internal sealed record Kind(int Number, string Caption, string Template, Func<HeroInfo, bool> IsRed, WndType Function = WndType.Hero);
}
