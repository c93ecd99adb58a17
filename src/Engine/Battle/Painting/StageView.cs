namespace Sixways.Engine.Battle;

/// <summary>A look at the stage: what turns its places into places of the picture, from where, and which way is up.</summary>
internal readonly record struct StageView(Matrix4x4 Matrix, Vector3 Eye, Vector3 ToEye, Vector3 Up)
{
    private const float LeastSteepness = 0.1f, LevelReach = 75;

    /// <summary>What a camera of the game sees between two distances.</summary>
    public static StageView Of(Camera camera, float near, float far)
    {
        var aspect = camera.Viewport.Width / camera.Viewport.Height;
        var lens = camera.Orthographic
            ? Matrix4x4.CreateOrthographic(camera.Height * aspect, camera.Height, near, far)
            : Matrix4x4.CreatePerspectiveFieldOfView(float.DegreesToRadians(camera.FieldOfView), aspect, near, far);
        var eye = StageSpace.Mirror(camera.Transform.Position);
        var toEye = -StageSpace.Mirror(camera.Transform.Forward);
        var up = StageSpace.Mirror(camera.Transform.Up);
        return new(Matrix4x4.CreateLookTo(eye, -toEye, up) * lens, eye, toEye, up);
    }

    public Vector3 Right => Vector3.Cross(Up, ToEye);

    /// <summary>How far from the eye the ground is at which it looks; a level look, which meets none, ends somewhere.</summary>
    public float ToGround => ToEye.Y > LeastSteepness ? Eye.Y / ToEye.Y : LevelReach;

    /// <summary>The same view, but so many times as wide.</summary>
    public StageView Wider(float times) => this with { Matrix = Matrix * Matrix4x4.CreateScale(1 / times, 1, 1) };

    /// <summary>Where a point shows, from -1 to 1 across and up.</summary>
    public Vector2 Project(Vector3 point)
    {
        var place = Vector4.Transform(point, Matrix);
        return new Vector2(place.X, place.Y) / MathF.Max(place.W, 1e-3f);
    }
}
