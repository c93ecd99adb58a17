/*
 * Holds the game's tables for the player's record and the player's own state, which have different
 * lifetimes. Init must run first: it empties everything, then fills the tables. Load then merges
 * sections of the server's data into the state, at login and with later updates, and
 * CheckVipGiftBuy runs once the login data are read. ForgetPlayer drops the state alone, while
 * Clear drops the tables too. Lookups by level, score or VIP privilege go through PlayerLevels or
 * the indexed tables.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Player;

/// <summary>
/// The tables behind the player's record, and the state that goes with them. Here: levels and VIP; the lord, heads, wishes, the
/// tavern's tasks and the recharge events each have a file of their own.
/// </summary>
public sealed partial class PlayerManager : FeatureManager<PlayerManager>
{
    /// <summary>
    /// A type of VIP privilege, passed to GetVipItemValue; it is not a count of eight.
    /// </summary>
    private const int TavernRefreshes = 8;

    private readonly HashSet<int> vipLevelRewardRecord = [];
    private readonly Dictionary<int, bool> redPiontDic = [];
    /// <summary>
    /// Null before Init and after Clear; the lookups below then fall back to 0 or null.
    /// </summary>
    private PlayerLevels? levels;
    private OrderedDictionary<int, VipLevelEntity> vipLevelEntityDic = [];
    private OrderedDictionary<int, List<VipItemEntity>> vipItem = [];
    private int dailyArenaBattleCount;

    /// <summary>
    /// Counts rows, so it equals the highest level only while levels run from 1 without a gap.
    /// </summary>
    public int playerMaxLevel => levels?.Player.Count ?? 0;

    public IReadOnlyList<VipLevelEntity> vipLevelEntityLis => vipLevelEntityDic.Values;

    /// <summary>A VIP gift within the player's level can be paid for.</summary>
    public bool VipLevelGiftBuy { get; set; }

    private static PlayerInfo Me => PlayerInfo.Instance;

    public override void Init()
    {
        // Also drops the player's state, so Init has to come before Load.
        Clear();
        levels = new PlayerLevels(Tables.Source);
        vipLevelEntityDic = Tables.Load<GameConfigVipLevel>().Root.LastWins(row => row.Level);
        vipItem = Tables.Load<GameConfigVipItem>().Root.Grouped(row => row.Level);
        mainHeroDic = Tables.Load<GameConfigMainHero>().Root.LastWins(row => row.Id);
        DesireDictionary = Tables.Load<GameConfigDesire>().Root.LastWins(row => row.Id);
        payEventDic = Tables.Load<GameConfigPayEvent>().Root.Grouped(row => row.Type);
        barTaskDic = Tables.Load<GameConfigBarTask>().Root.LastWins(row => row.Id);
        playerHeadDic = Tables.Load<GameConfigIcon>().Root.Unique(row => row.Icon);
        emblemDic = Tables.Load<GameConfigEmblem>().Root.LastWins(row => row.Id);
        iconFrameDic = Tables.Load<GameConfigIconFrame>().Root.LastWins(row => row.Id);
        IndexTalents(Tables.Load<GameConfigTalentLevel>().Root);
    }

    public override void Clear()
    {
        levels = null;
        (vipLevelEntityDic, vipItem, mainHeroDic, DesireDictionary, payEventDic) = ([], [], [], [], []);
        (barTaskDic, playerHeadDic, emblemDic, iconFrameDic) = ([], [], [], []);
        IndexTalents([]);
        // Comes after the tables are emptied, because resetting the wish looks into
        // DesireDictionary.
        ForgetPlayer();
    }

    /// <summary>Drops the player's state and keeps the tables.</summary>
    public void ForgetPlayer()
    {
        playerMainHeroInfo = null;
        playerMainTalentInfoDic.Clear();
        vipLevelRewardRecord.Clear();
        redPiontDic.Clear();
        payEventInfos.Clear();
        barTaskInfos.Clear();
        // An empty object reads as wish 0, which moves on to row 1 if the table has it. When Clear
        // calls this the table is already empty, so the wish stays 0.
        SetDesireInfo(JsonValue.Object());
        VipLevelGiftBuy = false;
        dailyArenaBattleCount = payEventStatus = barTaskRefreshedCount = 0;
        produceNextTaskTime = 0;
        // Starts at 1 like the property's initial value, unlike the counters above.
        payEventId = 1;
    }

    /// <summary>
    /// An update may bring only some of these sections, so each step must leave its state alone
    /// when its key is absent.
    /// </summary>
    [Reads(
        "mainHeroInfo", "talentInfo", "desireInfo", "dailyArenaBattleCount", "redPointInfo", "payInfo",
        "barTaskInfo", "barTaskRefreshedCount",
        "vipLevelRewardRecord")]
    public void Load(JsonValue json)
    {
        // Builds the lord's level and config row from the tables, which must be loaded by now.
        LoadMainHero(json["mainHeroInfo"]);
        LoadMainHeroTalent(json["talentInfo"]);
        LoadBarTask(json);
        LoadBarTaskRefreshCount(json);
        LoadPayInfo(json);
        if (json.HasKey("desireInfo"))
            SetDesireInfo(json["desireInfo"]);
        // The present count is the default, so an update without the key does not reset it.
        dailyArenaBattleCount = json.GetInt("dailyArenaBattleCount", dailyArenaBattleCount);
        // Points are merged by type: those not listed keep their status.
        foreach (var point in json["redPointInfo"])
            redPiontDic[point.GetInt("pointType")] = point["status"].GetBoolean();
        // Levels are only added, and a repeated one changes nothing in the set.
        foreach (var level in json["vipLevelRewardRecord"])
            AddVipLevelRewardRecord(level.GetInt());
        // Whoever has looked at the gifts is not called again by other news.
        VipLevelGiftBuy &= HasVipGiftToBuy();
    }

    /// <summary>
    /// Any type but PlayerExp is looked up in the lord's levels.
    /// </summary>
    public int GetLevelByExp(long exp, PlayerLevelType type) =>
        (type == PlayerLevelType.PlayerExp ? levels?.LevelOf(exp) : levels?.LordLevelOf(exp)) ?? 0;

    public int GetPlayerLevel() => GetLevelByExp(Me.Exp, PlayerLevelType.PlayerExp);

    /// <summary>The experience at which a level begins: 0 beyond the table's end, -1 for a gap in it.</summary>
    public long GetExpByLevelAnd(int level, PlayerLevelType type)
    {
        var (exp, rows) = type == PlayerLevelType.PlayerExp
            ? (levels?.Player.GetValueOrDefault(level)?.Exp, playerMaxLevel)
            : (levels?.Lord.GetValueOrDefault(level)?.Exp, levels?.Lord.Count ?? 0);
        // With 10 rows, a missing level 7 gives -1 and a missing level 11 gives 0.
        return exp ?? (rows >= level ? -1 : 0);
    }

    public int GetMaxPhyPowerOfLevel(int level) => levels?.StaminaCap(level) ?? 0;

    /// <summary>
    /// Null for a level without a row, which GetLevelUpStrengthReward counts as nothing. Going from
    /// 3 to 5, that method sums the Power rewards of levels 4 and 5.
    /// </summary>
    public IReadOnlyList<RewardInfo>? GetLevelUpReward(int level) => levels?.Player.GetValueOrDefault(level)?.RewardInfo;

    /// <summary>The stamina given for the levels above the old one, up to the new one.</summary>
    public int GetLevelUpStrengthReward(int oldLv, int newLv) => Enumerable.Range(oldLv + 1, Math.Max(0, newLv - oldLv))
        .SelectMany(level => GetLevelUpReward(level) ?? [])
        .Where(reward => reward.Type == KnapsackType.Power)
        .Sum(reward => reward.Num);

    public int GetPlayerVipLvByScore(int score) => levels?.VipLevelOf(score) ?? 0;

    /// <summary>
    /// Gives 0 for an unknown level, the same as for a level whose score is 0.
    /// </summary>
    public int GetPlayerVipLvScoreByLv(int level) => GetVipLevelGift(level)?.Score ?? 0;

    public VipLevelEntity? GetVipLevelGift(int level) => vipLevelEntityDic.GetValueOrDefault(level);

    public int GetVipLevelCount() => vipLevelEntityDic.Count;

    /// <summary>The privileges of a VIP level, by their type.</summary>
    public OrderedDictionary<int, VipItemEntity> GetVipLevelItems(int level) =>
        (vipItem.GetValueOrDefault(level) ?? []).LastWins(row => row.Type);

    /// <summary>
    /// Reads the player's present VIP level at each call, so the three limits below follow a rise
    /// in VIP without a reload.
    /// </summary>
    public int GetVipItemValue(int type) => levels?.Privilege(Me.VipLevel, type) ?? 0;

    public int GetBuyPpCount() => GetVipItemValue(StaminaPurchase.Privilege);

    public int GetBuyCoinCount() => GetVipItemValue(CoinPurchase.Privilege);

    public int GetBarTaskRefreshCount() => GetVipItemValue(TavernRefreshes);

    public void AddVipLevelRewardRecord(int level) => vipLevelRewardRecord.Add(level);

    public bool IsBuyVipReward(int level) => vipLevelRewardRecord.Contains(level);

    /// <summary>
    /// Load can only lower the flag, so it is raised here, once the VIP level and the bought gifts
    /// are known.
    /// </summary>
    [OnLogin]
    public void CheckVipGiftBuy() => VipLevelGiftBuy = HasVipGiftToBuy();

    public int GetDilyArenabattleCount() => dailyArenaBattleCount;

    /// <summary>Whether the player has seen a point that is red only once.</summary>
    public bool ShowRed(int pointType) => redPiontDic.GetValueOrDefault(pointType);

    /// <summary>Puts such a point out for good.</summary>
    public void SetBtnRed(int pointType, Pressable button)
    {
        // True means already seen, so there is nothing left to report.
        if (ShowRed(pointType))
            return;
        // The server keeps the record: redPiontDic takes its entries from redPointInfo in Load,
        // not here.
        new SocketIOCommand(NetProtocol.REDPOIONT_RECORD) { ["pointType"] = pointType }.Send();
        button.Red = false;
    }

    /// <summary>
    /// At VIP 3 the rows 1 to 3 are tried, and one that is not yet bought and can be paid for is
    /// enough. Level 0 is left out.
    /// </summary>
    private bool HasVipGiftToBuy() => vipLevelEntityDic.Values.Any(
        row => row.Level > 0 && row.Level <= Me.VipLevel && !IsBuyVipReward(row.Level) && CanPay(row.CostInfo));

    /// <summary>
    /// Asked for red dots as well as for upgrades, hence no tip when something is short.
    /// </summary>
    private static bool CanPay(IEnumerable<CostInfo> costs) => KnapsackManager.Instance.IsItemEnoughWithTip(costs, useTip: false);

    /// <summary>
    /// Returns the stored flag instead of checking the gifts anew, so a dot that has been put out
    /// stays out. It names no message, so a change of the flag shows after a return to the main
    /// screen or a Touch.
    /// </summary>
    [Lights(WndType.VipPanel)]
    private bool HasVipGift() => VipLevelGiftBuy;
}
