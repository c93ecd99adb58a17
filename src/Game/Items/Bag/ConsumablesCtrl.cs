/*
 * Shows how much of one item the bag holds and redraws when a message says that it changed.
 * SetInfo subscribes to the item's own event, OnCreated to those of stamina and player level, and
 * both lead through UpdateInfo to SetNum. Stamina also has a repeating tick, and holding the plus
 * opens a countdown that the tick keeps filling.
 */
namespace Sixways.Game.Items;

/// <summary>The counter of one item in a title bar: it follows the bag, and its plus leads to more.</summary>
public sealed class ConsumablesCtrl : Stock
{
    private const string PATH = "costItem";
    private const float HoldSeconds = 1, FirstTick = .5f;

    private static readonly int[] WithPlus =
        [KnapsackType.Diamond, KnapsackType.Coin, KnapsackType.Power, KnapsackType.Sweep, KnapsackType.HeroToken];

    private string sceneEvent = "";
    private StaminaCountdown? countdown;
    private bool wasHeld;

    public static ConsumablesCtrl Create(SceneObject parent, int itemId)
    {
        var counter = Resources.Load<Template>(PATH)!.Create(parent).Get<ConsumablesCtrl>()!;
        counter.SetInfo(itemId);
        return counter;
    }

    /// <summary>Binds the counter to an item; in a template <c>item="10001"</c> does the same.</summary>
    public void SetInfo(int itemId)
    {
        using var changes = Together();
        // The old event must be dropped before sceneEvent is overwritten: OnDestroyed removes only
        // the last name, so an earlier registration would outlive the counter.
        WQMsgDispatcher.RemoveMsg(sceneEvent, UpdateInfo);
        (Item, ShowsMore, sceneEvent) = (itemId, WithPlus.Contains(itemId), KnapsackManager.ChangeOf(itemId));
        WQMsgDispatcher.RegisterMsg(sceneEvent, UpdateInfo);
        UpdateInfo();
        RestartCountdown();
    }

    /// <summary>
    /// Stamina, vitality and chaos power are formatted with their upper limit. That of stamina
    /// depends on the player's level, which is why a level change redraws the counter too.
    /// </summary>
    public void SetNum(int count) => Amount = Item switch
    {
        KnapsackType.Power => GameUtil.GetPhyPowerFormat(count, PlayerManager.Instance.GetMaxPhyPowerOfLevel(PlayerInfo.Instance.Level)),
        KnapsackType.Vitality => GameUtil.GetPhyPowerFormat(count, GlobalConfig.Instance.randomCheckpointUpperLimitEnergy),
        KnapsackType.ChaosPower => GameUtil.GetPhyPowerFormat(count, GlobalConfig.Instance.chaoticEnergyMaxNum),
        _ => GameUtil.GetAmountText(count),
    };

    protected override void OnCreated()
    {
        base.OnCreated();
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_UPDATE_POWER, UpdateInfo);
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_PLAYER_LEVEL_CHANGE, UpdateInfo);
        // Item is still 0 when no item was bound beforehand; Create then binds one through
        // SetInfo.
        if (Item != 0)
            SetInfo(Item);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        RestartCountdown();
    }

    protected override void OnMore()
    {
        if (wasHeld)
            return;
        // Coins are left for the end: whatever is neither diamond, stamina nor coin gets the tips
        // on where to find it.
        if (Item == KnapsackType.Diamond)
            GotoFucManager.Instance.GotoMainShop(KnapsackManager.DiamondPage);
        else if (Item == KnapsackType.Power)
            PowerPublicPanel.OnCreate();
        else if (Item != KnapsackType.Coin)
            GetPathTips.Create(Item, 0);
        else if (PlayerInfo.Instance.IsHaveBuyCoinCount())
            BuyCoinDlgCtrl.Create();
        else
            WeakTipCtrl.CreateTip("no_have_coin_content_1");
    }

    /// <summary>Holding the plus of stamina shows its countdown, and letting go is no click then.</summary>
    protected override void OnMoreHeld(bool down)
    {
        // Runs on press and on release. Letting go after 0.4 seconds cancels the pending countdown
        // and wasHeld stays false, so the click counts. After 1.2 seconds wasHeld has been set at
        // 1 and survives the release, so OnMore does nothing; the next press clears it.
        Cancel(ShowCountdown);
        countdown?.Object.Destroy();
        countdown = null;
        wasHeld &= !down;
        if (down && Item == KnapsackType.Power)
            After(HoldSeconds, ShowCountdown);
    }

    protected override void OnDestroyed()
    {
        WQMsgDispatcher.RemoveMsg(SceneEvent.ON_UPDATE_POWER, UpdateInfo);
        WQMsgDispatcher.RemoveMsg(SceneEvent.ON_PLAYER_LEVEL_CHANGE, UpdateInfo);
        WQMsgDispatcher.RemoveMsg(sceneEvent, UpdateInfo);
        base.OnDestroyed();
    }

    private void ShowCountdown()
    {
        (countdown, wasHeld) = (StaminaCountdown.Create(Object), true);
        // Fills the new countdown at once, as the next tick may be up to a second away.
        RefreshPpRecoverTime();
    }

    private void RestartCountdown()
    {
        // Cancelling first keeps a single repeat however often this is called, and stops the tick
        // when the counter moves from stamina to another item.
        Cancel(RefreshPpRecoverTime);
        if (Item == KnapsackType.Power)
            Repeat(FirstTick, 1, RefreshPpRecoverTime);
    }

    private void RefreshPpRecoverTime()
    {
        var left = StaminaCountdown.Tick();
        countdown?.Show(left);
    }

    /// <summary>
    /// The count is read from the bag and not from the arguments, so one handler serves events of
    /// different kinds.
    /// </summary>
    private void UpdateInfo(params object[] arguments) => SetNum(KnapsackManager.Instance.GetItemNum(Item));
}
