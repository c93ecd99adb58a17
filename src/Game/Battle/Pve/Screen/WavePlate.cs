namespace Sixways.Game.Battle;

/// <summary>Which wave is coming in, and how many of all the strays have come.</summary>
public sealed class WavePlate : Component
{
    private Label waveLab = null!;
    private Progress bar = null!;
    private int shownSent = -1;

    protected override void OnFrame()
    {
        if (GameMgr.Instance is not { } builder || builder.Sent == shownSent)
            return;
        shownSent = builder.Sent;
        var (wave, waves) = builder.Wave;
        waveLab.Text = LanguageTool.GetText(LanguageConstant.MONSTER_WAVE_FORMAT, $"{wave}/{waves}");
        bar.Value = builder.Progress;
    }
}
