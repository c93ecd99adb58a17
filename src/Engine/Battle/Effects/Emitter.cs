namespace Sixways.Engine.Battle;

/// <summary>A line of an effect recipe: what its sprites or solid pieces look like, how many are born and how they move.</summary>
internal sealed class Emitter
{
    private const string Known =
        "count rate delay over life radius height ahead long spread speed way fall spin orbit stretch strength size "
        + "colour flat streak upright follow lasting aside arc turn behind north";

    private const string SolidWord = "solid", GrowOption = "grow";

    private const string Untinted = "ffffff";
    private const float HighestOnGround = 0.2f;
    private const float FullCircle = 360, StraightAhead = 90;

    /// <summary>Seconds in which a solid piece reaches its size, and loses it.</summary>
    private const float UsualGrow = 0.12f;

    /// <summary>What a solid piece is; null for sprites.</summary>
    public readonly FigureKind? Solid;

    public readonly int Sprite, Count;
    public readonly float Rate, Delay, Over, Life, Radius, Height, Ahead, Long, Spread, Speed, Fall, Spin, Orbit, Stretch, Strength;
    public readonly float Aside, Arc, Turn, Grow;
    public readonly Vector3 Way;
    public readonly (float From, float To) Size;
    public readonly Paint From, To;
    public readonly bool Flat, Streak, Upright, Follows, Lasting, Behind, North;

    public Emitter(Recipe line, PaintBox paints, RecipeBook book)
    {
        if (line[0] == SolidWord)
        {
            line.Allow(2, $"{Known} {GrowOption}");
            Solid = book.Figure(line[1]) ?? throw line.Wrong($"no figure '{line[1]}'");
        }
        else
        {
            line.Allow(1, Known);
            Sprite = SpriteSheet.Find(line[0]) is >= 0 and var sprite ? sprite : throw line.Wrong($"no sprite '{line[0]}'");
        }
        Count = (int)line.Number("count", 1);
        Rate = line.Number("rate", 0);
        Delay = line.Number("delay", 0);
        Over = line.Number("over", 0);
        Life = line.Number("life", 0.5f);
        Radius = line.Number("radius", 0);
        Height = line.Number("height", 0);
        Ahead = line.Number("ahead", 0);
        Long = line.Number("long", 0);
        Spread = line.Number("spread", Solid == null ? 1 : 0);
        Speed = line.Number("speed", 0);
        Way = Vector3.Normalize(line.Vector("way", Vector3.UnitY));
        Fall = line.Number("fall", 0);
        Spin = line.Number("spin", 0);
        Orbit = line.Number("orbit", 0);
        Stretch = line.Number("stretch", 1);
        Strength = line.Number("strength", 1);
        Size = line.Span("size", 1);
        Aside = line.Number("aside", 0);
        Arc = line.Number("arc", FullCircle);
        Turn = line.Number("turn", 0);
        Grow = line.Number(GrowOption, UsualGrow);
        var colours = line.Text("colour", Solid == null ? null : Untinted).Split('>');
        (From, To) = (paints.Find(colours[0], line), paints.Find(colours[^1], line));
        Flat = line.Has("flat");
        Streak = line.Has("streak");
        Upright = line.Has("upright");
        Lasting = line.Has("lasting");
        Behind = line.Has("behind");
        North = line.Has("north");
        Follows = Lasting || Orbit != 0 || line.Has("follow");
    }

    /// <summary>Whether figures stand before it, as before all that lies on the ground.</summary>
    public bool IsBelow => Behind || (Flat && Height <= HighestOnGround);

    /// <summary>Where on the radius one of them starts, in degrees from +x; the middle of an arc lies ahead.</summary>
    /// <param name="place">Its number among them, or any place between two.</param>
    public float AngleAt(float place) =>
        Arc < FullCircle ? StraightAhead + ((place + 0.5f) / Count - 0.5f) * Arc : place / Count * Arc;

    /// <summary>
    /// Which place on the radius one of a stream starts at, if the stream has several: they take turns, and over its time all join in.
    /// </summary>
    public int? PlaceOf(int number, float age) => Rate == 0 || Count < 2 ? null
        : number % (Over == 0 ? Count : Math.Clamp((int)MathF.Ceiling((age - Delay) / Over * Count), 1, Count));

    /// <summary>Where its effect is for it: some keep to the map's directions, however the effect is turned.</summary>
    public Matrix4x4 PlaceIn(in Matrix4x4 effect) => !North ? effect
        : Matrix4x4.CreateScale(StageSpace.ScaleOf(effect)) * Matrix4x4.CreateTranslation(effect.Translation);

    /// <summary>How many sprites have been born when the effect is so old.</summary>
    public float Due(float age) =>
        age < Delay ? 0
        : Rate > 0 ? (age - Delay) * Rate
        : Over > 0 ? MathF.Min(1, (age - Delay) / Over) * Count
        : Count;
}
