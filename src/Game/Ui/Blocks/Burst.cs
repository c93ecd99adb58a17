namespace Sixways.Game.Ui;

/// <summary>Turning rays in the colour of a quality, behind a prize, a hero or a word. Its children stand in their light.</summary>
public sealed class Burst : Block
{
    private const float DegreesASecond = 14, GlowShare = .72f, CalmShare = 1.7f;

    private Sprite? rays;

    public Burst() => Size = new(320);

    /// <summary>From 0 to 6; the rarer, the brighter.</summary>
    public int Quality { get; set => Set(ref field, value); } = 5;

    protected override void Compose()
    {
        // Whoever stands behind a veil would shine through the rays, like a ghost.
        if (Object.Above<UIComponent>() is { isWithMask: true } && Object.Above<Window>() is null)
            DrawSquare("calm", "glow", 0, 0, Height * CalmShare).Colour = Palette.Night.Shade;
        var light = QualityLook.Of(Quality).Text.Readable();
        rays = Cover("rays", "rays");
        (rays.Colour, rays.Additive) = (light with { A = .35f + .08f * Quality }, true);
        var glow = DrawSquare("glow", "glow", 0, 0, Height * GlowShare);
        (glow.Colour, glow.Additive) = (light with { A = .5f + .07f * Quality }, true);
    }

    protected override void OnMotion()
    {
        var degrees = (float)(Clock.SinceStart * DegreesASecond % 360);
        rays?.Transform.LocalEuler = new(0, 0, -degrees);
    }
}
