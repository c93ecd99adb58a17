namespace Sixways.Game.Hero;

/// <summary>The sign of a hero who fights: a golden one for the road, a silver one for the arena alone. Others have none.</summary>
public static class TeamSign
{
    public static string SpriteOf(int heroId) =>
        HeroManager.Instance.IsOnTheRoad(heroId) ? "team_road" : HeroManager.IsInTheArena(heroId) ? "team_arena" : "";

    /// <summary>The sign and its words. Whoever would be stronger on the road than somebody there has an arrow.</summary>
    /// <param name="substitute"><see cref="HeroManager.Substitute"/>.</param>
    public static (string Sprite, string Hint) Of(int heroId, (HeroInfo Hero, HeroInfo Weakest)? substitute) =>
        substitute is var (hero, weakest) && hero.heroId == heroId
            ? ("sign_up", $"{HintFor(weakest)}\n{HintOf(heroId)}".TrimEnd())
            : (SpriteOf(heroId), HintOf(heroId));

    /// <summary>Says whose place he would fill better.</summary>
    public static string HintFor(HeroInfo weakest) =>
        LanguageTool.GetText("hero_better_on_the_road", LanguageTool.GetText(weakest.config.Name));

    /// <summary>In which line-ups the hero stands; empty for none.</summary>
    public static string HintOf(int heroId) => (HeroManager.Instance.IsOnTheRoad(heroId), HeroManager.IsInTheArena(heroId)) switch
    {
        (true, true) => LanguageTool.GetText("hero_fights_both"),
        (true, _) => LanguageTool.GetText("hero_fights_road"),
        (_, true) => LanguageTool.GetText("hero_fights_arena"),
        _ => "",
    };
}
