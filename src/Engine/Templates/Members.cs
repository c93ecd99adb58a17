/*
 * Resolves names to component classes and to their members through reflection, ignoring case.
 * Classes come from a table built by one scan of the assemblies. Member lookups go through Named,
 * which gathers and orders a type's members once; SlotOf, EventOf and MethodsOf then pick the kind
 * they want. The static tables fill on demand and are not emptied.
 */
using System.Reflection;

namespace Sixways.Engine;

/// <summary>A field or property that a template can set.</summary>
internal sealed record Slot(MemberInfo Member, Type Type, Func<object?, object?> Get, Action<object?, object?> Set);

/// <summary>Finds components and their members by name, of any visibility and without case. Each is looked for once.</summary>
internal static class Members
{
    /// <summary>
    /// DeclaredOnly, because Named climbs the base classes itself: a base class's private members
    /// show only there, and inherited public ones would be listed again at each level.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, ILookup<string, MemberInfo>> ByType = [];
    /// <summary>
    /// A null entry records that the name has no slot. "Size" and "size" make two entries for the
    /// same member.
    /// </summary>
    private static readonly Dictionary<(Type, string), Slot?> Slots = [];
    private static readonly Lazy<ILookup<string, Type>> ComponentTypes = new(FindComponentTypes);

    /// <summary>The classes of that name; a dotted name must match the end of the namespace, too.</summary>
    public static Type[] Components(string name) =>
    [
        .. ComponentTypes.Value[name[(name.LastIndexOf('.') + 1)..]]
            .Where(type => !name.Contains('.') || $".{type.FullName}".EndsWith($".{name}", StringComparison.OrdinalIgnoreCase)),
    ];

    public static Slot? SlotOf(Type type, string name)
    {
        if (!Slots.TryGetValue((type, name), out var slot))
            Slots[(type, name)] = slot = Named(type, name).Select(AsSlot).FirstOrDefault(found => found != null);
        return slot;
    }

    public static EventInfo? EventOf(Type type, string name) => Named(type, name).OfType<EventInfo>().FirstOrDefault();

    public static IEnumerable<MethodInfo> MethodsOf(Type type, string name) => Named(type, name).OfType<MethodInfo>();

    /// <summary>The type of the items of an array or list; null for any other type.</summary>
    public static Type? ItemType(Type type) => type.IsSZArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0] : null;

    // Public members come first: a property wins over the private field behind it.
    private static IEnumerable<MemberInfo> Named(Type type, string name)
    {
        if (!ByType.TryGetValue(type, out var members))
        {
            List<MemberInfo> all = [];
            for (var level = type; level != typeof(object); level = level.BaseType!)
                all.AddRange(level.GetMembers(Own));
            // False sorts before true and the sort is stable, so non-public fields go last, while
            // within each group a derived member still precedes an inherited one.
            ByType[type] = members = all.OrderBy(member => member is FieldInfo { IsPublic: false })
                .ToLookup(member => member.Name, StringComparer.OrdinalIgnoreCase);
        }
        return members[name];
    }

    /// <summary>
    /// Component's own members are closed except Enabled, so that arm must stay first. A property
    /// without a setter is written through its hidden field if it is automatic; one that computes
    /// its value gives null.
    /// </summary>
    private static Slot? AsSlot(MemberInfo member) => member switch
    {
        _ when member.DeclaringType == typeof(Component) && member.Name != nameof(Component.Enabled) => null,
        FieldInfo field when field.FieldType.IsAssignableTo(typeof(Delegate)) => null,
        FieldInfo field => new(field, field.FieldType, field.GetValue, field.SetValue),
        PropertyInfo { CanWrite: true } property => new(property, property.PropertyType, property.GetValue, property.SetValue),
        PropertyInfo property => property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", Own) is { } behind
            ? new(property, property.PropertyType, property.GetValue, behind.SetValue)
            : null,
        _ => null,
    };

    private static ILookup<string, Type> FindComponentTypes()
    {
        var engine = typeof(Component).Assembly;
        // Loading the files first brings in classes that no code has touched yet. The load goes by
        // file name, so a file must be named after its assembly.
        return Directory.EnumerateFiles(AppContext.BaseDirectory, $"{nameof(Sixways)}.*.dll")
            .Select(file => Assembly.Load(Path.GetFileNameWithoutExtension(file)))
            .Concat(AppDomain.CurrentDomain.GetAssemblies())
            .Distinct()
            .Where(assembly => assembly == engine || assembly.GetReferencedAssemblies().Any(used => used.Name == engine.GetName().Name))
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => type.IsAssignableTo(typeof(Component)) && !type.IsAbstract && !type.ContainsGenericParameters)
            .ToLookup(type => type.Name, StringComparer.OrdinalIgnoreCase);
    }
}
