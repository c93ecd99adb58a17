namespace Sixways.Engine;

/// <summary>What stays the same when an object gets a new parent.</summary>
public enum Keep { World, Local }

/// <summary>A node of the scene's tree; its components give it looks and behaviour.</summary>
public sealed partial class SceneObject
{
    private static int lastId;

    private readonly TimeKind sceneTime = World.Current.SceneTime;
    private Siblings? children;
    private bool survives;

    private SceneObject(string name, SceneObject? parent)
    {
        Name = name;
        Parent = parent;
        Transform = new(this);
        Dead = parent is { Dead: true };
        if (!Dead)
            Family.Insert(this);
    }

    /// <summary>The living objects without a parent.</summary>
    public static IReadOnlyList<SceneObject> Tops => World.Current.Tops.Now;

    public int Id { get; } = ++lastId;
    public string Name { get; set; }
    public string Tag { get; set; } = "Default";
    public Transform Transform { get; }
    public SceneObject? Parent { get; private set; }

    /// <summary>The living children as they are now; changes to the tree leave a list that was read before as it is.</summary>
    public IReadOnlyList<SceneObject> Children => ChildArray;

    /// <summary>The names from the top down to this object.</summary>
    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";

    /// <summary>The parent's until it is set.</summary>
    public string Layer
    {
        get => OwnLayer ?? Parent?.Layer ?? Layers.Default;
        set => SetLayer(value);
    }

    /// <summary>The time that waits, calls and motions of this object follow: the parent's or the scene's until it is set.</summary>
    public TimeKind Time
    {
        get => OwnTime ?? Parent?.Time ?? (survives ? TimeKind.Real : sceneTime);
        set => OwnTime = value;
    }

    /// <summary>Where the meshes of this branch stand among the widgets; the parent's until it is set.</summary>
    public Place? Place
    {
        get => OwnPlace ?? Parent?.Place;
        set
        {
            OwnPlace = value;
            TreeChanged();
        }
    }

    /// <summary>Applies to the whole tree of the object.</summary>
    public bool SurvivesScenes
    {
        get => Parent?.SurvivesScenes ?? survives;
        set
        {
            if (Parent == null)
                survives = value;
            else
                Parent.SurvivesScenes = value;
        }
    }

    /// <summary>Changes whenever an object or component comes, goes, moves in the tree, is switched, or changes layer or place.</summary>
    internal static int TreeVersion { get; private set; }

    internal SceneObject[] ChildArray => children?.Now ?? [];

    /// <inheritdoc cref="Siblings.Live"/>
    internal ReadOnlySpan<SceneObject> LiveChildren => children is null ? [] : children.Live;
    internal Component[] Components { get; private set; } = [];
    internal string? OwnLayer { get; set; }
    internal TimeKind? OwnTime { get; set; }
    internal Place? OwnPlace { get; private set; }
    internal Siblings Family => Parent == null ? World.Current.Tops : Parent.children ??= new();

    public static SceneObject Create(string name, SceneObject? parent = null)
    {
        var created = new SceneObject(name, parent);
        created.UpdateActivity();
        return created;
    }

    public void SetParent(SceneObject? parent, Keep keep = Keep.World)
    {
        if (Dead || parent == Parent)
            return;
        if (parent != null && parent.IsWithin(this))
            throw new InvalidOperationException($"{Path} cannot stand below itself.");
        if (parent is { Dead: true })
        {
            Destroy();
            return;
        }
        var (position, rotation, scale) = (Transform.Position, Transform.Rotation, Transform.Scale);
        survives = SurvivesScenes;
        Family.Remove(this);
        Parent = parent;
        Family.Insert(this);
        Transform.Invalidate();
        if (keep == Keep.World)
            Transform.PlaceInWorld(position, rotation, scale);
        Refresh();
    }

    /// <summary>Sets the layer; with <paramref name="branch"/> also that of descendants with a layer of their own.</summary>
    public void SetLayer(string name, bool branch = false)
    {
        OwnLayer = name;
        TreeChanged();
        if (!branch)
            return;
        foreach (var child in ChildArray)
            child.SetLayer(name, branch);
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type, nonPublic: true)!);

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Calls its enabled components at a contact with a box.</summary>
    public void TellContact(HitBox other, Contact contact)
    {
        foreach (var component in Components.Where(component => component.ActiveAndEnabled))
            component.TellContact(other, contact);
    }

    public override string ToString() => Path;

    internal static void TreeChanged() => TreeVersion++;

    internal void Detach(Component component)
    {
        Components = Array.FindAll(Components, other => other != component);
        TreeChanged();
    }

    private Component Add(Component component)
    {
        component.Object = this;
        component.Dead = Dead;
        Components = [.. Components, component];
        TreeChanged();
        if (ActiveInTree)
        {
            component.CreateOnce();
            component.Settle();
        }
        return component;
    }
}
