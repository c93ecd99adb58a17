namespace Sixways.Game.Social;

/// <summary>
/// Watches the clock for the banner: the world boss is announced once as it draws near, and once as it arrives; then, one after the other,
/// what has begun for the player's guild.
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
        else if (!MessageTopTipsCtr.IsShown && (banner.News ?? SocietyManager.Instance.TakeNews()) is { } news)
            banner.ShowMsg(news);
    }
}
