namespace Sixways.Game.Hero;

/// <summary>
/// The forge or the cave behind two altars that give things: it works for a moment, and then what it has made bursts out.
/// </summary>
public sealed class AltarHall : Component
{
    /// <summary>When it bursts out, counted from the start.</summary>
    public const float WorkSeconds = 1.3f;

    public string sound = "";

    private SceneObject work = null!;
    private Particles glow = null!;

    /// <param name="quality">What shines through beforehand.</param>
    public void Work(int quality)
    {
        Rest();
        glow.Tint = QualityLook.Of(quality).Frame.Light;
        work.Active = glow.Object.Active = true;
        AudioManager.Instance.PlaySound(sound);
        After(WorkSeconds, () => glow.Object.Active = false);
    }

    public void Rest() => work.Active = false;
}
