namespace Sixways.Game.Battle;

/// <summary>The change to a battle between camps. All plays share one scene; the map is drawn from those of the play.</summary>
public sealed class PvpBattleScene : SVScene
{
    private const string SceneName = "PvpBattleScene";

    private readonly string map;

    public PvpBattleScene(PvpBattleFunctionEntity play)
    {
        map = play.MapScene[Chance.Int(0, play.MapScene.Count)];
        Init(SceneName);
        Type = SVSceneType.PvPBattleScene;
        SetBackUIState(SceneBackUIState.storeContent);
    }

    public override bool IsBattleScene() => true;

    public override void OnPostLoad(SVScene lastScene)
    {
        SceneObject.Create(nameof(PvpScheduler)).Add<PvpScheduler>().Init(map);
        WQMsgDispatcher.FireMsg(SceneEvent.SCENE_LOAD_OVER);
        PvpBattleController.Create();
        BattleManager.Instance.IsOnBattle = true;
    }
}
