/*
 * Lists one page of the bag and keeps one entry chosen, whose details stand beside it. Opening and
 * tab clicks go through ShowPage, which resets the state and draws at once; bag events only mark
 * the screen stale. DrawState then reads the page anew and carries the choice over by its key. A
 * click on an icon changes the choice without reading the bag again.
 */
namespace Sixways.Game.Items;

/// <summary>The bag: its pages at the left, what a page holds in the middle, and the details of the chosen thing at the right.</summary>
public sealed class KnapsackController : UIRootComponent
{
    public const string WIND_PATH = "KnapsackController";

    /// <summary>They fill the window.</summary>
    private const int LeastSlots = 36;

    /// <summary>In the order of the tabs.</summary>
    private static readonly BagType[] Pages =
    [
        BagType.All, BagType.Equip, BagType.EquipFragment, BagType.HeroFragment, BagType.Rune, BagType.Other, BagType.Artifact,
        BagType.ArtifactFragment, BagType.LifeSoul,
    ];

    private TabRail tabs = null!;
    private UIEndlessList list = null!;
    private EmptyState none = null!;
    private ItemDetails details = null!;
    private List<ItemBase> shown = [];
    /// <summary>
    /// A key and not the object, because the bag builds new stack objects for each reading. The
    /// uuid tells apart pieces with the same id; default means that nothing is chosen.
    /// </summary>
    private (int Id, string Uuid) chosen;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    /// <param name="itemId">Is chosen at first, when the page has it.</param>
    public static KnapsackController Create(BagType page, int itemId = 0)
    {
        var screen = Create<KnapsackController>(WIND_PATH);
        // A page without a tab, such as RuneFragment, has index -1 and opens the first tab, which
        // is "all".
        screen.ShowPage(Math.Max(0, Pages.IndexOf(page)), itemId);
        return screen;
    }

    public override void OnResume()
    {
        base.OnResume();
        Stale();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        tabs.Show(Pages.IndexOf(BagType.Artifact), GlobalConfig.Instance.artifactSwitch == 1);
        tabs.Show(Pages.IndexOf(BagType.ArtifactFragment), GlobalConfig.Instance.artifactSwitch == 1);
        // A hundred chests are a hundred pushes in one frame, and one redraw.
        StaleOn(
            [
                SceneEvent.ON_EQUIP_UPDATE, SceneEvent.UPDATE_ARTIFACT_STATUS, SceneEvent.UPDATE_ARTIFACT_DECOMPOSE,
                SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.ON_KNAPSACK_RED, SceneEvent.ON_UPDATE_POWER,
                .. KnapsackManager.QuietItems.Select(KnapsackManager.ChangeOf),
            ]);
    }

    [Function(WndType.Knapsack)]
    private static void Open() => Create(BagType.All);

    private static (int Id, string Uuid) KeyOf(ItemBase item) => (item.id, item.GetUuid());

    private void OnTab(int tab) => ShowPage(tab, 0);

    private void ShowPage(int tab, int itemId)
    {
        tabs.Index = tab;
        // This clears only the dot of the "all" page; the other dots follow the items that are
        // marked red.
        if (Pages[tab] == BagType.All)
            Bag.ClearRed();
        // With the old list gone, DrawState finds the former place as -1, so an entry chosen at
        // place 5 counts as moved and is scrolled to.
        shown = [];
        chosen = itemId != 0 && Bag.GetSortedItems(Pages[tab]).Find(item => item.id == itemId) is { } wanted ? KeyOf(wanted) : default;
        list.ToStart();
        DrawNow();
    }

    protected override void DrawState()
    {
        // Must be taken before shown is replaced. The list scrolls only when the chosen entry has
        // moved, say from 3 to 4 because something new sorts above it; a mere change of count
        // leaves the scroll position alone.
        var placeBefore = shown.FindIndex(item => KeyOf(item) == chosen);
        shown = Bag.GetSortedItems(Pages[tabs.Index]);
        // Comes before the slots are filled, since Fill marks the icon whose key equals chosen.
        Choose(Selection.Keep(shown, KeyOf, chosen));
        var place = shown.FindIndex(item => KeyOf(item) == chosen);
        list.ShowSlots<KnapsackItemCtr, ItemBase>(shown, LeastSlots, Fill);
        if (place != placeBefore)
            list.RepositionNow(place);
        none.Picture = tabs[tabs.Index].Picture;
        none.Hint = LanguageTool.GetTextOf("knapsack_hint_{0}", (int)Pages[tabs.Index]);
        foreach (var (tab, page) in Pages.Index())
            tabs[tab].Red = Bag.IsBagRed(page);
    }

    private void Fill(KnapsackItemCtr icon, ItemBase? item)
    {
        // An empty slot comes as null and must end here, as KeyOf would fail on it.
        if (item == null)
        {
            icon.Clear();
            return;
        }
        icon.Init(item, callback: OnItem);
        icon.HideStar();
        icon.SetRed();
        icon.Selected = KeyOf(item) == chosen;
    }

    private void OnItem(KnapsackItemCtr icon)
    {
        // Looks the icon up in the list last drawn; when nothing matches, Choose gets null and
        // hides the details.
        Choose(shown.Find(item => KeyOf(item) == (icon.itemType, icon.ItemUuid)));
        list.UpdateItem();
    }

    private void Choose(ItemBase? item)
    {
        chosen = item == null ? default : KeyOf(item);
        details.Object.Active = item != null;
        if (item != null)
            details.Show(item);
    }
}
