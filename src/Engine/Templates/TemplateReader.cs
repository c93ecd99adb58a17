/*
 * Walks the XML recursively and builds the nodes with their pieces, settings and binds. Read opens
 * a scope for each file, ReadObject makes the node for an element, and Fill adds components,
 * attributes and nested objects in that order. A "Use" element first has the other template read
 * into the same tree and then fills the resulting node, so values of the using file come later and
 * replace those of the block. Scopes tell the two apart. Faults are noted and reading goes on.
 */
using System.Xml.Linq;

namespace Sixways.Engine;

/// <summary>Turns the elements of a template, and of those it uses, into a tree of plans.</summary>
internal sealed class TemplateReader(List<TemplateFault> faults)
{
    private const string Listener = "ClickListener";

    /// <summary>
    /// ObjectStep must have a case for each of these names, since its default treats the rest as
    /// "above" or "below".
    /// </summary>
    private static readonly HashSet<string> OfObject = new(StringComparer.OrdinalIgnoreCase)
        { "at", "turn", "scale", "layer", "tag", "active", "time", "touch", "above", "below", "box" };

    /// <summary>
    /// The files being read, outermost first. ReadUse searches it to stop endless recursion.
    /// </summary>
    private readonly List<Template> open = [];

    public Node Read(Template template, Node? parent = null)
    {
        open.Add(template);
        // Each reading gets its own scope, so a block used twice can repeat its ids.
        var root = ReadObject(template.Root, parent, new(template.File, faults));
        open.RemoveAt(open.Count - 1);
        return root;
    }

    private Node ReadObject(XElement element, Node? parent, Scope scope)
    {
        var kind = element.Name.LocalName;
        var node = kind == "Use" ? ReadUse(element, parent, scope) : null;
        if (node == null)
        {
            // A failed "Use" also comes here, so that its attributes and children still have a
            // node. "Game.Menu" is named "Menu".
            node = new(kind[(kind.LastIndexOf('.') + 1)..], parent);
            parent?.Children.Add(node);
        }
        if (kind is not ("Use" or "Object"))
            AddPiece(node, kind, element, scope);
        Fill(node, element, scope, kind == "Use" ? "template" : "");
        return node;
    }

    private Node? ReadUse(XElement element, Node? parent, Scope scope)
    {
        var name = (string?)element.Attribute("template") ?? "";
        // The comparison by file also catches detours: if A uses B and B uses A, A is still open
        // when it is met again.
        if (Templates.Load(typeof(Template), name) is not Template used)
            scope.Fault(element, $"there is no template '{name}'");
        else if (open.Exists(outer => outer.File == used.File))
            scope.Fault(element, $"the template '{name}' uses itself");
        else
        {
            var node = Read(used, parent);
            // A name on the root of the used file stands; a "name" on the "Use" element is applied
            // later and replaces either.
            if (used.Root.Attribute("name") == null)
                node.Name = used.Name;
            return node;
        }
        return null;
    }

    private void Fill(Node node, XElement element, Scope scope, string ownAttribute)
    {
        // Further components come first, since the object's attributes may be meant for them.
        foreach (var child in element.Elements().Where(IsSmall))
            ReadSmall(node, child, scope);
        foreach (var setting in SettingsOf(element, scope).Where(setting => !setting.Is(ownAttribute)))
            Apply(node, setting);
        // Must follow the attributes, because IsSilent looks at the "touch" and the pieces they
        // brought.
        if (element.Attribute("click") is { } click && Templates.ClickSound is { } clip && IsSilent(node))
            AddPiece(node, nameof(PlaySound), click, scope)?.Set(new("clip", clip, click, scope));
        // Without a name of its own, an object bound to "Menu.title" is called "title". A list
        // place gives no name, as its items would share it.
        if (element.Attribute("name") == null && (string?)element.Attribute("bind") is { } field && !field.Contains('['))
            node.Name = field.Split('.')[^1];
        foreach (var child in element.Elements().Where(child => !IsSmall(child)))
        {
            var path = (string?)child.Attribute("path") ?? "";
            // "Set" refills a part that has been read already, from a used block or an earlier
            // sibling, and creates no object.
            if (child.Name.LocalName != "Set")
                ReadObject(child, node, scope);
            else if (node.Find(path) is { } part)
                Fill(part, child, scope, "path");
            else
                scope.Fault(child, $"{node.Name} has no part '{path}'");
        }
    }

    /// <summary>It takes clicks without a sound. What covers the whole screen is no thing that one clicks.</summary>
    private static bool IsSilent(Node node) =>
        node.Settings.GetValueOrDefault("touch") is { Value: not "false" }
        && !node.Pieces.Exists(piece => piece.Type == typeof(PlaySound) || Members.SlotOf(piece.Type, "sound") != null)
        && !(node.Pieces.Find(IsSized)?.Setting("size") is { } size && Values.Read<Vector2>(size.Value).X >= Screen.Width);

    private static void ReadSmall(Node node, XElement element, Scope scope)
    {
        if (element.Name.LocalName == "clip")
        {
            (node.PieceOf(typeof(ClipPlayer)) ?? AddPiece(node, nameof(ClipPlayer), element, scope))!
                .Clips.Add(ClipReader.Read(element, scope));
            return;
        }
        // AddPiece has noted the fault; the attributes and inner elements are skipped with the
        // component.
        if (AddPiece(node, element.Name.LocalName, element, scope) is not { } piece)
            return;
        foreach (var setting in SettingsOf(element, scope))
        {
            if (setting.Is("id"))
                NoteId(node, piece, setting);
            else if (setting.Is("bind"))
                node.Binds.Add((setting, piece));
            else
                Give(Takes(piece, setting) ? piece : ListenerFor(node, setting), setting, piece.Type.Name);
        }
        // Nested components land on the same node, beside the outer one.
        foreach (var child in element.Elements())
        {
            if (IsSmall(child))
                ReadSmall(node, child, scope);
            else
                scope.Fault(child, $"an object cannot stand inside the component <{element.Name}>");
        }
    }

    /// <summary>
    /// The order decides who gets an attribute: "time" on an object's element sets the object even
    /// if a component has a member of that name. Written inside a component's own element, it goes
    /// to that component.
    /// </summary>
    private static void Apply(Node node, Setting setting)
    {
        if (setting.Is("name"))
            node.Name = setting.Value;
        else if (setting.Is("id"))
            NoteId(node, null, setting);
        else if (setting.Is("bind"))
            node.Binds.Add((setting, null));
        else if (OfObject.Contains(setting.Name))
            SetOnObject(node, setting);
        else
        {
            // A block's caption may be given on the block itself.
            var candidates = setting.Is("key") || setting.Is("text") ? node.Branch.SelectMany(part => part.Pieces) : node.Pieces;
            // The first piece that takes the attribute gets it, then a listener if it is one of
            // the listener's events. A null leaves the fault to Give.
            var piece = candidates.FirstOrDefault(candidate => Takes(candidate, setting)) ?? ListenerFor(node, setting);
            Give(piece, setting, node.Pieces.FirstOrDefault()?.Type.Name ?? node.Name);
        }
    }

    private static void SetOnObject(Node node, Setting setting)
    {
        // The box of a use also replaces the place that the block gave itself.
        if (setting.Is("box") && node.Settings.GetValueOrDefault("at")?.Scope != setting.Scope)
            node.Settings.Remove("at");
        // Replaces what a used block set under that name.
        node.Settings[setting.Name] = setting;
        // The box "10,20,100,50" also sets the size "100,50" on the first piece that has one.
        if (setting.Is("box") && Values.Split(setting.Value) is [_, _, var width, var height])
            node.Pieces.Find(IsSized)?.Set(setting with { Name = "size", Value = $"{width},{height}" });
        // TouchStep counts on this HitBox being there.
        if (setting.Is("touch") && setting.Value != "false" && node.PieceOf(typeof(HitBox)) == null)
            AddPiece(node, nameof(HitBox), setting.Written, setting.Scope);
    }

    /// <summary>
    /// The type is checked because a "size" may also be, say, a single number, which a box cannot
    /// fill.
    /// </summary>
    private static bool IsSized(Piece piece) => Members.SlotOf(piece.Type, "size")?.Type == typeof(Vector2);

    private static void Give(Piece? piece, Setting setting, string owner)
    {
        if (piece == null)
        {
            setting.Fault($"{owner} has no attribute '{setting.Name}'");
            return;
        }
        // Both write the "text" slot. A caption from another file is dropped so that a block's old
        // "key" cannot overwrite the new "text".
        if (setting.Is("key") || setting.Is("text"))
            piece.Settings.RemoveAll(old => old.Scope != setting.Scope && (old.Is("key") || old.Is("text")));
        piece.Set(setting);
    }

    /// <summary>
    /// "key" counts as taken where a string "text" exists; PlanSetting then turns the key into that
    /// text.
    /// </summary>
    private static bool Takes(Piece piece, Setting setting) =>
        Members.SlotOf(piece.Type, setting.Name) != null || Members.EventOf(piece.Type, setting.Name) != null
        || (setting.Is("key") && Members.SlotOf(piece.Type, "text")?.Type == typeof(string));

    /// <summary>
    /// Adds a listener on demand, so an event can be handled on an object whose components do not
    /// raise it.
    /// </summary>
    private static Piece? ListenerFor(Node node, Setting setting) =>
        Members.Components(Listener) is [var type] && Members.EventOf(type, setting.Name) != null
            ? node.PieceOf(type) ?? AddPiece(node, Listener, setting.Written, setting.Scope)
            : null;

    /// <summary>Naming a component that a used block already has changes that one.</summary>
    private static Piece? AddPiece(Node node, string name, XObject written, Scope scope)
    {
        var types = Members.Components(name);
        if (types is not [var type])
        {
            scope.Fault(written, types is [] ? $"there is no component '{name}'"
                : $"'{name}' may be {string.Join(" or ", types.Select(one => one.FullName))}: write its namespace");
            return null;
        }
        // The scope check leaves a file free to put two components of one type on an object; just
        // those from another file are reused.
        if (node.Pieces.Find(piece => piece.Type == type && piece.Scope != scope) is { } inherited)
            return inherited;
        node.Pieces.Add(new(type, node, written, scope));
        return node.Pieces[^1];
    }

    /// <summary>
    /// The first holder keeps the id. A null piece stands for the object as a whole.
    /// </summary>
    private static void NoteId(Node node, Piece? piece, Setting setting)
    {
        if (!setting.Scope.Ids.TryAdd(setting.Value, (node, piece)))
            setting.Fault($"the id '{setting.Value}' is given twice");
    }

    /// <summary>
    /// A small first letter marks a component or clip of the surrounding object, a capital an
    /// object of its own.
    /// </summary>
    private static bool IsSmall(XElement element) => char.IsLower(element.Name.LocalName[0]);

    private static IEnumerable<Setting> SettingsOf(XElement element, Scope scope) =>
        element.Attributes().Select(attribute => new Setting(attribute.Name.LocalName, attribute.Value, attribute, scope));
}
