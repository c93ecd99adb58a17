namespace Sixways.Game.Battle;

/// <summary>A word over a fighter who was asked for what he can't do now. It shakes, stays for a moment and goes.</summary>
public sealed class HeroWord : Component
{
    private const float Seconds = 1.3f, FadeSeconds = 0.25f, ShakeSeconds = 0.35f, ShakeWay = 9, Shakes = 3;

    /// <summary>Below the battle's title, which would hide the word of whoever stands high up.</summary>
    private const float Highest = 278;

    private static readonly Vector3 AboveSign = new(0, 62, 0);

    private Agents speaker = null!;
    private ContentWnd sign = null!;
    private Panel panel = null!;
    private float age;

    /// <summary>A fighter says one thing at a time, and only the last who was asked speaks.</summary>
    public static void Say(Agents speaker, string key)
    {
        Scenes.Find<HeroWord>()?.Object.Destroy();
        var sign = FieldSign.Create(key);
        var word = sign.Object.Add<HeroWord>();
        (word.speaker, word.sign, word.panel) = (speaker, sign, sign.Object.Get<Panel>() ?? sign.Object.Add<Panel>());
        word.OnFrame();
    }

    protected override void OnFrame()
    {
        age += Clock.RealStep;
        if (age >= Seconds || !speaker.IsOnField)
        {
            Object.Destroy();
            return;
        }
        var shaking = Math.Clamp(1 - age / ShakeSeconds, 0, 1);
        var aside = MathF.Sin(age / ShakeSeconds * Shakes * MathF.Tau) * ShakeWay * shaking;
        var place = MapManger.PlaceAbove(speaker.Position, speaker.offset) + AboveSign;
        FieldSign.Put(sign, new(place.X + aside, Math.Min(place.Y, Highest)));
        panel.Alpha = Math.Clamp((Seconds - age) / FadeSeconds, 0, 1);
    }
}
