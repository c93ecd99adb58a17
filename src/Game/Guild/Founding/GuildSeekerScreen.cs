namespace Sixways.Game.Guild;

/// <summary>
/// A screen on which one can ask to join a guild. Whoever is taken in goes from there to his own, but nobody is called out of a battle.
/// </summary>
public abstract class GuildSeekerScreen : UIRootComponent
{
    private bool seeks;

    private bool IsTakenIn => seeks && SocietyManager.Instance.Info != null;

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
        if (IsTakenIn && !IsMoveOut())
            EndThen(() => SocietyMainCtrl.Create());
    }
}
