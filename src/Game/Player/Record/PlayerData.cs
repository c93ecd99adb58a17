using static Sixways.Game.Player.DataStep;

namespace Sixways.Game.Player;

/// <summary>
/// Hands the login data and each update to the features, step by step. A step without a reader is passed over, and one that fails
/// stops no other.
/// </summary>
internal static class PlayerData
{
    private static readonly Row[] Login =
    [
        new(ResetTime, "nextResetTime", When.NotNull),
        new(Bag, "bagInfo"),
        new(DataStep.Lord),
        new(Activities),
        new(Tasks),
        new(Equipment, "equipInfo"),
        new(Heroes, "heroInfo"),
        new(Chapters, "chapterInfo"),
        new(Purgatory, "purgatoryMonsterInfo"),
        new(EliteFights, "chapterFightInfo"),
        new(Summoning),
        new(DataStep.Guild),
        new(GuildCounters),
        new(Stores),
        new(Hallows, "holyDeviceInfo"),
        new(StarBuff, "starBuffInfo"),
        new(StarBuffShareTime, "starBuffShareTime"),
        new(ArenaRushRewards, "arenaHistoryRankRushReward"),
        new(ArenaRankRewards, "arenaHistoryRankReward"),
        new(ArenaDailyRewards, "arenaDailyBattleReward"),
        new(ArenaRank, "currentArenaRank"),
        new(ArenaRankFell, "arenaRankDecRedPoint"),
        new(MagicTower, "magicTowerInfo"),
        new(MagicTowerResets, "magicTowerResetCount"),
        new(MirrorTrial, "mirrorTrialInfo"),
        new(PvpTeams, "teamInfo"),
        new(GuideTables),
        new(Guide),
        new(MonthCard, "monthCardInfo"),
        new(LifeCard, "lifeLongCardInfo"),
        new(AskForMines),
        new(TeamAwards, "teamChapterAwardCountInfo"),
        new(TeamFormation, "battleFormationInfo"),
        new(WorldBoss, "worldBoss"),
        new(HeroTrial),
        new(DataStep.Summit, "summitBattleInfo"),
        new(ShopDots),
        new(RandomCheckpoint),
        new(WildBoss, "wildBoss"),
        new(AskForPrivilegeGifts),
        new(TrialStoryCount, "trialStoryCount", When.Present),
        new(TrialStoryStars, "trialStoryStar", When.Present),
        new(MinesOccupied, "mineOccupyCount", When.Present),
        new(MinesPlundered, "minePlunderCount", When.Present),
        new(Arena3v3Fights, "arena3v3BattleCount", When.Present),
        new(Arena5v5Fights, "arena5v5BattleCount", When.Present),
        new(Arena3v3Bought, "arena3v3BuyCount", When.Present),
        new(Arena5v5Bought, "arena5v5BuyCount", When.Present),
        new(Room, "currentTeamRoomId", When.NotNull),
        new(Praise, "dailyPraiseRankInfo", When.Present),
        new(FirstRecharge, "luxuryGiftInfo", When.Present),
        new(TotalRecharge, "superGiftInfo", When.Present),
        new(DanmakuMute, "nextDanmuChatSpeakTime", When.Present),
        new(PowerStore, "chargingStation", When.Present),
        new(TopScore, "scoreMatchHistoryTopScore", When.Present),
        new(AskForActivities),
        new(VipGifts),
        new(AskForTurntable),
        new(SignInPopup),
        new(FirstRechargePopup),
        new(LordPower, "mainHeroInfo", When.Present),
        new(ChaosRealm, "chaoticRealmInfo", When.Present),
        new(ChaosFights, "chaoticDailyCountInfo", When.Present),
        new(Pandora, "pandoraTime", When.Present, Whole: true),
        new(AccountRewards, "accountRewardInfo", When.Present, Whole: true),
        new(StarBattlefield, "starChapter", When.Present),
        new(StarAtlas),
        new(TimeTemple),
        new(Codes),
        new(WarToken),
        new(AskForCloister),
    ];

    private static readonly Row[] Update =
    [
        new(Praise, "dailyPraiseRankInfo", When.Present),
        new(EliteFightsUpdate, "chapterFightInfo", When.NotNull),
        new(MainTask, "mainlineInfo", When.NotNull),
        new(AchievementsClaimed, "achieveTaskIds", When.Present),
        new(AchievementBoxes, "achieveBoxIds", When.Present),
        new(DailyBoxes, "dailyTaskBoxIds", When.Present),
        new(DailyScore, "dailyTaskScore", When.Present),
        new(DailyTasksClaimed, "dailyTaskFinish", When.Present),
        new(Summoning),
        new(DailyTasks),
        new(RandomCheckpoint),
        new(HeroTrial),
        new(LordUpdate),
        new(ResetTime, "nextResetTime", When.NotNull),
        new(DataStep.Guild, "societyId", When.NotNull, Whole: true),
        new(GuildCounters),
        new(Stores),
        new(PayInfo, "payInfo", When.Present, Whole: true),
        new(Bag, "bagInfo", When.NotNull),
        new(BagReplaced, "bagInfo", When.NotNull),
        new(CombatPower, "battleSword", When.NotNull),
        new(GuildDuty, "societyDuty", When.NotNull),
        new(StarBuff, "starBuffInfo", When.Present),
        new(StarBuffShareTime, "starBuffShareTime", When.Present),
        new(ArenaDailyRewards, "arenaDailyBattleReward", When.Present),
        new(ArenaRank, "currentArenaRank", When.Present),
        new(ArenaRankFell, "arenaRankDecRedPoint", When.Present),
        new(ArenaRushRewards, "arenaHistoryRankRushReward", When.Present),
        new(ArenaRankRewards, "arenaHistoryRankReward", When.Present),
        new(MagicTower, "magicTowerInfo", When.Present),
        new(MagicTowerResets, "magicTowerResetCount", When.Present),
        new(Activities),
        new(GuildSpeedUps, "techSpeedUpTimes", When.Present),
        new(MonthCard, "monthCardInfo", When.Present),
        new(LifeCard, "lifeLongCardInfo", When.Present),
        new(Room, "currentTeamRoomId", When.Present),
        new(RoomChanged, "currentTeamRoomId", When.Present),
        new(TeamAwards, "teamChapterAwardCountInfo", When.Present),
        new(TeamFormation, "battleFormationInfo", When.Present),
        new(TrialStoryCount, "trialStoryCount", When.Present),
        new(TrialStoryStars, "trialStoryStar", When.Present),
        new(WorldBoss, "worldBoss", When.Present),
        new(MinesOccupied, "mineOccupyCount", When.Present),
        new(MinesPlundered, "minePlunderCount", When.Present),
        new(Arena3v3Fights, "arena3v3BattleCount", When.Present),
        new(Arena5v5Fights, "arena5v5BattleCount", When.Present),
        new(Arena3v3Bought, "arena3v3BuyCount", When.Present),
        new(Arena5v5Bought, "arena5v5BuyCount", When.Present),
        new(FirstRecharge, "luxuryGiftInfo", When.Present),
        new(TotalRecharge, "superGiftInfo", When.Present),
        new(DanmakuMute, "nextDanmuChatSpeakTime", When.Present),
        new(PowerStore, "chargingStation", When.Present),
        new(WildBoss, "wildBoss", When.Present),
        new(GuildBossFights, "societyBossBattleCount", When.Present),
        new(GuildBossBoxes, "societyBossDailyBoxes", When.Present),
        new(TopScore, "scoreMatchHistoryTopScore", When.Present),
        new(LordPower, "mainHeroInfo", When.Present),
        new(ChaosFights, "chaoticDailyCountInfo", When.Present),
        new(Pandora, "pandoraTime", When.Present, Whole: true),
        new(AccountRewards, "accountRewardInfo", When.Present, Whole: true),
        new(StarAtlasUpdate),
        new(TimeTemple),
    ];

    private static readonly Dictionary<int, Action<JsonValue>> Readers =
        NetHandlers.Find<ReadsAttribute>(typeof(PlayerData).Assembly.GetTypes());

    private enum When { Always, Present, NotNull }

    public static void HandOutLogin(JsonValue data) => HandOut(Login, data);

    public static void HandOutUpdate(JsonValue data) => HandOut(Update, data);

    /// <summary>Runs a reader; what it throws is logged under this name and goes no further.</summary>
    public static void Guarded(object name, Action<JsonValue> reader, JsonValue value)
    {
        try
        {
            reader(value);
        }
        catch (Exception failure)
        {
            WQDebug.LogException(failure, $"[PlayerData] Reading {name} failed");
        }
    }

    private static void HandOut(Row[] rows, JsonValue data)
    {
        foreach (var row in rows)
        {
            if (Readers.TryGetValue((int)row.Step, out var reader) && row.IsDue(data))
                Guarded(row.Step, reader, row.Whole || row.Key == "" ? data : data[row.Key]);
        }
    }

    /// <summary>The reader gets the key's value; without a key, or with <paramref name="Whole"/>, the whole document.</summary>
    private sealed record Row(DataStep Step, string Key = "", When When = When.Always, bool Whole = false)
    {
        public bool IsDue(JsonValue data) => When switch
        {
            When.Present => data.HasKey(Key),
            When.NotNull => !data[Key].IsNull(),
            _ => true,
        };
    }
}
