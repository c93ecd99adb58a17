namespace Sixways.Engine.Battle;

/// <summary>
/// The view for which a map's picture was painted. When the camera moves a little, as in a shake, the picture is only shifted. It is
/// painted again when the camera rests somewhere else.
/// </summary>
internal sealed class StillCamera
{
    private const float RestSeconds = 0.25f, ShakeReach = 0.75f, ShakeShare = 0.05f;

    private StageView? painted;
    private StageView last;
    private float paintedZoom;
    private double restingSince;

    /// <summary>Another map is painted in any case, and so for the camera as it stands now.</summary>
    public void Forget() => painted = null;

    /// <summary>The view to draw with, and by what share of its size the picture is shifted.</summary>
    public (StageView View, Vector2 Shift) Follow(Camera camera)
    {
        var now = StageView.Of(camera, camera.Near, camera.Far);
        var zoom = camera.Orthographic ? camera.Height : camera.FieldOfView;
        if (now != last)
            (last, restingSince) = (now, Clock.Real);
        if (painted is not { } view || Clock.Real - restingSince >= RestSeconds && (zoom != paintedZoom || !IsShake(view, now)))
            (painted, view, paintedZoom) = (now, now, zoom);
        return (view, Shift(view, now));
    }

    /// <summary>A shake also stands still while time does, and must not be taken for a move.</summary>
    private static bool IsShake(StageView from, StageView to) =>
        Vector3.Distance(from.Eye, to.Eye) < ShakeReach && Shift(from, to).Length() < ShakeShare;

    private static Vector2 Shift(in StageView from, in StageView to)
    {
        var middle = from.Eye - from.ToEye * from.ToGround;
        return (to.Project(middle) - from.Project(middle)) / 2;
    }
}
