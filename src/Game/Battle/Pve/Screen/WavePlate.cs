namespace Sixways.Game.Battle;

/// <summary>Which wave is coming in, and how many of all the strays have come. It swells at each new one, and the last is golden.</summary>
public sealed class WavePlate : Component
{
    private const float Swell = 1.15f, SwellSeconds = 0.12f, RestSeconds = 0.35f;

    private Label waveLab = null!;
    private Progress bar = null!;
    private int shownSent = -1, shownWave = 1;

    protected override void OnFrame()
    {
        if (GameMgr.Instance is not { } builder || builder.Sent == shownSent)
            return;
        shownSent = builder.Sent;
        var (wave, waves) = builder.Wave;
        waveLab.Text = LanguageTool.GetText(LanguageConstant.MONSTER_WAVE_FORMAT, $"{wave}/{waves}");
        bar.Value = builder.Progress;
        if (wave == shownWave)
            return;
        shownWave = wave;
        waveLab.Colour = wave == waves ? Palette.Honey : Palette.Ivory;
        if (wave > 1)
            Motion.Sequence(Motion.Scale(Object, new(Swell), SwellSeconds), Motion.Scale(Object, Vector3.One, RestSeconds));
    }
}
