namespace Sixways.Engine;

/// <summary>What a camera wipes in its viewport before it draws.</summary>
public enum Clear { Nothing, Depth, Colour }

/// <summary>Shows the objects of some layers. It looks along its object's z.</summary>
public sealed class Camera : Component
{
    public const string MainTag = "MainCamera";

    private static readonly PerApplication<List<Camera>> Switched = new(() => []);

    /// <summary>The oldest active camera whose object is tagged "MainCamera".</summary>
    public static Camera? Main => Active.Find(static camera => camera.ActiveAndEnabled && camera.Object.Tag == MainTag);

    /// <summary>Cameras with a higher order draw later.</summary>
    public int Order { get; set; }

    public string[] Layers { get; set; } = [Engine.Layers.Default];
    public bool Orthographic { get; set; }

    /// <summary>Blurs all that is on the screen when this camera has drawn.</summary>
    public bool Blur { get; set; }

    /// <summary>The whole height that an orthographic camera sees, in units of the world.</summary>
    public float Height { get; set; } = Screen.Height;

    /// <summary>The vertical angle of a perspective camera.</summary>
    public float FieldOfView { get; set; } = 60;

    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;

    /// <summary>How many times the picture is enlarged. A painted map need not be painted again for it.</summary>
    public float Zoom { get; private set; } = 1;

    /// <summary>The point of the whole picture that lies in the middle of the enlarged one, counted from the centre.</summary>
    public Vector2 Focus { get; private set; }

    /// <summary>
    /// How much further a map is painted on either side, as a share of the picture's width, for a camera that closes in near its edge.
    /// </summary>
    public float Beside { get; set; }

    /// <summary>The part of the screen that it draws to, in screen units.</summary>
    public Box Viewport { get; set; } = Screen.Whole;

    public Clear Clear { get; set; } = Clear.Depth;
    public Colour Background { get; set; } = Colour.Black;

    /// <summary>With a place, the camera draws there in the interface instead of by its order.</summary>
    public Place? Place
    {
        get => Object.OwnPlace;
        set => Object.Place = value;
    }

    /// <summary>Turns points of the world into the camera's: x right, y up, z ahead.</summary>
    public Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-Transform.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));

    /// <summary>The cameras that are switched on, oldest first. Those that were destroyed in this frame are still included.</summary>
    internal static List<Camera> Active => Switched.Value;

    public bool Sees(string layer) => Layers.Contains(layer);

    /// <summary>Enlarges the picture around a point of the whole one, as near as its edges allow.</summary>
    public void CloseIn(Vector2 focus, float zoom)
    {
        Zoom = MathF.Max(1, zoom);
        var room = new Vector2(Viewport.Width, Viewport.Height) / 2 * (1 - 1 / Zoom) + new Vector2(Viewport.Width * Beside, 0);
        Focus = Vector2.Clamp(focus, -room, room);
    }

    /// <summary>The point on the screen, with its distance ahead of the camera as z.</summary>
    public Vector3 WorldToScreen(Vector3 p)
    {
        var place = InWholePicture(p);
        return new(Viewport.Centre + (place.AsVector2() - Focus) * Zoom, place.Z);
    }

    /// <summary>Where a point lies when nothing is enlarged, counted from the centre, with its distance as z.</summary>
    public Vector3 InWholePicture(Vector3 p)
    {
        var seen = Vector3.Transform(p, View);
        return new(seen.AsVector2() / UnitsPerPixel(seen.Z), seen.Z);
    }

    /// <summary>The point of the world that is shown at x and y and lies z ahead of the camera.</summary>
    public Vector3 ScreenToWorld(Vector3 p)
    {
        var seen = new Vector3(((p.AsVector2() - Viewport.Centre) / Zoom + Focus) * UnitsPerPixel(p.Z), p.Z);
        return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
    }

    public Ray Ray(Vector2 screenPoint)
    {
        var origin = ScreenToWorld(new(screenPoint, Near));
        return new(origin, ScreenToWorld(new(screenPoint, Far)) - origin);
    }

    protected override void OnActivated() => Active.AddByAge(this);

    protected override void OnDeactivated() => Active.RemoveByAge(this);

    private float UnitsPerPixel(float ahead)
    {
        var distance = ahead == 0 ? 1e-6f : ahead;
        return (Orthographic ? Height : 2 * distance * MathF.Tan(float.DegreesToRadians(FieldOfView) / 2)) / Viewport.Height;
    }
}
