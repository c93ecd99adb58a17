namespace Sixways.Engine.Battle;

/// <summary>Which part of a finished picture is shown: what lies at p, from 0 to 1, is seen at p * Zoom + Shift.</summary>
internal readonly record struct PictureCrop(Vector2 Zoom, Vector2 Shift)
{
    /// <summary>The same part for what is drawn in each frame.</summary>
    public Matrix4x4 Matrix =>
        Matrix4x4.CreateScale(Zoom.X, Zoom.Y, 1) * Matrix4x4.CreateTranslation(new(Shift * 2 + Zoom - Vector2.One, 0));

    /// <param name="shake">By what share of its size the whole picture is shifted.</param>
    public static PictureCrop Of(Camera camera, Vector2 shake)
    {
        var focus = camera.Focus / new Vector2(camera.Viewport.Width, camera.Viewport.Height);
        return new(new(camera.Zoom), new Vector2(0.5f) + (shake - new Vector2(0.5f) - focus) * camera.Zoom);
    }

    /// <summary>The same part moved to whole pixels if the picture is not enlarged, so that it stays sharp.</summary>
    public PictureCrop OnPixels(int width, int height)
    {
        var size = new Vector2(width, height);
        return Zoom == Vector2.One ? this with { Shift = Vector2.Round(Shift * size) / size } : this;
    }

    /// <summary>The same part of a picture that is so many times wider, with equal margins on both sides.</summary>
    public PictureCrop OutOf(float width) =>
        new(Zoom with { X = Zoom.X * width }, Shift + new Vector2(Zoom.X * (1 - width) / 2, 0));

    public ShaderProgram CutOut(ShaderProgram shader) => shader.Set("shift", Shift).Set("zoom", Zoom);
}
