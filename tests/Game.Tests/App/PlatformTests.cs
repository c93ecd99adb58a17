/*
 * Covers the border between the game and what surrounds it: payments, a channel's SDK, error tips,
 * advertising calls and plain web requests. Tests about a player start a TestGame, hand platform
 * messages to Messages and read the outcome from managers, the screen or the server's record of
 * calls. Flags in PlatformMetaData are set once the game object exists and before Start. Tests
 * about web requests need just a headless application and a listener on the loopback address, and
 * step the application until something arrives.
 */
using System.Net;
using System.Net.Sockets;

namespace Sixways.Game.Tests.App;

public class PlatformTests
{
    /// <summary>
    /// An item id and not an amount: the knapsack is asked how many it holds of it.
    /// </summary>
    private const int Diamonds = 10000;

    private static MobileSDKPlatformMsgHandler Messages => MobileSDKPlatformMsgHandler.GetInstance();

    [Fact]
    public void TwoPaymentsAreBothDeliveredThoughTheirConfirmationsFailAtFirst()
    {
        using var tables = new ChangedTables().WithSetting("openRecharge", "1");
        using var game = new TestGame(server: options => options with { Tables = tables.Tables }).Enter();
        // This connection bears the game's own device address, so the order numbers come from the
        // server under the same device and login as the payments.
        using var shop = game.Server.Connect(SessionManager.GetInstance().GetMacAddr());
        var loginId = SessionManager.GetInstance().GetLoginId();
        var before = KnapsackManager.Instance.GetItemNum(Diamonds);
        // Two answers are spoilt and there are two payments, so at least the first has to be
        // confirmed again before both can arrive.
        game.Server.Faults.AnswerWithStatus(NetProtocol.ON_PAY_GOOGLE_PLAY, StatusCode.Silent, times: 2);

        foreach (var good in (int[])[1, 2])
        {
            var order = shop.Ask(NetProtocol.ON_GET_ORDER_NO, new() { ["loginId"] = loginId, ["goodId"] = good });
            GamePlatform.GetInstance().Pay(order, new($"sixways.product{good}", "Diamonds", 0.99f, 1, 60));
            game.Settle();
            game.AwaitReplies();
            game.Player.Click("ConfirmDlgTwo/confirmBtn");
        }
        // Each payment has to bring 60 + 300, where 60 is the amount handed to Pay, so the count
        // must stand 720 above the one taken before.
        game.App.Until(() => KnapsackManager.Instance.GetItemNum(Diamonds) == before + 2 * (60 + 300), within: 30);
    }

    [Fact]
    public void AConfirmationIsSentTenTimesAtMost()
    {
        using var game = new TestGame().Enter();
        // Twenty failures are more than the ten sends expected, so sending ends at its limit and
        // not because an answer succeeded.
        game.Server.Faults.AnswerWithStatus(NetProtocol.ON_PAY_GOOGLE_PLAY, StatusCode.Silent, times: 20);
        Messages.kKolvarPaySuccessNotification("""{"orderNo":"x","amount":6}""");
        // Twelve rounds of long frames go beyond the tenth send, so that an eleventh would be
        // heard.
        for (var wait = 0; wait < 12; wait++)
        {
            game.AwaitReplies();
            game.App.Step(2, 6);
        }
        var heard = game.Server.Faults.Heard(NetProtocol.ON_PAY_GOOGLE_PLAY);
        // The message carried 6 as a number, and the confirmation sends it as text.
        Assert.Equal((10, "6"), (heard.Count, heard[0].GetString("amount")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyADevelopersBuildShowsItsErrorsAndOneAtATime(bool isDebug)
    {
        // The error tip is switched on in both cases, so that the debug flag alone decides.
        using var game = new TestGame();
        (PlatformMetaData.Instance.isDebugMode, PlatformMetaData.Instance.isErrorTip) = (isDebug, true);
        game.Start();

        Log.Error("the [b]first");
        Log.Error("the second");
        // This empties the application's record; the tip for the first error still appears in the
        // frames that follow.
        game.App.Errors.Clear();
        game.App.Step(3);

        Assert.Equal((isDebug, false), (game.Player.Sees("the [b]first"), game.Player.Sees("the second")));
    }

    [Fact]
    public void AChannelsAccountLogsInAndItsChangeEndsTheSession()
    {
        using var game = new TestGame();
        var bridge = new Bridge();
        (PlatformMetaData.Instance.isThirdSDK, PlatformMetaData.Instance.platformType) = (true, PlatformType.Mirk);
        // The bridge has to be in place before the login screen's button reaches for the SDK.
        MobileSDK.Init(bridge);
        game.Start().Press("MirkLoginPanel/numLoginBtn");
        Assert.Equal((SdkType.Mirk_Num, 1), (bridge.Type, bridge.Logins));
        Messages.kLoginNotification("""{"userId":"u1","userName":"Una","accountType":215}""");
        Assert.Equal(SdkType.Mirk, SessionManager.GetInstance().GetAccountType());
        game.WalkIntoTown();
        var first = PlayerInfo.Instance.GpId;
        Assert.Equal(first, bridge.Stats.Last(stat => stat.Code == SdkType.StatCreateRole).Role.GetString("roleId"));

        // The same user reported once more keeps the connection; a different userId ends it, and
        // the next walk into town gives another player.
        Messages.kLoginNotification("""{"userId":"u1","accountType":215}""");
        Assert.True(SocketIOManager.Instance.IsConnected);
        Messages.kLoginNotification("""{"userId":"u2","accountType":215}""");
        Assert.False(SocketIOManager.Instance.IsConnected);
        game.WalkIntoTown();
        Assert.NotEqual(first, PlayerInfo.Instance.GpId);
    }

    [Fact]
    public void OneChannelWantsItsAgreementAcceptedFirstAndOnlyOnce()
    {
        using var game = new TestGame();
        PlatformMetaData.Instance.platformType = PlatformType.Farsel;
        game.Start().WalkUntil(() => Interface.Find("ConfirmUrlDlg") != null);
        game.Press("ConfirmUrlDlg/confirmBtn");
        Assert.Equal(LoginState.Idle, Visitor.State);

        game.Reopen();
        PlatformMetaData.Instance.platformType = PlatformType.Farsel;
        // WalkIntoTown knows no way past ConfirmUrlDlg, so if the agreement were asked for again
        // the walk would get stuck and fail.
        game.Start().WalkIntoTown();
    }

    [Fact]
    public void TheAdvertiserHearsOfTheInstallationOnceAndOfAPaymentInHundredths()
    {
        using var app = Application.Headless();
        // Port 0 lets the system pick a free one, which LocalEndpoint then tells.
        using var web = new TcpListener(IPAddress.Loopback, 0);
        web.Start();
        IOSADWebRequest.TakeVersionCheck("kolvar_ios_td", $"http://{web.LocalEndpoint}/?a=1");
        // The space at the end closes the address in the request line, so event_type=0 must be the
        // last parameter.
        Assert.Contains("/?a=1&event_type=0 ", NextRequest());
        IOSADWebRequest.TakeVersionCheck("kolvar_ios_td", "");
        IOSADWebRequest.CallBackAdPayConfirm(IOSAdType.PayConfirm, 6);
        // This is the very next request, so the second version check has reported no installation.
        // The props are percent-encoded JSON, in which the payment of 6 has become 600.
        Assert.Contains("&event_type=2&props=%7B%22pay_amount%22%3A600", NextRequest());

        // Steps the application until a connection is pending, since the request leaves while
        // frames run, then reads the request line and replies with an empty body so that the
        // client can finish.
        string? NextRequest()
        {
            app.Until(web.Pending, within: 30);
            using var client = web.AcceptTcpClient();
            var line = new StreamReader(client.GetStream()).ReadLine();
            client.GetStream().Write("HTTP/1.1 200 OK\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8);
            return line;
        }
    }

    [Fact]
    public void AWebRequestThatWaitsHoldsBackThoseBehindItAndTellsWhyItFailed()
    {
        using var app = Application.Headless();
        // The system accepts connections for a listener, but nobody here reads or answers them, so
        // the request hangs until Stop.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        List<string> errors = [];
        WebRequestQueue.Get($"http://{silent.LocalEndpoint}/", (url, bytes) => errors.Add("slow"), wait: true);
        WebRequestQueue.Get("no address", (url, bytes) => errors.Add(bytes == null ? WebRequestQueue.GetErrorCode(url) : ""));
        app.Step(30);
        // The second request can't succeed and would have failed by now if the first, sent with
        // wait, did not hold it back.
        Assert.Empty(errors);

        silent.Stop();
        app.Until(() => errors.Count == 2, within: 30);
        // The order shows that the queue was kept. For the second, an empty text would mean that
        // bytes had arrived, and "default" that no reason was known.
        Assert.True(errors is ["slow", not ("" or "default")]);
        // The reason can be read inside the callback; by now it is gone.
        Assert.Equal("default", WebRequestQueue.GetErrorCode("no address"));
    }

    /// <summary>
    /// Takes the place of the native SDK and records what the game asks of it. It never answers by
    /// itself: a login succeeds once the test sends the notification, and IsLogined repeats what
    /// the game last set.
    /// </summary>
    private sealed class Bridge : MobileSDKInterface
    {
        private bool isLoggedIn;

        public int Type { get; private set; }

        public int Logins { get; private set; }

        public List<(int Code, JsonValue Role)> Stats { get; } = [];

        public void Init(int sdkType) => Type = sdkType;

        public void Login() => Logins++;

        public void SetLoginState(bool isLogin) => isLoggedIn = isLogin;

        public bool IsLogined() => isLoggedIn;

        public void Stat(int sdkType, string content) => Stats.Add((sdkType, JsonValue.Parse(content)));

        public void GoURL(string url) { }

        public void Exit() { }

        public string GetMacAddress() => "";
    }
}
