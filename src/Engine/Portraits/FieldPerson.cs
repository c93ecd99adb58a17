using Sixways.Engine.Battle;

namespace Sixways.Engine.Portraits;

/// <summary>The person of a portrait on a field. Its better hand is on the side on which it acts.</summary>
/// <param name="stance">Its clips, in place of the figure's.</param>
internal sealed class FieldPerson(PortraitKind kind, FigureKind? stance) : FieldPainting
{
    /// <summary>The field's units for one of the painting's.</summary>
    public const float UnitSize = 1 / 74f;

    /// <summary>How far its head looks aside, in radians.</summary>
    private const float LookAside = .9f;

    private readonly PortraitPose pose = new(kind, stance);

    public override bool IsReady => kind.Picture.IsReady;

    public override PaintedPerson Instead(in Figure figure, Animator? animator)
    {
        var hand = kind.IsLeftHanded ? -1 : 1;
        pose.Advance(animator, LookAside * hand, null, SecondsUnseen);
        SecondsUnseen = 0;
        var size = Matrix4x4.CreateScale(new Vector3(Width * hand, 1, 1) * UnitSize);
        return new(kind.Picture.Id, pose.Corners(), size * figure.Placement, new(figure.Tint, figure.Alpha), kind.Height)
        {
            Flash = figure.Flash,
            Dims = figure.Dims,
            Cutout = Cutout,
        };
    }
}
