namespace Sixways.Game.Framework;

/// <summary>The base of a manager that exists once: made on first use, from any thread. Its constructor loads nothing.</summary>
public abstract class ISingletonManager<T> where T : class, new()
{
    private static readonly Lock Gate = new();
    private static volatile T? instance;

    static ISingletonManager() => RunState.OnReset(Dispose);

    public static T Instance => instance ?? Create();

    /// <summary>Forgets the instance without telling it; the next use makes a new one.</summary>
    public static void Dispose() => instance = null;

    private static T Create()
    {
        lock (Gate)
            return instance ??= new T();
    }
}

/// <summary>The same for classes that are no managers.</summary>
public abstract class Singleton<T> : ISingletonManager<T> where T : class, new();
