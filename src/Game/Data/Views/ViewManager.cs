namespace Sixways.Game.Data;

/// <summary>Owns the model and effect tables, and makes objects from their rows. What it makes belongs to the caller.</summary>
public sealed class ViewManager : ISingletonManager<ViewManager>, IBaseManager
{
    public const string GAME_CONFIG_MODEL = "GameConfigModel", GAME_CONFIG_EFFECT = "GameConfigEffect";
    public const string UI_EFFECT_PATH = "Effect/UI/", PLAYER_IN_BATTLE_SHADER = "player/player in battle";

    /// <summary>The usual size of bosses, and how much a low one may grow before he is too wide.</summary>
    private const float BossScale = 140, MostGrowth = 1.4f;

    private readonly Dictionary<int, ModelEntity> models = [];
    private readonly Dictionary<int, EffectEntity> effects = [];

    public void Init()
    {
        Clear();
        foreach (var model in Tables.Load<GameConfigModel>().Root)
            models[model.Id] = model;
        foreach (var effect in Tables.Load<GameConfigEffect>().Root)
            SetEffectEntity(effect);
    }

    public void Clear()
    {
        models.Clear();
        effects.Clear();
    }

    public ModelEntity? GetModelConfigById(int id) => models.GetValueOrDefault(id);

    /// <param name="pathName">"HeroView" and "UIHero" choose the row's forms of that name; another replaces the folder "Hero".</param>
    public SceneObject? CreateModel(int id, float scale = 1, string? pathName = null)
    {
        if (GetModelConfigById(id) is not { } row)
        {
            WQDebug.LogCR("Load model config fail,check server config!");
            return null;
        }
        var model = Resources.Load<Template>(pathName switch
        {
            null or "" => row.ModelPath,
            "HeroView" => row.ModelPathHeroView,
            "UIHero" => row.ModelPathUiHero,
            _ => row.ModelPath.Replace("/Hero/", $"/{pathName}/"),
        })?.Create();
        model?.Transform.LocalScale = new(scale);
        return model;
    }

    public SceneObject? CreateUIModel(int id, SceneObject parent, float scale, string layerName = "UI", string? pathName = null)
    {
        if (CreateModel(id, scale, pathName) is not { } model)
            return null;
        model.SetLayer(layerName, branch: true);
        model.SetParent(parent, Keep.Local);
        model.Transform.LocalEuler = default;
        return model;
    }

    /// <summary>A boss on a page of his own: he fills the height that there is for him, whatever his build.</summary>
    public SceneObject? CreateBoss(int id, SceneObject parent, float room)
    {
        var boss = CreateUIModel(id, parent, BossScale, pathName: "HeroView");
        var height = (boss?.All<Model>().Max(figure => figure.Height) ?? 0) / parent.Transform.Scale.Y;
        if (height > 0)
            boss!.Transform.LocalScale *= MathF.Min(MostGrowth, room / height);
        return boss;
    }

    public SceneObject? CreateParticle(string name) => CreateEffect(UI_EFFECT_PATH + name, null);

    public SceneObject? CreateParticleUI(string path, SceneObject? parent, float scale = 1, string layerName = "UI")
    {
        var effect = CreateEffect(path, parent);
        effect?.SetLayer(layerName, branch: true);
        effect?.Transform.LocalScale = new(scale);
        return effect;
    }

    public EffectEntity? GetEffectEntityById(int id) => effects.GetValueOrDefault(id);

    public string GetPathById(int id) => GetEffectEntityById(id)?.Path ?? "";

    public string GetHangPointById(int id) => GetEffectEntityById(id)?.HangPoint ?? "";

    /// <summary>For the editors: the row counts until the next <see cref="Init"/>.</summary>
    public void SetEffectEntity(EffectEntity effect) => effects[effect.Id] = effect;

    public void SetEffectEntityDic(EffectEntity effect) => SetEffectEntity(effect);

    public Dictionary<int, EffectEntity> GetEffectDic() => effects;

    private static SceneObject? CreateEffect(string path, SceneObject? parent)
    {
        var effect = Resources.Load<Template>(path)?.Create(parent);
        effect?.Name = WQUtility.WithoutCopySuffix(effect.Name);
        return effect;
    }
}
