using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>
/// The two buttons below the hero. The small one buys a level. The other buys as many as the bag pays for; on the first page it is golden
/// and also does what else needs no choice, as it says, and then offers the same for the next hero: one press for each. When nothing of
/// that is left, it leads to what the player has to choose for this one.
/// </summary>
public sealed class HeroLevelButtons : Component
{
    /// <summary>The guide that leads to these buttons.</summary>
    private const int LevelGuide = 470;

    /// <summary>A second click that came too soon must not raise the next hero.</summary>
    private const float RestSeconds = .6f;

    private PriceButton upgradeBtn = null!, upgradeOneBtn = null!;
    private HeroInfo hero = null!;
    private bool isMain;

    /// <summary>The hero whom the golden button has raised last, and as he was before.</summary>
    private HeroInfo? raised, before;

    /// <summary>The last press was for gear, too. No other spends coins, since none names them.</summary>
    private bool isForGear;

    /// <summary>The hero for whom the golden button stands, when it isn't the one shown.</summary>
    private HeroInfo? next;

    /// <summary>The page to which the golden button leads.</summary>
    private int? choice;

    private static HeroManager Heroes => HeroManager.Instance;

    private HeroDetailPanelCtrl Window => Object.Above<HeroDetailPanelCtrl>()!;

    private bool IsResting => IsPending(Rested);

    /// <summary>Without a hero there are no buttons.</summary>
    /// <param name="isMain">False while the open page has a golden button of its own.</param>
    public void Show(HeroInfo? info, bool isMain)
    {
        Object.Active = info != null;
        if (info == null)
            return;
        (hero, this.isMain) = (info, isMain);
        var cost = Heroes.GetHeroLevelCostByLevel(hero.level + 1) ?? [];
        Draw(upgradeBtn, cost, hero.HeroUpgrade());
        var isDone = hero == raised || hero.IsCapped;
        next = isMain && isDone && !IsResting && !hero.CanBeRaisedAtOnce ? Heroes.FirstToRaiseAtOnce(but: hero) : null;
        choice = isMain && next == null && !IsResting && !hero.CanBeRaisedAtOnce ? HeroPages.NextFor(hero) : null;
        upgradeOneBtn.Kind = isMain ? ButtonKind.Main : ButtonKind.Plain;
        if (next != null)
            DrawRaising(next, LanguageTool.GetText("hero_raise_next", GameUtil.GetHeroName(next.heroId), WordsFor(next)));
        else if (isMain && (hero.HasGearToGain || hero.HasRunesToGain))
            DrawRaising(hero, WordsFor(hero));
        else if (choice is { } page)
            DrawChoice(page);
        else
            DrawLevels(cost);
        // One of the two says why a hero has to wait.
        var isToldHere = hero.IsCapped && upgradeOneBtn.Text != WhyCapped(cost);
        upgradeBtn.Text = isToldHere ? WhyCapped(cost) : LanguageTool.GetText("hero_level_up");
        if (isToldHere)
            upgradeBtn.Show([]);
    }

    private string WhyCapped(IReadOnlyList<CostInfo> cost) =>
        LanguageTool.GetText(cost.Count == 0 ? "talent_had_full" : "hero_upgrade_capped", hero.level + 1);

    private void DrawLevels(IReadOnlyList<CostInfo> cost)
    {
        var (all, isReady) = (Heroes.GetHeroLevelConfigByMaxLevel(hero.level, out var target), hero.HeroUpgrade());
        Draw(upgradeOneBtn, hero.IsCapped ? [] : all.Count > 0 ? all : cost, isReady);
        upgradeOneBtn.Red = isReady;
        upgradeOneBtn.Text = hero.IsCapped ? WhyCapped(cost)
            : isReady ? LanguageTool.GetText("hero_upgrade_to", target)
            : LanguageTool.GetText("hero_fast_upgrade");
    }

    private void DrawChoice(int page)
    {
        Draw(upgradeOneBtn, [], isReady: true);
        var isForRunes = page == HeroPages.Grade && (hero.IsStepFull || hero.GetInlays().Count > 0);
        (upgradeOneBtn.Red, upgradeOneBtn.Text) = (true, LanguageTool.GetText(isForRunes ? "hero_choose_runes" : $"hero_choose_{page}"));
    }

    private void DrawRaising(HeroInfo who, string words)
    {
        Draw(upgradeOneBtn, who.GetPriceOfRaising(), isReady: true);
        (upgradeOneBtn.Red, upgradeOneBtn.Text) = (true, words);
    }

    /// <summary>All that the press will do.</summary>
    private static string WordsFor(HeroInfo who)
    {
        List<string> words = [];
        if (who.HasLevelsToGain)
        {
            Heroes.GetHeroLevelConfigByMaxLevel(who.level, out var target);
            words.Add(LanguageTool.GetText("hero_raise_level", target));
        }
        if (who.HasGearToGain)
            words.Add(LanguageTool.GetText("equipment"));
        if (who.HasRunesToGain)
            words.Add(LanguageTool.GetText("hero_raise_runes"));
        // Alone, "Gear" would read like the way to its page.
        if (who.HasGearToGain && words.Count == 1)
            return LanguageTool.GetText(who.GetGearToGain().Count > 0 ? "hero_equip_one_key_wear" : "hero_equip_one_key_smithystreng");
        return string.Join(", ", words);
    }

    private static void Draw(PriceButton button, IReadOnlyList<CostInfo> cost, bool isReady)
    {
        button.Grey = !isReady;
        button.Show(cost);
    }

    private void OnUpgrade()
    {
        if (CanRise())
            upgradeBtn.SendOnce(() => Heroes.LevelUp(hero, OnRisen));
    }

    private void OnOneUpgrade()
    {
        if (IsResting)
            return;
        if (choice is { } page)
        {
            Window.GoToNext(page);
            return;
        }
        if (next != null)
            Window.ShowOwned(next, HeroPages.Attributes);
        if (isMain && hero.CanBeRaisedAtOnce)
        {
            upgradeOneBtn.SendOnce(() =>
            {
                (before, isForGear) = (new(hero), hero.HasGearToGain);
                GoOn(hero);
            });
        }
        else if (CanRise())
        {
            Heroes.GetHeroLevelConfigByMaxLevel(hero.level, out var target);
            upgradeOneBtn.SendOnce(() => Heroes.LevelUp(hero, target, OnRisen));
        }
    }

    /// <summary>Tells the player why not.</summary>
    private bool CanRise()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.HeroUpLevel, tip: true))
            return false;
        if (!hero.IsCapped)
            return KnapsackManager.Instance.IsItemEnoughWithTip(Heroes.GetHeroLevelCostByLevel(hero.level + 1) ?? []);
        WeakTipCtrl.CreateTip(hero.level < Heroes.heroMaxLevel ? "one_up_level_out_level" : "hero_level_full");
        return false;
    }

    private static void FinishGuide() =>
        BaseGuideDataManager.Instance.SendGuideTaskFinish(BaseGuideDataManager.Instance.GetTaskDataConfig(LevelGuide));

    private void OnRisen(HeroInfo before, HeroInfo after)
    {
        FinishGuide();
        GrowShowTipsCtr.CreateByHero(before, after, GrowShowType.heroUpLevel);
    }

    /// <summary>Sends what comes next for the hero. Each answer leads here again; a refusal ends it.</summary>
    private void GoOn(HeroInfo who) => upgradeOneBtn.SendOnce(() =>
    {
        if (who.HasLevelsToGain)
        {
            Heroes.GetHeroLevelConfigByMaxLevel(who.level, out var target);
            Heroes.LevelUp(who, target, OnLevels);
        }
        else if (who.GetGearToGain() is { Count: > 0 } pieces)
            Heroes.Wear(who, pieces, OnStep);
        else if (isForGear && who.GetStrengthening() is { Count: > 0 } plan)
            Heroes.Strengthen(who, plan, OnStep);
        else if (who.HasRunesToGain && who.IsStepFull)
            Heroes.BreakThrough(who, OnStep);
        else if (who.HasRunesToGain)
            Heroes.Inlay(who, who.GetRunesAtHand(), OnStep);
        else
            Celebrate(who);
    });

    private void OnStep(HeroInfo _, HeroInfo who) => GoOn(who);

    private void OnLevels(HeroInfo _, HeroInfo who)
    {
        FinishGuide();
        GoOn(who);
    }

    /// <summary>One piece of news for all of it, the greatest. None of it has to be clicked away.</summary>
    private void Celebrate(HeroInfo who)
    {
        raised = who;
        After(RestSeconds, Rested);
        if (who.grade > before!.grade && Heroes.GetHeroGradeConfigByHeroId(who.heroId, who.grade - 1, 0) is { UnlockSkillId: > 0 } passed)
            GrowShowTipsCtr.CreateBySkillUnlock(passed.UnlockSkillId);
        else if (who.level > before.level)
            GrowShowTipsCtr.CreateByHero(before, who, GrowShowType.heroUpLevel);
        else
            GrowShowTipsCtr.CreateByAttr(
                LanguageTool.GetText(isForGear ? "grow_show_equip_up_success" : "grow_show_heraldry_inlay"), before, who);
    }

    private void Rested() => Window.Redraw();
}
