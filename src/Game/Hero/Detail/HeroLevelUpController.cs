using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>
/// The star page: fragments fill the steps of a star, and a star whose steps are full is raised for nothing. One press goes as far as the
/// fragments last, but no further than the next star, which is a feast of its own.
/// </summary>
public sealed class HeroLevelUpController : HeroPage
{
    private HeroStars stars = null!, starsAhead = null!;
    private Progress[] steps = [];
    private Ui.AttributeRows attributes = null!, growth = null!;
    private KnapsackItemCtr fragItem = null!;
    private Progress debrisNumSlider = null!;
    private Fact disUpStarFrag = null!;
    private Label growthLab = null!, aheadLab = null!, lockLab = null!;
    private SceneObject ahead = null!;
    private PriceButton upGradeBtn = null!;
    private Particles stepEff = null!;

    private bool IsAtTop => Hero.starLevel >= Hero.maxStarLevel;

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
        debrisNumSlider.Show(held, IsAtTop || Hero.IsStarNext ? 0 : star.CostDebrisCount);
        debrisNumSlider.Text = IsAtTop || Hero.IsStarNext
            ? LanguageTool.GetText("own_num_format", $"{held:N0}")
            : LanguageTool.GetText("hero_star_step_needs", $"{held:N0}", star.CostDebrisCount);
        disUpStarFrag.Text = LanguageTool.GetText(
            IsAtTop ? "hero_level_up_star_full" : Hero.IsStarNext ? "hero_star_ready" : "hero_level_up_dis_frag");
        disUpStarFrag.Value = IsAtTop ? ""
            : Hero.IsStarNext ? LanguageTool.GetText("grow_show_power", $"{Hero.PowerTo(Hero.starLevel + 1):N0}")
            : $"{star.CostDebrisCount * (Hero.maxStarStep - Hero.starStep)}";
        upGradeBtn.Text = LanguageTool.GetText(IsAtTop || Hero.IsStarNext ? "upstage" : "advanced");
        upGradeBtn.Show(IsAtTop || Hero.StepsAtOnce == 0
            ? []
            : [new() { Type = Hero.config.DebrisId, Num = star.CostDebrisCount * Hero.StepsAtOnce }]);
        upGradeBtn.Red = Hero.isRedStar();
        upGradeBtn.Grey = !upGradeBtn.Red;
        lockLab.Text = GotoFucManager.Instance.IsLevelFull(WndType.HeroUpStar)
            ? ""
            : GotoFucManager.Instance.WhyClosed((int)WndType.HeroUpStar);
    }

    private static float Gain(IEnumerable<AddBattleProp> gains, AttributeType type) =>
        gains.FirstOrDefault(gain => gain.Attr == type)?.Value ?? 0;

    /// <summary>
    /// What the next press makes of the hero, and below that what the next star beyond it is worth. When only the star itself is left to be
    /// raised, it is said what each level brings from there on.
    /// </summary>
    private void DrawAttributes(HeroStarEntity star, HeroStarEntity? next)
    {
        var types = GlobalConfig.Instance.heroUpStarShowAttr.Select(number => (AttributeType)number).ToList();
        var now = Hero.AttributesAt(Hero.starLevel, Hero.starStep);
        attributes.Show(IsAtTop ? Grown(Hero.starLevel, Hero.starStep)
            : Hero.IsStarNext ? Grown(Hero.starLevel + 1, step: 0)
            : Grown(Hero.starLevel, Hero.starStep + Hero.StepsAtOnce));
        var distant = Hero.starLevel + (Hero.IsStarNext ? 2 : 1);
        ahead.Active = Hero.starStep < Hero.maxStarStep && distant <= Hero.maxStarLevel;
        growthLab.Object.Active = growth.Object.Active = !ahead.Active;
        if (ahead.Active)
        {
            (starsAhead.Level, aheadLab.Text) = (distant, LanguageTool.GetText("hero_star_whole", distant, $"{Hero.PowerTo(distant):N0}"));
            return;
        }
        growthLab.Text = LanguageTool.GetText(next == null ? "hero_star_growth_top" : "hero_star_growth");
        growth.Show(star.WholeGrowth.Select(
            now => HeroAttribute.FactOf(now.Attr, now.Value, Gain(next?.AddLevelBattleProp ?? [], now.Attr), point: 1)));

        IEnumerable<AttributeFact> Grown(int star, int step)
        {
            var then = Hero.AttributesAt(star, step);
            return types.Select(type => HeroAttribute.FactOf(
                type, Hero.GetAttrValue(type), Hero.GetAttrValue(type) + (float)(then[type] - now[type])));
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
            upGradeBtn.SendOnce(() => HeroManager.Instance.StarUp(Hero, OnLifted));
        else
            OnGetPath();
    }

    private void OnLifted(HeroInfo before, HeroInfo after)
    {
        if (after.starLevel > before.starLevel)
        {
            GrowShowController.CreateByHero(before, after, GrowShowType.starUpLevel);
            return;
        }
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("grow_show_up_star_step"), before, after);
        if (after == Window.mInfo && steps.At(after.starStep - 1) is { } filled)
        {
            stepEff.Transform.Position = filled.Transform.Position;
            stepEff.Play();
        }
    }
}
