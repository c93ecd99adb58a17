/*
 * Follows the interface through changes of scene and the clock through the end of a day. The first
 * test loads a field scene that stores the open screens, brings them back, and then loads the
 * town, where the old root must be gone. The second moves the game's clock to the reset time and
 * counts what is reported.
 */
namespace Sixways.Game.Tests.App;

public class SceneTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABattleParksTheOpenScreensAndTheTownGetsAnInterfaceOfItsOwn(bool direct)
    {
        using var game = new TestGame().Enter(advanced: true);
        var (scenes, root) = (SVSceneManager.GetInstance(), Interface.Root);
        var dialog = ConfirmDlg.CreateInfo("Parked");
        var field = new SVScene();
        field.Init(SVSceneManager.SCENE_MAIN_SCENE, direct);
        field.SetBackUIState(SceneBackUIState.storeContent);

        scenes.LoadScene(field);
        game.AwaitScene();
        // The root survives the change: the dialog is merely moved out, which is why
        // RecoveryUIContext can bring it back.
        Assert.Equal((root, true, null), (Interface.Root, dialog.IsMoveOut(), UIManager.Find<MainCtrl>()));
        scenes.RecoveryUIContext();
        Assert.False(dialog.IsMoveOut());

        MainScene.Load(direct);
        game.AwaitScene();
        Assert.False(root.Alive() || dialog.Alive());
        Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    [Fact]
    public void TheEndOfTheServersDayIsReportedOnce()
    {
        using var game = new TestGame().Enter();
        var days = 0;
        WQMsgDispatcher.RegisterMsg(SceneEvent.NEW_DAY_UPDATE, _ => days++);
        game.Console("give 10001 500");
        // The game's clock has to follow the server's before the test moves it, or the jump below
        // would prove little.
        Assert.InRange(GameManager.Instance.GetCurrentTime() - TestServer.Start, 0, 60);

        GameManager.Instance.SetCurrentTime(PlayerInfo.Instance.GetNextResetTime());
        // Several frames pass after the reset time, so a report repeated in each frame would be
        // counted.
        game.App.Step(5);
        game.AwaitReplies();
        Assert.Equal((1, 1), (days, game.Server.Faults.Heard(NetProtocol.ON_TIME_RESET).Count));
    }
}
