using System.Xml;
using System.Xml.Linq;

namespace Sixways.Engine;

/// <summary>A mistake in a template, with its place.</summary>
public sealed record TemplateFault(string File, int Line, string Message)
{
    public override string ToString() => $"{File}:{Line}: {Message}";
}

/// <summary>One reading of one file; each use of a template has its own, and so its own ids.</summary>
internal sealed class Scope(string file, List<TemplateFault> faults)
{
    public Dictionary<string, (Node Node, Piece? Piece)> Ids { get; } = [];

    public void Fault(XObject at, string message) => faults.Add(new(file, ((IXmlLineInfo)at).LineNumber, message));
}

/// <summary>An attribute as it was written, or as another attribute implies it.</summary>
internal sealed record Setting(string Name, string Value, XObject Written, Scope Scope)
{
    public bool Is(string name) => Name.Equals(name, StringComparison.OrdinalIgnoreCase);

    public void Fault(string message) => Scope.Fault(Written, message);

    public override string ToString() => $"{Name}=\"{Value}\"";
}

/// <summary>The plan of one scene object.</summary>
internal sealed class Node(string name, Node? parent)
{
    public string Name { get; set; } = name;
    public Node? Parent => parent;
    public List<Node> Children { get; } = [];
    public List<Piece> Pieces { get; } = [];

    /// <summary>The attributes of the object itself, not of a component.</summary>
    public Dictionary<string, Setting> Settings { get; } = new(StringComparer.OrdinalIgnoreCase);

    public List<(Setting Bind, Piece? Piece)> Binds { get; } = [];
    public int Index { get; set; }
    public Vector3 At { get; set; }

    /// <summary>The rectangle about its origin from which the boxes below it count.</summary>
    public Box? Frame { get; set; }

    /// <summary>Itself and all below, parents first.</summary>
    public IEnumerable<Node> Branch => Children.SelectMany(child => child.Branch).Prepend(this);

    /// <summary>Itself and its parents, nearest first.</summary>
    public IEnumerable<Node> Upwards => (parent?.Upwards ?? []).Prepend(this);

    public Piece? PieceOf(Type type) => Pieces.Find(piece => piece.Type.IsAssignableTo(type));

    public Node? Find(string path) => path.Split('/', StringSplitOptions.RemoveEmptyEntries).Aggregate((Node?)this,
        (from, name) => from?.Children.Find(child => child.Name == name) ?? from?.Branch.Skip(1).FirstOrDefault(n => n.Name == name));
}

/// <summary>The plan of one component.</summary>
internal sealed class Piece(Type type, Node node, XObject written, Scope scope)
{
    public Type Type => type;
    public Node Node => node;
    public Scope Scope => scope;
    public List<Setting> Settings { get; } = [];
    public List<Clip> Clips { get; } = [];
    public int Index { get; set; }

    public bool IsOfEngine => type.Assembly == typeof(Piece).Assembly || type.IsDefined(typeof(BuildingBlockAttribute), inherit: true);

    public Setting? Setting(string name) => Settings.Find(setting => setting.Is(name));

    public void Set(Setting setting)
    {
        Settings.RemoveAll(old => old.Is(setting.Name));
        Settings.Add(setting);
    }

    public void Fault(string message) => scope.Fault(written, message);
}
