/*
 * Sets up the login scene; its type is the mark that other code compares with to tell the gate
 * from a running game.
 */
namespace Sixways.Game.App;

/// <summary>The gate, where the player logs in.</summary>
public sealed class LoadScene : SVScene
{
    public override void Init()
    {
        Init(SVSceneManager.SCENE_LOAD_SCENE);
        Type = SVSceneType.LoadScene;
    }

    public override void OnPostLoad(SVScene lastScene) => StatManager.GetInstance().OnNetStat(DotNetType.PlayCG);

    public override void OnPreUnLoad(SVScene nextScene) => AudioManager.Instance.PauseMusic();
}
