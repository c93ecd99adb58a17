namespace Sixways.Game.Modes;

/// <summary>The numbers that fly up from the boss: everybody's, some seconds after they were dealt, and the player's own at once.</summary>
public sealed class WorldBossHurtFeed : Component
{
    private const int Delay = 10;

    private readonly List<WorldBossHurtItem> pool = [];
    private WorldBossHurtItem pattern = null!;

    protected override void OnFrame()
    {
        if (BattleManager.Instance.IsOnBattle)
            return;
        foreach (var blow in WorldBossManager.Instance.TakeHurts(ServerClock.Now - Delay))
            Free().SetInfo(blow);
    }

    private WorldBossHurtItem Free()
    {
        if (pool.Find(item => !item.isUse) is { } idle)
            return idle;
        var item = pattern.Object.Copy(Object).Get<WorldBossHurtItem>()!;
        pool.Add(item);
        return item;
    }
}
