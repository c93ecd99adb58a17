namespace Sixways.Game.Hero;

/// <summary>The sign of a hero who fights: a golden one for the road, a silver one for the arena alone. Others have none.</summary>
public static class TeamSign
{
    public static string SpriteOf(int heroId) =>
        HeroManager.Instance.IsOnTheRoad(heroId) ? "team_road" : HeroManager.IsInTheArena(heroId) ? "team_arena" : "";

    /// <summary>Shows the sign and explains it. Whoever would be stronger on the road than somebody there has an arrow.</summary>
    /// <param name="substitute"><see cref="HeroManager.Substitute"/>.</param>
    public static void Show(int heroId, (HeroInfo Hero, HeroInfo Weakest)? substitute, Sprite sign, HoverTip hint)
    {
        var note = substitute is var (hero, weakest) && hero.heroId == heroId ? NoteOn(hero, weakest) : (TipNote?)null;
        sign.SpriteName = note == null ? SpriteOf(heroId) : "sign_up";
        (hint.Text, hint.Note) = (HintOf(heroId), note);
    }

    /// <summary>Shows whose place he would fill better, and says why.</summary>
    public static TipNote NoteOn(HeroInfo better, HeroInfo weakest) => new(
        GameUtil.GetHeroIcon(weakest.heroId), weakest.grade,
        LanguageTool.GetText("hero_better_on_the_road", LanguageTool.GetText(weakest.config.Name), ReasonFor(better, weakest)));

    /// <summary>In which line-ups the hero stands; empty for none.</summary>
    public static string HintOf(int heroId) => (HeroManager.Instance.IsOnTheRoad(heroId), HeroManager.IsInTheArena(heroId)) switch
    {
        (true, true) => LanguageTool.GetText("hero_fights_both"),
        (true, _) => LanguageTool.GetText("hero_fights_road"),
        (_, true) => LanguageTool.GetText("hero_fights_arena"),
        _ => "",
    };

    private static string ReasonFor(HeroInfo better, HeroInfo weakest)
    {
        var (power, less) = (better.PowerAtHand, weakest.PowerAtHand);
        if (power <= less * HeroManager.LeastLead)
            return LanguageTool.GetText("hero_better_by_class", ClassOf(better), ClassOf(weakest));
        var isAtHand = (power, less) == (better.battleSword, weakest.battleSword);
        return LanguageTool.GetText(isAtHand ? "hero_better_by_power" : "hero_better_by_levels", $"{power:N0}", $"{less:N0}");

        static string ClassOf(HeroInfo hero) => LanguageTool.GetTextOf("hero_types_{0}", (int)hero.config.Type);
    }
}
