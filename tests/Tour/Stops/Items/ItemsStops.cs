/*
 * Walks the bag, its item details and the item icon through set states and takes a named picture
 * of each. Every stop begins its own session: Bag and NewBag enter with commands that stock the
 * account, while Icons needs no account and builds its page by hand. Show is the shared way to one
 * item: it clears the windows, opens the bag on a page with that item and takes the picture.
 * Clicks under Details act on whatever the latest Show opened, so the calls cannot be reordered
 * freely.
 */
namespace Sixways.Tour;

internal static class ItemsStops
{
    private const string Details = "KnapsackController/details";

    [Stop]
    private static void Bag(TestGame game)
    {
        // The commands run in order, the negative grant before the 37; the other way round the 37
        // would be taken away as well.
        game.Enter(advanced: true, "give 10010 -9999", "give 10010 37");
        // Index 0 picks the first owned piece of 20311, so the account must hold one. The request
        // goes straight to the server before the bag opens, and "bag-piece" below then shows that
        // piece strengthened.
        game.Ask(NetProtocol.ON_EQUIP_STRENGTH, new() { ["id"] = EquipManager.Instance.GetEquipUuidOfEquipId(20311, 0), ["count"] = 8 });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Knapsack);
        game.Picture("bag-all");
        // Tab names come from the live rail, so clicks and picture names follow it. The first tab
        // is skipped and inactive ones are filtered out. The query is lazy: each tab's Active is
        // read when the loop reaches it, after the clicks before it.
        foreach (var page in UIManager.Find<KnapsackController>()!.Object.Below<TabRail>()!.Tabs.Skip(1)
            .Where(tab => tab.Object.Active).Select(tab => tab.Object.Name))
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
        // Press holds the button down until Release, so the picture is taken while it is held. The
        // click on 10001 must come after the release.
        game.Player.Press("KnapsackController/WndPanel/10010/more");
        game.Settle();
        game.Picture("bag-stamina");
        game.Player.Release();
        game.Player.Click("KnapsackController/10001/more");
        game.Picture("bag-more-coins");
    }

    [Stop]
    private static void NewBag(TestGame game)
    {
        // Each grant stocks an item that is shown below. The amounts matter: 4 of 25311 must stay
        // too few for a synthesis, or "bag-fragments-short" shows something else.
        game.Enter(advanced: false, "give 7003 12", "give 61008 2", "give 25311 4");
        Show(game, BagType.All, 7003, "bag-new");
        Show(game, BagType.All, 61008, "bag-level-too-low");
        Show(game, BagType.EquipFragment, 25311, "bag-fragments-short");
        game.Player.Click($"{Details}/synthesisTips/source");
        game.Picture("bag-way-to-more");
        // The result of Find is used unchecked, so the stop fails here if the click on the source
        // opened no window. Settling afterwards keeps the closing window out of the next picture.
        UIManager.Find<GetPathTips>()!.End();
        game.Settle();
        // The answer is dropped; the call is made for the tip it raises when the account holds
        // fewer than 5000 diamonds.
        KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, 5000);
        game.Picture("bag-no-diamonds");
    }

    [Stop]
    private static void Icons(TestGame game)
    {
        game.WithoutLogin();
        var page = SceneObject.Create("icons", Interface.EnsureRoot());
        page.Add<Panel>();
        SceneObject.Create("window", page).Add<Window>().Size = new(1100, 240);
        // Each look is applied to a fresh icon, so the looks do not add up. Their order is the
        // order in the picture, from left to right.
        Action<KnapsackItemCtr>[] looks =
        [
            icon => icon.SetEquip(20811, 5, 42), icon => icon.InitWithFormat(14002, 5), icon => icon.SetNameLab(),
            icon => icon.SetRecommendState(true), icon => icon.SetMaskStatus(true), icon => icon.SetQualityEffect(true),
            icon => icon.SetMaybeEff(true), icon => icon.SetGrayIcon(),
        ];
        foreach (var (place, look) in looks.Index())
        {
            var icon = KnapsackItemCtr.Create(page, 10012, 2_500_000);
            // Centres the row on zero: with eight looks, place 0 lands at -448 and place 7 at 448,
            // 128 apart. The 3.5 is half of the last index, so it must change with the number of
            // looks.
            icon.Transform.LocalPosition = new((place - 3.5f) * 128, 0, 0);
            look(icon);
        }
        game.Picture("item-icons");
    }

    private static void Show(TestGame game, BagType page, int itemId, string picture)
    {
        // Active windows are closed too and the base panel stays, so the new bag does not stand on
        // top of the one before.
        UIManager.GetInstance().CloseAllUI(isExceptBasePanel: true, isIncludeActive: true);
        KnapsackController.Create(page, itemId);
        game.Picture(picture);
    }
}
