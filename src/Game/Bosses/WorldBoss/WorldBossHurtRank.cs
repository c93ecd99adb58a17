namespace Sixways.Game.Bosses;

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

    /// <summary>From 1; 0 for a player who has not fought. It may lie below the rows that were told.</summary>
    public int MyRank { get; private set; }

    public long MyDamage { get; private set; }

    /// <summary>Takes the ranking as the server tells it; a new boss begins with an empty one.</summary>
    public void Load(JsonValue told, long now)
    {
        (rows, updateTime) = ([.. told["rankInfo"].Select(WorldBossHurtInfo.Of)], now);
        (MyRank, MyDamage) = (told.GetInt("myRank"), told.GetLong("myInjury"));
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
                rows.Add(blow.IsMine ? blow with { injury = MyDamage + blow.injury } : blow);
            else
                rows[place] = rows[place] with { injury = rows[place].injury + blow.injury };
        }
        Sort();
    }

    private void Sort()
    {
        rows = [.. rows.OrderByDescending(row => row.injury)];
        if (rows.FindIndex(row => row.IsMine) is >= 0 and var place)
            (MyRank, MyDamage) = (place + 1, rows[place].injury);
    }
}
