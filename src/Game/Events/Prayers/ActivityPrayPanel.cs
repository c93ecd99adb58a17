/*
 * Shows one prayer event and turns the player's clicks into requests. Create hands back the open
 * panel or makes a new one and asks the ActivityManager for festival state and rank; DrawState
 * paints from what that manager holds. The panel keeps only eventId of its own, and picture,
 * texts, prices and commands all follow from it. A prayer passes from Pray through the flight of
 * the coins to Send, while boxes and coin purchases reach Send without a flight.
 */
namespace Sixways.Game.Events;

/// <summary>A place to pray at: two rows of chests fill with prayers, the player's own and everybody's.</summary>
public sealed class ActivityPrayPanel : UIComponent, IEnds
{
    /// <summary>The pictures, and how high above the middle the coins fall in, are taken, or strike.</summary>
    private static readonly (string Picture, float Height)[] Places = [("prayer-well", -160), ("prayer-owl", 98), ("prayer-bell", -60)];

    private Scenery scenery = null!;
    private Label newTitle = null!, myProgressTitle = null!, allProgressTitle = null!, prayDescTitle = null!, prayDesc = null!,
        myPrayCountTitle = null!;
    private ScoreTrack myProgress = null!, allProgress = null!;
    private EventRankCtrl prayRankCtrl = null!;
    private Stock myPrayCountNum = null!;
    private PriceButton prayOnceBtn = null!, prayTenBtn = null!;
    private PrayerCoins coins = null!;
    private int eventId;

    public long EndTime => Manager.GetFestivalAct(eventId).EndTime;

    private static ActivityManager Manager => ActivityManager.Instance;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    /// <summary>
    /// The ids must follow one another from PrayActivity on: PrayActivity + 2 gives the bell at
    /// -60, and an id outside the three rows throws.
    /// </summary>
    private (string Picture, float Height) Place => Places[eventId - OperateEvenType.PrayActivity];

    /// <summary>The texts of the second and the third prayer end in their number.</summary>
    private string Suffix => eventId == OperateEvenType.PrayActivity ? "" : $"_{eventId - OperateEvenType.PrayActivity + 1}";

    public static ActivityPrayPanel Create(int eventId)
    {
        // An open panel comes back as it is, still on its own event, and nothing is loaded again.
        if (UIManager.FindSeen<ActivityPrayPanel>() is { IsClosed: false } open)
            return open;
        var panel = Create<ActivityPrayPanel>("ActivityPrayPanel");
        // Must be set before the next line, because Place picks its row by eventId.
        panel.eventId = eventId;
        panel.scenery.Picture = panel.Place.Picture;
        panel.SetTitle(LanguageTool.GetText($"act_tab_{eventId}"));
        Manager.LoadFestival();
        Manager.LoadRank(eventId);
        return panel;
    }

    protected override void DrawState()
    {
        var state = Manager.GetFestivalAct(eventId);
        (prayDescTitle.Text, prayDesc.Text) =
            (LanguageTool.GetText($"activity_pray_desc_title{Suffix}"), LanguageTool.GetText($"activity_pray_desc{Suffix}"));
        // Four texts make up the title, joined by spaces. For PrayActivity + 1 the suffix is "_2",
        // so the keys run from activity_pray_xin_2 to activity_pray_fu_2.
        newTitle.Text = string.Join(' ', new[] { "xin", "nian", "qi", "fu" }.Select(word =>
            LanguageTool.GetText($"activity_pray_{word}{Suffix}")));
        ShowTrack(myProgress, myProgressTitle, Rules.Prayers.OwnBoxes(eventId), state.CurrentValue, state.gamerProgress);
        ShowTrack(allProgress, allProgressTitle, Rules.Prayers.AreaBoxes(eventId), state.areaScore, state.areaProgress);
        prayRankCtrl.Show(Manager.GetBoard(eventId));
        myPrayCountTitle.Text = LanguageTool.GetText($"activity_my_pray_count_title{Suffix}");
        myPrayCountNum.Amount = $"{Bag.GetItemNum(KnapsackType.PrayCoin):N0}";
        ShowPrice(prayOnceBtn, $"activity_pray_once_btn{Suffix}", ten: false);
        ShowPrice(prayTenBtn, $"activity_pray_ten_btn{Suffix}", ten: true);
    }

    /// <summary>Opens the prayer that is on; there is never more than one.</summary>
    [Function(WndType.ActivityPray)]
    private static JumpResult Open()
    {
        if (!IsOn([], tip: true))
            return JumpResult.Refused;
        Create(Running()!.EventId);
        return JumpResult.Made;
    }

    [FunctionCheck(WndType.ActivityPray)]
    private static bool IsOn(IReadOnlyList<int> values, bool tip) => WeakTipCtrl.Unless(Running() != null, "prayers_over", tip);

    /// <summary>
    /// Goes by the clock as well as the kind; the first and the last second of the event both count
    /// as on, and null means that no prayer is running.
    /// </summary>
    private static FestivalActReceiveState? Running() => Manager.GetFestivalDic().Values.FirstOrDefault(state =>
        state is { Kind: EventKind.Prayers, IsOpen: true });

    /// <summary>
    /// The type selects the title's text and the boxes alike, and opened is handed on as a test for
    /// whether a box has been taken.
    /// </summary>
    private static void ShowTrack(ScoreTrack track, Label title, int type, int score, IReadOnlyList<int> opened)
    {
        title.Text = $"{LanguageTool.GetText($"pray_progress_title_{type}")}   "
            + $"{LanguageTool.GetText("society_war_cur_score")}: {score:N0}";
        track.Show(score, TaskManager.Instance.GetTaskScoreBoxWithType(type), opened.Contains);
    }

    private void ShowPrice(PriceButton button, string key, bool ten)
    {
        var cost = GlobalConfig.Instance.PrayerCost(eventId, ten);
        button.Text = LanguageTool.GetText(key);
        button.Show(cost.Type, cost.Num);
    }

    private void OnPrayOnce() => Pray(prayOnceBtn, ten: false);

    private void OnPrayTen() => Pray(prayTenBtn, ten: true);

    private void Pray(PriceButton button, bool ten)
    {
        var cost = GlobalConfig.Instance.PrayerCost(eventId, ten);
        // The purse is asked last, so its tip cannot appear while coins fly or the panel waits.
        // The request leaves only when the last coin has landed; type 1 stands for ten prayers, 0
        // for one.
        if (!coins.AreFlying && !this.IsWaiting() && Bag.IsItemEnoughWithTip(cost.Type, cost.Num))
            coins.Throw(Place.Height, cost.Num, () =>
                button.SendOnce(() => Send(NetProtocol.ON_PRAY, NetProtocol.ON_PRAY_2, NetProtocol.ON_PRAY_3, "type", ten ? 1 : 0)));
    }

    private void OnOwnBox(int box) => myProgress.SendOnce(() => Open(box));

    /// <summary>
    /// Differs from OnOwnBox only in the track that guards the sending. The request names no track,
    /// so the box id alone has to tell the two rows apart.
    /// </summary>
    private void OnSharedBox(int box) => allProgress.SendOnce(() => Open(box));

    private void Open(int box) =>
        Send(NetProtocol.ON_GET_PRAY_REWARD, NetProtocol.ON_GET_PRAY_REWARD_2, NetProtocol.ON_GET_PRAY_REWARD_3, "boxId", box);

    /// <summary>
    /// Without a loaded board the rank passed is 0, which reads as not placed.
    /// </summary>
    private void OnRankRewards() =>
        RankingReward.CreateByType(eventId, Manager.GetBoard(eventId)?.MyRank ?? 0, highRank: 0, isShowHigh: false);

    private void OnBuyCoins() => BuyTipCtrl.Create(
        KnapsackType.PrayCoin, GlobalConfig.Instance.PrayerCoinCost(eventId), count => prayOnceBtn.SendOnce(() =>
            Send(NetProtocol.ON_ADD_PRAY_TIMES, NetProtocol.ON_ADD_PRAY_TIMES_2, NetProtocol.ON_ADD_PRAY_TIMES_3, "count", count)));

    private void Send(int first, int second, int third, string field, int value)
    {
        // Any id other than the second and third prayer falls back to the first command, so a
        // further prayer needs its own case here as well as a row in Places.
        var command = eventId switch { OperateEvenType.PrayActivity2 => second, OperateEvenType.PrayActivity3 => third, _ => first };
        // Prayers, boxes and purchases all end here, so each of them has the rank loaded again
        // when the command calls back.
        new SocketIOCommand(this, command, _ => Manager.LoadRank(eventId)) { [field] = value }.Send();
    }

    [ShowsIcon(40)]
    private static EventIcon? ShowPrayer()
    {
        // No match leaves id at 0, which yields no icon below. HasButton decides here, not
        // Running, so the icon does not depend on IsOpen; only its red mark does.
        var id = EventKind.Prayers.Numbers!.FirstOrDefault(Manager.HasButton);
        var state = Manager.GetFestivalAct(id);
        return id == 0 ? null : new($"activity_page_{id}", LanguageTool.GetText($"act_tab_{id}"), () => Create(id))
        {
            EndTime = state.EndTime, IsRed = state.IsOpen && Manager.IsPrayerRed(state),
        };
    }
}
