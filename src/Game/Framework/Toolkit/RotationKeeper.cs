/*
 * Reapplies a fixed rotation on every frame, in local or world space as fixLocalRotation says. The
 * fixed value is read as Euler angles in FixedAngle mode and as the up direction in FixedAxis
 * mode.
 */
namespace Sixways.Game.Framework.Quil;

/// <summary>Holds its object at fixed angles, or its up axis in a fixed direction, whatever its parents do.</summary>
public sealed class RotationKeeper : Component
{
    public bool fixLocalRotation = true;
    public Vector3 _fixedValue;

    public enum KeepType { FixedAxis, FixedAngle }

    public KeepType keepType { get; set; }

    public void ChangeKeepMode(KeepType type, Vector3 keepValue) => (keepType, _fixedValue) = (type, keepValue);

    public void FixRotation()
    {
        if (keepType == KeepType.FixedAngle && fixLocalRotation)
            Transform.LocalEuler = _fixedValue;
        else if (keepType == KeepType.FixedAngle)
            Transform.Euler = _fixedValue;
        else if (fixLocalRotation)
            Transform.LocalRotation = Upright(Transform.LocalRotation);
        else
            Transform.Rotation = Upright(Transform.Rotation);
    }

    protected override void OnFrame() => FixRotation();

    private Quaternion Upright(Quaternion rotation)
    {
        const float Opposite = 1e-6f;
        // A zero vector has no direction and would normalize to NaN.
        if (_fixedValue == Vector3.Zero)
            return rotation;
        var up = Vector3.Transform(Vector3.UnitY, rotation);
        var goal = Vector3.Normalize(_fixedValue);
        // Cross product and 1 + dot form the shortest turn from up to goal. For opposite
        // directions both vanish, so a half turn about the object's own X axis is used.
        var agreement = 1 + Vector3.Dot(up, goal);
        var turn = agreement < Opposite
            ? new Quaternion(Vector3.Transform(Vector3.UnitX, rotation), 0)
            : new(Vector3.Cross(up, goal), agreement);
        return Quaternion.Normalize(turn * rotation);
    }
}
