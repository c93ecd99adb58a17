using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The buttons below the hero. One buys a level, the other as many as the bag pays for.</summary>
public sealed class HeroLevelButtons : Component
{
    /// <summary>The guide that leads to these buttons, in the second wave of this level.</summary>
    private const int LevelGuide = 470, GuidedLevel = 1103;

    private PriceButton upgradeBtn = null!, upgradeOneBtn = null!;
    private HeroInfo hero = null!;

    private static HeroManager Heroes => HeroManager.Instance;

    private IReadOnlyList<CostInfo> NextCost => Heroes.GetHeroLevelCostByLevel(hero.level + 1) ?? [];

    /// <summary>Without a hero there are no buttons.</summary>
    /// <param name="isMain">False while the open page has a golden button of its own.</param>
    public void Show(HeroInfo? info, bool isMain)
    {
        Object.Active = info != null;
        if (info == null)
            return;
        hero = info;
        var all = Heroes.GetHeroLevelConfigByMaxLevel(hero.level, out var target);
        upgradeBtn.Show(NextCost);
        upgradeOneBtn.Show(all.Count > 0 ? all : NextCost);
        upgradeOneBtn.Text = NextCost.Count == 0
            ? LanguageTool.GetText("talent_had_full")
            : LanguageTool.GetText("hero_fast_upgrade", Math.Max(target, hero.level + 1));
        upgradeOneBtn.Kind = isMain ? ButtonKind.Main : ButtonKind.Plain;
        upgradeBtn.Red = upgradeOneBtn.Red = hero.HeroUpgrade();
        upgradeBtn.Grey = upgradeOneBtn.Grey = !hero.HeroUpgrade();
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
        upgradeOneBtn.SendOnce(() =>
        {
            EndGuide();
            Heroes.LevelUp(hero, target, OnRisen);
        });
    }

    /// <summary>Tells the player why not.</summary>
    private bool CanRise()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.HeroUpLevel, tip: true))
            return false;
        if (hero.level < Heroes.heroCurrMaxLevel)
            return KnapsackManager.Instance.IsItemEnoughWithTip(NextCost);
        WeakTipCtrl.CreateTip(hero.level < Heroes.heroMaxLevel ? "one_up_level_out_level" : "hero_level_full");
        return false;
    }

    /// <summary>Whoever presses here at the guide's moment needs it no more.</summary>
    private static void EndGuide()
    {
        var (guides, story) = (BaseGuideDataManager.Instance, StoryManager.Instance);
        if (!GuideManager.Instance.IsGuide() || guides.GetTaskDataConfig(LevelGuide) == null
            || !story.IsPass(GuidedLevel, 1) || story.IsPass(GuidedLevel, 2))
            return;
        guides.MarkEnd(LevelGuide);
        new SocketIOCommand(NetProtocol.GUIDE_END)
        {
            BlockType = BlockType.NoBlock,
            ["guideId"] = LevelGuide,
            ["guideIsEnd"] = 1,
        }.Send();
    }

    private void OnRisen(HeroInfo before, HeroInfo after) =>
        GrowShowTipsCtr.CreateByHero(before, after, GrowShowType.heroUpLevel);
}
