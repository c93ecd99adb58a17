namespace Sixways.Game.Summit;

/// <summary>The line from a place in a bracket to the one that its winner reaches.</summary>
public sealed class KnockoutWay : Block
{
    private const float Stroke = 3;

    /// <summary>The next place, seen from this one.</summary>
    public Vector2 To { get; set => Set(ref field, value); }

    /// <summary>The player has come this way.</summary>
    public bool Own { get; set => Set(ref field, value); }

    protected override void Compose()
    {
        if (To == default)
            return;
        var corner = To.X / 2;
        Line("out", corner / 2, 0, MathF.Abs(corner) + Stroke, Stroke);
        Line("up", corner, To.Y / 2, Stroke, MathF.Abs(To.Y) + Stroke);
        Line("in", corner + corner / 2, To.Y, MathF.Abs(corner), Stroke);
    }

    private void Line(string name, float x, float y, float width, float height) =>
        Draw(name, "white", x, y, width, height).Colour = Own ? Palette.Gold.Body : Palette.Dusk;
}
