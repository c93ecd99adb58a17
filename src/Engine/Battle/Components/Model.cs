using Sixways.Engine.Battle;
using Sixways.Engine.Portraits;

namespace Sixways.Engine;

/// <summary>A figure of the recipes, moved by the nearest <see cref="Animator"/> above it. Its hang points are its children.</summary>
public sealed class Model : Renderer
{
    /// <summary>The names of the hang points, each with the bones it follows: the first of them that the body has.</summary>
    private static readonly (string Name, string[] Bones)[] HangPoints =
    [
        ("root", ["root"]), ("foot", ["foot"]), ("chest", ["chest"]), ("head", ["head"]),
        ("hand", ["handR", "weapon"]), ("weapon", ["weapon"]),
    ];

    /// <summary>What effects can hang on.</summary>
    public static IEnumerable<string> HangPointNames => HangPoints.Select(point => point.Name);

    [NotCopied] private (Transform Point, int Bone)[] points = [];
    [NotCopied] private Vector3? toEye;
    [NotCopied] private Puppet? puppet;
    [NotCopied] private Animator? animator;
    [NotCopied] private (FigureMesh? Mesh, bool Fine)? built;
    [NotCopied] private int statesSeen;
    [NotCopied] private FieldPainting? painted;

    public string Recipe
    {
        get;
        set
        {
            field = value;
            LookChanged();
            if (Object is { IsBeingBuilt: false })
                Assemble();
        }
    } = "";

    /// <summary>The living portrait that is seen in the figure's place on a field.</summary>
    [PersonName]
    public string Person { get; set; } = "";

    /// <summary>The figure whose clips that person plays.</summary>
    public string Gestures { get; set; } = "";

    /// <summary>Whether it casts a shadow: on a battle's map, and if it has a face also on the floor of a screen.</summary>
    public bool Shadow { get; set; } = true;

    /// <summary>
    /// Whether it turns its face to the camera above a field, and is painted if it has a portrait. Only its picture turns, not its hang
    /// points.
    /// </summary>
    public bool ShowsFace { get; set; }

    /// <summary>The colour of a line around a painted person on a battle's map, which shows its side.</summary>
    public Colour Contour { get; set; } = Colour.Clear;

    /// <summary>Whether a painted person is drawn over everything else on a battle's map, as during its own skill.</summary>
    public bool StandsOut { get; set; }

    /// <summary>How high the figure reaches above its feet as it stands now, in units of the world.</summary>
    public float Height => puppet != null && PackagedRecipes.Mesh(puppet.Kind, fine: false) is { } mesh
        ? mesh.Hull.Max(point => Vector3.Transform(point.Corner, puppet.Bones[point.Bone]).Y) * Transform.Scale.Y
        : 0;

    /// <summary>Whether a stray stands in a screen as it is painted. It faces the player; only its shadow is turned.</summary>
    public bool Painted { get; set; }

    private protected override string Look => Recipe;

    /// <summary>Found anew whenever it is asked for: an aim turns its caster after the frame's motion.</summary>
    private protected override Matrix4x4 Placement
    {
        get
        {
            var placement = base.Placement;
            return ShowsFace && toEye is { } eye ? FieldStance.Towards(eye, placement, isFlat: painted != null) * placement : placement;
        }
    }

    protected override void OnCreated() => Assemble();

    protected override void OnActivated()
    {
        base.OnActivated();
        animator = null;
        OnMotion();
    }

    protected override void OnMotion()
    {
        Pose();
        if (!ShowsFace || Camera.Main is not { } camera)
            return;
        var eye = -StageSpace.Mirror(camera.Transform.Forward);
        toEye = eye;
        painted?.Advance(base.Placement, eye, Clock.StepOf(Object.Time));
    }

    /// <summary>Where a place on its body is seen; in the stage's space.</summary>
    internal Vector3 Seen(Vector3 place)
    {
        if (!ShowsFace || !Matrix4x4.Invert(base.Placement, out var into))
            return place;
        var own = Vector3.Transform(place, into);
        return Vector3.Transform(painted?.Seen(own) ?? own, Placement);
    }

    private protected override void Show(StageContents contents, Vector4 colour)
    {
        var painted = ShowsFace || Painted ? this.painted : null;
        if (puppet == null || (painted is { IsReady: false } && Application.MayDelayFrames))
            return;
        var isFine = contents.Fine && painted == null;
        if (built?.Fine != isFine)
        {
            if (Application.MayDelayFrames && !puppet.Kind.HasMesh(isFine))
                return;
            built = (PackagedRecipes.Mesh(puppet.Kind, isFine), isFine);
        }
        if (built.Value.Mesh is not { } mesh)
            return;
        var figure = Dress(
            new(mesh, puppet.Bones, Placement) { CastsShadow = Shadow && (!contents.Fine || puppet.Kind.HasFace) }, colour);
        contents.Figures.Add(painted == null ? figure : figure with { IsPainted = true, Ground = base.Placement });
        if (painted == null)
            return;
        var person = painted.Instead(ShowsFace ? figure : figure with { Placement = Facing(figure.Placement) }, animator);
        contents.Persons.Add(person with
        {
            Contour = Contour.Vector * new Vector4(Contour.A, Contour.A, Contour.A, 1),
            StandsOut = StandsOut,
        });
    }

    /// <summary>Upright before a screen, which looks along +z.</summary>
    private static Matrix4x4 Facing(in Matrix4x4 placement) =>
        Matrix4x4.CreateScale(new Vector3(-1, 1, -1) * StageSpace.ScaleOf(placement)) with { Translation = placement.Translation };

    private void Assemble()
    {
        built = null;
        puppet = PackagedRecipes.Figure(Recipe) is { } kind ? new(kind) : null;
        painted = Resources.Load<PortraitKind>(Person) is { } person ? new FieldPerson(person, PackagedRecipes.Figure(Gestures))
            : puppet != null && Resources.Load<StrayKind>(Recipe) is { } stray ? new FieldStray(stray, puppet.Kind) : null;
        points = puppet == null ? [] : [.. HangPoints.Select(point => (Child(point.Name), BoneOf(point.Bones, puppet.Kind.Skeleton)))];
        Pose();
    }

    private Transform Child(string name) =>
        (Object.Children.FirstOrDefault(child => child.Name == name) ?? SceneObject.Create(name, Object)).Transform;

    private static int BoneOf(string[] names, Skeleton skeleton) => names.Select(skeleton.IndexOf).FirstOrDefault(bone => bone >= 0);

    /// <summary>Hang points go where their bones go but keep the figure's facing, so that what starts there flies straight.</summary>
    private void Pose()
    {
        if (puppet == null)
            return;
        if (!animator.Alive())
            animator = Object.Above<Animator>();
        if (animator != null && animator.StatesBegun != statesSeen)
        {
            statesSeen = animator.StatesBegun;
            puppet.Remember();
        }
        puppet.Pose(puppet.Kind.Clip(animator?.State ?? Animator.Rest), animator?.Seconds ?? 0, animator?.ShareOfLastPose ?? 0);
        foreach (var (point, bone) in points)
            point.LocalPosition = StageSpace.Mirror(puppet.Bones[bone].Translation);
    }
}
