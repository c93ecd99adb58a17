namespace Sixways.Engine.Battle;

/// <summary>Which part of a finished picture is shown: what lies at p, from 0 to 1, is seen at p * Zoom + Shift.</summary>
internal readonly record struct PictureCrop(float Zoom, Vector2 Shift)
{
    /// <summary>The same for what is drawn anew in each frame.</summary>
    public Matrix4x4 Matrix =>
        Matrix4x4.CreateScale(Zoom, Zoom, 1) * Matrix4x4.CreateTranslation(new(Shift * 2 + new Vector2(Zoom - 1), 0));

    /// <param name="shake">By what share of its size the whole picture is shifted.</param>
    public static PictureCrop Of(Camera camera, Vector2 shake)
    {
        var focus = camera.Focus / new Vector2(camera.Viewport.Width, camera.Viewport.Height);
        return new(camera.Zoom, new Vector2(0.5f) + (shake - new Vector2(0.5f) - focus) * camera.Zoom);
    }

    /// <summary>The same for a picture of so many pixels: one that is not enlarged shifts by whole ones, so that it stays sharp.</summary>
    public PictureCrop OnPixels(int width, int height)
    {
        var size = new Vector2(width, height);
        return Zoom == 1 ? this with { Shift = Vector2.Round(Shift * size) / size } : this;
    }

    public Brush CutOut(Brush brush) => brush.Set("shift", Shift).Set("zoom", Zoom);
}
