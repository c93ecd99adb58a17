namespace Sixways.Game.Battle;

/// <summary>What an aim draws on the ground. The object lies at the caster's feet, and each kind shows the marks that it needs.</summary>
public sealed class AimMarks : Component
{
    public const string Path = "GUI/Fight/Angle";

    private const float Pale = 0.35f;

    /// <summary>How far the caster reaches.</summary>
    public GroundMark area { get; set; } = null!;

    public GroundMark center { get; set; } = null!;

    public GroundMark line { get; set; } = null!;

    /// <summary>Turns the strip and the sector.</summary>
    public Transform direction { get; set; } = null!;

    public GroundMark dirLine { get; set; } = null!;

    public GroundMark sector { get; set; } = null!;

    public LineRenderer targetLine { get; set; } = null!;

    // The tutorial's: they show where it wants the aim.
    public GroundMark guideTarget { get; set; } = null!;

    public SceneObject guideDirection { get; set; } = null!;

    public GroundMark guideDirLine { get; set; } = null!;

    public LineRenderer guideLine { get; set; } = null!;

    internal AimLight Light => field ??= new(Object);

    public static void ShowCircle(GroundMark mark, float radius) => Show(mark, new(radius * 2));

    /// <summary>Shows a mark that begins at the caster and runs ahead.</summary>
    public static void ShowAhead(GroundMark mark, float length, float width)
    {
        Show(mark, new(length, width));
        mark.Transform.LocalPosition = Vector3.UnitZ * length / 2;
    }

    public static void Show(GroundMark mark, Vector2 size) => (mark.Object.Active, mark.Transform.LocalScale) = (true, new(size / 2, 1));

    public static void ShowLine(LineRenderer stroke, Vector3 from, Vector3 to) =>
        (stroke.Object.Active, stroke.Points) = (true, [from, to]);

    /// <summary>Pale marks say that a release would cast nothing.</summary>
    public void Fade(bool isPale) =>
        area.Alpha = center.Alpha = line.Alpha = dirLine.Alpha = sector.Alpha = targetLine.Alpha = isPale ? Pale : 1;

    public void HideAll()
    {
        foreach (var mark in (Renderer[])[area, center, line, dirLine, sector, targetLine, guideTarget, guideLine])
            mark.Object.Active = false;
        guideDirection.Active = false;
    }
}
