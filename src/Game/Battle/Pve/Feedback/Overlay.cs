namespace Sixways.Game.Battle;

/// <summary>The pooled pieces of the interface that lie over the map.</summary>
internal static class Overlay
{
    /// <summary>With an id the pool keeps all: a crowd needs more than twenty bars, and needs them again.</summary>
    private const int KeepAll = 1;

    public static T Take<T>(string path) where T : Component
    {
        var piece = EntityMgr.LoadEntity(path) ?? throw new InvalidDataException($"There is no template {path}.");
        piece.Name = path;
        piece.SetParent(BattleManager.Instance.HpParent, Keep.Local);
        return piece.Get<T>()!;
    }

    public static void Return(string path, SceneObject piece) => EntityMgr.ReclaimObject(path, piece, KeepAll);
}
