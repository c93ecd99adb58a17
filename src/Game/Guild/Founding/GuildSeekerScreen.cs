namespace Sixways.Game.Guild;

/// <summary>
/// A screen on which one can ask to join a guild. Whoever is taken in goes from there to his own, but nobody is called out of a battle, nor
/// away from a page that he has gone on to: he comes there on his way back.
/// </summary>
public abstract class GuildSeekerScreen : UIRootComponent
{
    private bool seeks;

    private bool IsTakenIn => seeks && SocietyManager.Instance.Info != null;

    /// <summary>A frame later: whoever is led to the town has closed this screen, too, by then.</summary>
    public override void OnResume()
    {
        base.OnResume();
        After(0, GoHome);
    }

    /// <summary>Back from a battle, during which a guild may have agreed.</summary>
    public override void RecoveryUI()
    {
        base.RecoveryUI();
        if (IsTakenIn)
            End();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The hall tells the same whenever it loads its guild anew.
        seeks = !SocietyManager.Instance.HasGuild;
        Listen(SceneEvent.ON_SOCIETY_CREATE_OK, _ => GoHome());
    }

    private void GoHome()
    {
        if (IsTakenIn && !IsMoveOut() && UIManager.GetInstance().PageAbove(this) is null)
            EndThen(() => SocietyMainCtrl.Create());
    }
}
