using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>
/// The grade page: four runes fill a step, the last step ends the grade, and every grade opens a skill and talents. It opens on the runes;
/// its other two tabs are the <see cref="TalentViews"/>.
/// </summary>
public sealed class HeroDetailRankCtrl : HeroPage
{
    /// <summary>The hero has this long to show off before the result covers it.</summary>
    private const float CheerSeconds = 1;

    private const int Runes = 0, Road = 1, Duels = 2;

    private Label currGrade = null!, currStage = null!, goal = null!, giftTitle = null!, giftName = null!, giftText = null!;
    private Fact currStep = null!;
    private HeroHeraldryItem[] heraldrys = [];
    private PriceButton oneKeyInlayBtn = null!, breachBtn = null!;
    private SubTabs views = null!;
    private Card gift = null!;
    private SkillItem giftIcon = null!;
    private HeroDetailHeraldryCtrl heraldryGo = null!;
    private SkillTipsCtr skillTips = null!;
    private TalentViews studies = null!;
    private SceneObject dialog = null!, runes = null!;
    private int pickedSlot;

    /// <summary>The talent to learn next, which leads on after the last grade.</summary>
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
        (runes.Active, studies.Object.Active) = (views.Index == Runes, views.Index != Runes);
        next = Hero.NextTalent;
        DrawStep();
        DrawRunes();
        DrawButtons();
        DrawGift();
        if (!runes.Active)
            studies.Draw(Hero, views.Index == Duels);
        DrawViews([.. Hero.OpenTalents.Where(static talent => talent.IsRed)]);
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

    /// <summary>Opens a talent in its view, among the others of its grade.</summary>
    public void Show(TalentStudy talent)
    {
        views.Index = TalentViews.IsForDuels(talent) is { } duels ? duels ? Duels : Road : Math.Max(Road, views.Index);
        studies.Show(talent, views.Index == Duels);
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
            ? GotoFucManager.Instance.OpeningOf(WndType.Rune)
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
        if (unopened != null && Heroes.FirstForRunes(unopened) is { } first && first != Hero)
            goal.Text = LanguageTool.GetText("hero_rank_runes_first", LanguageTool.GetText(first.config.Name));
        if (isOpen && oneKeyInlayBtn is { Grey: true, Object.Active: true })
            goal.Text = LanguageTool.GetText("hero_rank_runes_none", goal.Text);
        oneKeyInlayBtn.Kind = breachBtn.Kind = Window.ChiefKind;
    }

    /// <summary>What the next grade teaches. After the last one, talents lead on.</summary>
    private void DrawGift()
    {
        var skillId = IsAtTop ? next?.SkillId ?? 0 : Hero.SkillTaughtBy(Hero.grade);
        gift.Object.Active = giftTitle.Object.Active = SkillManager.Instance.Contains(skillId);
        if (gift.Object.Active)
        {
            giftIcon.SetInfo(skillId, isOutType: false, null, -1, Hero.heroId);
            giftTitle.Text = LanguageTool.GetText(IsAtTop ? "hero_rank_after_all" : "hero_rank_teaches", Hero.grade + 1);
            giftName.Text = IsAtTop ? TalentViews.TitleOf(next!) : giftIcon.Text;
            giftText.Text = IsAtTop ? next!.GainText : EffectOf(giftIcon);
            gift.Red = IsAtTop && next!.IsRed;
        }
        skillTips.Follow(gift, giftIcon, Hero);
    }

    private void DrawViews(List<TalentStudy> red)
    {
        views[Runes].Red = oneKeyInlayBtn is { Red: true, Object.Active: true } || breachBtn is { Red: true, Object.Active: true };
        views[Road].Red = red.Exists(static talent => TalentViews.IsForDuels(talent) != true);
        views[Duels].Red = red.Exists(static talent => TalentViews.IsForDuels(talent) == true);
    }

    private static string EffectOf(SkillItem icon) => LanguageTool.GetText(
        SkillManager.Instance.GetSkillLevelConfig(icon.skillId, Math.Max(1, icon.tipsLevel))?.Desc ?? "");

    /// <summary>What was open beside another view would have no place there.</summary>
    private void OnView()
    {
        Window.PlayBackAnim();
        Draw();
    }

    private void HeraldryClickDel(HeroHeraldryItem slot)
    {
        pickedSlot = slot.sort - 1;
        heraldryGo.Open();
    }

    private void OnGift()
    {
        if (IsAtTop)
            Show(next!);
        else
            skillTips.Open();
    }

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
