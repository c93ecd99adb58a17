/*
 * Reads a template once into lists of delegates and replays them for each creation. The
 * constructor has the tree read, numbers its nodes and pieces, and plans objects, components and
 * binds in turn. Build creates the objects and components, then runs the steps and after them the
 * wirings. The delegates reach what was created through Made, by Index, so one plan serves many
 * creations. Faults found in planning are collected and those met in running are logged; either
 * way the rest goes on.
 */
using System.Collections;

namespace Sixways.Engine;

/// <summary>The objects and components of one creation, in the order of their plans.</summary>
internal sealed record Made(SceneObject[] Objects, Component[] Components);

/// <summary>A template with every name looked up and every value read, so that creating it is only a run of steps.</summary>
internal sealed partial class TemplatePlan
{
    /// <summary>
    /// Parents stand before their children: Build looks up the created parent, and PlaceBox reads
    /// its frame.
    /// </summary>
    private readonly Node[] nodes;
    private readonly Piece[] pieces;
    /// <summary>
    /// From serves to name the culprit in the log when a step fails.
    /// </summary>
    private readonly List<(object From, Action<Made> Run)> steps = [];

    // Handlers are wired last, so that no value of the template raises one.
    private readonly List<(object From, Action<Made> Run)> wirings = [];

    public TemplatePlan(Template template)
    {
        nodes = [.. new TemplateReader(Faults).Read(template).Branch];
        pieces = [.. nodes.SelectMany(node => node.Pieces)];
        // Index is the place in Made's arrays and must be set before Build runs, as the steps look
        // their targets up by it.
        foreach (var (index, node) in nodes.Index())
            node.Index = index;
        foreach (var (index, piece) in pieces.Index())
            piece.Index = index;
        foreach (var node in nodes)
        {
            PlanObject(node);
            foreach (var piece in node.Pieces)
                PlanPiece(piece);
        }
        // Last, so that binds see which fields the attributes have assigned.
        PlanBinds();
    }

    public List<TemplateFault> Faults { get; } = [];
    public List<Asset> Assets { get; } = [];
    public IReadOnlyList<Piece> Pieces => pieces;

    /// <summary>What the root says of time; a scene's objects follow it.</summary>
    public TimeKind Time =>
        Enum.TryParse<TimeKind>(nodes[0].Settings.GetValueOrDefault("time")?.Value, ignoreCase: true, out var time) ? time : default;

    /// <summary>Builds the objects without any callback. As a scene, the root's children stand beside it instead of below.</summary>
    public SceneObject[] Build(string name, SceneObject? parent, bool asScene)
    {
        var made = new Made(new SceneObject[nodes.Length], new Component[pieces.Length]);
        foreach (var node in nodes)
        {
            // In a scene, the root and its direct children are both created at the top.
            var isTop = node.Parent == null || (asScene && node.Parent.Parent == null);
            var o = made.Objects[node.Index] = isTop
                ? SceneObject.CreateHeld(node.Parent == null ? name : node.Name, parent)
                : SceneObject.Create(node.Name, made.Objects[node.Parent!.Index]);
            // All components are added before the first step runs, because a step may refer to a
            // part further down the branch.
            foreach (var piece in node.Pieces)
                made.Components[piece.Index] = o.Add(piece.Type);
        }
        Run(steps, made);
        Run(wirings, made);
        return asScene ? Array.FindAll(made.Objects, o => o.Parent == null) : [made.Objects[0]];
    }

    private static void Run(List<(object From, Action<Made> Run)> work, Made made)
    {
        foreach (var (from, run) in work)
        {
            try
            {
                run(made);
            }
            catch (Exception fault)
            {
                // GetBaseException digs out the real error, since a setter called through
                // reflection wraps what it throws.
                Log.Error($"{made.Objects[0].Name}: {from} failed: {fault.GetBaseException()}");
            }
        }
    }

    /// <summary>
    /// Catches FormatException alone, so planning code must report a template's mistakes with that
    /// type. Any other exception ends the planning.
    /// </summary>
    private static void Attempt(Setting setting, Action plan)
    {
        try
        {
            plan();
        }
        catch (FormatException fault)
        {
            setting.Fault($"{setting.Name}: {fault.Message}");
        }
    }

    private void PlanPiece(Piece piece)
    {
        // The style first, because it overwrites the other attributes.
        foreach (var setting in piece.Settings.OrderBy(setting => !setting.Is("style")))
            Attempt(setting, () => PlanSetting(piece, setting));
        foreach (var clip in piece.Clips)
        {
            ClipReader.Check(clip, piece);
            steps.Add(($"clip {clip.Name}", made => ((ClipPlayer)made.Components[piece.Index]).Add(clip)));
        }
    }

    private void PlanSetting(Piece piece, Setting setting)
    {
        // The last branch serves "key": the reader admits it where a "text" slot exists. Its text
        // is looked up at each creation, and the key itself is shown when there is none.
        if (Members.EventOf(piece.Type, setting.Name) is { } raised)
            PlanHandler(piece, raised, setting);
        else if (Members.SlotOf(piece.Type, setting.Name) is { } slot)
            Assign(piece, slot, setting, ValueOf(slot.Type, setting));
        else
            Assign(piece, Members.SlotOf(piece.Type, "text")!, setting, _ => Templates.Texts?.Invoke(setting.Value) ?? setting.Value);
    }

    /// <summary>
    /// The way by which attributes and binds alike write a slot, which keeps the assigned set
    /// complete. The value is asked for at each creation, so references lead to that creation's own
    /// parts.
    /// </summary>
    private void Assign(Piece piece, Slot slot, Setting from, Func<Made, object?> value)
    {
        BranchCopy.Include(slot.Member);
        assigned.Add((piece, slot.Member));
        steps.Add((from, made => slot.Set(made.Components[piece.Index], value(made))));
    }

    private Func<Made, object?> ValueOf(Type type, Setting setting)
    {
        var item = Members.ItemType(type);
        if (setting.Value.StartsWith('@') && (item ?? type) != typeof(string))
        {
            var targets = Array.ConvertAll(Values.Split(setting.Value), id => Reference(item ?? type, id, setting.Scope));
            return item == null ? targets[0] : made => Values.Collect(type, Array.ConvertAll(targets, target => target(made)));
        }
        var value = Values.Read(type, setting.Value);
        if (value is Asset asset)
            Assets.Add(asset);
        // The text is read once, but a list is collected at each creation.
        return value is IList list && item != null ? _ => Values.Collect(type, [.. list.Cast<object?>()]) : _ => value;
    }

    /// <summary>
    /// Ids are looked up in the scope of the file that wrote them, so a file cannot name an id
    /// inside a block it uses.
    /// </summary>
    private static Func<Made, object?> Reference(Type type, string id, Scope scope) =>
        scope.Ids.TryGetValue(id.TrimStart('@'), out var target)
            ? Reference(type, target.Node, target.Piece) ?? throw new FormatException($"'{id}' has no {type.Name}")
            : throw new FormatException($"there is no id '{id}'");

    /// <summary>The object, its transform or its component, as the type asks; null when it has no such thing.</summary>
    private static Func<Made, object?>? Reference(Type type, Node node, Piece? preferred)
    {
        if (type == typeof(SceneObject))
            return made => made.Objects[node.Index];
        if (type == typeof(Transform))
            return made => made.Objects[node.Index].Transform;
        // An id or bind on a component prefers that component; if its type does not fit, the node
        // is asked for one that does.
        var piece = preferred != null && preferred.Type.IsAssignableTo(type) ? preferred : node.PieceOf(type);
        return piece == null ? null : made => made.Components[piece.Index];
    }

    /// <summary>
    /// Takes the first component with a fitting method. The sort is stable, so the order of Upwards
    /// holds among the game's components and again among the engine's; a game method further up
    /// beats an engine method close by.
    /// </summary>
    private void PlanHandler(Piece piece, System.Reflection.EventInfo raised, Setting setting)
    {
        if (!Wiring.CanHear(raised))
            throw new FormatException("a template cannot handle this event");
        // The game's methods win: a control's own "Reset" or "Play" must not catch a call that is meant for the screen.
        foreach (var target in piece.Node.Upwards.SelectMany(node => node.Pieces).OrderBy(candidate => candidate.IsOfEngine))
        {
            if (NamedCall.Find(target.Type, setting.Value, raised.EventHandlerType!.GenericTypeArguments) is not { } call)
                continue;
            wirings.Add((setting, made => new Wiring(made.Components[piece.Index], raised, made.Components[target.Index], call).Connect()));
            return;
        }
        throw new FormatException($"no component here or above has a method that fits '{setting.Value}'");
    }
}
