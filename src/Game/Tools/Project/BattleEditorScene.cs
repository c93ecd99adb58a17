namespace Sixways.Game.Tools;

/// <summary>Where the editors stand: an empty scene, in which the tables are brought up to date before the bench opens.</summary>
public sealed class BattleEditorScene(string bench) : SVScene
{
    private const string SceneName = "BattleEditorScene";

    public override void Init()
    {
        Init(SceneName, isLoadDirect: true);
        Type = SVSceneType.BattleEditorScene;
    }

    public override bool IsBattleScene() => true;

    public override void OnPostLoad(SVScene lastScene) => BattleEditorConfigManager.Init(() => Workshop.Open(bench));
}
