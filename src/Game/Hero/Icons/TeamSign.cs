namespace Sixways.Game.Hero;

/// <summary>The sign of a hero who fights: a golden one for the road, a silver one for the arena alone. Others have none.</summary>
public static class TeamSign
{
    public static string SpriteOf(int heroId) =>
        HeroManager.Instance.IsOnTheRoad(heroId) ? "team_road" : HeroManager.IsInTheArena(heroId) ? "team_arena" : "";

    /// <summary>In which line-ups the hero stands; empty for none.</summary>
    public static string HintOf(int heroId) => (HeroManager.Instance.IsOnTheRoad(heroId), HeroManager.IsInTheArena(heroId)) switch
    {
        (true, true) => LanguageTool.GetText("hero_fights_both"),
        (true, _) => LanguageTool.GetText("hero_fights_road"),
        (_, true) => LanguageTool.GetText("hero_fights_arena"),
        _ => "",
    };
}
