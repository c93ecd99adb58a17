/*
 * Fills the side panel of one talent and sends its study and awakening requests. A page that lists
 * talents calls Init with the picked study on each draw while the panel is open. The other members
 * read that study, so nothing here works before the first Init. Init decides which button shows
 * and leaves the texts of both levels to DrawLevels and the reason for a wait to Obstacle. The
 * button handlers make their own checks before sending, and the callbacks they pass end in Cheer.
 */
namespace Sixways.Game.Hero;

/// <summary>One talent: its present and its next level, and the button that studies or awakens it.</summary>
public sealed class HeroDetailTalentCtrl : HeroSidePanel
{
    private SkillItem icon = null!;
    private Label talentName = null!, typeLab = null!, currDesc = null!, nextDescLab = null!, nextDesc = null!;
    private Label studyLimit = null!, maxLevelTip = null!;
    private Fact curLevelLab = null!;
    private KnapsackItemCtr[] costList = [];
    private PriceButton studyBtn = null!, skillAwakenBtn = null!;
    private Particles effObj = null!;
    /// <summary>
    /// Replaced as a whole by Init; null until then, which the handlers and Hero don't check.
    /// </summary>
    private TalentStudy talent = null!;

    private HeroInfo Hero => talent.Hero;

    public void Init(TalentStudy study)
    {
        talent = study;
        icon.SetInfo(talent.SkillId, isOutType: false, null, -1, Hero.heroId);
        talentName.Text = LanguageTool.GetText(talent.Described.Name);
        if (talent.IsAtTop)
            talentName.Text += " " + WidgetUtility.GetTextWithColor(
                Palette.Good, LanguageTool.GetText(talent.IsAwakened ? "hero_skill_awaken_desc_2" : "hero_skill_awaken_desc_1"));
        curLevelLab.Value = talent.StudiedText;
        typeLab.Text = SkillTipsCtr.Describe(talent.SkillId, null);
        DrawLevels();

        costList.ShowCosts(talent.Next?.CostInfo ?? [], studyBtn);
        // Obstacle reads the next level without a null check, so it is asked only when there is
        // one.
        studyLimit.Text = talent.Next == null ? "" : Obstacle();
        studyBtn.Object.Active = talent.Next != null;
        (studyBtn.Grey, studyBtn.Red) = (!talent.IsRed, talent.IsRed);
        // A talent at its top can still be awakened once; this button then takes over from
        // studying.
        skillAwakenBtn.Object.Active = talent.IsAtTop && !talent.IsAwakened;
        (skillAwakenBtn.Price, skillAwakenBtn.TooDear) = ($"{Hero.awakenValue}/1", Hero.awakenValue < 1);
        // Reads the two states set just above, so it has to follow them: the tip shows only when
        // neither button does.
        maxLevelTip.Object.Active = !studyBtn.Object.Active && !skillAwakenBtn.Object.Active;
        maxLevelTip.Text = LanguageTool.GetText(talent.IsAwakened ? "hero_skill_awaken_desc_2" : "already_learned");
    }

    /// <summary>
    /// The level that the hero has stands above the one that this grade, or the awakening, adds. It is locked until one of this grade is
    /// studied. Neither is numbered: the list counts those of a grade, and so does this panel.
    /// </summary>
    private void DrawLevels()
    {
        // With nothing of this grade studied there is no present level to show, even if
        // talent.Level is above zero; the text then says that it isn't studied.
        var now = talent.Studied == 0 ? null : SkillManager.Instance.GetSkillLevelConfig(talent.SkillId, talent.Level);
        // Next is null when nothing is left to study here; the level after the present one is then
        // looked up, so that an awakening can still be previewed. Null after that means the
        // highest level.
        var next = talent.Next ?? SkillManager.Instance.GetSkillLevelConfig(talent.SkillId, talent.Level + 1);
        currDesc.Text = LanguageTool.GetText(now?.Desc ?? "skill_tips_not_stady");
        // The awakening is tested first, whatever its number. Otherwise a gap decides: at level 4,
        // level 5 is the next one and level 7 a later one.
        nextDescLab.Text = next == null ? "" : LanguageTool.GetText(
            next.UnlockGrade >= HeroGrowth.AwakenedGrade ? "awaken_skill_lab"
            : next.Level > talent.Level + 1 ? "skill_tips_later_desc"
            : "skill_tips_next_desc");
        // Without a present level there is nothing to compare with, since currDesc then holds the
        // words for "not studied"; the next text stays plain.
        nextDesc.Text = next == null ? LanguageTool.GetText("skill_tips_max_stady")
            : now == null ? LanguageTool.GetText(next.Desc)
            : WithGains(currDesc.Text, LanguageTool.GetText(next.Desc));
        currDesc.Colour = nextDesc.Colour = Hero.IsExclusiveSkill(talent.SkillId) ? Palette.Honey : Palette.Sky;
    }

    /// <summary>The later text, with the words that differ in the colour of gain. Texts that are built differently stay plain.</summary>
    private static string WithGains(string before, string after)
    {
        // Words are compared by position: "Deals 10 damage" and "Deals 12 damage" colour only the
        // 12. One word more or less would shift all that follow, hence the check of the lengths.
        var (old, words) = (before.Split(' '), after.Split(' '));
        return old.Length != words.Length
            ? after
            : string.Join(' ', words.Zip(old, (word, was) => word == was ? word : WidgetUtility.GetTextWithColor(Palette.Good, word)));
    }

    /// <summary>What stands before the next level, apart from its price; empty when nothing does.</summary>
    private string Obstacle() =>
        !talent.IsOpen ? LanguageTool.GetText("skill_tips_rank_lock_text", talent.Grade + 1)
        : !GotoFucManager.Instance.IsLevelFull(talent.Function) ? GotoFucManager.Instance.WhyClosed((int)talent.Function)
        : PlayerInfo.Instance.Level < talent.Next!.UnlockLevel ? LanguageTool.GetText("need_level_tip", talent.Next.UnlockLevel)
        : !talent.IsWithinReach ? LanguageTool.GetText("material_not_level_enough", talent.GradeOfNext)
        : "";

    private void OnStudy()
    {
        // Asked with tip: true, so a closed function explains itself and the handler just leaves.
        if (talent.Next is not { } next || !GotoFucManager.Instance.IsLevelFull(talent.Function, tip: true))
            return;
        // The first check that fails gives the one tip that is shown. Cost is checked here but not
        // in Obstacle, where the price list already stands for it.
        if (PlayerInfo.Instance.Level < next.UnlockLevel)
            WeakTipCtrl.CreateTip("grade_level_not_enough");
        else if (!talent.IsOpen)
            WeakTipCtrl.CreateTip("grade_not_enough");
        else if (!KnapsackManager.Instance.IsCostEnough(next.CostInfo, false))
            WeakTipCtrl.CreateTip("material_not_enough");
        else if (!talent.IsWithinReach)
            WeakTipCtrl.Create(LanguageTool.GetText("material_not_level_enough", talent.GradeOfNext));
        else
            studyBtn.SendOnce(() => HeroManager.Instance.Study(Hero, talent.SkillId, OnStudied));
    }

    private void OnClickAwaken()
    {
        // One awakening takes one point, the same limit that marks the price as too dear in Init.
        if (Hero.awakenValue < 1)
            WeakTipCtrl.CreateTip("hero_skill_no_awakenvalue");
        else
            skillAwakenBtn.SendOnce(() => HeroManager.Instance.Awaken(Hero, talent.SkillId, OnAwakened));
    }

    private void OnStudied(HeroInfo before, HeroInfo after) => Cheer("grow_show_study_success");

    private void OnAwakened(HeroInfo before, HeroInfo after) => Cheer("hero_skill_awaken_success");

    private void Cheer(string title)
    {
        // The answer may come after the panel has closed; the effect is then left out, but the
        // popup still appears.
        if (IsOpen)
            effObj.Play();
        // Without attributes the popup is a title alone.
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText(title), attrList: null);
    }
}
