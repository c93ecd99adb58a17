using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The two buttons below the hero: one level, and as many as the bag pays for.</summary>
public sealed class HeroLevelButtons : Component
{
    /// <summary>The guide that leads to these buttons.</summary>
    private const int LevelGuide = 470;

    private PriceButton upgradeBtn = null!, upgradeOneBtn = null!;
    private HeroInfo hero = null!;

    private static HeroManager Heroes => HeroManager.Instance;

    /// <summary>Without a hero there are no buttons.</summary>
    /// <param name="isMain">False while the open page has a golden button of its own.</param>
    public void Show(HeroInfo? info, bool isMain)
    {
        Object.Active = info != null;
        if (info == null)
            return;
        hero = info;
        var next = Heroes.GetHeroLevelCostByLevel(hero.level + 1) ?? [];
        var all = Heroes.GetHeroLevelConfigByMaxLevel(hero.level, out var target);
        var isReady = hero.HeroUpgrade();
        Draw(upgradeBtn, next, isReady);
        var isCapped = hero.level >= Heroes.heroCurrMaxLevel;
        Draw(upgradeOneBtn, isCapped ? [] : all.Count > 0 ? all : next, isReady);
        (upgradeOneBtn.Kind, upgradeOneBtn.Red) = (isMain ? ButtonKind.Main : ButtonKind.Plain, isReady);
        upgradeOneBtn.Text = next.Count == 0 ? LanguageTool.GetText("talent_had_full")
            : isCapped ? LanguageTool.GetText("hero_upgrade_capped", hero.level + 1)
            : isReady ? LanguageTool.GetText("hero_upgrade_to", target)
            : LanguageTool.GetText("hero_fast_upgrade");
    }

    private static void Draw(PriceButton button, IReadOnlyList<CostInfo> cost, bool isReady)
    {
        button.Grey = !isReady;
        if (cost is [var price, ..])
            button.Show(price.Type, price.Num);
        else
            button.Price = "";
    }

    private void OnUpgrade()
    {
        if (CanRise())
            upgradeBtn.SendOnce(() => Heroes.LevelUp(hero, OnRisen));
    }

    private void OnOneUpgrade()
    {
        Heroes.GetHeroLevelConfigByMaxLevel(hero.level, out var target);
        if (CanRise())
            upgradeOneBtn.SendOnce(() => Heroes.LevelUp(hero, target, OnRisen));
    }

    /// <summary>Tells the player why not.</summary>
    private bool CanRise()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.HeroUpLevel, tip: true))
            return false;
        if (hero.level < Heroes.heroCurrMaxLevel)
            return KnapsackManager.Instance.IsItemEnoughWithTip(Heroes.GetHeroLevelCostByLevel(hero.level + 1) ?? []);
        WeakTipCtrl.CreateTip(hero.level < Heroes.heroMaxLevel ? "one_up_level_out_level" : "hero_level_full");
        return false;
    }

    private void OnRisen(HeroInfo before, HeroInfo after)
    {
        BaseGuideDataManager.Instance.SendGuideTaskFinish(BaseGuideDataManager.Instance.GetTaskDataConfig(LevelGuide));
        GrowShowTipsCtr.CreateByHero(before, after, GrowShowType.heroUpLevel);
    }
}
