namespace Sixways.Game.Framework;

/// <summary>A service component that is there whenever it is asked for: made on first use, kept across scenes.</summary>
public static class Lasting<T> where T : Component, new()
{
    private static T? instance;

    public static T Instance => instance.Alive() ? instance! : Create();

    /// <summary>Makes a component that came with a scene the one that is handed out.</summary>
    public static void Adopt(T component) => instance = component;

    private static T Create()
    {
        var holder = SceneObject.Create(typeof(T).Name);
        holder.SurvivesScenes = true;
        holder.Time = TimeKind.Real;
        return instance = holder.Add<T>();
    }
}
