/*
 * Keeps the table rows of the purgatory bosses and the player's state of each, both by boss id,
 * and starts the fights against them. Login data and pushes both end in MergePurgatory.
 * FightPurgatory checks the tickets and opens the battle with PlanOf's plan, whose Again leads
 * back to it. Init clears everything first, so the rows have to be loaded after that.
 */
namespace Sixways.Game.Story;

// The purgatory bosses, each of which belongs to a level of the story.
public sealed partial class StoryManager
{
    private readonly Dictionary<int, PurgatoryMonsterInfo> purgatoryMonsterInfoDic = [];
    private OrderedDictionary<int, PurgatoryMonsterEntity> purgatoryDic = [];

    public PurgatoryMonsterEntity? GetPurgatory(int id) => purgatoryDic.GetValueOrDefault(id);

    /// <summary>
    /// Bosses of the same chapter keep the order of the table, since OrderBy is stable.
    /// </summary>
    public IReadOnlyList<PurgatoryMonsterEntity> GetPurgatoryList() => [.. purgatoryDic.Values.OrderBy(row => row.ChapterId)];

    /// <summary>
    /// Null until the server has sent a record for this boss, even if its row exists.
    /// </summary>
    public PurgatoryMonsterInfo? GetPurgatoryInfo(int id) => purgatoryMonsterInfoDic.GetValueOrDefault(id);

    /// <summary>Goes to a leader with so many tickets; the victory washes that many times the lord's health off him.</summary>
    public void FightPurgatory(PurgatoryMonsterEntity row, int tickets)
    {
        if (KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.PurgatoryCoin, tickets))
            BattleManager.Instance.Open(PlanOf(row, tickets));
    }

    /// <summary>
    /// The tables must hold wave 1 under the boss's own id. Tickets count twice, as the cost and as
    /// the ratio sent at the end: 3 tickets cost 3 coins and give ratio 3. Team is read when the
    /// plan is made, Outlook each time it is called.
    /// </summary>
    private BattlePlan PlanOf(PurgatoryMonsterEntity row, int tickets) => BattlePlan.Purgatory(Rows.Wave(row.Id, 1)!) with
    {
        Title = LanguageTool.GetText("battle_3"),
        Costs = [new() { Type = KnapsackType.PurgatoryCoin, Num = tickets }],
        Names = [("id", row.Id)],
        EndFields = [("ratio", tickets)],
        Team = GetPurgatoryInfo(row.Id)?.team,
        Favoured = (row.Camps, row.HeroBattleProp),
        Outlook = () => LeftOn(row),
        Again = () => FightPurgatory(row, tickets),
        Page = new((int)WndType.Copy, StoryKey.Purgatory, row.ChapterId, 1),
    };

    /// <summary>How dirty a leader still is; a clean one has left.</summary>
    private string LeftOn(PurgatoryMonsterEntity row) => GetPurgatoryInfo(row.Id) is { } info && info.CdTime <= ServerClock.Now
        ? LanguageTool.GetText("purgatory_dirt",
            GameUtil.GetPercentLeft(info.DirtLeft(MonsterManager.Instance.GetMonsterConfigById(row.BossId)!), decimals: 2))
        : LanguageTool.GetText("purgatory_die");

    /// <summary>
    /// Merges rather than replaces: a boss missing from the data keeps its state.
    /// </summary>
    [Reads("purgatoryMonsterInfo")]
    private void LoadPurgatory(JsonValue bosses)
    {
        foreach (var boss in bosses)
            MergePurgatory(boss);
    }

    /// <summary>
    /// The record lies either under updatePurgatoryMonster or directly in the data. The var pattern
    /// matches even null and just names the value, so IsNull decides.
    /// </summary>
    [Push(NetCall.ON_UPDATE_PURGATORY, NetCall.ON_UPDATE_PURGATORY1, Member = NetStatus.DATA)]
    private void UpdatePurgatory(JsonValue data) =>
        MergePurgatory(data["updatePurgatoryMonster"] is var inner && inner.IsNull() ? data : inner);

    private void MergePurgatory(JsonValue boss)
    {
        var id = boss.GetInt("id");
        // Adds an entry only for a new id; a known boss keeps its object, and Init reads the
        // record into that.
        purgatoryMonsterInfoDic.TryAdd(id, new());
        purgatoryMonsterInfoDic[id].Init(boss);
    }

    private void LoadPurgatoryRows() => purgatoryDic = Tables.Load<GameConfigPurgatoryMonster>().Root.Unique(row => row.Id);

    private void ClearPurgatory()
    {
        purgatoryDic = [];
        purgatoryMonsterInfoDic.Clear();
    }
}
