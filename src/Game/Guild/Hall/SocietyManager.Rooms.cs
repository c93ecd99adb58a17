/*
 * Passes questions about the war, the story, the warehouse and the log on to the managers that own
 * them, so that callers need to know only SocietyManager. Nothing is stored here: every member
 * reads its manager at the moment of the call. TakeNews is the one that chooses: without a loaded
 * guild it returns null, and if the warehouse has news the war is not asked in that call, so its
 * banner waits for a later one.
 */
namespace Sixways.Game.Guild;

// What other rooms ask the guild about its war, its story, its warehouse and its log.
public sealed partial class SocietyManager
{
    private static GuildWarManager War => GuildWarManager.Instance;

    private static GuildStoryManager Story => GuildStoryManager.Instance;

    private static WarehouseManager House => WarehouseManager.Instance;

    public int societyBattleCount => War.societyBattleCount;

    public int societyBattleBuyCount => War.societyBattleBuyCount;

    public int currentSocietyPointId => War.currentSocietyPointId;

    public int GetBuyBattleCountCost => War.GetBuyBattleCountCost;

    public int SocietyBossBattleCount => Story.SocietyBossBattleCount;

    /// <summary>The banner that is due, each once. The war comes last, and so on top.</summary>
    public MessageTopInfo? TakeNews() =>
        Info == null ? null
        : House.TakeNews() ? new(MessageTopInfo.WarehouseRoll, end: House.LastRoll)
        : War.TakeNews() ? new(MessageTopInfo.GuildWar, end: War.Hours.End)
        : null;

    public IReadOnlyList<SocietyWarLogInfo> GetWarLogList() => War.GetWarLogList();

    public bool IsOpenWar(bool tip) => War.IsOpenWar(tip);

    /// <summary>
    /// Null goes through to the caller, who has to check for it.
    /// </summary>
    public SocietyWarPointEntity? GetWarPoint(int id) => War.GetWarPoint(id);

    public string GetWarPointName(int id) => War.GetWarPointName(id);

    public void PlayBattleRec(SocietyWarLogInfo line) => War.PlayBattleRec(line);

    public void OnSocietyBossBattle() => Story.OnSocietyBossBattle();

    public bool IsRecvBoxReward(int box) => Story.IsRecvBoxReward(box);

    public bool StoryBossFreeBossBattle() => Story.StoryBossFreeBossBattle();

    public bool StoryBossHaveKey() => Story.StoryBossHaveKey();

    public SocietyWareHouseData GetWareHouseData(KnapsackItem ware) => House.GetWareHouseData(ware);

    public SocietyItemEntity? GetSocietyItemEntity(int item) => House.GetSocietyItemEntity(item);

    public bool CheckWareHouseTime() => House.CheckWareHouseTime();

    /// <summary>
    /// Returns nothing to wait for; the entries are kept by GuildLogManager, which ForgetGuild
    /// clears.
    /// </summary>
    public void LoadSocietyLog() => GuildLogManager.Instance.LoadSocietyLog();
}
