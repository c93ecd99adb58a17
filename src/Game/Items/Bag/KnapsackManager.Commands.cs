/*
 * Turns the player's wishes into commands for the server. Purchases, boxes and syntheses are first
 * checked against the bag, and a shortage is told instead of sending. Combine picks the synthesis
 * by the item's kind, and the three syntheses share CanMake for recipe and costs.
 */
namespace Sixways.Game.Items;

// What the player does with items. The results come as changes of the bag.
public sealed partial class KnapsackManager
{
    public int StaminaPurchasesLeft => PlayerManager.Instance.GetBuyPpCount() - PlayerInfo.Instance.dailyBuyPpCount;

    /// <summary>Today's next one, in diamonds.</summary>
    private static int StaminaPrice => StaminaPurchase.Price(GlobalConfig.Instance, PlayerInfo.Instance.dailyBuyPpCount);

    public void BuyPp()
    {
        // The daily limit is tested first, so nobody is offered diamonds for a purchase that today
        // no longer allows.
        if (StaminaPurchasesLeft < 1)
            WeakTipCtrl.CreateTip("today_buy_pp_count_no_enough");
        else if (IsItemEnoughWithTip(KnapsackType.Diamond, StaminaPrice))
            new SocketIOCommand(NetProtocol.ON_KNAPSACK_BUY_PP) { ["buyCount"] = 1 }.Send();
    }

    /// <summary>Uses or opens packages.</summary>
    public void KnapsackGet(int itemId, int num) =>
        new SocketIOCommand(NetProtocol.ON_KNAPSACK_GET) { ["type"] = itemId, ["num"] = num }.Send();

    public void OpenBox(int boxId, int num, int rewardId)
    {
        if (IsItemEnoughWithTip(boxId, num))
            new SocketIOCommand(NetProtocol.ON_KNAPSACK_BOX) { ["type"] = boxId, ["num"] = num, ["rewardId"] = rewardId }.Send();
    }

    public void SynthesisByEquip(int fragmentId, int num)
    {
        if (CanMake(Rows.RecipeOf(fragmentId), num, fragmentId))
            new SocketIOCommand(NetProtocol.ON_EQUIP_COMPOUND) { ["debrisId"] = fragmentId, ["num"] = num }.Send();
    }

    /// <param name="combineType"><see cref="ItemRows.FromFragments"/> or <see cref="ItemRows.FromRunes"/>.</param>
    public void SynthesisByRune(int fragmentId, int num, int combineType)
    {
        // A rune's recipe is found by the rune and the way of making it, while equipment and
        // artifacts are found by their fragment.
        var runeId = ResultOf(fragmentId);
        if (!CanMake(Rows.RuneRecipe(runeId, combineType), num, fragmentId))
            return;
        new SocketIOCommand(NetProtocol.ON_HERO_COMPOSE_HERALDRY)
        {
            ["heraldryId"] = runeId,
            ["num"] = num,
            ["combineType"] = combineType,
        }.Send();
    }

    public void SynthesisByArtifact(int fragmentId, int num)
    {
        // The command names the finished artifact, whereas the one for equipment names the
        // fragment.
        if (CanMake(Rows.RecipeOf(fragmentId), num, fragmentId))
            new SocketIOCommand(NetProtocol.ON_ARTIFACT_FRAGMENT_SYNTHESIS) { ["artifactId"] = ResultOf(fragmentId), ["num"] = num }.Send();
    }

    /// <summary>Makes what the fragments or runes go into, with the command for their kind.</summary>
    public void Combine(int itemId, int num)
    {
        // Whatever is neither an equipment nor an artifact fragment goes to the runes; only whole
        // runes use FromRunes.
        var kind = (BagType)GetItemBagType(itemId);
        if (kind == BagType.EquipFragment)
            SynthesisByEquip(itemId, num);
        else if (kind == BagType.ArtifactFragment)
            SynthesisByArtifact(itemId, num);
        else
            SynthesisByRune(itemId, num, kind == BagType.Rune ? ItemRows.FromRunes : ItemRows.FromFragments);
    }

    /// <summary>
    /// The row's SpecialParam is the id of what the fragments make; 0 when the item has no row.
    /// </summary>
    private int ResultOf(int fragmentId) => GetItem_tab(fragmentId)?.SpecialParam ?? 0;

    private bool CanMake(Recipe? recipe, int num, int fragmentId)
    {
        // A missing recipe is only logged, while a shortage gives a toast. At 20 fragments each,
        // making 3 needs 60; with 50 in the bag the toast names 10.
        if (recipe == null)
            WQDebug.Log($"Nothing can be made of item {fragmentId}.");
        return recipe != null && IsNeedItemFull(recipe.Costs, num);
    }
}
