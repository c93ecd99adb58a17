/*
 * Finds a method by its written name and runs it through reflection. ByName climbs from an object
 * through its parents and tries NamedCall.Find on their components. Find splits the text into name
 * and literal, and Match settles where each parameter's value comes from. These choices are kept
 * as functions, so one NamedCall can be invoked again with another source or other event values.
 */
using System.Reflection;

namespace Sixways.Engine;

/// <summary>Calls methods that templates and clips name as "Method" or "Method(literal)".</summary>
public static class Calls
{
    /// <summary>Calls the method on the object's own components, else on the nearest parent that has it; false when none has.</summary>
    public static bool ByName(SceneObject from, string call)
    {
        for (var o = from; o.Alive(); o = o.Parent)
        {
            foreach (var component in o.Components)
            {
                if (NamedCall.Find(component.GetType(), call, []) is not { } found)
                    continue;
                // Invoke logs what the method throws, so a method that fails still counts as found
                // and no parent is tried.
                found.Invoke(component, from, []);
                return true;
            }
        }
        return false;
    }
}

/// <summary>A method, and where each of its arguments comes from: the literal, a value of the event, or the object.</summary>
internal sealed class NamedCall(MethodInfo method, Func<SceneObject, object?[], object?>[] arguments)
{
    public static NamedCall? Find(Type type, string call, Type[] eventValues)
    {
        var open = call.IndexOf('(');
        // "Open(3)" gives the literal "3"; "Open()" and "Open" both give null, which means that no
        // argument was written.
        var literal = open > 0 && call.EndsWith(')') && open < call.Length - 2 ? call[(open + 1)..^1] : null;
        return Members.MethodsOf(type, open > 0 ? call[..open] : call)
            .Where(method => !method.ContainsGenericParameters)
            .Select(method => Match(method, literal, eventValues))
            .FirstOrDefault(found => found != null);
    }

    public void Invoke(Component target, SceneObject source, object?[] eventValues)
    {
        try
        {
            var values = Array.ConvertAll(arguments, argument => argument(source, eventValues));
            // A method that returns steps has not run them yet; the component runs them as a
            // routine.
            if (method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null) is IEnumerator<Wait> steps)
                target.Run(steps);
        }
        catch (Exception fault)
        {
            Log.Fault(fault, target);
        }
    }

    private static NamedCall? Match(MethodInfo method, string? literal, Type[] eventValues)
    {
        List<Func<SceneObject, object?[], object?>> arguments = [];
        foreach (var parameter in method.GetParameters())
        {
            var index = Array.FindIndex(eventValues, parameter.ParameterType.IsAssignableFrom);
            // The literal goes to the first parameter that can read it, even before a fitting
            // event value. With "Set(5)" and the event value 7, Set(int a, int b) gets 5 and 7.
            if (literal != null && TryRead(parameter.ParameterType, literal, out var value))
            {
                arguments.Add((_, _) => value);
                literal = null;
            }
            else if (index >= 0)
                arguments.Add((_, values) => values[index]);
            else if (parameter.ParameterType == typeof(SceneObject))
                arguments.Add((source, _) => source);
            else if (parameter.HasDefaultValue)
                arguments.Add((_, _) => parameter.DefaultValue);
            else
                return null;
        }
        // A literal that no parameter took rules the method out, so another overload may match.
        return literal == null ? new(method, [.. arguments]) : null;
    }

    private static bool TryRead(Type type, string literal, out object? value)
    {
        try
        {
            value = Values.Read(type, literal);
            return true;
        }
        catch (FormatException)
        {
            value = null;
            return false;
        }
    }
}
