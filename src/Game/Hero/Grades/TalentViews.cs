using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The talents of the road, or those of duels: the one to learn next, and by their grades all others.</summary>
public sealed class TalentViews : Component
{
    /// <summary>The card of the next talent, with its gap.</summary>
    private const float NextRow = 96;

    private Card nextTalent = null!, skillObj = null!;
    private SkillItem nextIcon = null!, skillIcon = null!;
    private Label nextName = null!, nextGain = null!, nextPrice = null!, skillName = null!, talentTip = null!, useOfAwakening = null!;
    private Fact heroAwaken = null!;
    private SubTabs togs = null!;
    private UIEndlessList talentGrid = null!;
    private SceneObject talents = null!, awakening = null!;
    private SkillTipsCtr skillTips = null!;
    private HeroDetailTalentCtrl talentGo = null!;

    /// <summary>The hero, grade and view for which the toggle was chosen; the player's own choice holds as long as these do.</summary>
    private (HeroInfo Hero, int Grade, bool IsForDuels) chosenFor;
    private HeroInfo hero = null!;
    private TalentStudy? next;
    private bool showsDuels;
    private int pickedTalent;

    public static string TitleOf(TalentStudy next) => LanguageTool.GetText(
        next.CanAwaken ? "hero_next_awakening" : next.IsRed ? "hero_next_talent" : "hero_next_talent_later",
        LanguageTool.GetText(next.Described.Name));

    /// <summary>
    /// A hero's skills of the road and those of duels may have one name, so they don't stand together. Null for what helps in both.
    /// </summary>
    public static bool? IsForDuels(TalentStudy talent) => TypeOf(talent) switch
    {
        <= SkillTypeEnum.TowerTalentSkill => false,
        <= SkillTypeEnum.BattleMonsterSkill => true,
        _ => null,
    };

    public void Draw(HeroInfo info, bool ofDuels)
    {
        (hero, showsDuels) = (info, ofDuels);
        var open = hero.OpenTalents.Where(IsInView).ToList();
        next = hero.NextOf(open);
        DrawNext();
        DrawAwakening(open.Find(static talent => talent.CanAwaken));
        DrawToggles(open);
        DrawUnlockSkill();
        DrawTalents([.. hero.GetTalents(togs.Index).Where(IsInView).OrderBy(TypeOf)]);
    }

    /// <summary>Opens a talent among the others of its grade.</summary>
    public void Show(TalentStudy talent, bool ofDuels)
    {
        (hero, togs.Index) = (talent.Hero, talent.Grade);
        chosenFor = (hero, hero.grade, ofDuels);
        TalentClickDel(talent.SkillId);
    }

    /// <summary>Opens a talent of the present grade where it can be learned, rather than say that it can't be here.</summary>
    public void TalentClickDel(int skillId)
    {
        pickedTalent = skillId;
        FollowTalent();
        talentGo.Open();
    }

    /// <summary>
    /// Turns to the grade where the open talent's next level can be learned. What a later grade will teach is looked at where it stands.
    /// </summary>
    public void FollowTalent()
    {
        if (togs.Index < hero.grade && hero.StudyOf(pickedTalent) is { Next: not null, IsOpen: true } study)
            togs.Index = study.Grade;
    }

    /// <summary>Of fifty talents, the one to learn next, what it gives and what it costs. It stands above its own kind.</summary>
    private void DrawNext()
    {
        nextTalent.Object.Active = next != null;
        talents.Transform.LocalPosition = new(0, nextTalent.Object.Active ? 0 : NextRow, 0);
        if (next == null)
            return;
        nextIcon.SetInfo(next.SkillId, isOutType: false, null, -1, hero.heroId);
        nextName.Text = TitleOf(next);
        (nextGain.Text, nextPrice.Text) = (next.GainText, next.PriceText);
        (nextTalent.Red, nextTalent.Chosen) = (next.IsRed, talentGo.IsOpen && (togs.Index, pickedTalent) == (next.Grade, next.SkillId));
    }

    /// <summary>Nothing is said of points that no talent can take yet: they would look as if they were to be spent.</summary>
    private void DrawAwakening(TalentStudy? ready)
    {
        awakening.Active = ready != null;
        if (ready != null)
            (heroAwaken.Value, useOfAwakening.Text) =
                ($"{hero.awakenValue}", LanguageTool.GetText("hero_awaken_point_now", LanguageTool.GetText(ready.Described.Name)));
    }

    /// <summary>
    /// Toggle g is called after grade g + 1: it shows what passing grade g opens. The one with the level to learn next comes first.
    /// </summary>
    private void DrawToggles(List<TalentStudy> passed)
    {
        var count = HeroManager.Instance.GetGradeLadder(hero.heroId) is [.., var top] ? top.Grade : 0;
        while (togs.Tabs.Count < count)
            togs.Add($"{togs.Tabs.Count + 1}");
        if (chosenFor != (hero, hero.grade, showsDuels))
        {
            chosenFor = (hero, hero.grade, showsDuels);
            togs.Index = (next ?? passed.Find(static talent => talent.IsWithinReach) ?? passed.LastOrDefault())?.Grade ?? 0;
            talentGrid.ToStart();
        }
        foreach (var (grade, tab) in togs.Tabs.Index())
        {
            var open = passed.FindAll(talent => talent.Grade == grade);
            (tab.Red, tab.MayRise) = (open.Exists(static talent => talent.IsRed), open.Exists(static talent => talent.IsMaybeUp));
            tab.Object.GetOrAdd<HoverTip>().Text = tab.MayRise && !tab.Red ? LanguageTool.GetText("hero_talent_missing_hint") : "";
        }
    }

    private void DrawUnlockSkill()
    {
        var skillId = hero.SkillTaughtBy(togs.Index);
        skillObj.Object.Active = SkillManager.Instance.Contains(skillId);
        if (skillObj.Object.Active)
        {
            skillIcon.SetInfo(skillId, isOutType: false, null, hero.grade, hero.heroId);
            skillName.Text = skillIcon.Text;
            var isOpen = togs.Index < hero.grade;
            talentTip.Text = LanguageTool.GetText(isOpen ? "hero_rank_skill_learned" : "skill_tips_rank_lock_text", togs.Index + 1);
            talentTip.Colour = isOpen ? Palette.Mist : Palette.Bad;
        }
        skillTips.Follow(skillObj, skillIcon, hero);
    }

    private void DrawTalents(List<TalentStudy> listed)
    {
        // Another grade or another hero shows what can be learned there.
        if (!listed.Exists(talent => talent.SkillId == pickedTalent))
            pickedTalent = (hero.NextOf(listed) ?? listed.FirstOrDefault())?.SkillId ?? 0;
        var picked = talentGo.IsOpen ? listed.Find(talent => talent.SkillId == pickedTalent) : null;
        talentGrid.Show(
            listed, (HeroTalentItem item, TalentStudy talent) => item.Init(talent, talent == picked, TalentClickDel));
        if (picked != null)
            talentGo.Init(picked);
        else if (talentGo.IsOpen)
            Object.Above<HeroDetailPanelCtrl>()!.PlayBackAnim();
    }

    private bool IsInView(TalentStudy talent) => IsForDuels(talent) is not { } duels || duels == showsDuels;

    private static SkillTypeEnum TypeOf(TalentStudy talent) => SkillManager.Instance.TypeOf(talent.Described);

    private void OnTog()
    {
        pickedTalent = 0;
        talentGrid.ToStart();
        Draw(hero, showsDuels);
    }

    private void OnNextTalent() => Show(next!, showsDuels);

    private void OnSkill() => skillTips.Open();

    private void OnAwakenHelp() => HelpController.Create("help_desc_hero_awkaken");
}
