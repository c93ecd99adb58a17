namespace Sixways.Game.Data;

/// <summary>Loads packaged assets by short name. The engine keeps them and lets them go.</summary>
public sealed class ResourceManager : Singleton<ResourceManager>
{
    public Template? Load(string? name) => Load<Template>(name);

    /// <summary>Null when there is no such asset. A name that the binding table lacks is looked for as a file name, in silence.</summary>
    public T? Load<T>(string? name) where T : class
    {
        var path = ResBinderManage.GetResBinderManage(name);
        var asset = Resources.Load<T>(path ?? name ?? "");
        if (asset is null && path is not null)
            WQDebug.Log($"【assetName】:{name},【t】:{path}");
        return asset;
    }

    public T? LoadWithPath<T>(string? path) where T : class
    {
        if (string.IsNullOrEmpty(path))
            return null;
        var asset = Resources.Load<T>(path);
        if (asset is null)
            WQDebug.Log("【assetName path】:" + path);
        return asset;
    }
}
