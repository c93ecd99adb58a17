namespace Sixways.Game.Battle;

/// <summary>The change to a tower battle of any type. All maps share one scene, which the builder furnishes from the plan.</summary>
public sealed class PveBattleScene : SVScene
{
    public const string SceneName = "BattleScene";

    private const int SpareNumbers = 20, SpareBars = 10;
    private const float MusicDelay = 0.2f;

    private static BattleManager Battle => BattleManager.Instance;

    /// <summary>Takes the map down, so that it is not drawn behind the screens that come back.</summary>
    public static void Strike()
    {
        if (Scenes.Find<Scheduler>() is null && PvpScheduler.Instance is null)
            return;
        foreach (var top in SceneObject.Tops.Where(top => !top.SurvivesScenes && top.Layer != Layers.UI))
            top.Destroy();
    }

    public override void Init(string name)
    {
        // From one battle to the next all assets are there, and a loading screen would only hold the player up.
        Init(SceneName, isLoadDirect: Battle.plan.IsPractice || SVSceneManager.GetInstance().GetLoadingScene() is PveBattleScene);
        Type = SVSceneType.PveBattleScene;
        SetBackUIState(SceneBackUIState.storeContent);
    }

    public override bool IsBattleScene() => true;

    public override void OnPreLoad()
    {
        var strays = Battle.plan.Waves.Select(round => MonsterManager.Instance.GetMonsterConfigById(round.MonsterId)?.ModelId ?? 0);
        foreach (var modelId in strays.Distinct())
            PveResources.Push(ViewManager.Instance.GetModelConfigById(modelId)?.ModelPath);
        foreach (var path in (string[])[HarmValueWnd.Path, HpBar.Path, HeroAngerBar.Path])
            PveResources.Push(path);
    }

    public override void OnPostLoad(SVScene lastScene)
    {
        Battle.IsPveSceneLoading = false;
        var builder = SceneObject.Create(nameof(GameMgr)).Add<GameMgr>();
        builder.Init();
        builder.After(MusicDelay, SetMusic);
    }

    private static void SetMusic()
    {
        AudioManager.Instance.SetMusic(Battle.Music);
        PveResources.AsyncInstantiate(HarmValueWnd.Path, SpareNumbers);
        PveResources.AsyncInstantiate(HpBar.Path, SpareBars);
    }
}
