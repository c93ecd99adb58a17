/*
 * Fills a popup that compares a hero before and after a breakthrough. The hero has already risen
 * when Create runs, so the old health and attack must be passed in by the caller, while the new
 * ones are read from the hero. Init works out the old grade from the present one and shows a skill
 * only if a new grade was reached.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>A short result of a breakthrough: the hero before and after, and the skill that a new grade has taught.</summary>
public sealed class GradeUpgradeController : UIComponent
{
    private const string GUI_PATH = "GradeUpgradePanel";

    private HeroItemCtrl heroItem_1 = null!, heroItem_2 = null!;
    private HeroAttribute attri_1 = null!, attri_2 = null!;
    private SceneObject after = null!, skillObj = null!;
    private SkillItem skillIcon = null!;
    private Label skillName = null!, skillDesc = null!;

    /// <summary>The values are those from before the rise.</summary>
    public static GradeUpgradeController Create(int heroId, float maxHp, float attack)
    {
        var popup = Create<GradeUpgradeController>(GUI_PATH);
        // For a hero that is not owned the popup is still returned, but without being filled.
        if (HeroManager.Instance.GetOwnHero(heroId) is { } hero)
            popup.Init(hero, maxHp, attack);
        return popup;
    }

    private void Init(HeroInfo hero, float maxHp, float attack)
    {
        // Step 0 means that a grade has just begun. Grade 3 at step 0 is shown as 2 and 3; grade 3
        // at step 2 shows 3 on both sides.
        var isNewGrade = hero.gradeStep == 0;
        heroItem_1.SetInfo(hero.heroId, 0, isNewGrade ? hero.grade - 1 : hero.grade, 0);
        heroItem_2.SetInfo(hero.heroId, 0, hero.grade, 0);
        after.Active = HeroManager.Instance.GetHeroGradeConfigByHeroId(hero.heroId, hero.grade).Count > 0;
        // With the other side hidden, the first hero moves to the middle.
        if (!after.Active)
            heroItem_1.Transform.LocalPosition = heroItem_1.Transform.LocalPosition with { X = 0 };
        attri_1.Show(maxHp, hero.GetAttrValue(AttributeType.MaxHp));
        attri_2.Show(attack, hero.GetAttrValue(AttributeType.Attack));
        // The skill is listed at step 0 of the grade just left, hence grade - 1. Without an entry
        // the id is 0.
        var skillId = HeroManager.Instance.GetHeroGradeConfigByHeroId(hero.heroId, hero.grade - 1, 0)?.UnlockSkillId ?? 0;
        var skill = isNewGrade ? SkillManager.Instance.GetSkillLevelConfig(skillId, 1) : null;
        skillObj.Active = skill != null;
        if (skill == null)
            return;
        // Has to precede the next line, which takes the skill's name from the icon.
        skillIcon.SetInfo(skillId, isOutType: false, null, -1, 0);
        (skillName.Text, skillDesc.Text) = (skillIcon.Text, LanguageTool.GetText(skill.Desc));
    }
}
