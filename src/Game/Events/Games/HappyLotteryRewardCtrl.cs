using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>The cards on the table. One that has just been turned shows itself before its prize is handed over.</summary>
public sealed class HappyLotteryRewardCtrl : Component
{
    private const float ShowSeconds = .9f, DealSeconds = .28f, DealPause = .07f;

    private HappyLotteryRewardItem[] slots = [];
    private Label timesDesc = null!;
    private PriceButton fastBtn = null!;
    private Badge saving = null!;

    /// <summary>The cards that lay open when the board was drawn last; null before the first time.</summary>
    private HashSet<int>? known;

    /// <summary>How often prizes have still to be handed over: a quick hand turns the next card meanwhile.</summary>
    private int turning;
    private bool isRenewing;

    private static ActivityManager Manager => ActivityManager.Instance;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    private static HappyLotteryInfo Board => Manager.GetHappyLotteryInfo();

    /// <summary>All cards at once are cheaper, until the first one is turned.</summary>
    internal static bool IsCheaper => Board.GetPickUpInfo().Count == 0 && Settings.happyLotteryAllCostRate < 1;

    private static int Left => Settings.CardsLeft(Board.GetLotteryInfo().Count, Board.GetPickUpInfo().Count);

    public void Show(HappyLotteryInfo board)
    {
        if (known == null && board.GetPickUpInfo().Count == 0)
            Deal();
        List<int> turned = [.. board.GetPickUpInfo().Where(index => known?.Contains(index) == false)];
        known = [.. board.GetPickUpInfo()];
        foreach (var (index, slot) in slots.Index())
            slot.Show(index, board, turned.Contains(index));
        timesDesc.Text = LanguageTool.GetText("lottery_times_desc", Left, Left + board.GetPickUpInfo().Count);
        fastBtn.Object.Active = Left > 0;
        fastBtn.Show(Settings.CostOfAllCards(Left, board.GetPickUpInfo().Count), 1);
        saving.Text = IsCheaper ? $"-{MathF.Round(100 * (1 - Settings.happyLotteryAllCostRate))}%" : "";
        if (turned.Count > 0)
        {
            turning++;
            var prizes = PrizesOf(turned);
            After(ShowSeconds, Object.Above<HappyLotteryPanel>()!.OrWhenClosed(() => HandOver(prizes)));
        }
        else if (UIManager.Find<RewardTip>() is null or { IsClosed: true })
            Renew();
    }

    /// <summary>The next board begins with new prizes to choose.</summary>
    protected override void OnDeactivated()
    {
        (known, turning, isRenewing) = (null, 0, false);
        foreach (var slot in slots)
            slot.Transform.LocalScale = Vector3.One;
    }

    /// <summary>The cards are laid out one after the other.</summary>
    private void Deal()
    {
        AudioManager.Instance.PlaySound("lot_draw");
        foreach (var (place, slot) in slots.Index())
        {
            slot.Transform.LocalScale = default;
            Motion.Scale(slot.Object, Vector3.One, DealSeconds).After(place * DealPause).Ease(Ease.OutBack);
        }
    }

    /// <summary>Turns cards. The table shows what lies under them; whoever has left it before the answer is told at once.</summary>
    internal static void Turn(HappyLotteryPanel table, int code, JsonValue? fields = null)
    {
        HashSet<int> before = [.. Board.GetPickUpInfo()];
        new SocketIOCommand(code, _ =>
        {
            if (!table.Alive() || table.IsClosed)
                RewardTip.Create(PrizesOf(Board.GetPickUpInfo().Except(before)));
        }) { FieldMap = fields ?? new() }.Send();
    }

    private static List<RewardInfo> PrizesOf(IEnumerable<int> cards) =>
        [.. cards.SelectMany(card => Manager.GetLotteryConfig(Board.GetLotteryInfo()[card])?.RewardInfo ?? [])];

    private void HandOver(IReadOnlyList<RewardInfo> prizes)
    {
        turning = Math.Max(0, turning - 1);
        if (RewardTip.Create(prizes, Renew) is null)
            Renew();
        Manager.LoadWinners(OperateEvenType.HappyLottery);
    }

    /// <summary>
    /// Asks once for the next board, when no card is left to turn and the last prize has been seen. After the end there is none.
    /// </summary>
    private void Renew()
    {
        if (isRenewing || turning > 0 || Left > 0 || !Board.IsChooseReward() || Object.Above<HappyLotteryPanel>()!.IsOver())
            return;
        isRenewing = true;
        new SocketIOCommand(NetProtocol.ON_UPDATE_LOTTERY_INFO).Send();
    }

    private void OnFast()
    {
        var cost = Settings.CostOfAllCards(Left, Board.GetPickUpInfo().Count)[0];
        AskToPay(cost, "lottery_fast_cost_content", () =>
            fastBtn.SendOnce(() => Turn(Object.Above<HappyLotteryPanel>()!, NetProtocol.ON_FAST_OPEN_CARD_LOTTERY_REWARD)));
    }

    /// <param name="what">The text that ends the question.</param>
    internal static void AskToPay(CostInfo cost, string what, Action then) => CostConfirmDlg_1.Create(
        LanguageTool.GetText("lottery_cost_dlg_title"), cost.Type, cost.Num,
        LanguageTool.GetText("team_unlock_robot_desc_1"), LanguageTool.GetText(what), "", then);
}

/// <summary>A card: its back with the price, or its prize.</summary>
public sealed class HappyLotteryRewardItem : Component
{
    private const float FlipSeconds = .18f;

    private Card card = null!;
    private KnapsackItemCtr icon = null!;
    private SceneObject unOpenObj = null!, light = null!, notRewardLab = null!;
    private PriceUnit costObj = null!;
    private int index;

    /// <param name="isNew">It has just been turned.</param>
    public void Show(int place, HappyLotteryInfo board, bool isNew)
    {
        index = place;
        var prize = ActivityManager.Instance.GetLotteryConfig(board.GetLotteryInfo().ElementAtOrDefault(place));
        var cost = GlobalConfig.Instance.happyLotterySingleCost[0];
        costObj.Show(cost.Type, cost.Num);
        if (prize != null)
            icon.Init(prize.RewardInfo[0]);
        if (isNew)
            Flip(prize);
        else
            Turn(board.IsPickUp(place), prize);
    }

    private void Turn(bool isOpen, HappyLotteryEntity? prize)
    {
        unOpenObj.Active = !isOpen;
        (icon.Object.Active, notRewardLab.Active) = (isOpen && prize != null, isOpen && prize == null);
        light.Active = isOpen && prize?.Level == 1;
    }

    private void Flip(HappyLotteryEntity? prize)
    {
        AudioManager.Instance.PlaySound(prize?.Level == 1 ? "lot_good" : "letter_open");
        Motion.Sequence(
            Motion.Scale(Object, new(.02f, 1, 1), FlipSeconds).Then(() => Turn(true, prize)),
            Motion.Scale(Object, Vector3.One, FlipSeconds).Ease(Ease.OutBack));
    }

    private void OnClick()
    {
        if (!unOpenObj.Active)
            return;
        HappyLotteryRewardCtrl.AskToPay(GlobalConfig.Instance.happyLotterySingleCost[0], "lottery_cost_dlg_content", () =>
            card.SendOnce(() => HappyLotteryRewardCtrl.Turn(
                Object.Above<HappyLotteryPanel>()!, NetProtocol.ON_OPEN_CARD_LOTTERY_REWARD, new() { ["index"] = index })));
    }
}
