namespace Sixways.Game.Hero;

/// <summary>The grade page: four runes fill a step, a breakthrough leads to the next, and every grade opens a skill and talents.</summary>
public sealed class HeroDetailRankCtrl : HeroPage
{
    /// <summary>The hero has this long to show off before the result covers it.</summary>
    private const float CheerSeconds = 1;

    private Label currGrade = null!, talentTip = null!, skillName = null!;
    private Fact currStage = null!, heroAwaken = null!;
    private HeroHeraldryItem[] heraldrys = [];
    private Button oneKeyInlayBtn = null!, breachBtn = null!;
    private SubTabs togs = null!;
    private Card skillObj = null!;
    private SkillItem skillIcon = null!;
    private UIEndlessList talentGrid = null!;
    private HeroDetailHeraldryCtrl heraldryGo = null!;
    private HeroDetailTalentCtrl talentGo = null!;
    private SkillTipsCtr skillTips = null!;
    private SceneObject dialog = null!;

    /// <summary>The hero and step for which the toggle was chosen; the player's own choice holds as long as these do.</summary>
    private (int HeroId, int Grade, int Step) chosenFor;
    private int pickedSlot, pickedTalent;

    private static HeroManager Heroes => HeroManager.Instance;

    private IReadOnlyList<HeroGradeEntity> Ladder => Heroes.GetGradeLadder(Hero.heroId);

    private bool IsAtTop => Ladder is not [.., var top] || (Hero.grade, Hero.gradeStep).CompareTo((top.Grade, top.Step)) >= 0;

    public override void Draw()
    {
        DrawStep();
        DrawToggles();
        DrawUnlockSkill(Hero.SkillTaughtBy(togs.Index));
        DrawTalents([.. Hero.GetTalents(togs.Index)]);
        dialog.Active |= HeroDetailPanelCtrl.isShowDialog;
        HeroDetailPanelCtrl.isShowDialog = false;
        if (HeroDetailPanelCtrl.isGoToSkill)
            OpenWantedTalent();
    }

    /// <summary>The talent whose level the main quest counts.</summary>
    private void OpenWantedTalent()
    {
        HeroDetailPanelCtrl.isGoToSkill = false;
        var wanted = TaskManager.Instance.GetMainLineConfigOfId(TaskManager.Instance.GetCurMainLineTaskId())?.TaskId switch
        {
            20 => 90001,
            21 => 180001,
            _ => 0,
        };
        var grade = Enumerable.Range(0, Hero.grade)
            .FirstOrDefault(grade => Hero.GetTalents(grade).Any(talent => talent.SkillId == wanted), -1);
        if (grade < 0)
            return;
        togs.Index = grade;
        TalentClickDel(wanted);
        Draw();
    }

    private void DrawStep()
    {
        currGrade.Text = LanguageTool.GetText("grade_num_format", Hero.grade);
        currStage.Value = LanguageTool.GetText("hero_rank_curr_stage_value", Heroes.GetStage(Hero.heroId), Ladder.Count - 1);
        heroAwaken.Value = $"{Hero.awakenValue}";

        // At the top the last runes stay in their slots.
        var step = IsAtTop ? Ladder.At(Ladder.Count - 2) : Heroes.GetHeroGradeConfigByHeroId(Hero.heroId, Hero.grade, Hero.gradeStep);
        foreach (var (index, slot) in heraldrys.Index())
        {
            slot.Show(index, Hero, step, HeraldryClickDel);
            // The rune may have been set without the hand's help.
            if (!slot.canInlay)
                slot.Object.Below<WeakGuidePoint>()?.Object.Active = false;
            slot.Selected = heraldryGo.IsOpen && index == pickedSlot;
            if (slot.Selected)
                heraldryGo.Init(Hero, slot);
        }
        breachBtn.Object.Active = IsAtTop || Hero.IsStepFull;
        (breachBtn.Grey, breachBtn.Red) = (IsAtTop, !IsAtTop);
        breachBtn.Text = LanguageTool.GetText(IsAtTop ? "hero_rank_full" : "hero_rank_breach");
        oneKeyInlayBtn.Object.Active = !breachBtn.Object.Active;
        oneKeyInlayBtn.Red = GotoFucManager.Instance.IsLevelFull(WndType.Rune) && Hero.GetInlays().Count > 0;
        oneKeyInlayBtn.Grey = !oneKeyInlayBtn.Red;
        oneKeyInlayBtn.Kind = breachBtn.Kind = Window.ChiefKind;
    }

    /// <summary>
    /// Toggle g is called after grade g + 1: it shows what passing grade g opens. The last one that has opened talents comes first.
    /// </summary>
    private void DrawToggles()
    {
        var count = Ladder is [.., var top] ? top.Grade : 0;
        while (togs.Tabs.Count < count)
            togs.Add($"{togs.Tabs.Count + 1}");
        if (chosenFor != (Hero.heroId, Hero.grade, Hero.gradeStep))
        {
            chosenFor = (Hero.heroId, Hero.grade, Hero.gradeStep);
            togs.Index = Enumerable.Range(0, Math.Min(Hero.grade, count)).LastOrDefault(grade => Hero.GetTalents(grade).Any());
            talentGrid.ToStart();
        }
        foreach (var (grade, tab) in togs.Tabs.Index())
        {
            List<TalentStudy> open = grade < Hero.grade ? [.. Hero.GetTalents(grade)] : [];
            (tab.Red, tab.MayRise) = (open.Exists(talent => talent.IsRed), open.Exists(talent => talent.IsMaybeUp));
        }
    }

    private void DrawUnlockSkill(int skillId)
    {
        skillObj.Object.Active = SkillManager.Instance.Contains(skillId);
        if (skillObj.Object.Active)
        {
            skillIcon.SetInfo(skillId, isOutType: false, null, Hero.grade, Hero.heroId);
            skillName.Text = skillIcon.Text;
            var isOpen = togs.Index < Hero.grade;
            talentTip.Text = LanguageTool.GetText(
                isOpen ? "hero_talent_upgrade_tip" : "hero_talent_unlock_tip",
                Heroes.GetHeroGradeConfigByHeroId(Hero.heroId, togs.Index + 1, 0)?.Stage);
            talentTip.Colour = isOpen ? Palette.Mist : Palette.Bad;
        }
        skillTips.Follow(skillObj, skillIcon, Hero);
    }

    private void DrawTalents(List<TalentStudy> talents)
    {
        var picked = talentGo.IsOpen ? talents.Find(talent => talent.SkillId == pickedTalent) ?? talents.FirstOrDefault() : null;
        talentGrid.Show(talents, (HeroTalentItem item, TalentStudy talent) => item.Init(talent, talent == picked, TalentClickDel));
        if (picked != null)
            talentGo.Init(picked);
        else if (talentGo.IsOpen)
            Window.PlayBackAnim();
    }

    /// <summary>An open talent makes room for the first one of the grade.</summary>
    private void OnTog()
    {
        pickedTalent = 0;
        talentGrid.ToStart();
        Draw();
    }

    /// <summary>A slot whose rune is unknown stays as it is.</summary>
    private void HeraldryClickDel(HeroHeraldryItem slot)
    {
        if (Heroes.GetHeraldryConfigById(slot.heraldryId) == null)
            return;
        pickedSlot = slot.sort - 1;
        heraldryGo.Open();
    }

    private void TalentClickDel(int skillId)
    {
        pickedTalent = skillId;
        talentGo.Open();
    }

    private void OnSkill() => skillTips.Open();

    private void OnAwakenHelp() => HelpController.Create("help_desc_hero_awkaken");

    /// <summary>Joss has spoken: a hand points at the first empty slot, then at the button that fills it.</summary>
    private void OnTold()
    {
        dialog.Active = false;
        if (Array.Find(heraldrys, slot => slot.canInlay) is { } empty)
            PointAt(empty.Object).action = () => PointAt(heraldryGo.ConfirmButton);
        else
            PointAt(breachBtn.Object);
    }

    private static WeakGuidePoint PointAt(SceneObject target)
    {
        var point = WeakGuidePoint.Create(target, target);
        point.SetArrow(WeakGuidePoint.Glow);
        return point;
    }

    private void OnOneKeyInlay()
    {
        if (GotoFucManager.Instance.IsLevelFull(WndType.Rune, tip: true) && Hero.GetInlays() is [_, ..] inlays)
            oneKeyInlayBtn.SendOnce(() => Heroes.Inlay(Hero, inlays, OnInlaid));
    }

    private void OnInlaid(HeroInfo before, HeroInfo after) => GrowShowTipsCtr.CreateByRunes(before, after);

    private void OnBreach()
    {
        if (!IsAtTop)
            breachBtn.SendOnce(() => Heroes.BreakThrough(Hero, OnBreached));
    }

    private void OnBreached(HeroInfo before, HeroInfo after)
    {
        // He cheers in the middle, with room at his side.
        Window.PlayBackAnim();
        var risen = new HeroInfo(after);
        After(CheerSeconds, () => GrowShowController.CreateByHero(before, risen, GrowShowType.gradeUpLevel));
    }
}
