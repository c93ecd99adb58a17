namespace Sixways.Game.Summit;

/// <summary>The line from a place in a bracket to the one that its winner reaches.</summary>
public sealed class KnockoutWay : Block
{
    private const float Stroke = 3;

    /// <summary>The next place, seen from this one.</summary>
    public Vector2 To { get; set => Set(ref field, value); }

    /// <summary>A plate hides the way up to here.</summary>
    public float Hidden { get; set => Set(ref field, value); }

    /// <summary>The player has come this way.</summary>
    public bool Own { get; set => Set(ref field, value); }

    protected override void Compose()
    {
        if (To == default)
            return;
        var corner = To.X / 2;
        if (Hidden < MathF.Abs(corner))
        {
            Line("out", corner / 2, 0, MathF.Abs(corner) + Stroke, Stroke);
            Line("up", corner, To.Y / 2, Stroke, MathF.Abs(To.Y) + Stroke);
        }
        var last = MathF.Min(MathF.Abs(corner), MathF.Abs(To.X) - Hidden);
        Line("in", To.X - MathF.CopySign(last / 2, To.X), To.Y, last, Stroke);
    }

    private void Line(string name, float x, float y, float width, float height) =>
        Draw(name, "white", x, y, width, height).Colour = Own ? Palette.Gold.Body : Palette.Dusk;
}
