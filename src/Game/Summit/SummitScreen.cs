namespace Sixways.Game.Summit;

/// <summary>A screen of the summit. It belongs to the season's step in which it was opened, and closes when the next one begins.</summary>
public abstract class SummitScreen : UIRootComponent
{
    private PeakGameState openedIn;

    protected static PeakGameManager Season => PeakGameManager.Instance;

    /// <summary>The season has gone on. The screen is about to close, and has nothing more to ask.</summary>
    protected bool IsOver => Season.gameState != openedIn;

    /// <summary>Back from a battle, during which the season may have gone on.</summary>
    public override void RecoveryUI()
    {
        base.RecoveryUI();
        LeaveWithStep();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        openedIn = Season.gameState;
        Listen(SceneEvent.PEAK_GAME_STATE, _ => LeaveWithStep());
    }

    private void LeaveWithStep()
    {
        if (IsOver && !IsMoveOut())
            End();
    }
}
