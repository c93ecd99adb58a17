namespace Sixways.Engine.Battle;

/// <summary>The sprites of all effects as one picture, each painted by a small formula.</summary>
internal static class SpriteSheet
{
    public const int Columns = 6, Size = Columns * Cell;
    private const int Cell = 128;

    /// <summary>How solid a sprite is at x and y (-1 to 1), r from the middle, at the angle a.</summary>
    private static readonly (string Name, Func<float, float, float, float, float> Cover)[] Sprites =
    [
        ("soft", (x, y, r, a) => Share(1 - r) * Share(1 - r)),
        ("shade", (x, y, r, a) => Share(2 - 2 * r)),
        ("disc", (x, y, r, a) => Share((0.9f - r) * 8)),
        ("ring", (x, y, r, a) => Share(1 - MathF.Abs(r - 0.85f) * 12) + 0.35f * Share((0.9f - r) * 9) * r * r * r),
        ("spark", (x, y, r, a) => Share(1 - r) * MathF.Min(1, 0.05f / (MathF.Abs(x * y) * 6 + 0.02f))),
        ("streak", (x, y, r, a) =>
            Share(1 - MathF.Abs(x) * (1.2f + 2 * Share(0.5f - y / 2))) * Share(1 - MathF.Abs(y)) * 2.4f),
        ("puff", (x, y, r, a) =>
            Share((0.72f + 0.14f * MathF.Sin(a * 5 + 1) + 0.06f * MathF.Sin(a * 9) - r) * 5) * (0.75f + 0.25f * y)),
        ("flame", (x, y, r, a) => Share((0.75f - new Vector2(x * (1.3f + Share(y) * 1.6f), y * 0.8f + 0.15f).Length()) * 4)),
        ("slash", (x, y, r, a) =>
            Share((0.95f - r) * 9) * Share((new Vector2(x, y + 0.34f).Length() - 0.78f) * 4) * Share(1.3f - MathF.Abs(x)) * 1.4f),
        ("rune", (x, y, r, a) =>
            Line(r - 0.93f, 20) * 1.5f + Line(r - 0.7f, 30) + 0.8f * Line(r - 0.815f, 14) * Share(MathF.Sin(a * 12) * 6)
            + Line(r * MathF.Cos((a + MathF.Tau) % (MathF.Tau / 3) - MathF.PI / 3) - 0.35f, 40) * Share((0.72f - r) * 20)),
        ("flake", (x, y, r, a) => Share(1 - r) * Share(1.3f - MathF.Abs(MathF.Sin(a * 3)) * r * 9) * 1.5f),
        ("plus", (x, y, r, a) =>
            Share((0.3f - MathF.Min(MathF.Abs(x), MathF.Abs(y))) * 12) * Share((0.85f - MathF.Max(MathF.Abs(x), MathF.Abs(y))) * 12)),
        ("beam", (x, y, r, a) =>
            Share(1 - MathF.Abs(x)) * Share(1 - MathF.Abs(x)) * Share((1 - y) * 0.6f) * Share((1 + y) * 5)),
        ("bolt", (x, y, r, a) =>
            Share(1.2f - MathF.Abs(x - MathF.Asin(MathF.Sin(y * 8)) / MathF.Tau * (1 - y * y)) * 14) * Share((1 - MathF.Abs(y)) * 8)),
        ("star", (x, y, r, a) => Share((0.5f / (1 - 0.45f * Points(a - MathF.PI / 2, 5)) - r) * 14)),
        ("drop", (x, y, r, a) => Share((0.6f - new Vector2(x * (1.1f + Share(y + 0.3f) * 1.8f), (y + 0.2f) * 0.85f).Length()) * 12)),
        ("leaf", (x, y, r, a) => Share((0.5f * (0.85f - y * y) - MathF.Abs(x)) * 16) * (0.75f + Share(MathF.Abs(x) * 12) / 4)),
        ("shield", (x, y, r, a) => Share((0.7f - MathF.Abs(x) - Share(-y) * Share(-y) * 0.85f) * 14) * Share((0.75f - y) * 14)),
        ("arrow", (x, y, r, a) => Share((0.22f - MathF.Abs(y - 0.35f + MathF.Abs(x))) * 14) * Share((0.75f - MathF.Abs(x)) * 14)),
        ("down", (x, y, r, a) => Share((0.22f - MathF.Abs(y + 0.35f - MathF.Abs(x))) * 14) * Share((0.75f - MathF.Abs(x)) * 14)),
        ("sight", (x, y, r, a) => Line(r - 0.62f, 11) * 1.5f + Line(MathF.Min(MathF.Abs(x), MathF.Abs(y)), 12) * Line(r - 0.62f, 3) * 3),
        ("dome", (x, y, r, a) =>
            Share((0.95f - r) * 25) * (0.14f + r * r * r * r * r) + Line(new Vector2(x + 0.35f, y - 0.45f).Length(), 4)),
        ("swirl", (x, y, r, a) => Share(MathF.Sin(a * 3 + r * 9) * 2) * Share((0.95f - r) * 4) * Share(r * 4)),
        ("line", (x, y, r, a) => Share((1 - MathF.Abs(x)) * 2.5f)),
        ("page", (x, y, r, a) => Share(
            (0.9f - MathF.Max(MathF.Abs(x) + 0.01f * MathF.Sin(y * 17), MathF.Abs(y) + 0.014f * MathF.Sin(x * 23))) * 40)),
        ("rays", (x, y, r, a) =>
            Share(1 - r / (0.82f + 0.18f * MathF.Sin(a * 3 + 1))) * Share(0.35f + 1.5f * MathF.Sin(a * 9)) * Share(r * 6)),
        ("snore", (x, y, r, a) => Share(MathF.Max(0.15f - MathF.Abs(MathF.Abs(y) - 0.55f), 0.17f - MathF.Abs(x - y)) * 14)
            * Share((0.7f - MathF.Max(MathF.Abs(x), MathF.Abs(y))) * 14)),
    ];

    /// <summary>The number of a sprite, or -1.</summary>
    public static int Find(string name) => Array.FindIndex(Sprites, sprite => sprite.Name == name);

    /// <summary>The picture: white, with its cover in all four channels.</summary>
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
            pixels[i] = (uint)(Share(Sprites[sprite].Cover(x, y, MathF.Sqrt(x * x + y * y), MathF.Atan2(y, x))) * 255) * 0x01010101;
        }
        return pixels;
    }

    private static float Share(float value) => Math.Clamp(value, 0, 1);

    private static float Line(float distance, float sharpness) => Share(1 - MathF.Abs(distance) * sharpness);

    /// <summary>1 at each of so many points around the middle, 0 halfway between them.</summary>
    private static float Points(float angle, int count) => MathF.Abs((angle + 2 * MathF.Tau) * count / MathF.Tau % 1 * 2 - 1);
}
