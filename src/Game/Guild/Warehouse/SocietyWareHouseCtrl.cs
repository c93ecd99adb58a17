/*
 * Shows the guild's warehouse by pages and runs the rolls for its things. The choice is kept as an
 * item id; DrawState lists the page's wares, settles the choice and hands it to
 * SocietyWareHouseItemDesc, whose button calls back into Roll. WarehouseManager holds the data,
 * which OnCreated and Tick ask for anew.
 */
namespace Sixways.Game.Guild;

/// <summary>The guild's warehouse in the evening: everybody may roll once for each thing, and the highest number gets it.</summary>
public sealed class SocietyWareHouseCtrl : UIRootComponent
{
    private const string GUI_PATH = "SocietyWareHouseCtrl";
    private const int GearPage = 1, ParcelPage = 2, OwnRollsPage = 3;
    private const int SecondsToAskAgain = 20;
    private const int LeastSlots = 20;

    private SubTabs pageList = null!;
    private UIEndlessList endLessList = null!;
    private SocietyWareHouseItemDesc dataItemDescCtrl = null!;
    private Label desc3 = null!;
    private int chosen;
    private int seconds;
    /// <summary>
    /// The state at the last load; Tick compares it with the clock to notice when rolling opens or
    /// closes.
    /// </summary>
    private bool isOpen = House.CheckWareHouseTime();

    private static SocietyManager Guild => SocietyManager.Instance;

    private static WarehouseManager House => WarehouseManager.Instance;

    [Function(WndType.SocietyHouse)]
    public static SocietyWareHouseCtrl? Create() => Guild.IsMember() ? Create<SocietyWareHouseCtrl>(GUI_PATH) : null;

    /// <summary>The reels run on the number that the server has drawn.</summary>
    internal void Roll(int item, SceneObject button) => button.SendOnce(() =>
        new SocketIOCommand(this, NetProtocol.ON_SOCIETY_WARE_HOUSE_ROCK_DETAIL, reply =>
        {
            if (GameUtil.GetServerJsonToData(reply, NetCall.ON_SOCIETY_WARE_HOUSE_DATA_ROCK_DETAIL_UPDATE) is { } rolled)
                RollNumCtrl.Create(rolled.GetInt("myLotNum"));
        }) { ["type"] = item }.Send());

    /// <summary>
    /// DrawState draws nothing while the reels are up, so a new drawing is asked for on return.
    /// </summary>
    public override void OnResume()
    {
        base.OnResume();
        Stale();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
        RedrawOn(Stale, SceneEvent.ON_KNAPSACK_CHANGE);
        desc3.Text = LanguageTool.GetText("ware_house_roll_time_desc", GlobalConfig.Instance.societyPotLotTime);
        House.Load();
        Repeat(1, 1, Tick);
    }

    protected override void DrawState()
    {
        // The number must not be read here while the reels still run.
        if (UIManager.Find<RollNumCtrl>() != null)
            return;
        // Own rolls come from the roll records rather than the stock, so a thing stays listed
        // there after it has left the warehouse.
        List<KnapsackItem> shown = [.. pageList.Index == OwnRollsPage ? House.RolledFor : House.Wares.Where(IsOnPage)];
        var held = Selection.Keep(shown, static ware => ware.id, chosen);
        chosen = held?.id ?? 0;
        // Slots past the last ware are drawn with null, up to at least 20. A null id never equals
        // chosen, so an empty slot stays unmarked even when chosen is 0.
        endLessList.ShowSlots(shown, LeastSlots, (KnapsackItemCtr icon, KnapsackItem? ware) =>
        {
            icon.Clear();
            icon.Init(ware, callback: Choose);
            icon.SetClickShowDes(false);
            icon.Selected = ware?.id == chosen;
        });
        dataItemDescCtrl.Object.Active = held != null;
        if (held != null)
            dataItemDescCtrl.Init(held);
    }

    /// <summary>The others roll, too; and when the dice are put away, the lots go to their winners.</summary>
    private void Tick()
    {
        // Loads every 20th second, or at once when rolling opens or closes: if it opens at second
        // 7, loads follow at 7 and again at 20. The counter must stand first in the test, so that
        // it rises on each tick.
        if (++seconds % SecondsToAskAgain != 0 && isOpen == House.CheckWareHouseTime())
            return;
        isOpen = House.CheckWareHouseTime();
        House.Load();
    }

    private bool IsOnPage(KnapsackItem ware) => pageList.Index switch
    {
        GearPage => (BagType)ware.GetBagType() == BagType.Equip,
        ParcelPage => (BagType)ware.GetBagType() == BagType.Package,
        _ => true,
    };

    private void Choose(KnapsackItemCtr icon)
    {
        chosen = icon.itemType;
        Stale();
    }

    private void OnPage(int page)
    {
        endLessList.ToStart();
        // An id from the old page must not carry over; 0 leaves the choice to the next drawing.
        chosen = 0;
        Stale();
    }
}
