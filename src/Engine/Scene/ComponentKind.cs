using System.Reflection;

namespace Sixways.Engine;

/// <summary>The callbacks without parameters; each is the method "On" + its name.</summary>
internal enum Callback { Created, Activated, Started, PhysicsStep, Frame, Motion, LateFrame, DebugGui, Deactivated, Destroyed, AppQuit }

/// <summary>The callbacks and fields of a component class, found once by reflection.</summary>
internal sealed class ComponentKind
{
    private static readonly Dictionary<Type, ComponentKind> Known = [];

    private readonly int heard;

    private ComponentKind(Type type)
    {
        Stage = type.GetCustomAttribute<RunsInAttribute>()?.Stage ?? Stage.Frame;
        foreach (var callback in Enum.GetValues<Callback>())
        {
            var method = type.GetMethod($"On{callback}", BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes);
            if (method?.DeclaringType != typeof(Component))
                heard |= 1 << (int)callback;
        }
    }

    public Stage Stage { get; }

    public static ComponentKind Of(Type type) => Known.TryGetValue(type, out var kind) ? kind : Known[type] = new(type);

    public bool Hears(Callback callback) => (heard & 1 << (int)callback) != 0;
}
