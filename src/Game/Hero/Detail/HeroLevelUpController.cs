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
    private Button upGradeBtn = null!;
    private Particles stepEff = null!;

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
        upGradeBtn.Red = Hero.isRedStar();
        upGradeBtn.Grey = !upGradeBtn.Red;
        lockLab.Text = GotoFucManager.Instance.IsLevelFull(WndType.HeroUpStar)
            ? ""
            : GotoFucManager.Instance.WhyClosed((int)WndType.HeroUpStar);
    }

    private static float Gain(IReadOnlyDictionary<AttributeType, AddBattleProp>? gains, AttributeType type) =>
        gains?.GetValueOrDefault(type)?.Value ?? 0;

    private void DrawAttributes(HeroStarEntity star, HeroStarEntity? next)
    {
        var types = GlobalConfig.Instance.heroUpStarShowAttr.Select(number => (AttributeType)number).ToList();
        float Raised(AttributeType type) => Hero.GetAttrValue(type) + (next == null ? 0
            : IsStarNext ? (Gain(next.AddLevelBattlePropDic, type) - Gain(star.AddLevelBattlePropDic, type)) * (Hero.level - 1)
            : Gain(star.AddBattlePropDic, type));

        attributes.Show(types.Select(type => HeroAttribute.FactOf(type, Hero.GetAttrValue(type), Raised(type))));
        growthLab.Text = LanguageTool.GetText(next == null ? "hero_star_growth_top" : "hero_star_growth");
        growth.Show(star.WholeGrowth.Select(
            now => HeroAttribute.FactOf(now.Attr, now.Value, Gain(next?.AddLevelBattlePropDic, now.Attr), point: 1)));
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
