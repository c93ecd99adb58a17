namespace Sixways.Game.App;

public enum SVSceneType
{
    SVSceneNone,
    StartupScene,
    Loading,
    LoadScene,
    MainScene,
    PveBattleScene,
    PvPBattleScene,
    BattleEditorScene = 50,
}

/// <summary>What the change to a scene does with the open screens.</summary>
public enum SceneBackUIState { removeManager, removeContent, storeContent }

/// <summary>A scene to change to: its name, the way there, and the hooks that run around the change.</summary>
public class SVScene
{
    private string name = "";
    private bool isLoadDirect;
    private SceneBackUIState backState;

    protected SVSceneType Type { get; set; }

    public virtual void Init() { }

    public virtual void Init(string name) => Init(name, false);

    /// <param name="isLoadDirect">Without the loading screen.</param>
    public virtual void Init(string name, bool isLoadDirect) => (this.name, this.isLoadDirect) = (name, isLoadDirect);

    public virtual string GetName() => name;

    public virtual bool IsLoadDirect() => isLoadDirect;

    public virtual SVSceneType GetSceneType() => Type;

    public virtual bool IsBattleScene() => false;

    public void SetBackUIState(SceneBackUIState state) => backState = state;

    public SceneBackUIState GetSceneBackUIState() => backState;

    public virtual void OnPreUnLoad(SVScene nextScene) { }

    public virtual void OnPreLoad() { }

    public virtual void OnPostUnLoad() { }

    public virtual void OnPostLoad(SVScene lastScene) { }
}
