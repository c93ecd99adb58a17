namespace Sixways.Game.Modes;

/// <summary>
/// The ranking by damage. The server tells it whole now and then; between two times each blow that is told moves it on, and counts once.
/// </summary>
public sealed class WorldBossHurtRank
{
    private readonly HashSet<(string Who, long When)> counted = [];
    private List<WorldBossHurtInfo> rows = [];
    private long updateTime = -1;

    /// <summary>The hardest first; the place in the list is the rank.</summary>
    public IReadOnlyList<WorldBossHurtInfo> Rows => rows;

    /// <summary>From 1; 0 for a player who has not fought.</summary>
    public int MyRank => rows.FindIndex(row => row.IsMine) + 1;

    public long MyDamage => rows.Find(row => row.IsMine)?.injury ?? 0;

    /// <summary>Without rows, those of before stay.</summary>
    public void Load(IEnumerable<JsonValue> told, long now)
    {
        List<WorldBossHurtInfo> all = [.. told.Select(WorldBossHurtInfo.Of)];
        if (all.Count == 0)
            return;
        (rows, updateTime) = (all, now);
        counted.Clear();
        Sort();
    }

    /// <summary>What was dealt before the last load is in it already.</summary>
    public void Add(IEnumerable<WorldBossHurtInfo> blows)
    {
        if (updateTime < 0)
            return;
        foreach (var blow in blows.Where(blow => blow.injuryTime > updateTime && counted.Add((blow.gpId, blow.injuryTime))))
        {
            var place = rows.FindIndex(row => row.gpId == blow.gpId);
            if (place < 0)
                rows.Add(blow);
            else
                rows[place] = rows[place] with { injury = rows[place].injury + blow.injury };
        }
        Sort();
    }

    private void Sort() => rows = [.. rows.OrderByDescending(row => row.injury)];
}
