/*
 * Shows how far the hero's star has come and raises it. Draw reads everything afresh from the
 * window's hero: bars, attribute rows, fragment count and button. IsAtTop and IsStarNext decide
 * which texts and prices appear. A press goes through OnStageLifting, which either refuses, sends
 * StarUp or leads to the places where fragments are found. StarUp calls OnLifted with the hero
 * before and after, and the two star levels decide which result is shown.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The star page: fragments fill the steps of a star, and a star whose steps are full is raised for nothing.</summary>
public sealed class HeroLevelUpController : HeroPage
{
    private HeroStars stars = null!;
    private Progress[] steps = [];
    private Ui.AttributeRows attributes = null!;
    private KnapsackItemCtr fragItem = null!;
    private Progress debrisNumSlider = null!;
    private Fact disUpStarFrag = null!;
    private Button upGradeBtn = null!;
    private Particles stepEff = null!;

    private bool IsAtTop => Hero.starLevel >= Hero.maxStarLevel;

    private bool IsStarNext => Hero.starStep >= Hero.maxStarStep;

    public override void Draw()
    {
        // Without a configuration for the current star nothing is redrawn, and the page keeps what
        // it showed before.
        if (Hero.GetStarConfig() is not { } star)
            return;
        stars.Level = Hero.starLevel;
        // Scales steps to bars, multiplying first because the division drops fractions: 5 of 10
        // steps on 5 bars give 25 / 10 = 2, so places 0 and 1 are filled. At the top star all bars
        // are full.
        foreach (var (place, step) in steps.Index())
            step.Value = IsAtTop || place < Hero.starStep * steps.Length / Hero.maxStarStep ? 1 : 0;
        DrawAttributes(star, HeroManager.Instance.GetHeroStarConfig(Hero.heroId, Hero.starLevel + 1));

        fragItem.Init(Hero.config.DebrisId);
        // The needed number is 0 once the steps are full, since raising the star itself costs no
        // fragments.
        debrisNumSlider.Show(
            KnapsackManager.Instance.GetItemNum(Hero.config.DebrisId), IsAtTop || IsStarNext ? 0 : star.CostDebrisCount);
        disUpStarFrag.Text = LanguageTool.GetText(IsAtTop ? "hero_level_up_star_full" : "hero_level_up_dis_frag");
        // Fragments for all steps still open in this star, not just the next: at 20 a step with 7
        // of 10 done it reads 60.
        disUpStarFrag.Value = IsAtTop ? "" : $"{star.CostDebrisCount * (Hero.maxStarStep - Hero.starStep)}";
        upGradeBtn.Text = LanguageTool.GetText(IsAtTop || IsStarNext ? "upstage" : "advanced");
        upGradeBtn.Red = Hero.isRedStar();
        upGradeBtn.Grey = !upGradeBtn.Red;
    }

    /// <summary>With the next star in reach, what each level brings is listed too.</summary>
    private void DrawAttributes(HeroStarEntity star, HeroStarEntity? next)
    {
        var types = GlobalConfig.Instance.heroUpStarShowAttr.Select(number => (AttributeType)number);
        // Zip pairs the growth entries by position, so both stars must list their attributes in
        // the same order; entries without a partner are dropped.
        var growth = IsStarNext && next != null ? star.WholeGrowth.Zip(next.WholeGrowth) : [];
        attributes.Show(
        [
            .. types.Select(type => Row(type, Hero.GetAttrValue(type), Hero.GetNextStarValue(type))),
            .. growth.Select(gain => Row(gain.First.Attr, gain.First.Value, gain.Second.Value, point: 1))
                .Select(row => row with { Name = $"{row.Name} {LanguageTool.GetText("grow_up")}" }),
        ]);
    }

    /// <summary>"1,777 → 1,796 (+19)".</summary>
    private static AttributeFact Row(AttributeType type, float now, float raised, int? point = null)
    {
        var fact = HeroAttribute.FactOf(type, now, raised, point);
        // The gain is appended only where there is a next value; otherwise the brackets would
        // stand alone.
        return fact.Next == "" ? fact : fact with { Next = $"{fact.Next} ({AttributeFact.Gain(type, raised - now, point).Value})" };
    }

    private void OnGetPath() => GetPathTips.Create(Hero.config.DebrisId, true);

    private void OnStageLifting()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.HeroUpStar, tip: true))
            return;
        // The top is tested before the red mark, so a finished hero gets the tip and is not sent
        // looking for fragments.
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
        // The reply can come after the window has turned to another hero, whose bars must not
        // sparkle. Steps count from 1 and bars from 0, hence the minus one.
        if (after == Window.mInfo && steps.At(after.starStep - 1) is { } filled)
        {
            stepEff.Transform.Position = filled.Transform.Position;
            stepEff.Play();
        }
    }
}
