namespace Sixways.Game.Framework;

/// <summary>The one manager of a feature, which the module loader knows. A feature without tables or state overrides nothing.</summary>
public abstract class FeatureManager<T> : ISingletonManager<T>, IBaseManager where T : class, new()
{
    public virtual void Init() { }

    public virtual void Clear() { }
}
