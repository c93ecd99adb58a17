namespace Sixways.Game.Battle;

/// <summary>The length and the authored speed of every model's states. What the table lacks counts as 1.</summary>
public sealed class ModelAnimatorManager : Singleton<ModelAnimatorManager>
{
    public const string MODEL_ANIMATOR = "ModelAnimator";

    /// <summary>For the rules that client and server share. Read on first use, if not by <see cref="Init"/>.</summary>
    public ModelClips Clips => field ??= Load();

    public void Init() => _ = Clips;

    /// <summary>
    /// A model without the state takes it from the first model whose id is part of its own, as a skin does from its hero.
    /// </summary>
    public float GetAnimatorLength(int modelId, string stateName) => Clips.Length(modelId, stateName);

    public float GetAnimatorSpeed(int modelId, string stateName) => Clips.Speed(modelId, stateName);

    public bool HasAnimatorStateForName(int modelId, string name) => Clips.Has(modelId, name);

    private static ModelClips Load() => new(VeskDataManager.GetInstance()
        .LoadAssetsData(MODEL_ANIMATOR, ModelAnimatorEntity.Parser, VeskDataManager.CLIENT_CONFIG_FILE_FORMAT) ?? new());
}
