/*
 * Shows a wave by comparing its id with that of the next one to fight: lower is passed, equal can
 * be fought, higher must wait. A boss keeps its own sign until it is passed.
 */
namespace Sixways.Game.Trials;

/// <summary>One wave on the road of a house.</summary>
public sealed class CampTrialItem : Component
{
    private Card plate = null!;
    private Sprite icon = null!;
    private Label curLevelLab = null!, contentLab = null!;

    public void Init(TimeTempleWaveEntity wave, int next)
    {
        (plate.Chosen, icon.SpriteName) =
            (wave.Id == next, wave.Id < next ? "story_sign" : wave.IsBoss > 0 ? "TY_bx_gb" : "story_sign_empty");
        curLevelLab.Text = LanguageTool.GetText("wave_name", wave.Id);
        contentLab.Text = LanguageTool.GetText(
            wave.Id == next ? "mirror_can_battle" : wave.Id < next ? "passed_level" : "mirror_not_battle");
    }
}
