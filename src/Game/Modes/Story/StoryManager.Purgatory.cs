/*
 * Keeps the purgatory bosses in two dictionaries by id: the fixed rows from the table, and the
 * changing state of each as the server tells it. The loaded list and later pushes both end in
 * MergePurgatory. The battle properties carry the boss and the damage multiple of a fight, and
 * ClearPurgatory resets all of it.
 */
namespace Sixways.Game.Modes;

// The purgatory bosses, each of which belongs to a level of the story.
public sealed partial class StoryManager
{
    private readonly Dictionary<int, PurgatoryMonsterInfo> purgatoryMonsterInfoDic = [];
    private OrderedDictionary<int, PurgatoryMonsterEntity> purgatoryDic = [];

    public PurgatoryMonsterEntity? battlePurgatoryEntity { get; set; }

    public PurgatoryMonsterInfo? battlePurgatoryInfo { get; set; }

    /// <summary>The multiple of damage that was chosen for the purgatory fight.</summary>
    public int purgatoryRatio { get; set; } = 1;

    public PurgatoryMonsterEntity? GetPurgatory(int id) => purgatoryDic.GetValueOrDefault(id);

    public IReadOnlyList<PurgatoryMonsterEntity> GetPurgatoryList() => [.. purgatoryDic.Values.OrderBy(row => row.ChapterId)];

    public PurgatoryMonsterInfo? GetPurgatoryInfo(int id) => purgatoryMonsterInfoDic.GetValueOrDefault(id);

    [Reads(DataStep.Purgatory)]
    private void LoadPurgatory(JsonValue bosses)
    {
        foreach (var boss in bosses)
            MergePurgatory(boss);
    }

    /// <summary>
    /// A push may wrap the boss in "updatePurgatoryMonster" or be the boss itself; both forms are
    /// read.
    /// </summary>
    [Push(NetCall.ON_UPDATE_PURGATORY, NetCall.ON_UPDATE_PURGATORY1, Member = NetStatus.DATA)]
    private void UpdatePurgatory(JsonValue data) =>
        MergePurgatory(data["updatePurgatoryMonster"] is var inner && inner.IsNull() ? data : inner);

    private void MergePurgatory(JsonValue boss)
    {
        var id = boss.GetInt("id");
        // An entry that exists is refilled, not replaced, so a reference taken from
        // GetPurgatoryInfo stays current.
        purgatoryMonsterInfoDic.TryAdd(id, new());
        purgatoryMonsterInfoDic[id].Init(boss);
    }

    private void LoadPurgatoryRows() => purgatoryDic = Tables.Load<GameConfigPurgatoryMonster>().Root.Unique(row => row.Id);

    private void ClearPurgatory()
    {
        purgatoryDic = [];
        purgatoryMonsterInfoDic.Clear();
        (battlePurgatoryEntity, battlePurgatoryInfo, purgatoryRatio) = (null, null, 1);
    }
}
