/*
 * Fits the camera when the component is created; after changing the public fields, call
 * ReAdaptResolution again to apply them.
 */
namespace Sixways.Game.Framework;

/// <summary>Keeps its camera's picture between two aspects, with bars, and sets its field of view.</summary>
public sealed class AdaptiveResolution3D : Component
{
    private const float Aspect = (float)Screen.Width / Screen.Height;

    public float minAspect = Aspect, maxAspect = Aspect, fieldOfView = 60;
    public FixType fixType;

    public enum FixType { None, FixAsWeight, FixAsHeight }

    public void ReAdaptResolution()
    {
        if (Object.Get<Camera>() is not { } camera)
            return;
        // Each share is capped at 1, so bars only ever shrink the picture: at a screen aspect of 2
        // and maxAspect 1.5, the width share is 0.75.
        var share = new System.Numerics.Vector2(Math.Min(1, maxAspect / Aspect), Math.Min(1, Aspect / minAspect));
        camera.Viewport = Box.Around(Screen.Whole.Centre, Screen.Size * share);
        if (fixType != FixType.None)
            camera.FieldOfView = fixType == FixType.FixAsHeight ? fieldOfView : fieldOfView / Aspect;
    }

    protected override void OnCreated() => ReAdaptResolution();
}
