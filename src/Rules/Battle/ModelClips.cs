using System.Collections.Concurrent;

namespace Sixways.Rules;

/// <summary>The length and the authored speed of every model's animations. What the record lacks counts as 1.</summary>
public sealed class ModelClips(ModelAnimatorEntity record)
{
    private static readonly string[] ShippedPath = [PackagedTables.ShippedContent, "models", "ClientConfig", "ModelAnimator.bytes"];
    private static readonly Lazy<ModelClips> shipped =
        new(() => new(ModelAnimatorEntity.Parser.ParseFrom(File.ReadAllBytes(Path.Combine(ShippedPath)))));

    private readonly ConcurrentDictionary<(int Model, string State), float> lengths = new();

    /// <summary>The record that was packaged with the running program.</summary>
    public static ModelClips Shipped => shipped.Value;

    /// <summary>
    /// The first model counts whose number lies within this one and that has the state: so a skin takes it from its hero.
    /// </summary>
    public float Length(int modelId, string state) => lengths.GetOrAdd((modelId, state), static (key, record) =>
        ValueOf("length", record.AnimatorMap
            .Where(model => $"{key.Model}".Contains($"{model.Key}"))
            .Select(model => model.Value.AnimatorSpeedMap.GetValueOrDefault(key.State))
            .FirstOrDefault(found => found is not null)), record);

    public float Speed(int modelId, string state) => ValueOf("speed", StateOf(modelId, state));

    public bool Has(int modelId, string state) => StateOf(modelId, state) is not null;

    private static float ValueOf(string key, ModelAnimatorStateEntity? state) => state?.State.GetValueOrDefault(key, 1) ?? 1;

    private ModelAnimatorStateEntity? StateOf(int modelId, string state) =>
        record.AnimatorMap.GetValueOrDefault(modelId)?.AnimatorSpeedMap.GetValueOrDefault(state);
}
