namespace Sixways.Game.Tests.App;

/// <summary>What the server tells while a scene is changing opens once the next one is there: else it would go with the old one.</summary>
public sealed class SceneNewsTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("give 70015 1", typeof(NewHeroPanelCtrl))]
    [InlineData("level 9", typeof(PlayerLevelUpController))]
    [InlineData("team full", typeof(MyTeamController))]
    [InlineData("team swap", typeof(ConfirmDlg))]
    public void NewsWaitForTheNextScene(string line, Type window)
    {
        game.Enter(before: "level 8");
        SVSceneManager.GetInstance().SetLoadingScene(true);
        // The town has just been reached, and would show what waits.
        TrialLandController.Create();
        game.CloseDownTo<MainCtrl>();
        game.Console(line);
        game.App.Step(30);
        Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());
        SVSceneManager.GetInstance().SetLoadingScene(false);
        game.App.Until(() => UIManager.GetInstance().PeakUIComponent()?.GetType() == window, within: 5);
    }
}
