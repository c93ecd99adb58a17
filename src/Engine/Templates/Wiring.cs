/*
 * Links a component's event to a named call on another component. Connect builds a delegate of the
 * event's type from the fitting Relay overload, and each Relay hands its values to Pass, which
 * makes the call.
 */
using System.Reflection;

namespace Sixways.Engine;

/// <summary>A template's handler on an event of a living component. The component keeps it, so that copies can wire their own.</summary>
internal sealed class Wiring(Component source, EventInfo raised, Component target, NamedCall call) : OwnedCall(target)
{
    private static readonly Dictionary<Type, MethodInfo> Relays = [];

    /// <summary>
    /// Connect needs this to hold, since Relay has overloads for up to two values only.
    /// </summary>
    public static bool CanHear(EventInfo raised) => raised.EventHandlerType!.Name is "Action" or "Action`1" or "Action`2";

    public void Connect()
    {
        var type = raised.EventHandlerType!;
        if (!Relays.TryGetValue(type, out var relay))
        {
            // The number of values picks the overload: Action<int> gets Relay<T>, closed below as
            // Relay<int>.
            relay = typeof(Wiring).GetMethods().First(
                method => method.Name == nameof(Relay) && method.GetParameters().Length == type.GenericTypeArguments.Length);
            Relays[type] = relay = type.IsGenericType ? relay.MakeGenericMethod(type.GenericTypeArguments) : relay;
        }
        raised.AddMethod!.Invoke(source, [relay.CreateDelegate(type, this)]);
        (source.Wirings ??= []).Add(this);
    }

    /// <summary>
    /// Both ends are looked up in the copy, so the twin doesn't call into the original branch.
    /// </summary>
    public void ConnectTwin(BranchCopy copy) => new Wiring(copy.Twin(source), raised, copy.Twin(Owner), call).Connect();

    public void Relay() => Pass([]);

    public void Relay<T>(T value) => Pass([value]);

    public void Relay<T1, T2>(T1 first, T2 second) => Pass([first, second]);

    private void Pass(object?[] values)
    {
        if (Owner.Alive())
            call.Invoke(Owner, source.Object, values);
    }
}
