/*
 * Plays the way from the gate into town and back: signing up, logging in, binding an account,
 * choosing a server, and leaving. The tests press and type through a TestGame and compare the
 * windows, the login state and the requests that the server heard. Reopen starts the game again
 * after it has been used, which shows what is remembered on the device. Console and back key are
 * tested here too, as both depend on which windows are open.
 */
namespace Sixways.Game.Tests.App;

public class LoginTests
{
    [Fact]
    public void ANewPlayerSignsUpAndAfterARestartOnePressIsEnough()
    {
        using var game = new TestGame().Start();
        // The quotation mark in the password has to survive being packed into a request.
        game.SignUp("nell@inn.example", "sign\"post");
        game.WalkUntil(() => UIManager.Find<GameCreateCtrl>() != null);
        game.Press("GameCreatePanel/2000");
        // While the answer is held back, the second click meets a request that is still under way.
        // Only one creation may reach the server.
        var release = game.Server.Faults.AnswerLate(NetProtocol.CREATE_USER_INFO);
        game.Player.Click("GameCreatePanel/startBtn");
        game.Player.Click("GameCreatePanel/startBtn");
        release();
        game.AwaitReplies();
        game.WalkIntoTown();
        Assert.Single(game.Server.Faults.Heard(NetProtocol.CREATE_USER_INFO));
        Assert.Single(game.Server.Faults.Heard(NetProtocol.ON_UPDATE_LOAD_SERVER_TIME));

        game.Reopen().Start();
        Assert.True(game.Player.Sees("nell@inn.example"));
        game.Player.Click("EnterGamePanel/startBtn");
        game.App.Until(() => Visitor.IsInTown, within: 30);
        // The choice made on the creation panel has come back from the server after the restart.
        Assert.Equal(SuzerainType.GirlSuzerain, PlayerManager.Instance.GetMainHeroType());
        Assert.Empty(game.Server.Faults.Heard(NetProtocol.ON_THIRD_LOGIN));
    }

    [Fact]
    public void AtTheGateTheCloudsDriftAndTheMillTurns()
    {
        using var game = new TestGame().Start();
        var gate = Interface.Find("EnterGamePanel")!.Below<GateScenery>()!;
        var before = Things();
        game.App.Step(10, .1f);
        // Except drops whatever has the same name, place and turn as before, so only the things
        // that moved are left. The three clouds count singly because their places differ.
        Assert.Equal(["cloud", "cloud", "cloud", "flag", "flag", "sails"], Things().Except(before).Select(thing => thing.Name).Order());

        // The name is the part after the first underscore, so each sprite below the gate needs one
        // in its name.
        List<(string Name, Vector3 Place, Vector3 Turn)> Things() =>
        [
            .. gate.Object.All<Sprite>().Select(thing => thing.Transform)
                .Select(thing => (thing.Object.Name.Split('_')[1], thing.LocalPosition, thing.LocalEuler)),
        ];
    }

    /// <summary>The answer that brings him tells of his new levels, too, before he has an id.</summary>
    [Fact]
    public void ANewPlayerWhoStartsGrownStaysInTown()
    {
        using var game = new TestGame(server: options => options with { StartAdvanced = true }).Start();
        game.WalkIntoTown();
        game.AwaitReplies();
        game.Settle();
        Assert.True(Visitor.IsInTown);
        Assert.False(game.Player.Sees(LanguageTool.GetText("force_relogin")));
    }

    [Fact]
    public void TheFormsSayWhatIsWrongAndStayOpen()
    {
        using var game = new TestGame().Start();
        (string Email, string Password, string Repeated, string Complaint)[] cases =
        [
            ("", "", "", "dialog_input_email_need_notify"),
            ("a@inn.example", "signpost", "", "dialog_input_password_need_notify"),
            ("a@inn.example", "signpost", "signposts", "dialog_input_repassword_fail_notify"),
            ("a@inn.example", "sïgnpost", "sïgnpost", "dialog_sign_up_fail_19_notify"),
            ("no address", "signpost", "signpost", "dialog_kolvar_sign_up_fail_4_notify"),
            ("a@inn.example", "short", "short", "dialog_kolvar_sign_up_fail_5_notify"),
        ];
        foreach (var (email, password, repeated, complaint) in cases)
        {
            // The tip of the case before must be gone, or it could be taken for the new one.
            game.App.Until(() => Scenes.Find<WeakTipCtrl>() == null, within: 5);
            game.SignUp(email, password, repeated);
            game.Sees(complaint);
            Assert.Empty(Legibility.TextsBelow(Scenes.Find<WeakTipCtrl>()!.Object.Below<ToastBand>()!));
        }
        // Only two of the six forms were sent; the other four were stopped before they reached the
        // server.
        Assert.Equal(2, game.Server.Faults.Heard(NetProtocol.ON_KOLVAR_EMAIL_SIGN_UP).Count);
        // Once for the field, once for the form.
        game.Player.Click("KolvarSignUpPanel/accountInput");
        game.Player.Strike(Key.Escape);
        game.App.Step(3);
        game.Player.Strike(Key.Escape);
        game.Settle();
        // None of the forms above was accepted, so this address has no account yet.
        game.LogIn("a@inn.example");
        game.Sees("dialog_kolvar_sign_up_fail_1_notify");
        Assert.Equal(LoginState.AccountLogin, Visitor.State);
    }

    [Fact]
    public void TheNextPlayerFindsNothingOfTheFormer()
    {
        using var game = new TestGame().Enter(advanced: true);
        // Read before the logout, as the same instance later holds the next player's values.
        var (former, heroes) = (PlayerInfo.Instance.GpId, PlayerInfo.Instance.battleSword);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.PlayerInfo, [1]);
        // The former player changes the music setting, so that the last check can tell whether it
        // is passed on.
        game.Press("PlayerInfoSetPanel/musicCtrl");
        game.Press("PlayerInfoSetPanel/backLoginBtn");
        game.AwaitScene();
        Assert.False(SocketIOManager.Instance.IsConnected);

        game.Press("EnterGamePanel/logoutBtn");
        game.SignUp("other@inn.example");
        game.WalkIntoTown();
        Assert.NotEqual(former, PlayerInfo.Instance.GpId);
        // The former player was advanced, so a fresh one must be at level 1 and have the lower
        // value.
        Assert.True(PlayerInfo.Instance is { Level: 1 } player && player.battleSword < heroes);
        Assert.False(game.Player.Sees(TestGame.PlayerName));
        // A restart reads the settings from the device again, where the former player's mute must
        // not turn up.
        game.Reopen().Start();
        Assert.False(AudioManager.Instance.Music.Mute);
    }

    [Fact]
    public void AGuestWhoBindsAnAccountKeepsTheRole()
    {
        using var game = new TestGame().Enter();
        var guest = PlayerInfo.Instance.GpId;
        GotoFucManager.Instance.GotoFunctionOfId(WndType.PlayerInfo, [1]);
        game.Press("PlayerInfoSetPanel/bindAccountBtn");
        game.Player.Type("KolvarSignUpBindingPanel/accountInput", "g@inn.example");
        game.Player.Type("KolvarSignUpBindingPanel/passwordInput", "signpost");
        game.Player.Type("KolvarSignUpBindingPanel/repeatInput", "signpost");
        game.Press("KolvarSignUpBindingPanel/sendBtn");
        game.AwaitReplies();
        game.Settle();
        // Once an account is bound, the button for it is gone.
        Assert.False(Interface.Find("PlayerInfoSetPanel/bindAccountBtn")!.ActiveInTree);

        game.Reopen().Start().Press("EnterGamePanel/logoutBtn");
        // The address is filled in for the next login, but the password is not.
        Assert.Equal(("g@inn.example", ""), (Typed("accountInput"), Typed("passwordInput")));
        game.LogIn("g@inn.example");
        game.WalkIntoTown();
        // The same id through the new account means that the guest's role was kept and not
        // replaced.
        Assert.Equal(guest, PlayerInfo.Instance.GpId);

        static string Typed(string field) => Interface.Find($"KolvarLoginPanel/{field}")!.Get<Field>()!.Value;
    }

    /// <summary>Folders in the places of the drafts stand in for the full disk.</summary>
    [Fact]
    public void AGuestWhoseFirstStartFoundAFullDiskIsKnownAgain()
    {
        using var game = new TestGame();
        string[] files = ["preferences.json", "preferences.json.copy", "DataLog/VeskApplication.wqs"];
        var full = files.Select(file => Directory.CreateDirectory(Path.Combine(Application.DataPath, file + ".draft"))).ToList();
        game.Start();
        // Without errors the folders would not have blocked anything and the test would be empty.
        Assert.NotEmpty(game.App.Errors);
        game.App.Errors.Clear();
        // From here on the files can be written, so the guest's identity still has a chance to be
        // stored before the restart.
        full.ForEach(folder => folder.Delete());
        game.WalkIntoTown();
        var guest = PlayerInfo.Instance.GpId;

        game.Reopen().Start().Press("EnterGamePanel/logoutBtn");
        game.WalkIntoTown();
        Assert.Equal(guest, PlayerInfo.Instance.GpId);
    }

    [Fact]
    public void ClosingRoleCreationLeadsBackToTheGate()
    {
        using var game = new TestGame().Start();
        game.WalkUntil(() => Interface.Find("GameCreatePanel") != null);
        game.Press("GameCreatePanel/close");
        // Closing the panel also has to end the connection, so that the next attempt begins
        // afresh.
        Assert.Equal((LoginState.Idle, 0), (Visitor.State, UIManager.GetInstance().GetUICount()));
        Assert.False(SocketIOManager.Instance.IsConnected);
        game.WalkIntoTown();
    }

    [Fact]
    public void ServersComePageByPageAndOneUnderMaintenanceIsRefusedAtTheGate()
    {
        using var game = new TestGame();
        // The answers are used in order: the first two requests get server 21, the third gets
        // server 3.
        game.Server.Faults.AnswerWith(NetProtocol.ON_GET_SERVERS, Page(21), times: 2);
        game.Server.Faults.AnswerWith(NetProtocol.ON_GET_SERVERS, Page(3));
        game.Start().WalkUntil(() => Visitor.State == LoginState.Idle);
        game.Press("EnterGamePanel/serverBtn");
        var tabs = Interface.Find("SelectServerPanel/tabs")!.Get<TabRail>()!;
        Assert.Equal(["Last Login", "Servers 021-040", "Servers 001-020"], tabs.Tabs.Select(tab => tab.Text));
        foreach (var tab in (int[])[2, 1, 2])
            game.Press($"SelectServerPanel/tabs/{tab}");
        // The start asks for page 0, opening the list for page 2, and the first press on tab 2 for
        // page 1. The two later presses ask for nothing, as those pages are already there.
        Assert.Equal([0, 2, 1], game.Server.Faults.Heard(NetProtocol.ON_GET_SERVERS).Select(fields => fields.GetInt("page")));

        game.Press("SelectServerPanel/list/0");
        game.Player.Click("EnterGamePanel/startBtn");
        // The chosen server has status 4 and is refused before any login, so the state stays Idle.
        game.Sees("dialog_server_maintain");
        Assert.Equal(("S3", LoginState.Idle), (game.Player.Text("EnterGamePanel/serverNameLab"), Visitor.State));
    }

    [Fact]
    public void AnotherPressOnItsTabAsksOnceMoreForAPageOfServersThatDidNotCome()
    {
        using var game = new TestGame();
        game.Server.Faults.AnswerWith(NetProtocol.ON_GET_SERVERS, Page(21));
        game.Start().WalkUntil(() => Visitor.State == LoginState.Idle);
        // Ordered after the start, so that it meets the request made on opening the list.
        game.Server.Faults.AnswerWithStatus(NetProtocol.ON_GET_SERVERS, Refused.BadArguments);
        var asked = game.Server.Faults.Heard(NetProtocol.ON_GET_SERVERS).Count;
        game.Press("EnterGamePanel/serverBtn");
        game.Press("ConfirmDlg/confirmBtn");
        game.Press("SelectServerPanel/tabs/1");
        game.Press("SelectServerPanel/tabs/1");
        // One request comes from opening the list, which is refused, and one from the two presses
        // together: the first fetches the page and the second finds it there.
        Assert.Equal(asked + 2, game.Server.Faults.Heard(NetProtocol.ON_GET_SERVERS).Count);
    }

    [Fact]
    public void TheBackKeyClosesWhatIsOpenThenAsksAndIsALetterWhileThePlayerTypes()
    {
        using var game = new TestGame();
        game.Server.Faults.AnswerWith(
            NetProtocol.ON_GET_NOTICE, JsonValue.Parse("""{"notices":[{"type":1,"title":"News","content":"None","flag":1}]}"""), times: 2);
        game.Start();
        // A letter must not act as the back key; the question about quitting stays away.
        game.Player.Strike(Key.Q);
        game.Settle();
        Assert.Null(UIManager.Find<ConfirmDlg>());

        // Its field has the cursor, but nothing in it to give up.
        game.Press("KolvarLoginPanel/signUpBtn");
        game.Settle();
        Assert.NotNull(UIManager.Find<KolvarSignUpController>());
        game.Player.Strike(Key.Escape);
        game.Settle();
        Assert.Null(UIManager.Find<KolvarSignUpController>());

        game.Press("KolvarLoginPanel/quickLoginBtn");
        game.Settle();
        Assert.NotNull(UIManager.Find<NotifyController>());
        // Each pair is a key and the number of questions open afterwards. The letter brings none,
        // and Escape by turns opens the question and closes it.
        foreach (var (key, questions) in new[] { (Key.Q, 0), (Key.Escape, 1), (Key.Escape, 0), (Key.Escape, 1) })
        {
            game.Player.Strike(key);
            game.Settle();
            Assert.Equal(questions, Interface.Root!.All<ConfirmDlg>().Count);
            // The next one is no mere habit.
            game.App.Step(12, .1f);
        }
        game.Player.Click("ConfirmDlgTwo/confirmBtn");
        Assert.True(Application.Quitting);
    }

    /// <summary>
    /// The key does nothing until the console is allowed. Then one line changes the player on the
    /// server, one is answered with its usage, and one opens a window in the client.
    /// </summary>
    [Fact]
    public void TheConsoleIsThereOnlyWhenAllowedAndReachesBothSides()
    {
        using var game = new TestGame().Enter();
        game.Player.Strike(Key.F1);
        Assert.Null(UIManager.Find<ConsolePanel>());
        DeveloperConsole.Allow();
        game.Player.Strike(Key.F1);
        var coins = KnapsackManager.Instance.GetItemNum(10001);
        foreach (var line in (string[])["give 10001 7", "open nowhere", "open PlayerInfo"])
        {
            game.Player.Type("ConsolePanel/lineInput", line);
            game.Player.Strike(Key.Enter);
            game.AwaitReplies();
        }
        Assert.Equal(coins + 7, KnapsackManager.Instance.GetItemNum(10001));
        Assert.True(game.Player.Sees("Usage: open FUNCTION"));
        Assert.NotNull(UIManager.Find<PlayerInfoSetPanelCtrl>());
        // The opened window lies over the console and has to go before its field can be clicked.
        game.CloseDownTo<ConsolePanel>();
        game.Player.Click("ConsolePanel/lineInput");
        // The key must close the console even while its field is being typed in.
        game.Player.Strike(Key.F1);
        Assert.Null(UIManager.Find<ConsolePanel>());
    }

    /// <summary>
    /// A list of two pages with a single server on this one. With two dollar signs only doubled
    /// braces are filled in, so the single ones stay part of the JSON.
    /// </summary>
    private static JsonValue Page(int id) => JsonValue.Parse(
        $$"""{"totalPageCount":2,"areaList":[{"areaId":{{id}},"areaName":"S{{id}}","host":"127.0.0.1","port":1,"status":4}]}""");
}
