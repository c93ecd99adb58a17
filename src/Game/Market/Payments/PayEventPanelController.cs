/*
 * Offers the gifts for payments in tabs, one tab for each kind, with a row for each gift.
 * PlayerManager holds the rows and the state of each gift; Current is the gift at hand for the
 * open tab and decides what the button says and does: go to the shop, collect, or nothing. The
 * same states drive the reminder at login and the icon, which both open this window.
 */
namespace Sixways.Game.Market;

/// <summary>The gifts for the first payment, and for having paid so much in all: one a day.</summary>
public sealed class PayEventPanelController : UIComponent
{
    private const string PATH = "PayEventPanel";
    /// <summary>
    /// A gift's status of 0 means it can be collected and lights the red dots; from Taken on it has
    /// been collected.
    /// </summary>
    private const int Taken = 1, Kesh = 70031, FigureScale = 165;

    private DialogFrame frame = null!;
    private SubTabs tabs = null!;
    private Label words = null!, moneyTotal = null!;
    private UIEndlessList rewards = null!;
    private Button button = null!;
    private SceneObject stand = null!;

    private static PlayerManager Manager => PlayerManager.Instance;

    /// <summary>
    /// The tabs follow the numbers of the kinds: index 0 is FIRST_RECHARGE, index 1 the number
    /// after it.
    /// </summary>
    private int Kind => tabs.Index + PlayerManager.FIRST_RECHARGE;

    private PayEventInfo? Current => Manager.GetCurrentPayEvent(Kind);

    public static PayEventPanelController Create()
    {
        var window = Create<PayEventPanelController>(PATH);
        ViewManager.Instance.CreateUIModel(ShownRows.Hero(Kesh)!.ModelId, window.stand, FigureScale, pathName: "HeroView");
        return window;
    }

    /// <summary>Each login tells of the gifts for a first payment, until the first of them has been taken.</summary>
    [OnLogin(order: 2)]
    private static void Remind() => GotoFucManager.Instance.EnqueueFunc(() =>
    {
        var settings = GlobalConfig.Instance;
        // A player without any current gift passes the pattern as well, so those who have not paid
        // yet are reminded. When no window is opened, this step takes itself off the queue.
        if (settings.openRecharge != 0 && PlayerInfo.Instance.Level >= settings.rechageShowLevel
            && Manager.GetCurrentPayEvent(PlayerManager.FIRST_RECHARGE) is not { status: >= Taken })
            Create();
        else
            GotoFucManager.Instance.DequeueFunc();
    });

    protected override void DrawState()
    {
        frame.Text = LanguageTool.GetText($"pay_event_title_{Kind}");
        var rows = Manager.GetCurPayEvent(Kind) ?? [];
        // The text names the target of the first row, or 0 when the kind has no rows.
        words.Text = LanguageTool.GetText($"pay_event_{Kind}", GameUtil.GetDiamonToMoney(rows.FirstOrDefault()?.Target ?? 0));
        moneyTotal.Text = Kind == PlayerManager.FIRST_RECHARGE ? ""
            : LanguageTool.GetText("recharge_total")
                + GamePlatform.GetInstance().GetPriceOfDiamonds(Math.Max(0, PlayerInfo.Instance.MoneyTotal));
        // Each tab gets its own dot, so a gift waiting under the closed tab is seen too.
        foreach (var (place, tab) in tabs.Tabs.Index())
            tab.Red = Manager.GetCurrentPayEvent(place + PlayerManager.FIRST_RECHARGE) is { status: 0 };
        rewards.Show(rows, (PayEventRewardItem item, PayEventEntity row) =>
            item.Init(row, Manager.GetPayEvent(Kind, row.Id), Current?.id == row.Id));
        button.Text = LanguageTool.GetText(Current switch { null => "go_pay", { status: < Taken } => "get_reward", _ => "geted_lab" });
        button.Grey = Current is { status: >= Taken };
    }

    /// <summary>There until the last gift has been taken.</summary>
    [ShowsIcon(10)]
    private static EventIcon? ShowIcon()
    {
        if (GlobalConfig.Instance.openRecharge == 0 || !GotoFucManager.Instance.OpenFunction((int)WndType.Shop, tip: false))
            return null;
        int[] kinds = [PlayerManager.FIRST_RECHARGE, PlayerManager.ADD_RECHARGE];
        return kinds.All(IsOver) ? null : new($"hero_{Kesh}", LanguageTool.GetText("first_charge"), () => Create())
        {
            HintKey = "icon_hint_first_recharge",
            IsRed = kinds.Any(kind => Manager.GetCurrentPayEvent(kind) is { status: 0 }),
        };
    }

    /// <summary>
    /// A kind without rows yields null here, and "!= false" counts that as over, so it cannot keep
    /// the icon alive. Otherwise each row must have been taken; a row without a state has not been.
    /// </summary>
    private static bool IsOver(int kind) =>
        Manager.GetCurPayEvent(kind)?.All(row => Manager.GetPayEvent(kind, row.Id) is { status: >= Taken }) != false;

    /// <summary>
    /// Without a current gift the button leads to the diamond page of the shop. The request counts
    /// kinds from 0, so FIRST_RECHARGE is sent as 0.
    /// </summary>
    private void OnGet()
    {
        if (Current is not { } gift)
            EndThen(() => ShopCtrl.Create(ShopCtrl.Diamond));
        else if (gift.status < Taken)
            button.SendOnce(() => new SocketIOCommand(NetProtocol.ON_GET_PAY_REWARD)
            {
                ["type"] = gift.eventType - PlayerManager.FIRST_RECHARGE,
                ["id"] = gift.id,
            }.Send());
    }
}

/// <summary>What one day brings.</summary>
public sealed class PayEventRewardItem : Component
{
    private Card ground = null!;
    private Label itemTitle = null!;
    private SceneObject gotItem = null!;
    private RewardRow rewardGrid = null!;

    public void Init(PayEventEntity row, PayEventInfo? state, bool isCurrent)
    {
        itemTitle.Text = LanguageTool.GetText("pay_event_reward_item_desc", row.Id);
        // A missing state compares as false, so a gift that has none is drawn as not taken.
        var isTaken = state?.status > 0;
        // The row has its first two rewards shown; further ones are left out.
        rewardGrid.Show(row.RewardInfo.Take(2));
        (rewardGrid.Grey, gotItem.Active, ground.Chosen) = (isTaken, isTaken, isCurrent && state?.status == 0);
    }
}
