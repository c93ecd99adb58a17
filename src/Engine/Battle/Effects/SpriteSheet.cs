namespace Sixways.Engine.Battle;

/// <summary>
/// The sprites of all effects as one picture, each painted by small formulas: how solid it is, and where its colour is whiter or darker.
/// </summary>
internal static class SpriteSheet
{
    public const int Columns = 6, Size = Columns * Cell;
    private const int Cell = 128;

    /// <summary>A value at x and y (-1 to 1), r from the middle, at the angle a.</summary>
    private delegate float Formula(float x, float y, float r, float a);

    /// <param name="Cover">How solid it is.</param>
    /// <param name="Light">From -1, which is black, to 1, which is white. Without it the sprite has a plain colour.</param>
    private sealed record Sprite(string Name, Formula Cover, Formula? Light = null);

    private static readonly Sprite[] Sprites =
    [
        new("soft", (x, y, r, a) => Share(1 - r) * Share(1 - r)),
        new("shade", (x, y, r, a) => Share(2 - 2 * r)),
        new("disc", (x, y, r, a) => Share((0.9f - r) * 8), (x, y, r, a) => Ball(x, y, r)),
        new("ring", (x, y, r, a) => Share(1 - MathF.Abs(r - 0.85f) * 12) + 0.35f * Share((0.9f - r) * 9) * r * r * r,
            (x, y, r, a) => 0.35f * Line(r - 0.86f, 24)),
        new("spark", (x, y, r, a) => Share(1 - r) * MathF.Min(1, 0.05f / (MathF.Abs(x * y) * 6 + 0.02f)),
            (x, y, r, a) => Share(1 - r * 2.4f)),
        new("streak", (x, y, r, a) => Share(1 - MathF.Abs(x) * (1.2f + 2 * Share(0.5f - y / 2))) * Share(1 - MathF.Abs(y)) * 2.4f,
            (x, y, r, a) => 0.8f * Line(x, 3.5f) * Share(0.6f + y)),
        new("puff", (x, y, r, a) =>
            Share((0.72f + 0.14f * MathF.Sin(a * 5 + 1) + 0.06f * MathF.Sin(a * 9) - r) * 5) * (0.75f + 0.25f * y),
            (x, y, r, a) => 0.45f * (y * 0.8f - x * 0.4f) + 0.12f * MathF.Sin(x * 7 + 1) * MathF.Sin(y * 6)),
        new("flame", (x, y, r, a) => Share(Tongue(x, y) * 5),
            (x, y, r, a) => 0.85f * Share(Tongue(x, y * 1.3f + 0.2f) * 3 - 0.3f) - 0.35f * Share(y + 0.2f)),
        new("slash", (x, y, r, a) =>
            Share((0.95f - r) * 9) * Share((new Vector2(x, y + 0.34f).Length() - 0.78f) * 4) * Share(1.3f - MathF.Abs(x)) * 1.4f,
            (x, y, r, a) => 0.8f * Line(r - 0.86f, 12) - 0.25f * Share((0.8f - r) * 5)),
        new("rune", (x, y, r, a) =>
            Line(r - 0.93f, 20) * 1.5f + Line(r - 0.7f, 30) + 0.8f * Line(r - 0.815f, 14) * Share(MathF.Sin(a * 12) * 6)
            + Line(r * MathF.Cos((a + MathF.Tau) % (MathF.Tau / 3) - MathF.PI / 3) - 0.35f, 40) * Share((0.72f - r) * 20)),
        new("flake", (x, y, r, a) => Share(1 - r) * Share(1.3f - MathF.Abs(MathF.Sin(a * 3)) * r * 9) * 1.5f),
        new("plus", (x, y, r, a) =>
            Share((0.3f - MathF.Min(MathF.Abs(x), MathF.Abs(y))) * 12) * Share((0.85f - MathF.Max(MathF.Abs(x), MathF.Abs(y))) * 12)),
        new("beam", (x, y, r, a) =>
            Share(1 - MathF.Abs(x)) * Share(1 - MathF.Abs(x)) * Share((1 - y) * 0.6f) * Share((1 + y) * 5),
            (x, y, r, a) => 0.7f * Line(x, 3)),
        new("bolt", (x, y, r, a) => (Share(1.2f - Fork(x, y) * 17) + 0.3f * Line(Fork(x, y), 3.8f)) * Share((1 - MathF.Abs(y)) * 8),
            (x, y, r, a) => 0.8f * Share(1.1f - Fork(x, y) * 24)),
        new("star", (x, y, r, a) => Share((0.5f / (1 - 0.45f * Points(a - MathF.PI / 2, 5)) - r) * 14),
            (x, y, r, a) => Share(0.7f - r * 2) + 0.26f * MathF.Sign(MathF.Sin((a - MathF.PI / 2) * 5)) * Share(r * 6)),
        new("drop", (x, y, r, a) => Share((0.6f - new Vector2(x * (1.1f + Share(y + 0.3f) * 1.8f), (y + 0.2f) * 0.85f).Length()) * 12),
            (x, y, r, a) => Ball(x * 1.5f, (y + 0.2f) * 1.5f, r)),
        new("leaf", (x, y, r, a) => Share((0.5f * (0.85f - y * y) - MathF.Abs(x)) * 16) * (0.75f + Share(MathF.Abs(x) * 12) / 4),
            (x, y, r, a) => (x < 0 ? 0.22f : -0.22f) + 0.3f * Line(x, 14)),
        new("shield", (x, y, r, a) => Share((0.7f - MathF.Abs(x) - Share(-y) * Share(-y) * 0.85f) * 14) * Share((0.75f - y) * 14)),
        new("arrow", (x, y, r, a) => Share((0.22f - MathF.Abs(y - 0.35f + MathF.Abs(x))) * 14) * Share((0.75f - MathF.Abs(x)) * 14)),
        new("down", (x, y, r, a) => Share((0.22f - MathF.Abs(y + 0.35f - MathF.Abs(x))) * 14) * Share((0.75f - MathF.Abs(x)) * 14)),
        // Its dark rim lets it be read on a road of any colour.
        new("way", (x, y, r, a) => Chevron(x, y, 0.3f), (x, y, r, a) => 0.35f * Chevron(x, y, 0.06f) + Chevron(x, y, 0.19f) - 1),
        new("sight", (x, y, r, a) => Line(r - 0.62f, 11) * 1.5f + Line(MathF.Min(MathF.Abs(x), MathF.Abs(y)), 12) * Line(r - 0.62f, 3) * 3),
        new("dome", (x, y, r, a) =>
            Share((0.95f - r) * 25) * (0.14f + r * r * r * r * r) + Line(new Vector2(x + 0.35f, y - 0.45f).Length(), 4)),
        new("swirl", (x, y, r, a) => Share(MathF.Sin(a * 3 + r * 9) * 2) * Share((0.95f - r) * 4) * Share(r * 4)),
        new("line", (x, y, r, a) => Share((1 - MathF.Abs(x)) * 2.5f)),
        new("page", (x, y, r, a) => Share(
            (0.9f - MathF.Max(MathF.Abs(x) + 0.01f * MathF.Sin(y * 17), MathF.Abs(y) + 0.014f * MathF.Sin(x * 23))) * 40)),
        new("rays", (x, y, r, a) =>
            Share(1 - r / (0.82f + 0.18f * MathF.Sin(a * 3 + 1))) * Share(0.35f + 1.5f * MathF.Sin(a * 9)) * Share(r * 6)),
        new("snore", (x, y, r, a) => Share(MathF.Max(0.15f - MathF.Abs(MathF.Abs(y) - 0.55f), 0.17f - MathF.Abs(x - y)) * 14)
            * Share((0.7f - MathF.Max(MathF.Abs(x), MathF.Abs(y))) * 14)),
    ];

    /// <summary>The number of a sprite, or -1.</summary>
    public static int Find(string name) => Array.FindIndex(Sprites, sprite => sprite.Name == name);

    /// <summary>For each pixel: how much white is added, how much of the colour is kept, 0, and the cover.</summary>
    public static uint[] Pixels()
    {
        var pixels = new uint[Size * Size];
        for (var i = 0; i < pixels.Length; i++)
        {
            var (row, column) = Math.DivRem(i, Size);
            var sprite = row / Cell * Columns + column / Cell;
            if (sprite >= Sprites.Length)
                continue;

            var x = (column % Cell + 0.5f) / Cell * 2 - 1;
            var y = 1 - (row % Cell + 0.5f) / Cell * 2;
            var (r, a) = (MathF.Sqrt(x * x + y * y), MathF.Atan2(y, x));
            var light = Sprites[sprite].Light?.Invoke(x, y, r, a) ?? 0;
            pixels[i] = Byte(light) | Byte(1 + light) << 8 | Byte(Sprites[sprite].Cover(x, y, r, a)) << 24;
        }
        return pixels;
    }

    private static uint Byte(float share) => (uint)(Share(share) * 255);

    private static float Share(float value) => Math.Clamp(value, 0, 1);

    private static float Line(float distance, float sharpness) => Share(1 - MathF.Abs(distance) * sharpness);

    /// <summary>A bend that points upwards, so wide to both sides of its line.</summary>
    private static float Chevron(float x, float y, float width) =>
        Share((width - MathF.Abs(y - 0.3f + MathF.Abs(x))) * 14) * Share((0.5f + width - MathF.Abs(x)) * 14);

    /// <summary>The light on a ball that the sun meets from above on the left.</summary>
    private static float Ball(float x, float y, float r) =>
        0.9f * Share(1 - new Vector2(x + 0.3f, y - 0.35f).Length() * 2.2f) - 0.55f * Share(0.3f + x * 0.5f - y * 0.7f) * Share(r * 1.3f);

    /// <summary>How deep within a flame something lies: a tongue that bends, and a smaller one beside it.</summary>
    private static float Tongue(float x, float y)
    {
        return MathF.Max(One(x - 0.06f, y, 0.46f, 0.92f), One(-x - 0.24f, y + 0.12f, 0.24f, 0.6f));

        static float One(float x, float y, float width, float top)
        {
            var up = (y + 0.9f) / (top + 0.9f);
            return up is < 0 or > 1 ? -1 : width * 2.2f * MathF.Sqrt(up) * (1 - up) - MathF.Abs(x - 0.16f * MathF.Sin(up * 5));
        }
    }

    /// <summary>How far something is from a lightning.</summary>
    private static float Fork(float x, float y) => MathF.Abs(x - MathF.Asin(MathF.Sin(y * 8)) / MathF.Tau * (1 - y * y));

    /// <summary>1 at each point of a star, 0 halfway between them.</summary>
    private static float Points(float angle, int count) => MathF.Abs((angle + 2 * MathF.Tau) * count / MathF.Tau % 1 * 2 - 1);
}
