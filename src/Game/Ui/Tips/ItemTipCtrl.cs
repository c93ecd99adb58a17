/*
 * Create makes the card from its template and Init fills it once for one item. The item's type
 * decides whether the owned count shows and whether a button leads on, and the card's height then
 * follows from both.
 */
namespace Sixways.Game.Ui;

/// <summary>The card that explains an item. From a fragment it leads on to the hero or the gear that the fragments make.</summary>
public sealed class ItemTipCtrl : UIComponent
{
    private const string PATH = "ItemTipPanel";
    private const int Rim = 28, ButtonRoom = 68;

    private Window card = null!;
    private ItemHeader header = null!;
    private Button button = null!;

    public static ItemTipCtrl Create(int id)
    {
        var tip = Create<ItemTipCtrl>(PATH);
        tip.Init(id);
        return tip;
    }

    private static void OnToHeroAttr(int heroId)
    {
        // An owned hero opens on the hero screen, any other in a preview.
        if (HeroManager.Instance.IsOwnHero(heroId))
            GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero, heroId, 0);
        else
            CallAltarHeroPreviewCtrl.Create(heroId);
    }

    private static void OnToEquip(int equipId) => EquipInfoCtrl.Create(equipId);

    private void Init(int id)
    {
        var item = ShownRows.Item(id) ?? new();
        // Experience and scores count at once, and never lie in the bag.
        header.ShowsOwned = (BagType)item.Type switch
        {
            BagType.NoShwo => false,
            BagType.Auto => KnapsackManager.Instance.GetItemNum(id) > 0,
            _ => true,
        };
        // Comes after ShowsOwned is set and before NeededHeight is read below, which composing the
        // header works out.
        header.Show(id);
        (string Key, Action<int> Go)? way = (BagType)item.Type switch
        {
            BagType.HeroFragment => ("knapsack_see_hero", OnToHeroAttr),
            BagType.EquipFragment => ("knapsack_see_equip", OnToEquip),
            _ => null,
        };
        if (way is var (key, go))
        {
            (button.Object.Active, button.Text) = (true, LanguageTool.GetText(key));
            // For a fragment, SpecialParam holds the id of the hero or gear it makes.
            button.SetClick(() => go(item.SpecialParam));
        }
        // With 200 needed of a header 300 high, and a button, the card is 200 + 56 + 68 = 324
        // high. The header's middle then lies at 12 - 28 = -16, which puts its top 28 below the
        // card's.
        card.Height = Math.Min(header.NeededHeight, header.Height) + 2 * Rim + (way == null ? 0 : ButtonRoom);
        header.Transform.LocalPosition = new(0, (card.Height - header.Height) / 2 - Rim, 0);
        button.Transform.LocalPosition = new(0, (button.Height - card.Height) / 2 + Rim, 0);
    }
}
