namespace Sixways.Game.Ui;

/// <summary>Draws what an answer has changed before the frame's touches: nobody presses what is over, sold or gone by then.</summary>
[RunsIn(Stage.Settling)]
internal sealed class ScreenSettling : Component
{
    protected override void OnFrame() => UIManager.GetInstance().DrawStaleScreens();
}
