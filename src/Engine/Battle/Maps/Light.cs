namespace Sixways.Engine.Battle;

/// <summary>The light of a place: the direction to the sun and the colours that sun, sky and ground give.</summary>
internal readonly record struct Light(Vector3 Sun, Vector3 SunColour, Vector3 SkyColour, Vector3 EarthColour)
{
    /// <summary>How much whiter the light on figures is than that of the place. In the dark, skin and clothes would else be mud.</summary>
    private const float WhitenessByDay = 0.3f, WhitenessAfterDark = 0.6f;

    /// <summary>The morning light on figures that stand on no map.</summary>
    public static readonly Light Indoors =
        new(Vector3.Normalize(new(0.7f, 0.9f, -0.3f)), new(1, 0.88f, 0.68f), new(0.66f, 0.73f, 0.89f), new(0.42f, 0.39f, 0.49f));

    /// <summary>How bright sky, ground and sun are for figures before a painted place, at any hour.</summary>
    private const float SkyAround = 0.66f, EarthAround = 0.36f, SunAround = 1.08f;

    /// <summary>The least that a colour's brightness counts, so that of a black place no noise is made a light.</summary>
    private const float LeastBright = 0.08f;

    /// <summary>The longest shadow of figures, for each unit of their height.</summary>
    private const float LongestShadow = .2f;

    /// <summary>
    /// The direction to the sun for figures: high enough that each shadow stays near its figure, also below one that flies.
    /// </summary>
    public Vector3 SunOnFigures => Sun with { Y = MathF.Max(Sun.Y, new Vector2(Sun.X, Sun.Z).Length() / LongestShadow) };

    /// <summary>What shines from behind and draws the edges of figures seen from near, and the way to it.</summary>
    public Vector3 BackLight { get; private init; } = new(0.42f, 0.44f, 0.5f);
    public Vector3 BackWay { get; private init; } = Vector3.UnitY;

    /// <summary>What shines around figures. On dark ground they would melt into it behind their dark lines.</summary>
    public Vector3 Rim { get; private init; }

    private float Whiteness { get; init; } = WhitenessByDay;

    public static Light Of(Recipe theme) => new(
        Vector3.Normalize(theme.Vector("sun", Vector3.UnitY)),
        Paint.Of(theme, "sunlight").Colour,
        Paint.Of(theme, "sky").Colour,
        Paint.Of(theme, "earth").Colour)
    {
        Rim = theme.Has("rim") ? Paint.Of(theme, "rim").Colour : default,
        Whiteness = theme.Has("rim") ? WhitenessAfterDark : WhitenessByDay,
    };

    /// <summary>The light of a painted place on the figures before it.</summary>
    public static Light Before(Ambience place, in StageView view)
    {
        var side = view.Right * place.Side;
        return new(
            Vector3.Normalize(side * 1.4f + view.Up + view.ToEye * 0.3f),
            Lit(place.Shine, SunAround, 0.45f),
            Lit(place.Above, SkyAround, 0.3f),
            Lit(place.Below, EarthAround, 0.15f))
        {
            BackLight = Lit(place.Shine, 0.8f, 0),
            BackWay = Vector3.Normalize(side * 2 + view.Up * 0.8f),
            Whiteness = 0.1f,
        };

        static Vector3 Lit(Vector3 colour, float brightness, float whiteness) =>
            Vector3.Lerp(colour * (brightness / MathF.Max(LeastBright, Ambience.Brightness(colour))), new(brightness), whiteness);
    }

    /// <summary>The same place at another hour, which keeps some of its own light.</summary>
    public Light At(Recipe hour)
    {
        var (later, share) = (Of(hour), hour.Number("share", 1));
        return new(later.Sun, Vector3.Lerp(SunColour, later.SunColour, share), Vector3.Lerp(SkyColour, later.SkyColour, share),
            Vector3.Lerp(EarthColour, later.EarthColour, share))
        { Rim = Vector3.Max(Rim, later.Rim), Whiteness = WhitenessAfterDark };
    }

    /// <summary>How bright a road of that colour looks in the sun, from 0 to about 1.</summary>
    public float BrightnessOf(Vector3 road) => Vector3.Dot(road * (SkyColour + 0.9f * SunColour), new(0.21f, 0.4f, 0.11f));

    /// <summary>The light on figures is whiter and comes more from the eye's side, so that they read in any place.</summary>
    public Light ForFigures(Vector3 toEye)
    {
        var whiteness = Whiteness;
        return new(Vector3.Normalize(Sun + toEye * 0.7f), Lift(SunColour), Lift(SkyColour), Lift(EarthColour))
        { Rim = Rim, BackLight = BackLight, BackWay = BackWay };

        Vector3 Lift(Vector3 colour) => Vector3.Lerp(colour, Vector3.One, whiteness);
    }

    /// <summary>The colour of a painted surface that faces the way n, as light.glsl has it.</summary>
    public Vector3 On(Vector3 n, Vector3 paint, Finish finish, Vector3 toEye)
    {
        static float Step(float from, float to, float value)
        {
            var share = Math.Clamp((value - from) / (to - from), 0, 1);
            return share * share * (3 - 2 * share);
        }

        n = Vector3.Normalize(n);
        var edge = 1 - MathF.Max(Vector3.Dot(n, toEye), 0);
        if (finish == Finish.Glow)
            return paint * (1.3f - 0.5f * edge);
        var facing = Vector3.Dot(n, Sun);
        var light = 0.74f * Vector3.Lerp(EarthColour, SkyColour, n.Y * 0.5f + 0.5f)
            + SunColour * (0.4f * Step(-0.15f, 0.35f, facing) + 0.26f * MathF.Max(facing, 0));
        var rim = edge * edge * (0.25f + 0.75f * MathF.Max(n.Y, 0)) * (1 - 0.8f * Step(0.9f, 0.97f, n.Y));
        var shine = finish == Finish.Metal ? Step(0.86f, 0.95f, Vector3.Dot(n, Vector3.Normalize(Sun + toEye))) : 0;
        var tone = paint * light + (rim * 0.45f + shine * 0.55f) * SunColour;
        return tone - 0.3f * Vector3.Max(tone - new Vector3(0.75f), Vector3.Zero);
    }

    public void Apply(ShaderProgram shader) =>
        shader.Set("sun", Sun).Set("sunColour", SunColour).Set("skyColour", SkyColour).Set("earthColour", EarthColour);
}
