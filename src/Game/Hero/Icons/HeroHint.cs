using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>What counts for somebody who chooses among heroes: how strong each is, what he is good at, and his greatest skill.</summary>
public static class HeroHint
{
    public static string OnTheRoad(HeroInfo hero) => Of(hero, GameUtil.GetHeroSpecial(hero.config.Special),
        SkillTypeEnum.TowerBigSkill, SkillTypeEnum.TowerSmallSkill, SkillTypeEnum.TowerNormalAttack);

    public static string BetweenCamps(HeroInfo hero) => Of(hero, GameUtil.GetHeroPosition(hero.config.Position),
        SkillTypeEnum.BattleActiveSkill, SkillTypeEnum.BattleNormalAttack);

    /// <param name="greatest">The kinds of skill to tell of, the greatest first: he may not have learned it yet.</param>
    private static string Of(HeroInfo hero, string traits, params SkillTypeEnum[] greatest)
    {
        var (row, learned) = (hero.config, hero.LearnedSkills.ToList());
        var name = WidgetUtility.GetTextWithColor(Palette.Honey, LanguageTool.GetText(row.Name));
        var shown = greatest.Select(type => learned.FindLast(skill => SkillManager.Instance.TypeOf(skill) == type))
            .OfType<SkillLevelEntity>().FirstOrDefault();
        var hint = LanguageTool.GetText(
            "hero_hint", name, GameUtil.GetHeroOccupationName(row.Type), $"{hero.battleSword:N0}",
            LanguageTool.GetText($"battle_damage_kind_{row.DamageType}"), traits.Replace("/", ", "));
        // The blue ring casts another one first.
        var isGolden = shown is not null && SkillManager.Instance.TypeOf(shown) == SkillTypeEnum.TowerBigSkill;
        return $"{hint}\n{(isGolden ? $"{LanguageTool.GetText("hero_hint_golden")} " : "")}{SkillItem.HintOf(shown)}";
    }
}
