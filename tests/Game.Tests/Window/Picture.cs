namespace Sixways.Game.Tests.Window;

/// <summary>The mean colours of a picture's parts, which are alike at any size.</summary>
internal sealed class Picture
{
    private const int Columns = 32, Rows = 18, Samples = 12;

    /// <summary>How far apart two colours are that an eye can tell.</summary>
    private const float LeastSeen = .08f;

    private readonly Vector3[] parts = new Vector3[Columns * Rows];

    /// <param name="picture">Of a window, whose middle shows the screen.</param>
    public Picture(Texture picture)
    {
        var scale = MathF.Min((float)picture.Width / Screen.Width, (float)picture.Height / Screen.Height);
        var corner = (new Vector2(picture.Width, picture.Height) - Screen.Size * scale) / 2;
        var step = Screen.Size * scale / new Vector2(Columns * Samples, Rows * Samples);
        for (var y = 0; y < Rows * Samples; y++)
        {
            for (var x = 0; x < Columns * Samples; x++)
            {
                var point = corner + new Vector2(x + .5f, y + .5f) * step;
                var colour = picture.At((int)point.X, (int)point.Y).Vector.AsVector3();
                parts[y / Samples * Columns + x / Samples] += colour / (Samples * Samples);
            }
        }
    }

    /// <summary>The share of its parts that look different.</summary>
    public float Differences(Picture other) =>
        parts.Zip(other.parts).Count(pair => Vector3.Distance(pair.First, pair.Second) > LeastSeen) / (float)parts.Length;
}
