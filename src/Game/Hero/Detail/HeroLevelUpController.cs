using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The star page: fragments fill the steps of a star, and a star whose steps are full is raised for nothing.</summary>
public sealed class HeroLevelUpController : HeroPage
{
    private HeroStars stars = null!;
    private Progress[] steps = [];
    private Ui.AttributeRows attributes = null!, growth = null!;
    private KnapsackItemCtr fragItem = null!;
    private Progress debrisNumSlider = null!;
    private Fact disUpStarFrag = null!;
    private Label growthLab = null!, lockLab = null!;
    private PriceButton upGradeBtn = null!;
    private Particles stepEff = null!;

    /// <summary>The hero as he was before the press: it fills as many steps as there are fragments for, up to the next star.</summary>
    private HeroInfo? before;

    private bool IsAtTop => Hero.starLevel >= Hero.maxStarLevel;

    private bool IsStarNext => Hero.starStep >= Hero.maxStarStep;

    public override void Draw()
    {
        if (Hero.GetStarConfig() is not { } star)
            return;
        stars.Level = Hero.starLevel;
        foreach (var (place, step) in steps.Index())
            step.Value = IsAtTop || place < Hero.starStep * steps.Length / Hero.maxStarStep ? 1 : 0;
        DrawAttributes(star, HeroManager.Instance.GetHeroStarConfig(Hero.heroId, Hero.starLevel + 1));

        fragItem.Init(Hero.config.DebrisId);
        var held = KnapsackManager.Instance.GetItemNum(Hero.config.DebrisId);
        debrisNumSlider.Show(held, IsAtTop || IsStarNext ? 0 : star.CostDebrisCount);
        debrisNumSlider.Text = IsAtTop || IsStarNext
            ? LanguageTool.GetText("own_num_format", $"{held:N0}")
            : LanguageTool.GetText("hero_star_step_needs", $"{held:N0}", star.CostDebrisCount);
        disUpStarFrag.Text = LanguageTool.GetText(
            IsAtTop ? "hero_level_up_star_full" : IsStarNext ? "hero_star_ready" : "hero_level_up_dis_frag");
        disUpStarFrag.Value = IsAtTop || IsStarNext ? "" : $"{star.CostDebrisCount * (Hero.maxStarStep - Hero.starStep)}";
        upGradeBtn.Text = LanguageTool.GetText(IsAtTop || IsStarNext ? "upstage" : "advanced");
        upGradeBtn.Show(IsAtTop || IsStarNext ? [] : [new() { Type = Hero.config.DebrisId, Num = StepsOf(star) * star.CostDebrisCount }]);
        upGradeBtn.Red = Hero.isRedStar();
        upGradeBtn.Grey = !upGradeBtn.Red;
        lockLab.Text = GotoFucManager.Instance.IsLevelFull(WndType.HeroUpStar)
            ? ""
            : GotoFucManager.Instance.WhyClosed((int)WndType.HeroUpStar);
    }

    private static float Gain(IEnumerable<AddBattleProp> gains, AttributeType type) =>
        gains.FirstOrDefault(gain => gain.Attr == type)?.Value ?? 0;

    /// <summary>One press fills all steps that the bag pays for; when it pays for none, the next one is shown.</summary>
    private int StepsOf(HeroStarEntity star) => Math.Clamp(
        KnapsackManager.Instance.GetItemNum(Hero.config.DebrisId) / Math.Max(1, star.CostDebrisCount), IsStarNext ? 0 : 1,
        Math.Max(0, Hero.maxStarStep - Hero.starStep));

    /// <summary>
    /// What the next press makes of the hero, and below that the whole star. A press that fills the last step raises the star as well; then
    /// it is said what each level brings from there on.
    /// </summary>
    private void DrawAttributes(HeroStarEntity star, HeroStarEntity? next)
    {
        var types = GlobalConfig.Instance.heroUpStarShowAttr.Select(number => (AttributeType)number).ToList();
        var (filled, missing) = (StepsOf(star), Math.Max(0, Hero.maxStarStep - Hero.starStep));
        var isWhole = next == null || (filled >= missing && Hero.isRedStar());
        attributes.Show(types.Select(type => Grown(type, filled, isWhole)));
        if (!isWhole)
        {
            growthLab.Text = LanguageTool.GetText("hero_star_whole", Hero.starLevel + 1);
            growth.Show(types.Select(type => Grown(type, missing, withStar: true)));
            return;
        }
        growthLab.Text = LanguageTool.GetText(next == null ? "hero_star_growth_top" : "hero_star_growth");
        growth.Show(star.AddLevelBattleProp.Select(
            now => HeroAttribute.FactOf(now.Attr, now.Value, Gain(next?.AddLevelBattleProp ?? [], now.Attr), point: 1)));

        AttributeFact Grown(AttributeType type, int steps, bool withStar)
        {
            var levels = withStar && next != null ? Hero.level - 1 : 0;
            var gain = (next == null ? 0 : steps * Gain(star.AddBattleProp, type))
                + levels * (Gain(next?.AddLevelBattleProp ?? [], type) - Gain(star.AddLevelBattleProp, type));
            return HeroAttribute.FactOf(type, Hero.GetAttrValue(type), Hero.GetAttrValue(type) + gain);
        }
    }

    private void OnGetPath() => GetPathTips.Create(Hero.config.DebrisId, true);

    private void OnStageLifting()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.HeroUpStar, tip: true))
            return;
        if (IsAtTop)
            WeakTipCtrl.CreateTip("hero_level_up_star_full");
        else if (Hero.isRedStar())
            Lift(new(Hero));
        else
            OnGetPath();
    }

    private void Lift(HeroInfo from) => upGradeBtn.SendOnce(() =>
    {
        before = from;
        HeroManager.Instance.StarUp(Hero, OnLifted);
    });

    private void OnLifted(HeroInfo last, HeroInfo after)
    {
        if (after.starLevel > last.starLevel)
        {
            GrowShowController.CreateByHero(before!, after, GrowShowType.starUpLevel);
            return;
        }
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("grow_show_up_star_step"), before!, after);
        if (after != Window.mInfo)
            return;
        if (steps.At(after.starStep - 1) is { } filled)
        {
            stepEff.Transform.Position = filled.Transform.Position;
            stepEff.Play();
        }
        if (after.isRedStar() && Object.ActiveInTree)
            Lift(before!);
    }
}
