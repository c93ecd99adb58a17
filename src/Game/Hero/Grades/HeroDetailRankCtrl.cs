using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>
/// The grade page: four runes fill a step, the last step ends the grade, and every grade opens a skill and talents. It opens on the runes;
/// talents have views of their own.
/// </summary>
public sealed class HeroDetailRankCtrl : HeroPage
{
    /// <summary>The hero has this long to show off before the result covers it.</summary>
    private const float CheerSeconds = 1;

    /// <summary>The card of the next talent, with its gap.</summary>
    private const float NextRow = 96;

    /// <summary>The views, in the order of their tabs. The last two show talents.</summary>
    private const int Runes = 0, Road = 1, Duels = 2;

    private Label currGrade = null!, currStage = null!, goal = null!, useOfAwakening = null!, nextPrice = null!;
    private Label giftTitle = null!, giftName = null!, giftText = null!, skillName = null!, talentTip = null!;
    private Fact currStep = null!, heroAwaken = null!;
    private HeroHeraldryItem[] heraldrys = [];
    private PriceButton oneKeyInlayBtn = null!, breachBtn = null!;
    private SubTabs views = null!, togs = null!;
    private Card gift = null!, skillObj = null!, nextTalent = null!;
    private SkillItem giftIcon = null!, skillIcon = null!, nextIcon = null!;
    private Label nextName = null!, nextGain = null!;
    private UIEndlessList talentGrid = null!;
    private HeroDetailHeraldryCtrl heraldryGo = null!;
    private HeroDetailTalentCtrl talentGo = null!;
    private SkillTipsCtr skillTips = null!;
    private SceneObject dialog = null!, runes = null!, studies = null!, awakening = null!, talents = null!;

    /// <summary>The hero, grade and view for which the toggle was chosen; the player's own choice holds as long as these do.</summary>
    private (int HeroId, int Grade, int View) chosenFor;
    private int pickedSlot, pickedTalent;
    private TalentStudy? next;

    /// <summary>Shows what the last grade has brought, while the hero still cheers. Whoever presses on sees that first.</summary>
    private Action? news;

    /// <summary>With no rune at hand, what may hold some.</summary>
    private ItemEntity? unopened;

    private static HeroManager Heroes => HeroManager.Instance;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private IReadOnlyList<HeroGradeEntity> Ladder => Heroes.GetGradeLadder(Hero.heroId);

    private bool IsAtTop => Ladder is not [.., var top] || (Hero.grade, Hero.gradeStep).CompareTo((top.Grade, top.Step)) >= 0;

    public override void Draw()
    {
        (runes.Active, studies.Active) = (views.Index == Runes, views.Index != Runes);
        List<TalentStudy> open = [.. Hero.OpenTalents];
        next = Hero.NextOf(runes.Active ? open : open.Where(IsInView));
        DrawStep();
        DrawRunes();
        DrawButtons();
        DrawGift();
        DrawNext();
        DrawAwakening(open.Find(talent => talent.CanAwaken && IsInView(talent)));
        DrawToggles(open);
        DrawUnlockSkill();
        DrawSkillTips();
        DrawTalents([.. Hero.GetTalents(togs.Index).Where(IsInView).OrderBy(TypeOf)]);
        DrawViews(open.FindAll(static talent => talent.IsRed));
        // Whoever has filled a step has understood.
        HeroDetailPanelCtrl.isShowDialog &= !Hero.IsStepFull;
        dialog.Active = HeroDetailPanelCtrl.isShowDialog;
        if (HeroDetailPanelCtrl.isGoToSkill)
            OpenWantedTalent();
    }

    /// <summary>Turns back to the runes from whatever was looked at last.</summary>
    public void ShowRunes()
    {
        if (views.Index == Runes)
            return;
        views.Index = Runes;
        OnView();
    }

    /// <summary>Opens a talent among the others of its grade.</summary>
    public void Show(TalentStudy talent)
    {
        (togs.Index, views.Index) = (talent.Grade, ViewOf(talent) ?? Math.Max(Road, views.Index));
        chosenFor = (Hero.heroId, Hero.grade, views.Index);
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
        if (togs.Index < Hero.grade && Hero.StudyOf(pickedTalent) is { Next: not null, IsOpen: true } study)
            togs.Index = study.Grade;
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
        if (Hero.OpenTalents.FirstOrDefault(talent => talent.SkillId == wanted) is not { } found)
            return;
        Show(found);
        Draw();
    }

    private void DrawStep()
    {
        currGrade.Text = LanguageTool.GetText("grade_num_format", Hero.grade);
        currStage.Text = !GotoFucManager.Instance.IsLevelFull(WndType.Rune)
            ? LanguageTool.GetText("player_level_up_openlevel", GotoFucManager.Instance.GetFunctionConfigOfId((int)WndType.Rune)?.OpenLevel)
            : Heroes.GetStage(Hero.heroId) is > 0 and var stage
                ? LanguageTool.GetText("hero_rank_curr_stage_value", stage, Ladder.Count - 1)
                : "";
        var steps = Heroes.GetHeroGradeConfigByHeroId(Hero.heroId, Hero.grade).Count;
        currStep.Value = $"{Hero.gradeStep + 1}/{steps}";
        currStep.Object.Active = !IsAtTop && steps > 1;
        goal.Text = LanguageTool.GetText(
            IsAtTop ? "hero_rank_goal_none" : Hero.gradeStep + 1 < steps ? "hero_rank_goal_step" : "hero_rank_goal", Hero.grade + 1);
    }

    /// <summary>At the top the last runes stay in their slots.</summary>
    private void DrawRunes()
    {
        var step = IsAtTop ? Ladder.At(Ladder.Count - 2) : Heroes.GetHeroGradeConfigByHeroId(Hero.heroId, Hero.grade, Hero.gradeStep);
        foreach (var (index, slot) in heraldrys.Index())
        {
            slot.Show(index, Hero, step, HeraldryClickDel);
            slot.Selected = heraldryGo.IsOpen && index == pickedSlot;
            if (slot.Selected)
                heraldryGo.Init(Hero, slot);
        }
    }

    /// <summary>
    /// One of the two shows: a full step asks to be passed, any other for runes. Both name what one press brings, or with no rune at hand
    /// what the whole step would.
    /// </summary>
    private void DrawButtons()
    {
        var (isOpen, climb) = (GotoFucManager.Instance.IsLevelFull(WndType.Rune), new GradeClimb(Hero));
        var isAtHand = climb.Moves.Count > 0;
        var gain = LanguageTool.GetText("grow_show_power", $"{Hero.GainOf(isAtHand ? climb : new(Hero, isStepGiven: true)):N0}");
        var rise = climb.Grade > Hero.grade ? LanguageTool.GetText("hero_rank_rise", climb.Grade) : null;
        breachBtn.Object.Active = IsAtTop || Hero.IsStepFull;
        (breachBtn.Grey, breachBtn.Red) = (IsAtTop, !IsAtTop);
        breachBtn.Text = rise ?? LanguageTool.GetText(IsAtTop ? "hero_rank_full" : "hero_rank_breach");
        breachBtn.Price = IsAtTop ? "" : gain;
        oneKeyInlayBtn.Object.Active = !breachBtn.Object.Active;
        oneKeyInlayBtn.Red = isOpen && isAtHand;
        unopened = isOpen && !oneKeyInlayBtn.Red ? Hero.GetUnopenedRunes() : null;
        oneKeyInlayBtn.Grey = !oneKeyInlayBtn.Red && unopened == null;
        oneKeyInlayBtn.Text = unopened == null
            ? rise ?? LanguageTool.GetText("hero_rank_one_key_inlay")
            : LanguageTool.GetText("hero_rank_open", LanguageTool.GetText(unopened.Name));
        oneKeyInlayBtn.Price = isOpen && unopened == null ? gain : "";
        oneKeyInlayBtn.Kind = breachBtn.Kind = Window.ChiefKind;
    }

    /// <summary>What the next grade teaches. After the last one, talents lead on.</summary>
    private void DrawGift()
    {
        var skillId = IsAtTop ? next?.SkillId ?? 0 : SkillOf(Hero.grade);
        gift.Object.Active = giftTitle.Object.Active = SkillManager.Instance.Contains(skillId);
        if (!gift.Object.Active)
            return;
        giftIcon.SetInfo(skillId, isOutType: false, null, -1, Hero.heroId);
        giftTitle.Text = LanguageTool.GetText(IsAtTop ? "hero_rank_after_all" : "hero_rank_teaches", Hero.grade + 1);
        giftName.Text = IsAtTop ? TitleOf(next!) : giftIcon.Text;
        giftText.Text = IsAtTop ? next!.GainText : EffectOf(giftIcon);
        (gift.Red, gift.Chosen) = (IsAtTop && next!.IsRed, skillTips.IsOpen);
    }

    /// <summary>Of fifty talents, the one to learn next, what it gives and what it costs. It stands above its own kind.</summary>
    private void DrawNext()
    {
        nextTalent.Object.Active = next != null;
        talents.Transform.LocalPosition = new(0, nextTalent.Object.Active ? 0 : NextRow, 0);
        if (next == null)
            return;
        nextIcon.SetInfo(next.SkillId, isOutType: false, null, -1, Hero.heroId);
        nextName.Text = TitleOf(next);
        (nextGain.Text, nextPrice.Text) = (next.GainText, next.PriceText);
        (nextTalent.Red, nextTalent.Chosen) = (next.IsRed, talentGo.IsOpen && (togs.Index, pickedTalent) == (next.Grade, next.SkillId));
    }

    private static string TitleOf(TalentStudy next) => LanguageTool.GetText(
        next.CanAwaken ? "hero_next_awakening" : next.IsRed ? "hero_next_talent" : "hero_next_talent_later",
        LanguageTool.GetText(next.Described.Name));

    /// <summary>Nothing is said of points that no talent can take yet: they would look as if they were to be spent.</summary>
    private void DrawAwakening(TalentStudy? ready)
    {
        awakening.Active = ready != null;
        if (ready != null)
            (heroAwaken.Value, useOfAwakening.Text) =
                ($"{Hero.awakenValue}", LanguageTool.GetText("hero_awaken_point_now", LanguageTool.GetText(ready.Described.Name)));
    }

    /// <summary>
    /// Toggle g is called after grade g + 1: it shows what passing grade g opens. The one with the level to learn next comes first.
    /// </summary>
    private void DrawToggles(List<TalentStudy> passed)
    {
        var count = Ladder is [.., var top] ? top.Grade : 0;
        while (togs.Tabs.Count < count)
            togs.Add($"{togs.Tabs.Count + 1}");
        passed = passed.FindAll(IsInView);
        if (chosenFor != (Hero.heroId, Hero.grade, views.Index))
        {
            chosenFor = (Hero.heroId, Hero.grade, views.Index);
            togs.Index = (next ?? passed.Find(static talent => talent.IsWithinReach) ?? passed.LastOrDefault())?.Grade ?? 0;
            talentGrid.ToStart();
        }
        foreach (var (grade, tab) in togs.Tabs.Index())
        {
            var open = passed.FindAll(talent => talent.Grade == grade);
            (tab.Red, tab.MayRise) = (open.Exists(talent => talent.IsRed), open.Exists(talent => talent.IsMaybeUp));
            tab.Object.GetOrAdd<HoverTip>().Text = tab.MayRise && !tab.Red ? LanguageTool.GetText("hero_talent_missing_hint") : "";
        }
    }

    private void DrawUnlockSkill()
    {
        var skillId = SkillOf(togs.Index);
        skillObj.Object.Active = SkillManager.Instance.Contains(skillId);
        if (!skillObj.Object.Active)
            return;
        skillIcon.SetInfo(skillId, isOutType: false, null, Hero.grade, Hero.heroId);
        skillName.Text = skillIcon.Text;
        var isOpen = togs.Index < Hero.grade;
        talentTip.Text = LanguageTool.GetText(isOpen ? "hero_rank_skill_learned" : "skill_tips_rank_lock_text", togs.Index + 1);
        talentTip.Colour = isOpen ? Palette.Mist : Palette.Bad;
        skillObj.Chosen = skillTips.IsOpen;
    }

    private void DrawSkillTips()
    {
        if (!skillTips.IsOpen)
            return;
        var (card, icon) = runes.Active ? (gift, giftIcon) : (skillObj, skillIcon);
        if (card.Object.Active)
            skillTips.SetInfo(Hero.heroId, icon.skillId, icon.tipsLevel);
        else
            Window.PlayBackAnim();
    }

    private void DrawViews(List<TalentStudy> red)
    {
        views[Runes].Red = oneKeyInlayBtn is { Red: true, Object.Active: true } || breachBtn is { Red: true, Object.Active: true };
        views[Road].Red = red.Exists(static talent => ViewOf(talent) != Duels);
        views[Duels].Red = red.Exists(static talent => ViewOf(talent) == Duels);
    }

    private void DrawTalents(List<TalentStudy> talents)
    {
        // Another grade or another hero shows what can be learned there.
        if (!talents.Exists(talent => talent.SkillId == pickedTalent))
            pickedTalent = (Hero.NextOf(talents) ?? talents.FirstOrDefault())?.SkillId ?? 0;
        var picked = talentGo.IsOpen ? talents.Find(talent => talent.SkillId == pickedTalent) : null;
        talentGrid.Show(
            talents, (HeroTalentItem item, TalentStudy talent) => item.Init(talent, talent == picked, TalentClickDel));
        if (picked != null)
            talentGo.Init(picked);
        else if (talentGo.IsOpen)
            Window.PlayBackAnim();
    }

    /// <summary>
    /// A hero's skills of the road and those of duels may have one name, so they don't stand together. Null for what helps in both.
    /// </summary>
    private static int? ViewOf(TalentStudy talent) => TypeOf(talent) switch
    {
        <= SkillTypeEnum.TowerTalentSkill => Road,
        <= SkillTypeEnum.BattleMonsterSkill => Duels,
        _ => null,
    };

    private bool IsInView(TalentStudy talent) => ViewOf(talent) is not { } view || view == Math.Max(Road, views.Index);

    private static SkillTypeEnum TypeOf(TalentStudy talent) => SkillManager.Instance.TypeOf(talent.Described);

    /// <summary>The skill that passing a grade teaches.</summary>
    private int SkillOf(int grade) => Heroes.GetHeroGradeConfigByHeroId(Hero.heroId, grade, 0)?.UnlockSkillId ?? 0;

    private static string EffectOf(SkillItem icon) => Glossary.Mark(LanguageTool.GetText(
        SkillManager.Instance.GetSkillLevelConfig(icon.skillId, Math.Max(1, icon.tipsLevel))?.Desc ?? ""));

    /// <summary>What was open beside another view would have no place there.</summary>
    private void OnView()
    {
        Window.PlayBackAnim();
        OnTog();
    }

    private void OnTog()
    {
        pickedTalent = 0;
        talentGrid.ToStart();
        Draw();
    }

    private void HeraldryClickDel(HeroHeraldryItem slot)
    {
        pickedSlot = slot.sort - 1;
        heraldryGo.Open();
    }

    private void OnNextTalent() => Show(next!);

    private void OnSkill() => skillTips.Open();

    private void OnGift()
    {
        if (IsAtTop)
            Show(next!);
        else
            skillTips.Open();
    }

    private void OnAwakenHelp() => HelpController.Create("help_desc_hero_awkaken");

    /// <summary>With nothing to inlay or to open, the first empty slot opens and says where its rune is found.</summary>
    private void OnOneKeyInlay()
    {
        if (TellNews() || !GotoFucManager.Instance.IsLevelFull(WndType.Rune, tip: true))
            return;
        if (Hero.GetInlays().Count > 0)
            oneKeyInlayBtn.SendOnce(() => Heroes.GradeUp(Hero, OnRisen));
        else if (unopened != null)
            oneKeyInlayBtn.SendOnce(() => Bag.KnapsackGet(unopened.Id, Bag.GetItemNum(unopened.Id)));
        else if (Array.Find(heraldrys, slot => slot.canInlay && slot.heraldryId != 0) is { } empty)
            HeraldryClickDel(empty);
    }

    private void OnBreach()
    {
        if (!TellNews() && !IsAtTop)
            breachBtn.SendOnce(() => Heroes.GradeUp(Hero, OnRisen));
    }

    private void OnRisen(HeroInfo before, HeroInfo after)
    {
        if ((after.grade, after.gradeStep) == (before.grade, before.gradeStep))
        {
            GrowShowTipsCtr.CreateByRunes(before, after);
            return;
        }
        HeroDetailPanelCtrl.isShowDialog = false;
        // He cheers in the middle, with room at his side.
        Window.PlayBackAnim();
        var risen = new HeroInfo(after);
        news = risen.grade > before.grade
            ? Window.OrWhenClosed(() => GrowShowController.CreateByHero(before, risen, GrowShowType.gradeUpLevel))
            : TellStep;
        After(CheerSeconds, () => TellNews());

        // Beside another hero, the figures would be taken for theirs.
        void TellStep()
        {
            if (Window.IsInSight(after))
                GrowStepCtr.Create(before, risen);
        }
    }

    private bool TellNews()
    {
        var told = news;
        news = null;
        told.Call();
        return told is not null;
    }
}
