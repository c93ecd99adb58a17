namespace Sixways.Game.Battle;

/// <summary>The length and the authored speed of every model's states. What the table lacks counts as 1.</summary>
public sealed class ModelAnimatorManager : Singleton<ModelAnimatorManager>
{
    public const string MODEL_ANIMATOR = "ModelAnimator";

    private ModelAnimatorEntity? table;

    /// <summary>The table is read on first use, if not here.</summary>
    public void Init() => table =
        VeskDataManager.GetInstance()
            .LoadAssetsData(MODEL_ANIMATOR, ModelAnimatorEntity.Parser, VeskDataManager.CLIENT_CONFIG_FILE_FORMAT) ?? new();

    /// <summary>
    /// A model without the state takes it from the first model whose id is part of its own, as a skin does from its hero.
    /// </summary>
    public float GetAnimatorLength(int modelId, string stateName)
    {
        var state = StateOf(modelId, stateName) ?? table!.AnimatorMap.Keys
            .Where(other => $"{modelId}".Contains($"{other}"))
            .Select(other => StateOf(other, stateName))
            .FirstOrDefault(found => found is not null);
        return ValueOf(state, "length");
    }

    public float GetAnimatorSpeed(int modelId, string stateName) => ValueOf(StateOf(modelId, stateName), "speed");

    public bool HasAnimatorStateForName(int modelId, string name) => StateOf(modelId, name) is not null;

    private static float ValueOf(ModelAnimatorStateEntity? state, string key) => state?.State.GetValueOrDefault(key, 1) ?? 1;

    private ModelAnimatorStateEntity? StateOf(int modelId, string stateName)
    {
        if (table is null)
            Init();
        return table!.AnimatorMap.GetValueOrDefault(modelId)?.AnimatorSpeedMap.GetValueOrDefault(stateName);
    }
}
