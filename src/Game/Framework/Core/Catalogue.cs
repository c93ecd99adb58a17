using System.Reflection;

namespace Sixways.Game.Framework;

/// <summary>Everything in the game that carries a mark. A feature joins in by its attributes, and nothing is registered.</summary>
public static class Catalogue
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Type[] Types = typeof(Catalogue).Assembly.GetTypes();
    private static readonly ILookup<Type, (MethodInfo Method, MarkAttribute Mark)> Marks =
        MarksIn(Types).ToLookup(found => found.Mark.GetType());

    /// <summary>In the order of the source's files; a method with several marks comes several times.</summary>
    public static IEnumerable<(MethodInfo Method, TMark Mark)> Marked<TMark>() where TMark : MarkAttribute =>
        Marks[typeof(TMark)].Select(found => (found.Method, (TMark)found.Mark));

    public static IEnumerable<(MethodInfo Method, TMark Mark)> MarkedIn<TMark>(params IEnumerable<Type> types)
        where TMark : MarkAttribute =>
        MarksIn(types).Where(found => found.Mark is TMark).Select(found => (found.Method, (TMark)found.Mark));

    public static IEnumerable<TMark> ClassMarks<TMark>() where TMark : Attribute =>
        Types.SelectMany(type => type.GetCustomAttributes<TMark>(inherit: false));

    /// <summary>The classes that can be made and are of this kind.</summary>
    public static IEnumerable<Type> Kinds<T>() =>
        Types.Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(T)));

    /// <summary>Gives what the class has as its <c>Instance</c> at the time.</summary>
    public static Func<object?> InstanceOf(Type type)
    {
        var instance = type.GetProperty("Instance", Statics | BindingFlags.FlattenHierarchy)
            ?? throw new InvalidOperationException($"{type} has no Instance.");
        return () => instance.GetValue(null);
    }

    /// <summary>Gives the object on which to call the method; null for a static one.</summary>
    public static Func<object?> TargetOf(MethodInfo method) => method.IsStatic ? () => null : InstanceOf(method.DeclaringType!);

    private static IEnumerable<(MethodInfo Method, MarkAttribute Mark)> MarksIn(IEnumerable<Type> types) =>
        from type in types
        from method in type.GetMethods(Statics | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        from mark in method.GetCustomAttributes<MarkAttribute>(inherit: false)
        select (method, mark);
}

/// <summary>What stands on a method, so that the <see cref="Catalogue"/> finds it.</summary>
public abstract class MarkAttribute : Attribute;
