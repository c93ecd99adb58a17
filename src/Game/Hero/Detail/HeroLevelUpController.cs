using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The star page: fragments fill the steps of a star, and a star whose steps are full is raised for nothing.</summary>
public sealed class HeroLevelUpController : HeroPage
{
    private HeroStars stars = null!;
    private Progress[] steps = [];
    private HeroAttribute[] lines = [];
    private KnapsackItemCtr fragItem = null!;
    private Progress debrisNumSlider = null!;
    private Fact disUpStarFrag = null!;
    private Label lockLab = null!;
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
        if (IsAtTop || IsStarNext)
            debrisNumSlider.Text = $"{held:N0}";
        disUpStarFrag.Text = LanguageTool.GetText(IsAtTop ? "hero_level_up_star_full" : "hero_level_up_dis_frag");
        disUpStarFrag.Value = IsAtTop ? "" : $"{star.CostDebrisCount * (Hero.maxStarStep - Hero.starStep)}";
        upGradeBtn.Text = LanguageTool.GetText(IsAtTop || IsStarNext ? "upstage" : "advanced");
        upGradeBtn.Red = Hero.isRedStar();
        upGradeBtn.Grey = !upGradeBtn.Red;
        lockLab.Text = GotoFucManager.Instance.IsLevelFull(WndType.HeroUpStar) ? "" : GotoFucManager.Instance.WhyClosed((int)WndType.HeroUpStar);
    }

    private static float Gain(IEnumerable<AddBattleProp> gains, AttributeType type) => gains.FirstOrDefault(gain => gain.Attr == type)?.Value ?? 0;

    private void DrawAttributes(HeroStarEntity star, HeroStarEntity? next)
    {
        List<(AttributeType Type, bool IsGrowth, float Now, float Raised)> rows = [];
        foreach (var type in GlobalConfig.Instance.heroUpStarShowAttr.Select(number => (AttributeType)number))
        {
            var gain = next == null ? 0
                : IsStarNext ? (Gain(next.AddLevelBattleProp, type) - Gain(star.AddLevelBattleProp, type)) * (Hero.level - 1)
                : Gain(star.AddBattleProp, type);
            rows.Add((type, false, Hero.GetAttrValue(type), Hero.GetAttrValue(type) + gain));
        }
        foreach (var growth in star.AddLevelBattleProp)
            rows.Add((growth.Attr, true, growth.Value, IsStarNext && next != null ? Gain(next.AddLevelBattleProp, growth.Attr) : 0));
        foreach (var (place, line) in lines.Index())
        {
            line.Object.Active = place < rows.Count;
            if (place >= rows.Count)
                continue;
            (line.Type, line.IsGrowth) = (rows[place].Type, rows[place].IsGrowth);
            line.Show(rows[place].Now, rows[place].Raised);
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
