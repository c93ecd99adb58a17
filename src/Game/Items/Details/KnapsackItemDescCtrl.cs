/*
 * Covers stacks with no panel of their own, and shows or hides its parts by the bag type.
 * SetRelevant runs from the base class's SetInfo once Row and Owned are set: it lists what a
 * package holds, then ShowFragments draws the progress towards a hero, and ShowWayOn sets up the
 * button that leads elsewhere. Both use buttons end in Use, which checks the level before it
 * sends.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Items;

/// <summary>The details of a plain stack: a package is used here, other things lead to where they are needed.</summary>
public sealed class KnapsackItemDescCtrl : ItemTipsBase
{
    private const int EliteStory = 2;

    private SceneObject package = null!;
    private Label holdsLab = null!;
    private UIEndlessList contents = null!;
    private Button useAllBtn = null!, gotoBtn = null!;
    private Progress fragments = null!;
    private HeroItemCtrl hero = null!;

    protected override void SetRelevant(bool isOtherItem)
    {
        // Anything but a package gets an empty list, which also hides the package part.
        var drops = (BagType)Row.Type == BagType.Package ? Bag.Rows.ContentsOf(Row) : [];
        package.Active = drops.Count > 0;
        holdsLab.Text = LanguageTool.GetText(ItemRows.GivesOne(Row) ? "knapsack_holds_one" : "knapsack_holds");
        contents.Show(drops, (KnapsackItemCtr icon, DropInfo drop) => icon.Init(drop.Type, drop.Min));
        if (isOtherItem)
            contents.ToStart();
        useBtn.Grey = useAllBtn.Grey = !KnapsackManager.CanUse(Row);
        ShowFragments();
        ShowWayOn();
    }

    private static void Goto(WndType function, params int[] values) => GotoFucManager.Instance.GotoFunctionOfId(function, values);

    /// <summary>Who they make, and how many are still missing.</summary>
    private void ShowFragments()
    {
        hero.Object.Active = (BagType)Row.Type == BagType.HeroFragment;
        if (hero.Object.Active)
            hero.Init(Row.SpecialParam);
        // The progress shows only while the hero is not owned and a recipe exists. With 30
        // fragments and a cost of 50 it stands at 30 of 50; the hero's picture stays in either
        // case.
        var recipe = (BagType)Row.Type == BagType.HeroFragment && !IsOwned(Row.SpecialParam) ? Bag.Rows.RecipeOf(Row.Id) : null;
        fragments.Object.Active = recipe != null;
        if (recipe == null)
            return;
        fragments.Show(Owned, recipe.Costs[0].Num);
        fragments.Text = LanguageTool.GetText("knapsack_debris_no_full", Owned, recipe.Costs[0].Num);
    }

    private static bool IsOwned(int heroId) => HeroManager.Instance.IsOwnHero(heroId);

    private void ShowWayOn()
    {
        // Holds a hero's id only for hero fragments; the other arms do not use it.
        var heroId = Row.SpecialParam;
        (string Key, Action Go)? way = ((BagType)Row.Type, Row.Id) switch
        {
            (BagType.HeroFragment, _) when IsOwned(heroId) => ("knapsack_uplv", () => Goto(WndType.Hero, heroId, HeroPages.Stars)),
            (BagType.HeroFragment, _) when Bag.CanCombine(Row.Id) => ("knapsack_call", () => Goto(WndType.Hero)),
            (BagType.HeroFragment, _) => ("knapsack_see_hero", () => CallAltarHeroPreviewCtrl.Create(heroId)),
            (_, KnapsackType.Sweep) => ("knapsack_goto", () => Goto(WndType.Copy, EliteStory)),
            (_, KnapsackType.ChangNameCard) => ("knapsack_use", ChangeNamePanelCtrl.Create),
            _ => null,
        };
        gotoBtn.Object.Active = way != null;
        if (way is not var (key, go))
            return;
        gotoBtn.Text = LanguageTool.GetText(key);
        gotoBtn.SetClick(go);
    }

    private void OnUse() => Use(stepper.Value);

    /// <summary>
    /// Takes the whole stack, past the stepper's limit: with 250 owned and a limit of 100, the
    /// stepper ends at 100 but this asks for 250.
    /// </summary>
    private void OnUseAll() => Use(Owned);

    /// <summary>Both buttons wait for the same command.</summary>
    private void Use(int amount)
    {
        if (CheckLevel())
            useBtn.SendOnce(() => Bag.KnapsackGet(Row.Id, amount));
    }
}
