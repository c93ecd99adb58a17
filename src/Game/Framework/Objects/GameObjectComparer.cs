namespace Sixways.Game.Framework;

/// <summary>Tells scene objects apart by their ids.</summary>
public sealed class GameObjectComparer : IEqualityComparer<SceneObject>
{
    public static GameObjectComparer Default { get; } = new();

    public bool Equals(SceneObject? a, SceneObject? b) => a?.Id == b?.Id;

    public int GetHashCode(SceneObject a) => a.Id;
}
