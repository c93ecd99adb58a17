using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>
/// The buttons below the hero. One buys a level, the other as many as the bag pays for. Where that is no more than one, it stands alone.
/// </summary>
public sealed class HeroLevelButtons : Component
{
    /// <summary>The guide that leads to these buttons.</summary>
    private const int LevelGuide = 470;

    private PriceButton upgradeBtn = null!, upgradeOneBtn = null!;
    private HeroInfo hero = null!;
    private OneOrMany pair = null!;

    private static HeroManager Heroes => HeroManager.Instance;

    private IReadOnlyList<CostInfo> NextCost => Heroes.GetHeroLevelCostByLevel(hero.level + 1) ?? [];

    /// <summary>He has to wait for his lord, or has come as far as anybody can.</summary>
    private bool IsCapped => hero.level >= Heroes.heroCurrMaxLevel;

    /// <summary>Without a hero there are no buttons.</summary>
    /// <param name="isMain">False while the open page has a golden button of its own.</param>
    /// <param name="isBeside">All levels are bought, and the place of the wide button is taken by what comes next.</param>
    public void Show(HeroInfo? info, bool isMain, bool isBeside)
    {
        Object.Active = info != null;
        if (info == null)
            return;
        hero = info;
        var all = Heroes.GetHeroLevelConfigByMaxLevel(hero.level, out var target);
        upgradeBtn.Show(NextCost);
        upgradeOneBtn.Show(IsCapped ? [] : all.Count > 0 ? all : NextCost);
        upgradeOneBtn.Text = !IsCapped ? LanguageTool.GetText("hero_fast_upgrade", Math.Max(target, hero.level + 1))
            : NextCost.Count > 0 ? LanguageTool.GetText("hero_upgrade_capped", hero.level + 1)
            : LanguageTool.GetText("talent_had_full");
        upgradeOneBtn.Kind = isMain ? ButtonKind.Main : ButtonKind.Plain;
        upgradeBtn.Red = upgradeOneBtn.Red = hero.HeroUpgrade();
        upgradeBtn.Grey = upgradeOneBtn.Grey = !hero.HeroUpgrade();
        pair.Show(isSame: target <= hero.level + 1 && !isBeside);
        upgradeBtn.Text = LanguageTool.GetText(isBeside ? "talent_had_full" : "hero_level_up");
        upgradeOneBtn.Object.Active = !isBeside;
    }

    /// <summary>
    /// Where no level can be bought now, the place in the middle belongs to what can be done next: so one press after the other raises a
    /// team, without a look round.
    /// </summary>
    /// <param name="next">The button for that.</param>
    /// <param name="aside">Where the dead button stands meanwhile.</param>
    public void MakeWayFor(Button next, (float X, int Width) aside)
    {
        next.StandAt(pair.Alone);
        upgradeOneBtn.StandAt(aside);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        pair = new(upgradeBtn, upgradeOneBtn);
    }

    private void OnUpgrade()
    {
        if (CanRise())
            upgradeBtn.SendOnce(() => Heroes.LevelUp(hero, OnRisen));
    }

    private void OnOneUpgrade()
    {
        if (!CanRise())
            return;
        Heroes.GetHeroLevelConfigByMaxLevel(hero.level, out var target);
        upgradeOneBtn.SendOnce(() => Heroes.LevelUp(hero, target, OnRisen));
    }

    /// <summary>Tells the player why not.</summary>
    private bool CanRise()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.HeroUpLevel, tip: true))
            return false;
        if (!IsCapped)
            return GetPathTips.IsEnough(NextCost);
        WeakTipCtrl.CreateTip(hero.level < Heroes.heroMaxLevel ? "one_up_level_out_level" : "hero_level_full");
        return false;
    }

    private void OnRisen(HeroInfo before, HeroInfo after)
    {
        var guides = BaseGuideDataManager.Instance;
        guides.SendGuideTaskFinish(guides.GetTaskDataConfig(LevelGuide));
        GrowShowTipsCtr.CreateByHero(before, after, GrowShowType.heroUpLevel);
        // Whoever has pressed once too often wants no lessons on where to get lessons.
        if (!after.HeroUpgrade())
            Pointer.EndClick();
    }
}
