using System.Reflection;

namespace Sixways.Game.Net;

/// <summary>Finds the methods that are marked as handlers.</summary>
public static class NetHandlers
{
    private const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static;

    /// <summary>The handler of each number; fails when two methods claim one number or a method cannot be called.</summary>
    public static Dictionary<int, Action<JsonValue>> Find<TAttribute>(IEnumerable<Type> types) where TAttribute : NetHandlerAttribute
    {
        var handlers = new Dictionary<int, Action<JsonValue>>();
        foreach (var method in types.SelectMany(type => type.GetMethods(Any | BindingFlags.Instance | BindingFlags.DeclaredOnly)))
        {
            if (method.GetCustomAttribute<TAttribute>(inherit: false) is not { } mark)
                continue;
            foreach (var number in mark.Numbers)
            {
                if (!handlers.TryAdd(number, Bind(method, mark)))
                    throw Fault(method, $"claims {number}, which another method handles");
            }
        }
        return handlers;
    }

    private static Action<JsonValue> Bind(MethodInfo method, NetHandlerAttribute mark)
    {
        var parameters = method.GetParameters();
        if (parameters.Length > 1 || parameters.Any(parameter => parameter.ParameterType != typeof(JsonValue)))
            throw Fault(method, "must take one JsonValue or nothing");
        var instance = method.IsStatic
            ? null
            : method.DeclaringType!.GetProperty("Instance", Any | BindingFlags.FlattenHierarchy) ?? throw Fault(method, "has no Instance");
        return item =>
        {
            var given = mark.Member is null ? item : item[mark.Member];
            var target = instance?.GetValue(null);
            var isGone = instance is not null && (target is null || (target is Component component && !component.Alive()));
            if ((mark.TakesNull || !given.IsNull()) && !isGone)
                method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, parameters.Length == 0 ? [] : [given], null);
        };
    }

    private static InvalidOperationException Fault(MethodInfo method, string what) => new($"{method.DeclaringType}.{method.Name} {what}.");
}
