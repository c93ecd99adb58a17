/*
 * Builds and enters the town: Load leaves any battle before asking for the change, and OnPostLoad
 * opens the main menu.
 */
namespace Sixways.Game.App;

/// <summary>The town.</summary>
public sealed class MainScene : SVScene
{
    /// <param name="isLoadDirect">Without the loading screen.</param>
    public static void Load(bool isLoadDirect = false)
    {
        BattleManager.Instance.Leave();
        var town = new MainScene();
        town.Init();
        // The plain Init sets the name and type but turns isLoadDirect off, so the caller's choice
        // must be applied after it.
        town.Init(town.GetName(), isLoadDirect);
        SVSceneManager.GetInstance().LoadScene(town);
    }

    public override void Init()
    {
        Init(SVSceneManager.SCENE_MAIN_SCENE, isLoadDirect: false);
        Type = SVSceneType.MainScene;
    }

    public override void OnPostLoad(SVScene lastScene)
    {
        StatManager.GetInstance().OnNetStat(DotNetType.InGame);
        UIComponent.Create<MainCtrl>("MainMenuPanel");
    }
}
