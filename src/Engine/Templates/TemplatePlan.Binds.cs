/*
 * Plans the "bind" attributes, each of which puts a part of the branch into a field of an
 * enclosing component. PlanBinds runs after all attributes are planned; PlanBind finds the owner
 * and its slot, then hands a plain field to Assign and a list place to BindItem. The binds of one
 * list share a single step.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Sixways.Engine;

internal sealed partial class TemplatePlan
{
    /// <summary>
    /// Filled by Assign for attributes as well as binds, so a plain bind to a field that an
    /// attribute has set is refused too.
    /// </summary>
    private readonly HashSet<(Piece, MemberInfo)> assigned = [];
    private readonly Dictionary<(Piece, MemberInfo), List<Func<Made, object?>?>> boundLists = [];

    /// <summary>
    /// "Menu.title" gives class "Menu" and field "title"; "slots[2]" names a place and "slots[]"
    /// the next one. Three digits cap the index at 999.
    /// </summary>
    [GeneratedRegex(@"^(?:(?<class>[\w.]+)\.)?(?<field>\w+)(?<list>\[(?<index>\d{0,3})\])?$")]
    private static partial Regex BindForm { get; }

    public bool Sets(Piece piece, MemberInfo member) =>
        assigned.Any(set => set.Item1 == piece && set.Item2.HasSameMetadataDefinitionAs(member));

    private void PlanBinds()
    {
        foreach (var node in nodes)
        {
            foreach (var (setting, piece) in node.Binds)
            {
                foreach (var bind in Values.Split(setting.Value))
                    Attempt(setting, () => PlanBind(node, piece, setting, bind));
            }
        }
    }

    private void PlanBind(Node node, Piece? own, Setting setting, string bind)
    {
        var form = BindForm.Match(bind);
        var (owner, slot) = (form.Success ? OwnerOf(node, own, setting.Scope, form) : null)
            ?? throw new FormatException($"no enclosing component has a field '{bind}'");
        var isList = form.Groups["list"].Success;
        var type = isList ? Members.ItemType(slot.Type) ?? throw new FormatException($"'{bind}' is neither array nor list") : slot.Type;
        var target = Reference(type, node, own) ?? throw new FormatException($"'{bind}' wants a {type.Name}, and {node.Name} has none");
        if (isList)
            BindItem(owner, slot, setting, form.Groups["index"].Value, target);
        else if (assigned.Contains((owner, slot.Member)))
            throw new FormatException($"'{bind}' is bound twice");
        else
            Assign(owner, slot, setting, target);
    }

    private void BindItem(Piece owner, Slot slot, Setting setting, string place, Func<Made, object?> target)
    {
        if (!boundLists.TryGetValue((owner, slot.Member), out var items))
        {
            boundLists[(owner, slot.Member)] = items = [];
            // Planned at the first bind of the list, but items is read when the step runs, so
            // binds planned later are included. Places left null reach Collect as null.
            Assign(owner, slot, setting, made => Values.Collect(slot.Type, [.. items.Select(item => item?.Invoke(made))]));
        }
        // After "slots[2]" the list counts 3, so "slots[]" takes place 3.
        var index = place == "" ? items.Count : int.Parse(place);
        while (items.Count <= index)
            items.Add(null);
        items[index] = items[index] == null ? target : throw new FormatException($"'{slot.Member.Name}[{index}]' is bound twice");
    }

    /// <summary>The game's components of the same file come first, then the controls of that file, then the game's further out.</summary>
    private static (Piece, Slot)? OwnerOf(Node node, Piece? own, Scope scope, Match form)
    {
        var named = form.Groups["class"].Success ? Members.Components(form.Groups["class"].Value) : null;
        // A bind on the object itself passes over the first node; one on a component passes over
        // just that component. The sort is stable, so the order of Upwards decides within a rank.
        // Engine components of other files come last.
        var candidates = node.Upwards.Skip(own == null ? 1 : 0).SelectMany(outer => outer.Pieces)
            .Where(piece => piece != own && (named?.Any(piece.Type.IsAssignableTo) ?? true))
            .OrderBy(piece => !piece.IsOfEngine && (piece.Scope == scope || !IsOuter(piece, scope)) ? 0
                : piece.Scope == scope ? 1 : piece.IsOfEngine ? 3 : 2);
        foreach (var piece in candidates)
        {
            // A field of that name which holds a string or a value type is passed over, and the
            // search goes on.
            if (Members.SlotOf(piece.Type, form.Groups["field"].Value) is { } slot && CanHoldPart(slot.Type))
                return (piece, slot);
        }
        return null;
    }

    /// <summary>Whether the piece stands outside all components that the bind's own file brought.</summary>
    private static bool IsOuter(Piece piece, Scope scope) =>
        !piece.Node.Upwards.Any(node => node.Pieces.Exists(other => other.Scope == scope));

    private static bool CanHoldPart(Type type) => (Members.ItemType(type) ?? type) is { IsValueType: false } held && held != typeof(string);
}
