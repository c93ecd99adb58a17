namespace Sixways.Game.App;

/// <summary>The town.</summary>
public sealed class MainScene : SVScene
{
    public override void Init()
    {
        Init(SVSceneManager.SCENE_MAIN_SCENE, isLoadDirect: false);
        Type = SVSceneType.MainScene;
    }
}
