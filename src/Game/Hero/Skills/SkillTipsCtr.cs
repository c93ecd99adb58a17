namespace Sixways.Game.Hero;

/// <summary>What a skill does at one level, and what unlocks it when the hero lacks it.</summary>
public sealed class SkillTipsCtr : HeroSidePanel
{
    private SkillItem skillItem = null!;
    private Label skillName = null!, typeLab = null!, skillEff_text = null!, skillEff = null!, nextLvDesc = null!;
    private AttributeLine level = null!, manaCost = null!, skillPower = null!, baseHurt = null!, skillType = null!;

    /// <param name="heroId">0, or a hero who is not owned, shows the skill by itself.</param>
    public void SetInfo(int heroId, int skillId, int lv)
    {
        var hero = HeroManager.Instance.GetHeroInfoById(heroId);
        skillItem.SetInfo(skillId, isOutType: false, null, hero?.grade ?? -1, heroId);
        skillItem.SetSkillTypeStatus(true);
        skillId = skillItem.skillId;
        var row = SkillManager.Instance.GetSkillLevelConfig(skillId, Math.Max(1, lv)) ?? new();
        var isExclusive = hero?.IsExclusiveSkill(skillId) ?? false;
        skillName.Text = skillItem.Text;
        typeLab.Text = Describe(skillId, hero);
        (level.Value, manaCost.Value) = ($"{row.Level}", $"{row.AngerConsume}");
        (skillPower.Value, baseHurt.Value) = ($"{row.SkillPower}", $"{row.BaseHurtValue}");
        skillType.Value = LanguageTool.GetText($"attack_effect_type_{(int)row.AttackEffectType}");
        skillEff_text.Text = LanguageTool.GetText(isExclusive ? "skill_tips_eff_exclusive" : "skill_tips_eff");
        skillEff.Text = LanguageTool.GetText(row.Desc);
        skillEff_text.Colour = skillEff.Colour = isExclusive ? Palette.Honey : Palette.Sky;
        nextLvDesc.Text = hero?.GetSkillLevel(skillId) < 1 ? LanguageTool.GetText("skill_tips_rank_lock_text", row.UnlockGrade) : "";
    }

    /// <summary>Goes on with what the card shows by now, such as the next hero's skill; without one it closes.</summary>
    public void Follow(Card card, SkillItem shown, HeroInfo hero)
    {
        card.Chosen = IsOpen;
        if (!IsOpen)
            return;
        if (card.Object.Active)
            SetInfo(hero.heroId, shown.skillId, shown.tipsLevel);
        else
            OnClose();
    }

    /// <summary>Where the skill is used and as what, and whether the hero, if one is named, has awakened it.</summary>
    public static string Describe(int skillId, HeroInfo? hero)
    {
        var group = GameUtil.GetSkillType((int?)SkillManager.Instance.GetSkillConfigById(skillId)?.Type ?? 0);
        var kind = SkillItem.KindOf(skillId);
        var text = kind.Contains(group) ? kind : $"{group} · {kind}";
        return hero?.IsHeroSkillAwaken(skillId) == true
            ? $"{text}\n{WidgetUtility.GetTextWithColor(Palette.Good, LanguageTool.GetText("hero_skill_awaken_desc_2"))}"
            : text;
    }
}
