/*
 * Walks through what surrounds the game proper: login, maintenance, other platforms, the
 * agreement, and the settings with the console. Server answers and platform data are set before
 * the game starts, because the login already depends on them. After that the walks press, wait and
 * take pictures, mostly through the small Click helper.
 */
namespace Sixways.Tour;

internal static class AppStops
{
    [Stop]
    private static void FirstLogin(TestGame game)
    {
        game.Server.Faults.AnswerWith(NetProtocol.ON_GET_NOTICE, JsonValue.Parse("""
            {"notices":[{"type":1,"title":"The north road is closed",
              "content":"It has gone for a walk.\nWe expect it back at noon.","flag":1}]}
            """));
        // Begins the game by hand and goes only 0.8 seconds ahead, so that the splash is still
        // there for its picture.
        SystemStartup.Begin();
        game.App.Step(8, 0.1f);
        game.Picture("login-splash", settle: false);
        // The login panel may exist while the splash still covers it, so both are waited for.
        game.App.Until(() => UIManager.Find<KolvarLoginController>() != null && !SplashController.IsCovering);
        game.AwaitReplies();
        game.Picture("login-account");
        Click(game, "KolvarLoginPanel/signUpBtn");
        game.Player.Type("KolvarSignUpPanel/accountInput", "nell@inn.example");
        game.Player.Type("KolvarSignUpPanel/passwordInput", "signpost");
        game.Player.Type("KolvarSignUpPanel/repeatInput", "signpost");
        game.Picture("login-sign-up");
        Click(game, "KolvarSignUpPanel/sendBtn", "login-notices");
        Click(game, "NotifyPanel/closeBtn", "login-gate");
        Click(game, "EnterGamePanel/serverBtn", "login-servers");
        Click(game, "SelectServerPanel/list/0");
        // The notices may come up again once a server is chosen; they are closed only if they are
        // there.
        if (UIManager.Find<NotifyController>() != null)
            Click(game, "NotifyPanel/closeBtn");
        game.Player.Click("EnterGamePanel/startBtn");
        // While there is no loading screen yet, the comparison with null is false and the wait
        // goes on. The picture is taken past the half, without settling, since the bar would move
        // on.
        game.App.Until(() => Scenes.Find<GameModuleLoadController>()?.Object.Below<Progress>()!.Value > 0.5f);
        game.Picture("login-loading", settle: false);
        game.App.Until(() => UIManager.Find<GameCreateCtrl>() != null);
        game.Picture("login-bram");
        Click(game, "GameCreatePanel/2000", "login-nell");
        Click(game, "GameCreatePanel/startBtn");
        game.AwaitScene();
        game.Picture("login-town");
        // The first guide would stand before her.
        GuideManager.Instance.isGuide = false;
        // Switching guides off does not take away the view that is already open, so that is
        // destroyed as well.
        GuideView.Instance!.Object.DestroyNow();
        MainHeroCtrl.Create();
        game.Picture("lord-nell");
        LordPowerCtrl.Create();
        game.Picture("lord-power-nell");
    }

    [Stop]
    private static void Maintenance(TestGame game)
    {
        // The server names a version of 99 and then gives an empty answer where its list of
        // servers should be. These two lead to the update dialog, and to the maintenance one after
        // it is closed.
        game.Server.Faults.AnswerWith(NetProtocol.ON_GET_VERSION, new() { ["versionCode"] = 99 });
        game.Server.Faults.AnswerWith(NetProtocol.ON_GET_SERVERS, new());
        game.Start().Picture("login-update");
        Click(game, "ConfirmDlgTwo/closeBtn", "login-maintenance");
        Click(game, "ConfirmDlg/confirmBtn", "login-retry");
    }

    [Stop]
    private static void Channels(TestGame game)
    {
        (PlatformMetaData.Instance.isThirdSDK, PlatformMetaData.Instance.platformType) = (true, PlatformType.Mirk);
        // Both platform values are set by now, and they bring up another login panel than the
        // usual one.
        game.Start().Picture("login-channel");
        Click(game, "MirkLoginPanel/fastLoginBtn");
        // Opens the chooser directly with a product made up on the spot, so the walk needs no shop
        // and no town.
        MirkPayCenterPanel.OnCreate(new("sixways.product1", "Pinch of Diamonds", 0.99f, 1, 60), null);
        game.Picture("login-pay-chooser");
    }

    [Stop]
    private static void Agreement(TestGame game)
    {
        // Only the platform's type changes here; the login still goes through the usual panel,
        // whose quick login then leads to the agreement.
        PlatformMetaData.Instance.platformType = PlatformType.Farsel;
        game.Start();
        Click(game, "KolvarLoginPanel/quickLoginBtn");
        game.Picture("login-agreement");
    }

    [Stop]
    private static void Settings(TestGame game)
    {
        game.Enter();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.PlayerInfo);
        game.AwaitReplies();
        game.Picture("settings-person");
        // The tabs are opened by their index and not by a click: 1 has the settings, 2 the
        // notices.
        UIManager.Find<PlayerInfoSetPanelCtrl>()!.Object.Below<SubTabs>()!.Open(1);
        game.Picture("settings");
        game.PressAndPicture("PlayerInfoSetPanel/bindAccountBtn", "settings-bind");
        // Whatever the binding button has opened must go first, so that the settings are on top
        // again for the next tab.
        game.CloseDownTo<PlayerInfoSetPanelCtrl>();
        UIManager.Find<PlayerInfoSetPanelCtrl>()!.Object.Below<SubTabs>()!.Open(2);
        game.Picture("settings-notices");
        Click(game, "PlayerInfoSetPanel/close");
        ConsolePanel.Toggle();
        game.Player.Type("ConsolePanel/lineInput", "help");
        // Enter sends the line off, and the answer has to be in before the picture.
        game.Player.Strike(Key.Enter);
        game.AwaitReplies();
        game.Picture("console");
    }

    /// <summary>
    /// Presses, then takes a picture at once without letting the screen settle; without a name it
    /// only presses.
    /// </summary>
    private static void Click(TestGame game, string path, string? picture = null)
    {
        game.Press(path);
        if (picture != null)
            game.Picture(picture, settle: false);
    }
}
