namespace Sixways.Game.Ui;

/// <summary>Watches the clock for the banner: the world boss is announced once as it draws near, and once as it arrives.</summary>
public sealed class MessageTopDownTime : Component
{
    private const float LookSeconds = 1;

    protected override void OnStarted() => Repeat(LookSeconds, LookSeconds, Look);

    private void Look()
    {
        // Before its first sync the clock shows some hour or other.
        if (ServerClock.Zone != ServerClock.UnknownZone && MessageTopManager.IsInGame && WorldBossManager.Instance.TakeNews())
            MessageTopManager.Instance.RecvInfo(MessageTopInfo.WorldBoss);
    }
}
