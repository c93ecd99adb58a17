using System.Reflection;

namespace Sixways.Game.Net;

/// <summary>Calls the methods that are marked as handlers.</summary>
public static class NetHandlers
{
    /// <summary>The handler of each number; fails when two methods claim one number or a method cannot be called.</summary>
    public static Dictionary<int, Action<JsonValue>> ByNumber<TMark>(IEnumerable<(MethodInfo Method, TMark Mark)> marked)
        where TMark : NetHandlerAttribute
    {
        var handlers = new Dictionary<int, Action<JsonValue>>();
        foreach (var (method, mark) in marked)
        {
            var handler = Bind(method);
            foreach (var number in mark.Numbers)
            {
                if (!handlers.TryAdd(number, item => Call(handler, mark.Member is null ? item : item[mark.Member])))
                    throw Fault(method, $"claims {number}, which another method handles");
            }
        }
        return handlers;
    }

    /// <summary>The method takes one value or nothing. It is not called when its component is gone.</summary>
    public static Action<JsonValue> Bind(MethodInfo method)
    {
        var parameters = method.GetParameters();
        if (parameters.Length > 1 || parameters.Any(parameter => parameter.ParameterType != typeof(JsonValue)))
            throw Fault(method, "must take one JsonValue or nothing");
        var targetOf = Catalogue.TargetOf(method);
        return value =>
        {
            var target = targetOf();
            if (method.IsStatic || (target is not null && (target is not Component component || component.Alive())))
                method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, parameters.Length == 0 ? [] : [value], null);
        };
    }

    private static void Call(Action<JsonValue> handler, JsonValue value)
    {
        if (!value.IsNull())
            handler(value);
    }

    private static InvalidOperationException Fault(MethodInfo method, string what) => new($"{method.DeclaringType}.{method.Name} {what}.");
}
