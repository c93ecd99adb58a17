/*
 * Buys the first diamond pack through the whole chain: the shop's button fetches an order number,
 * the till's dialog confirms, the payment goes to the server, and its news brings the reward
 * popup. Faults on the local server cut one link per case, by hanging up, staying silent or
 * restarting. Live then lets game and server recover, and the diamonds on both sides must agree. A
 * fault has to be set before the step that sends the call it hits.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Market;

/// <summary>
/// From the price's button to the diamonds in the bag, with a cut at each step. Whatever breaks, a pack is paid and delivered once.
/// </summary>
public sealed class PaymentChainTests : IDisposable
{
    /// <summary>
    /// The first purchase pays double, 120 instead of 60. A second delivery would push the sum past
    /// 120 and fail the comparison.
    /// </summary>
    private const int Pack = 60, WithFirstBonus = 2 * Pack;
    private const float Patience = 60;

    private readonly TestGame game = new(server: options => options with { Time = new PassingClock() });

    private static long Diamonds => KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);

    /// <summary>
    /// Goes through Running at each use, because the server is restarted in the middle of some
    /// cases.
    /// </summary>
    private long ServersDiamonds => game.Server.Running.Read(player => player.Count(KnapsackType.Diamond));

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("nothing")]
    [InlineData("the order's answer")]
    [InlineData("the server before the payment")]
    [InlineData("the payment's answer")]
    [InlineData("the server after the payment")]
    [InlineData("the line before the news")]
    [InlineData("the game before the payment arrives")]
    [InlineData("what the receipts' file held")]
    public void APackIsDeliveredOnceThough(string lost)
    {
        game.Enter();
        var before = Diamonds;
        OpenShop();
        // Puts a text of another kind in the place of the player's receipts before anything is
        // bought, so the purchase has to cope with an unreadable file.
        if (lost == "what the receipts' file held")
            VeskDataManager.GetInstance().WriteData("receipts_" + SessionManager.GetInstance().GetLoginId(), "another file's",
                VeskDataManager.DATA_LOG_FORMAT, VeskDataType.Text);
        if (lost == "the order's answer")
            game.Server.Faults.HangUp(ON_GET_ORDER_NO);
        PressPack();
        if (lost == "the server before the payment")
            game.Server.Restart();
        // Both cases lose the answer, so the game cannot tell whether the payment was booked. The
        // second also restarts the server, which must still know the receipt when it is sent
        // again.
        if (lost is "the payment's answer" or "the server after the payment")
            game.Server.Faults.HangUp(ON_PAY_GOOGLE_PLAY);
        // Three silent answers keep the payment from going through until the game is closed. What
        // is left of them is cleared before it is reopened, so that the new login can deliver.
        if (lost == "the game before the payment arrives")
            game.Server.Faults.AnswerWithStatus(ON_PAY_GOOGLE_PLAY, StatusCode.Silent, times: 3);
        if (lost == "the line before the news")
            game.Server.Faults.AnswerNever(ON_GET_PLAYERINFOBYGPID);
        game.Player.Click("ConfirmDlgTwo/confirmBtn");
        if (lost == "the server after the payment")
        {
            // Only a rise in the server's own count proves that the payment is booked; an earlier
            // restart would test the case before the payment instead.
            game.App.Until(() => ServersDiamonds > before, Patience);
            game.Server.Restart();
        }
        if (lost == "the game before the payment arrives")
        {
            game.AwaitReplies();
            game.Server.Faults.Clear();
            game.Reopen().Enter();
        }

        Live(() => UIManager.Find<RewardTip>() != null);
        // Enter awaits all answers before the town, so that this popup goes with the login's scene.
        if (lost != "the game before the payment arrives")
            Assert.NotNull(UIManager.Find<RewardTip>());
        game.CloseDownTo<MainCtrl>();
        // The server repeats its news for a while, and the receipts have their own tries.
        Live(() => false);

        // Live has just run its full minute, in which every repeat had time to arrive. A popup now
        // would mean that the same payment was announced twice.
        Assert.Null(UIManager.Find<RewardTip>());
        Assert.Equal((before + WithFirstBonus, before + WithFirstBonus), (Diamonds, ServersDiamonds));
    }

    [Fact]
    public void WhoTurnsAwayAtTheTillPaysNothingAndMayComeBack()
    {
        game.Enter();
        var before = Diamonds;
        OpenShop();
        PressPack();
        // Going back from the dialog counts as a refusal. The server's count shows that no payment
        // was booked, and the purchase after it still earns the first bonus.
        UIManager.Find<ConfirmDlg>()!.BackEnd();
        game.Settle();
        Assert.Equal(before, ServersDiamonds);
        OpenShop();
        PressPack();
        game.Player.Click("ConfirmDlgTwo/confirmBtn");
        Live(() => UIManager.Find<RewardTip>() != null);
        game.Settle();
        Assert.Equal(before + WithFirstBonus, Diamonds);

        // The points of the payment have brought a VIP level.
        UIManager.Find<RewardTip>()!.BackEnd();
        game.Settle();
        Assert.Contains("VIP 1", game.Player.Texts("VIPAddPanel"));
        UIManager.Find<VIPAddCtrl>()!.BackEnd();
        game.Settle();
        Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>A minute at most, with heartbeats, and with time for the threads of the line.</summary>
    private void Live(Func<bool> isOver)
    {
        // Each round is ten steps of 0.1, so sixty rounds make a minute of game time but sleep
        // only 0.6 real seconds. The condition is checked before each round and ends the wait
        // early.
        for (var second = 0; second < 60 && !isOver(); second++)
        {
            game.App.Step(10, 0.1f);
            Thread.Sleep(10);
            game.AwaitReplies();
        }
    }

    private void OpenShop()
    {
        ShopCtrl.Create(ShopCtrl.Diamond);
        game.AwaitReplies();
        game.Settle();
    }

    private void PressPack()
    {
        // Pressed until the dialog is there, because a press whose order answer is lost brings
        // none.
        while (UIManager.Find<ConfirmDlg>() == null)
            game.Press("ShopPanel/diamondList/0/buyBtn");
    }
}
