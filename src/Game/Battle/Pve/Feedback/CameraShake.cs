namespace Sixways.Game.Battle;

/// <summary>Shakes its object, less with every frame, and leaves it where it found it.</summary>
public sealed class CameraShake : Component
{
    private const float IntensityPerUnit = 1000, DecaysPerSecond = 60;

    /// <summary>Its turn for each unit of its reach and each degree that the camera sees: a long lens makes more of it.</summary>
    private const float TurnShare = 0.0054f;

    private Vector3 originPosition;
    private Quaternion originRotation;
    private float shakeDecay, shakeIntensity;
    private bool turns, staysFlat;

    /// <summary>That of the battle's camera.</summary>
    public static CameraShake? Main => Camera.Main?.Object.GetOrAdd<CameraShake>();

    /// <param name="decay">The intensity lost in a sixtieth of a second.</param>
    /// <param name="intensity">The reach in thousandths of a unit.</param>
    /// <param name="isRotate">For a camera: it turns as well.</param>
    /// <param name="hpShake">For the interface: it keeps its depth.</param>
    public void Execute(float decay, float intensity, bool isRotate, bool hpShake)
    {
        if (shakeIntensity > 0)
            Rest();
        (originPosition, originRotation) = (Transform.LocalPosition, Transform.LocalRotation);
        (shakeDecay, shakeIntensity, turns, staysFlat) = (decay, intensity, isRotate, hpShake);
    }

    protected override void OnFrame()
    {
        if (shakeIntensity <= 0)
            return;
        shakeIntensity -= shakeDecay * Clock.Step * DecaysPerSecond;
        // While time stands the camera waits at its own place: one that rests elsewhere has the map painted anew.
        if (shakeIntensity <= 0 || Clock.Step == 0)
        {
            Rest();
            return;
        }
        var reach = shakeIntensity / IntensityPerUnit;
        var offset = Chance.InSphere() * reach;
        Transform.LocalPosition = originPosition + (staysFlat ? offset with { Z = 0 } : offset);
        if (turns && Object.Get<Camera>() is { } camera)
        {
            var turn = Chance.InSphere() * (reach * TurnShare * camera.FieldOfView);
            Transform.LocalRotation = Quaternion.Normalize(originRotation + new Quaternion(turn, 0));
        }
    }

    private void Rest() => (Transform.LocalPosition, Transform.LocalRotation) = (originPosition, originRotation);
}
