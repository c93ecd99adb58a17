namespace Sixways.Engine.Battle;

/// <summary>A line of an effect recipe: what its sprites look like, how many are born and how they move.</summary>
internal sealed class Emitter
{
    private const string Known =
        "count rate delay over life radius height ahead long spread speed way fall spin orbit stretch strength size "
        + "colour flat streak upright follow lasting";

    public readonly int Sprite, Count;
    public readonly float Rate, Delay, Over, Life, Radius, Height, Ahead, Long, Spread, Speed, Fall, Spin, Orbit, Stretch, Strength;
    public readonly Vector3 Way;
    public readonly (float From, float To) Size;
    public readonly Paint From, To;
    public readonly bool Flat, Streak, Upright, Follows, Lasting;

    public Emitter(Recipe line, PaintBox paints)
    {
        line.Allow(1, Known);
        Sprite = SpriteSheet.Find(line[0]) is >= 0 and var sprite ? sprite : throw line.Wrong($"no sprite '{line[0]}'");
        Count = (int)line.Number("count", 1);
        Rate = line.Number("rate", 0);
        Delay = line.Number("delay", 0);
        Over = line.Number("over", 0);
        Life = line.Number("life", 0.5f);
        Radius = line.Number("radius", 0);
        Height = line.Number("height", 0);
        Ahead = line.Number("ahead", 0);
        Long = line.Number("long", 0);
        Spread = line.Number("spread", 1);
        Speed = line.Number("speed", 0);
        Way = Vector3.Normalize(line.Vector("way", Vector3.UnitY));
        Fall = line.Number("fall", 0);
        Spin = line.Number("spin", 0);
        Orbit = line.Number("orbit", 0);
        Stretch = line.Number("stretch", 1);
        Strength = line.Number("strength", 1);
        Size = line.Span("size", 1);
        var colours = line.Text("colour").Split('>');
        (From, To) = (paints.Find(colours[0], line), paints.Find(colours[^1], line));
        Flat = line.Has("flat");
        Streak = line.Has("streak");
        Upright = line.Has("upright");
        Lasting = line.Has("lasting");
        Follows = Lasting || line.Has("follow");
    }

    /// <summary>How many sprites have been born when the effect is so old.</summary>
    public float Due(float age) =>
        age < Delay ? 0
        : Rate > 0 ? (age - Delay) * Rate
        : Over > 0 ? MathF.Min(1, (age - Delay) / Over) * Count
        : Count;
}
