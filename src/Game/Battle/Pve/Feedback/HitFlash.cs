namespace Sixways.Game.Battle;

/// <summary>The moment for which a figure is red after a blow, in either kind of battle.</summary>
public sealed class HitFlash(Model? body)
{
    private const float Seconds = 0.15f;

    private float left;

    public void Begin() => left = Seconds;

    public void Update(float step)
    {
        if (left > 0)
            Show(left -= step);
    }

    /// <summary>Whoever uses the model next is not red.</summary>
    public void End()
    {
        if (left > 0)
            Show(left = 0);
    }

    private void Show(float remaining) => body?.Material.Set(Material.RimPower, 1 - MathF.Max(0, remaining) / Seconds);
}
