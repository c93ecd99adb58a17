namespace Sixways.Engine.Battle;

/// <summary>The light of a place: the direction to the sun and the colours that sun, sky and ground give.</summary>
internal readonly record struct Light(Vector3 Sun, Vector3 SunColour, Vector3 SkyColour, Vector3 EarthColour)
{
    /// <summary>The morning light on figures that stand on no map.</summary>
    public static readonly Light Indoors =
        new(Vector3.Normalize(new(0.7f, 0.9f, -0.3f)), new(1, 0.88f, 0.68f), new(0.66f, 0.73f, 0.89f), new(0.42f, 0.39f, 0.49f));

    /// <summary>What shines around figures. On dark ground they would melt into it behind their dark lines.</summary>
    public Vector3 Rim { get; private init; }

    public static Light Of(Recipe theme) => new(
        Vector3.Normalize(theme.Vector("sun", Vector3.UnitY)),
        Paint.Of(theme, "sunlight").Colour,
        Paint.Of(theme, "sky").Colour,
        Paint.Of(theme, "earth").Colour)
    {
        Rim = theme.Has("rim") ? Paint.Of(theme, "rim").Colour : default,
    };

    /// <summary>The light on figures is whiter and comes more from the eye's side, so that they read in any place.</summary>
    public Light ForFigures(Vector3 toEye)
    {
        static Vector3 Lift(Vector3 colour) => Vector3.Lerp(colour, Vector3.One, 0.3f);

        return new(Vector3.Normalize(Sun + toEye * 0.7f), Lift(SunColour), Lift(SkyColour), Lift(EarthColour)) { Rim = Rim };
    }

    public void Apply(Brush brush) =>
        brush.Set("sun", Sun).Set("sunColour", SunColour).Set("skyColour", SkyColour).Set("earthColour", EarthColour);
}
