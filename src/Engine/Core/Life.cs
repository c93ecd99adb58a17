using System.Diagnostics.CodeAnalysis;

namespace Sixways.Engine;

/// <summary>One test of life for objects, components and callbacks, and the way to call back without harm.</summary>
public static class Life
{
    public static bool Alive([NotNullWhen(true)] this SceneObject? o) => o is { Dead: false };

    public static bool Alive([NotNullWhen(true)] this Component? c) => c is { Dead: false };

    public static bool Alive([NotNullWhen(true)] this Transform? t) => t is { Object.Dead: false };

    /// <summary>True while some part of the callback has a living owner, or none at all.</summary>
    public static bool Alive([NotNullWhen(true)] this Delegate? callback)
    {
        foreach (var part in Delegate.EnumerateInvocationList(callback))
        {
            if (Lives(part))
                return true;
        }
        return false;
    }

    /// <summary>Runs the living parts in order; one that throws is logged and the others still run.</summary>
    public static void Call(this Action? callback) => Each(callback, 0, static (part, _) => part());

    public static void Call<T>(this Action<T>? callback, T value) => Each(callback, value, static (part, v) => part(v));

    public static void Call<T1, T2>(this Action<T1, T2>? callback, T1 a, T2 b) =>
        Each(callback, (a, b), static (part, v) => part(v.a, v.b));

    public static void Call<T1, T2, T3>(this Action<T1, T2, T3>? callback, T1 a, T2 b, T3 c) =>
        Each(callback, (a, b, c), static (part, v) => part(v.a, v.b, v.c));

    private static void Each<TCallback, TValues>(TCallback? callback, TValues values, Action<TCallback, TValues> invoke)
        where TCallback : Delegate
    {
        foreach (var part in Delegate.EnumerateInvocationList(callback))
        {
            try
            {
                if (Lives(part))
                    invoke(part, values);
            }
            catch (Exception fault)
            {
                Log.Fault(fault, OwnerOf(part));
            }
        }
    }

    private static bool Lives(Delegate part) => part.Target is not SceneObject { Dead: true } && OwnerOf(part) is not { Dead: true };

    private static Component? OwnerOf(Delegate part) => part.Target as Component ?? (part.Target as OwnedCall)?.Owner;
}

/// <summary>The target of a delegate that lives and dies with a component.</summary>
internal abstract class OwnedCall(Component owner)
{
    public Component Owner => owner;
}

internal sealed class GuardedCall<T>(Component owner, Action<T> call) : OwnedCall(owner)
{
    public void Run(T value)
    {
        if (Owner.Alive())
            call(value);
    }

    public void Run() => Run(default!);
}
