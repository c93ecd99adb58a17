using static BaseEntity.Types;

namespace Sixways.Game.Items;

// Whether the bag covers a price, and the way to more when it does not.
public sealed partial class KnapsackManager
{
    /// <summary>The shop's page of diamonds.</summary>
    public const int DiamondPage = 1;

    public bool IsItemEnough(int itemId, long need) => GetItemNum(itemId) >= need;

    /// <param name="useTip">A shortage is told; for stamina and diamonds with the way to more.</param>
    public bool IsItemEnoughWithTip(int itemId, long need, bool useTip = true)
    {
        if (IsItemEnough(itemId, need))
            return true;
        if (useTip)
            Refuse(itemId, need);
        return false;
    }

    /// <summary>Only the first entry that is short is told.</summary>
    public bool IsItemEnoughWithTip(IEnumerable<CostInfo> costs, bool useTip = true, int times = 1) =>
        costs.All(cost => IsItemEnoughWithTip(cost.Type, (long)cost.Num * times, useTip));

    /// <param name="offerStamina">When the first entry that is short is stamina, more is offered. Nothing else is told.</param>
    public bool IsCostEnough(IEnumerable<CostInfo> costs, bool offerStamina = false)
    {
        var missing = FirstShort(costs);
        if (offerStamina && missing?.Type == KnapsackType.Power)
            OfferStamina();
        return missing == null;
    }

    /// <summary>Whether the bag covers the price so many times; a toast names what is short.</summary>
    public bool IsNeedItemFull(IEnumerable<CostInfo>? costs, int times)
    {
        var missing = FirstShort(costs ?? [], times);
        if (missing != null)
            TellShortage(missing.Type, (long)missing.Num * times);
        return missing == null;
    }

    /// <summary>The first entry of a price that the bag doesn't cover; null when it covers all.</summary>
    public CostInfo? FirstShort(IEnumerable<CostInfo> costs, int times = 1) =>
        costs.FirstOrDefault(cost => !IsItemEnough(cost.Type, (long)cost.Num * times));

    /// <summary>Whether there are enough of these fragments or runes to make something.</summary>
    public bool CanCombine(int itemId) => Rows.RecipeOf(itemId) is { } recipe && IsCostEnough(recipe.Costs);

    /// <summary>Asks whether to buy stamina at today's next price.</summary>
    public void OfferStamina()
    {
        var settings = GlobalConfig.Instance;
        CostConfirmDlg.Create(
            KnapsackType.Diamond, StaminaPrice, KnapsackType.Power,
            $"{StaminaPurchase.Amount(settings)}", StaminaPurchasesLeft, BuyPp, title: LanguageTool.GetText("buy_pp"));
    }

    public GetPathEntity? GetGetPath(int id) => getPathDict.GetValueOrDefault(id);

    /// <summary>Whether a place that gives the item is open.</summary>
    /// <param name="copyOnly">Asks only the story battles, which lead an item's list.</param>
    public bool IsOpenGetGetPath(int itemId, bool copyOnly) =>
        (GetItem_tab(itemId)?.GetPath ?? []).Select(GetGetPath)
            .TakeWhile(path => path != null && (!copyOnly || path.Function == (int)WndType.Copy))
            .Any(path => GotoFucManager.Instance.IsOpenFull(path!.Function, path.Params, tip: false));

    public bool IsOpenGetGetPath(IEnumerable<CostInfo> costs, bool copyOnly) => costs.Any(cost => IsOpenGetGetPath(cost.Type, copyOnly));

    /// <summary>Open places first, then by their rank and id.</summary>
    public void SortConfigs(List<GetPathEntity> paths, IReadOnlyDictionary<int, bool> isOpen) =>
        paths.StableSort((a, b) => (!isOpen[a.Id], a.Sort, a.Id).CompareTo((!isOpen[b.Id], b.Sort, b.Id)));

    private void TellShortage(int itemId, long need) =>
        WeakTipCtrl.CreateTip("item_not_enough", GameUtil.GetItemNameById(itemId), $"{need - GetItemNum(itemId):N0}");

    private void Refuse(int itemId, long need)
    {
        if (itemId == KnapsackType.Power)
            PowerPublicPanel.OnCreate();
        else if (itemId == KnapsackType.Diamond)
            OfferDiamonds();
        else
            TellShortage(itemId, need);
    }

    private static void OfferDiamonds() => ConfirmDlg.CreateTwo(
        () => GotoFucManager.Instance.GotoMainShop(DiamondPage), null, LanguageTool.GetText("notice"),
        LanguageTool.GetText("diamond_not_engough"), confirm: LanguageTool.GetText("go_pay"));
}
