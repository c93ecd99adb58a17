namespace Sixways.Game.Hero;

/// <summary>A hero's five ratings as a pentagon in its web, with a caption on each axis. New ratings grow out of the old ones.</summary>
public sealed class ShowFiveCtrl : Block
{
    /// <summary>The set of ratings for tower battles; any other number is that for battles of two camps.</summary>
    public const int Tower = 1;

    private const int Axes = 5, Rings = 3;
    private const float CaptionRoom = 22, GrowSeconds = .25f, FillAlpha = .45f;

    private float[] shares = new float[Axes], goal = [];
    private int type = Tower;

    /// <summary>The length of a full rating, so that the upright pentagon and its captions fill the height.</summary>
    private float Radius => (Height - 2 * CaptionRoom) / (1 - Direction(2).Y);

    /// <summary>From the first axis at the top, clockwise.</summary>
    public static Vector2 Direction(int axis) => new(MathF.Sin(MathF.Tau * axis / Axes), MathF.Cos(MathF.Tau * axis / Axes));

    public void Init(IReadOnlyList<int> agrs, int set)
    {
        var full = set == Tower ? GlobalConfig.Instance.heroFiveAgrsTowerRatio : GlobalConfig.Instance.heroFiveAgrsBattleRatio;
        var ratings = Enumerable.Range(0, Axes).Select(agrs.ElementAtOrDefault);
        float[] wanted = [.. ratings.Select(rating => full > 0 ? Math.Clamp((float)rating / full, 0, 1) : 0)];
        Set(ref type, set);
        if (wanted.SequenceEqual(goal))
            return;
        var from = shares;
        goal = wanted;
        Object.StopMotions();
        Motion.Number(Object, 0, 1, GrowSeconds, way => Set(ref shares, [.. from.Zip(wanted, (a, b) => float.Lerp(a, b, way))]))
            .Ease(Ease.OutQuad);
    }

    protected override void Compose()
    {
        var y = Top - CaptionRoom - Radius;
        for (var ring = Rings; ring > 0; ring--)
            Polygon($"ring{ring}", y, [.. Enumerable.Repeat((float)ring / Rings, Axes)], Palette.Card.Body, Palette.Dusk);
        var tones = type == Tower ? Palette.Azure : Palette.Amber;
        Polygon("ratings", y, shares, tones.Body, tones.Light).LineWidth = 7;
        for (var axis = 0; axis < Axes; axis++)
        {
            var tip = Direction(axis) * (Radius + CaptionRoom / 2);
            var lettering = Lettering.Body(16) with { Pivot = axis switch { 1 => Pivot.Left, Axes - 1 => Pivot.Right, _ => Pivot.Centre } };
            Write($"axis{axis}", LanguageTool.GetText($"five_{type}_{axis}"), lettering, tip.X, y + tip.Y - (tip.Y < 0 ? 3 : 0));
        }
    }

    private PolygonDrawer Polygon(string name, float y, float[] lengths, Colour fill, Colour line)
    {
        var polygon = Part<PolygonDrawer>(name, 0, y, 2 * Radius, 2 * Radius);
        polygon.Vertices = [.. lengths.Select((share, axis) => Direction(axis) * share * Radius)];
        (polygon.Colour, polygon.FillAlpha, polygon.LineColour) = (fill, FillAlpha, line);
        return polygon;
    }
}
