using System.Collections;
using System.Reflection;

namespace Sixways.Engine;

/// <summary>
/// Copies a branch. It copies all fields of the engine's components, and those of the game's that are public or set by templates. Values
/// and assets are shared, references into the branch point to the copies, arrays and lists are copied. All other fields start fresh.
/// </summary>
internal sealed class BranchCopy
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, FieldInfo[]> Plans = [];
    private static readonly HashSet<(Type?, string)> SetByTemplates = [];

    private readonly Dictionary<object, object> twins = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component From, Component To)> components = [];
    private readonly List<(SceneObject From, SceneObject To)> objects = [];

    public static SceneObject Of(SceneObject original, SceneObject? parent)
    {
        var work = new BranchCopy();
        var copy = SceneObject.CreateHeld($"{original.Name}(Clone)", parent);
        work.Build(original, copy, copy);
        work.Fill();
        copy.Release();
        return copy;
    }

    /// <summary>Notes that a template sets this member, so that copies keep it even when it is private.</summary>
    public static void Include(MemberInfo member)
    {
        if (SetByTemplates.Add((member.DeclaringType, member.Name)))
            Plans.Clear();
    }

    public T Twin<T>(T original) where T : class => (T)twins.GetValueOrDefault(original, original);

    private void Build(SceneObject from, SceneObject to, SceneObject top)
    {
        (to.Tag, to.OwnLayer, to.OwnTime, to.Active) = (from.Tag, from.OwnLayer, from.OwnTime, from.Active);
        to.Transform.CopyFrom(from.Transform);
        twins[from] = to;
        twins[from.Transform] = to.Transform;
        objects.Add((from, to));
        foreach (var component in from.Components)
        {
            var twin = to.Add(component.GetType());
            twin.Enabled = component.Enabled;
            twins[component] = twin;
            components.Add((component, twin));
        }
        foreach (var child in from.ChildArray)
        {
            if (child != top)
                Build(child, SceneObject.Create(child.Name, to), top);
        }
    }

    private void Fill()
    {
        foreach (var (from, to) in components)
        {
            foreach (var field in PlanOf(from.GetType()))
                field.SetValue(to, Carry(field.GetValue(from)));
        }
        foreach (var (from, to) in objects)
        {
            if (from.OwnPlace is { } place)
                to.Place = place with { Anchor = Twin(place.Anchor) };
        }
        foreach (var (from, to) in components)
        {
            to.OnCopied(from);
            from.Wirings?.ForEach(wiring => wiring.ConnectTwin(this));
        }
    }

    private object? Carry(object? value)
    {
        if (value is not IList list)
            return value is SceneObject or Component or Transform ? Twin(value) : value;
        var copy = (IList)(list is Array array ? array.Clone() : Activator.CreateInstance(list.GetType(), list)!);
        for (var i = 0; i < copy.Count && copy[i] is not ValueType; i++)
            copy[i] = Carry(copy[i]);
        return copy;
    }

    private static FieldInfo[] PlanOf(Type type)
    {
        if (type == typeof(Component))
            return [];
        if (!Plans.TryGetValue(type, out var plan))
            Plans[type] = plan = [.. PlanOf(type.BaseType!), .. type.GetFields(Own).Where(IsCopied)];
        return plan;
    }

    private static bool IsCopied(FieldInfo field)
    {
        if (field.IsDefined(typeof(NotCopiedAttribute)) || !CanCarry(field.FieldType))
            return false;
        var owner = field.DeclaringType!;
        var name = field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
        return field.IsPublic || owner.Assembly == typeof(BranchCopy).Assembly || SetByTemplates.Contains((owner, name))
            || owner.GetProperty(name, Own)?.SetMethod is { IsPublic: true };
    }

    private static bool CanCarry(Type type)
    {
        if (type.IsSZArray)
            return CanCarry(type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return CanCarry(type.GenericTypeArguments[0]);
        return type.IsValueType || type == typeof(string) || type == typeof(SceneObject) || type == typeof(Transform)
            || type.IsAssignableTo(typeof(Component)) || type.IsAssignableTo(typeof(Asset)) || type.IsAssignableTo(typeof(IShared));
    }
}

/// <summary>Marks a class whose instances never change, so that copies of a component share them.</summary>
public interface IShared;

public sealed partial class SceneObject
{
    /// <summary>A twin of the branch as it looks now, named "Name(Clone)", with the same local placement.</summary>
    public SceneObject Copy(SceneObject? parent = null) => BranchCopy.Of(this, parent);
}
