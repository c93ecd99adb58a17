/*
 * Disturbs the login on purpose and checks that the player still gets into town, or is told the
 * reason. Failures are ordered from the test server's Faults, mostly before the request in
 * question is sent; then the game is walked through its windows as a player would. The network
 * timing is static and shared by all tests here, so the constructor shortens it before each case
 * and Dispose puts the defaults back.
 */
namespace Sixways.Game.Tests.App;

public sealed class LoginFailureTests : IDisposable
{
    private const int Often = 5;

    /// <summary>
    /// Eight requests with nine failures each make 72 cases.
    /// </summary>
    private static readonly int[] Requests =
    [
        NetProtocol.ON_GET_VERSION, NetProtocol.ON_GET_SERVERS, NetProtocol.ON_GET_NOTICE, NetProtocol.ON_THIRD_LOGIN,
        NetProtocol.ON_SYNC_CONFIG_HTTP, NetProtocol.ON_LOGIN, NetProtocol.CREATE_USER_INFO,
        NetProtocol.GET_USER_INFO,
    ];

    /// <summary>
    /// Without patience or pauses a failed request is reported at once, and the many cases stay
    /// quick.
    /// </summary>
    public LoginFailureTests() => NetTiming.Current = new() { Patience = 0, RebuildPause = 0 };

    /// <summary>
    /// Order turns these into orders to the server. The two that hang up give the same order and
    /// differ only in what the player does next; SaysNothing is answered with an empty object.
    /// </summary>
    public enum Failure { Late, Twice, Never, HangsUp, HangsUpAndThePlayerGivesUp, Refuses, Maintenance, LogInAgain, SaysNothing }

    public static MatrixTheoryData<int, Failure> EveryFailureOfEveryRequest => new(Requests, Enum.GetValues<Failure>());

    public static TheoryData<LoginState> EveryState => new(Enum.GetValues<LoginState>());

    public void Dispose() => NetTiming.Current = new();

    [Theory]
    [MemberData(nameof(EveryFailureOfEveryRequest))]
    public void ThePlayerGetsInAllTheSame(int request, Failure failure)
    {
        using var game = new TestGame();
        PlatformMetaData.Instance.isUseEngineSplash = false;
        // A role has to exist already for this device, as a newcomer would be led to create one
        // instead of fetching it.
        if (request == NetProtocol.GET_USER_INFO)
            game.Server.NewPlayer(SessionManager.GetInstance().GetMacAddr()).Dispose();
        var faults = game.Server.Faults;
        var release = Order(game, request, failure);
        var framesHeld = 0;

        SystemStartup.Begin();
        game.WalkIntoTown(ReleaseLate, giveUp: failure == Failure.HangsUpAndThePlayerGivesUp);
        game.AwaitReplies();

        // Shows that the disturbed request was really sent; otherwise the case would prove
        // nothing.
        Assert.NotEmpty(faults.Heard(request));
        Assert.Equal(game.Server.Running.Read(player => player.Id), PlayerInfo.Instance.GpId);
        Assert.Null(LoadingController.Instance);
        var coins = KnapsackManager.Instance.GetItemNum(10001);
        // Being in town is not enough: the connection must still carry a request, and its effect
        // must arrive exactly once.
        game.Console("give 10001 5");
        Assert.Equal(coins + 5, KnapsackManager.Instance.GetItemNum(10001));

        // Counts only the calls made after the request was heard and lets the answer go at the
        // twentieth. The count then moves past 20, so this happens once. For failures other than
        // Late there is nothing to release.
        void ReleaseLate()
        {
            if (faults.Heard(request).Count > 0 && ++framesHeld == 20)
                release?.Invoke();
        }
    }

    [Theory]
    [MemberData(nameof(EveryState))]
    public void AServerThatDiesInAnyStateIsToldOfAndCanComeBack(LoginState state)
    {
        using var game = new TestGame();
        game.Server.NewPlayer(SessionManager.GetInstance().GetMacAddr()).Dispose();
        // An empty server list is what leads into this state.
        if (state == LoginState.ServerMaintain)
            game.Server.Faults.AnswerWith(NetProtocol.ON_GET_SERVERS, new());
        // Some states pass within one call: only the line that they log is early enough.
        var hasDied = false;
        PlatformMetaData.Instance.isEnableLog = true;
        Log.Written += line =>
        {
            // The same state may be logged again after the restart, and the new server must not be
            // killed too.
            if (hasDied || !line.Text.EndsWith($"[State] {state}"))
                return;
            hasDied = true;
            game.Server.Running.Kill();
        };
        SystemStartup.Begin();
        game.WalkUntil(() => hasDied);
        // The player has to be told before the server returns, so the restart waits for the
        // dialog.
        game.WalkUntil(() => UIManager.Find<ConfirmDlg>() != null);
        game.Server.Restart();
        game.WalkIntoTown();
        Assert.Equal(game.Server.Running.Read(player => player.Id), PlayerInfo.Instance.GpId);
    }

    [Fact]
    public void AServerThatIsNotThereIsToldOfWithoutAnyWaiting()
    {
        // With this patience, a single request that went on knocking would outlast the test.
        NetTiming.Current = new() { Patience = 600_000 };
        using var game = new TestGame();
        game.Server.Running.Kill();

        game.Start().Sees("dialog_server_maintain");
    }

    /// <summary>
    /// A wrong key must bring its own message, and another try at the gate must not turn it into
    /// the maintenance notice.
    /// </summary>
    [Fact]
    public void AWrongSignKeyIsNotTakenForMaintenance()
    {
        using var game = new TestGame();
        PlatformMetaData.Instance.cryptSign = "wrong";
        game.Start().Sees("command_sign_error");
        game.Press("ConfirmDlg/confirmBtn");
        game.Press("EnterGamePanel/netFailBtn");
        Assert.False(game.Player.Sees(LanguageTool.GetText("dialog_server_maintain")));
    }

    [Theory]
    [InlineData(NetProtocol.ON_LOGIN, Refused.SaveDamaged)]
    [InlineData(NetProtocol.ON_THIRD_LOGIN, Refused.NotSaved)]
    public void WhoeverCannotBeReadOrSavedIsToldSoAtTheGate(int request, int refusal)
    {
        using var game = new TestGame().Start();
        // Ordered once the game is at the gate, so that the refusal meets the player's own attempt
        // to enter.
        game.Server.Faults.AnswerWithStatus(request, refusal);
        game.WalkUntil(() => UIManager.Find<ConfirmDlg>() != null);
        game.Sees(StatusCode.TextKey(refusal));
    }

    [Fact]
    public void ATableThatBreaksItsManagerIsThrownAwayAndFetchedAgain()
    {
        // The clone keeps the shipped table as it is; the copy then gets its first row twice.
        var functions = PackagedTables.Shipped.Load<GameConfigFunction>().Clone();
        functions.Root.Add(functions.Root[0]);
        using var tables = new ChangedTables().With(functions);
        using var game = new TestGame(server: options => options with { Tables = tables.Tables }).Start();

        // The second round shows that the bad table was fetched and rejected again, not kept from
        // the first.
        for (var attempt = 0; attempt < 2; attempt++)
        {
            game.WalkUntil(() => UIManager.Find<ConfirmDlg>() != null);
            game.Sees("sync_config_error");
            Assert.Contains("GameModuleManager", Assert.Single(game.App.Errors));
            game.App.Errors.Clear();
            game.Press("ConfirmDlg/confirmBtn");
            Assert.Equal(LoginState.Idle, Visitor.State);
            // The bad table has one row more than the shipped one, so one less means that the game
            // is back on the shipped rows.
            Assert.Equal(functions.Root.Count - 1, Tables.Load<GameConfigFunction>().Root.Count);
        }
    }

    [Fact]
    public void AFailedDownloadAndATableThatDoesNotParseKeepNobodyOut()
    {
        // This setting serves as a marker: finding 77 in town proves that the server's tables were
        // taken over despite the broken one.
        using var tables = new ChangedTables().WithSetting("heartRate", "77");
        File.WriteAllBytes(tables.Tables.PathOf(nameof(GameConfigGuideStep)), [0xff, 0xff, 0xff]);
        using var game = new TestGame(server: options => options with { Tables = tables.Tables }).Start();
        // Takes the server's real answer and spoils only the first download address, so the rest
        // of the list stays valid.
        var list = game.Server.Connect().Ask(NetProtocol.ON_SYNC_CONFIG_HTTP)[NetStatus.NOTIFY_LIST];
        list[0]["data"]["downloadUrl"] = "http://127.0.0.1:1/";
        game.Server.Faults.AnswerWith(NetProtocol.ON_SYNC_CONFIG_HTTP, new() { [NetStatus.NOTIFY_LIST] = list });

        game.WalkUntil(() => UIManager.Find<ConfirmDlg>() != null);
        game.Sees("sync_config_error");
        // The spoilt answer has been used up by now, so the second attempt gets the real
        // addresses.
        game.WalkIntoTown();
        Assert.Equal(77, GlobalConfig.Instance.heartRate);
    }

    /// <summary>
    /// An optional update lets the login go on with either button. A forced one stays at the
    /// version check when confirmed and quits the game when closed.
    /// </summary>
    [Theory]
    [InlineData(0, "confirmBtn", LoginState.AccountLogin, false)]
    [InlineData(0, "closeBtn", LoginState.AccountLogin, false)]
    [InlineData(1, "confirmBtn", LoginState.VersionCheck, false)]
    [InlineData(1, "closeBtn", LoginState.VersionCheck, true)]
    public void OnlyAForcedUpdateHoldsTheLoginUp(int force, string button, LoginState state, bool quits)
    {
        using var game = new TestGame();
        var newer = new JsonValue { ["versionCode"] = 23, ["force"] = force, ["upgradeUrl"] = "file:///" };
        game.Server.Faults.AnswerWith(NetProtocol.ON_GET_VERSION, newer);
        game.Start().Press("ConfirmDlgTwo/" + button);
        Assert.Equal((state, quits), (Visitor.State, Application.Quitting));
        // After a forced update is confirmed another dialog stands in the way; in the other three
        // cases there is none.
        Assert.Equal(force == 1 && !quits, UIManager.Find<ConfirmDlg>() != null);
    }

    /// <summary>
    /// Orders the failure from the server. Only Late returns an action, which sends the answer that
    /// was held back; the others return null.
    /// </summary>
    private static Action? Order(TestGame game, int request, Failure failure)
    {
        var faults = game.Server.Faults;
        if (failure == Failure.Late)
            return faults.AnswerLate(request);
        // The client has to give up by itself here, so its time limits are cut to 400. The other
        // timings stay as the constructor set them.
        if (failure == Failure.Never)
            NetTiming.Current = NetTiming.Current with { TimeOut = 400, ShortReplyTimeOut = 400 };
        Action order = failure switch
        {
            Failure.Twice => () => faults.AnswerTwice(request),
            Failure.Never => () => faults.AnswerNever(request),
            Failure.HangsUp or Failure.HangsUpAndThePlayerGivesUp => () => faults.HangUp(request, Often),
            Failure.Refuses => () => faults.AnswerWithStatus(request, StatusCode.UnknownError),
            Failure.Maintenance => () => faults.AnswerWithStatus(request, StatusCode.Maintenance),
            Failure.LogInAgain => () => faults.AnswerWithStatus(request, StatusCode.MustLogInAgain),
            _ => () => faults.AnswerWith(request, new()),
        };
        order();
        return null;
    }
}
