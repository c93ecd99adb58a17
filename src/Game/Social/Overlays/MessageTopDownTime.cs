namespace Sixways.Game.Social;

/// <summary>
/// Watches the clock for the banner: the world boss is announced once as it draws near, and once as it arrives, and whatever begins for the
/// player's guild as it begins.
/// </summary>
public sealed class MessageTopDownTime : Component
{
    private const float LookSeconds = 1;

    protected override void OnStarted() => Repeat(LookSeconds, LookSeconds, Look);

    private void Look()
    {
        // Before its first sync the clock shows some hour or other.
        if (ServerClock.Zone == ServerClock.UnknownZone || !MessageTopManager.IsInGame)
            return;
        var banner = MessageTopManager.Instance;
        if (WorldBossManager.Instance.TakeNews())
            banner.RecvInfo(MessageTopInfo.WorldBoss);
        while (SocietyManager.Instance.TakeNews() is { } begun)
            banner.ShowMsg(begun);
        if (!MessageTopTipsCtr.IsShown && banner.News is { } left)
            banner.ShowMsg(left);
        // Announcements and the live chat have places of their own. They go with their scene, and the next one may be no town.
        MsgBroadcastCtrl.Create();
        MsgDMCtrl.Create();
    }
}
