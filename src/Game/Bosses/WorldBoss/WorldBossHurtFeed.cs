namespace Sixways.Game.Bosses;

/// <summary>
/// The numbers that fly up from the boss: everybody's, some seconds after they were dealt, and the player's own at once. In a busy moment
/// they come one after the other, each at a spot that is free, so that all can be read.
/// </summary>
public sealed class WorldBossHurtFeed : Component
{
    private const int Delay = 10, Columns = 4, Lines = 5;

    /// <summary>A number has faded before its spot is used again.</summary>
    private const float SecondsApart = .1f;

    private readonly List<WorldBossHurtItem> pool = [];
    private readonly List<WorldBossHurtInfo> due = [];
    private Vector2[] spots = [];
    private int shown;
    private WorldBossHurtItem pattern = null!;

    protected override void OnStarted()
    {
        spots = [.. Enumerable.Range(0, Columns * Lines)
            .Select(spot => new Vector2(spot % Columns / (Columns - 1f), spot / Columns / (Lines - 1f)))];
        Random.Shared.Shuffle(spots);
        Repeat(0, SecondsApart, ShowNext);
    }

    private void ShowNext()
    {
        if (BattleManager.Instance.IsOnBattle)
            return;
        due.AddRange(WorldBossManager.Instance.TakeHurts(ServerClock.Now - Delay));
        if ((due.Find(blow => blow.IsMine) ?? due.FirstOrDefault()) is not { } next)
            return;
        due.Remove(next);
        Free().SetInfo(next, spots[shown++ % spots.Length]);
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
