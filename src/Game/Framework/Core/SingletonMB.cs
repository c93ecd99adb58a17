namespace Sixways.Game.Framework;

/// <summary>A component that exists once in its scene: the newest one, else any active one, else a new one.</summary>
public abstract class SingletonMB<T> : Component where T : SingletonMB<T>, new()
{
    private static T? instance;

    public static T Instance => instance.Alive() ? instance! : instance = Scenes.Find<T>() ?? SceneObject.Create(typeof(T).Name).Add<T>();

    protected override void OnCreated() => instance = (T)this;
}
