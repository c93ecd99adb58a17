/*
 * Takes pictures of the bag for a stocked account and for a new one. Bag walks the tabs, then
 * opens single items, uses a package, chooses from a box and holds down a button. NewBag shows the
 * refusals: a level too low, too few fragments, too few diamonds. Both use Show, which replaces
 * all open windows with a bag on the wanted page and item, so later clicks in the details meet a
 * known window.
 */
namespace Sixways.Tour;

internal static class ItemsStops
{
    private const string Details = "KnapsackController/details";

    [Stop]
    private static void Bag(TestGame game)
    {
        game.Enter(advanced: true, "give 10010 -9999", "give 10010 37");
        // The first owned piece of 20311 is strengthened by a direct request, before any window is
        // open. It is the piece that "bag-piece" shows later.
        game.Ask(NetProtocol.ON_EQUIP_STRENGTH, new() { ["id"] = EquipManager.Instance.GetEquipUuidOfEquipId(20311, 0), ["count"] = 8 });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Knapsack);
        game.Picture("bag-all");
        // The names are parts of the button paths as well as of the picture names, so each must
        // match an object on the tab rail.
        foreach (var page in (string[])["gear", "gearFragments", "heroFragments", "runes", "other", "artifacts", "artifactFragments", "lifeSouls"])
        {
            game.Player.Click($"KnapsackController/tabs/{page}");
            game.Picture($"bag-{page}");
        }
        Show(game, BagType.Equip, 20311, "bag-piece");
        Show(game, BagType.Other, 61006, "bag-package");
        game.Player.Click($"{Details}/itemTips/useBtn");
        game.AwaitReplies();
        game.Picture("bag-package-opened");
        Show(game, BagType.Other, 62002, "bag-box");
        game.Player.Click($"{Details}/choices/6");
        game.Picture("bag-box-chosen");
        // The button stays down through the settling and the picture, until Release lets it go.
        game.Player.Press("KnapsackController/WndPanel/10010/more");
        game.Settle();
        game.Picture("bag-stamina");
        game.Player.Release();
    }

    [Stop]
    private static void NewBag(TestGame game)
    {
        game.Enter(advanced: false, "give 7003 12", "give 61008 2", "give 25311 4");
        Show(game, BagType.All, 7003, "bag-new");
        Show(game, BagType.All, 61008, "bag-level-too-low");
        // The dialog opens without the bag, by item id. With the 4 fragments granted above, its
        // use button has to lead to the refusal in the picture.
        ItemDialog.Create(25311);
        game.Player.Click("ItemDialog/synthesisTips/useBtn");
        game.Picture("bag-dialog-short");
        // The dialog is closed first, so that the diamond tip below is pictured without it.
        game.Player.Click("ItemDialog/close");
        KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, 5000);
        game.Picture("bag-no-diamonds");
    }

    private static void Show(TestGame game, BagType page, int itemId, string picture)
    {
        // Without this, each bag would open over the windows of the step before.
        UIManager.GetInstance().CloseAllUI(isExceptBasePanel: true, isIncludeActive: true);
        KnapsackController.Create(page, itemId);
        game.Picture(picture);
    }
}
