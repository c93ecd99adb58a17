using static Sixways.Protocol.NetCall;

namespace Sixways.Game.Net;

/// <summary>
/// The push codes that managers handle for as long as a player is logged in. A method takes its code by <see cref="PushAttribute"/>;
/// an item whose code nobody has taken is dropped.
/// </summary>
public static class PushTable
{
    public static IReadOnlyList<int> Codes { get; } =
    [
        ON_PLAYER_ADD, // PlayerInfo.PlayerInfoAdd
        ON_DAILY_UPDATE, // TaskManager.UpdateDailyTaskInfo
        ON_MAIN_LINE_TASK_UPDATE, // TaskManager.UpdateMainLineTaskInfo
        ON_ADD_NEW_EQUIP, // EquipManager.AddEquipInfo, with "data"
        ON_COST_EQUIP, // EquipManager.ReduceEquipInfo, with "data"
        ON_UPDATE_EQUIP, // EquipManager.UpdateEquipInfo
        ON_SYNC_MESSAGE, // NetCmdManager.HandleMessage
        TURNTABLE_DIAMOND_REWARD_LOG, // ActivityManager.TakeBigWheelWinners
        ON_UPDATE_LOTTERY_LOG, // ActivityManager.TakeCardWinners
        ON_MARQUEE_MSG, // ChatManager.UpdateMarqueeMsg, with "data"
        ON_TALENT_UPDATE, // PlayerManager.UpdateMainHeroTalent
        ON_TIME_SYNC, // GameManager.OnSyncTime
        ON_HERO_ADD, // HeroManager.OnHeroAdd
        ON_HERO_UPDATE, // HeroManager.OnHeroUpdate
        ON_HERO_TRANSLATE, // HeroManager.ShowTranslate
        UPDATE_PYX, // HeroManager.UpdatePyx
        ON_UPDATE_ALL_EXIST_HERO, // HeroManager.OnUpdateAllExistHero
        ON_BAG_CHANGE, // KnapsackManager.OnBagInfoChange
        ON_UPDATE_BAG_INFO, // KnapsackManager.UpdateBag
        ON_BATTLE_END_UPDATE_CHAPTER_INFO, // StoryManager.UpdateChapterInfo
        ON_UPDATE_FIGHT_COUNT, // StoryManager.UpdateElitesStoryCount
        ON_UPDATE_PURGATORY, // StoryManager.UpdatePurgatory
        ON_UPDATE_PURGATORY1, // StoryManager.UpdatePurgatory
        ON_LOAD_RECOMMEND_EMBATTLE, // StoryEmbattleRecommendMgr.LoadRecommendSuccess
        ON_UPDATE_CHAOS_STORY_INFO, // ChaosStoryManager.UpdateChaosInfo
        ON_LOAD_PVP_BATTLE_INFO, // PvpBattleLogManager.OnPvpBattleInfo
        ON_ARENA_LOG, // PvpBattleLogManager.OnPvpBattleInfo
        ON_UPDATE_BATTLE_TEAM_INFO, // PvpBattleLogManager.UpdateTeamInfo
        ON_STARS_SHEAR_LOAD, // ArenaManager.UpdateStarBuff
        ON_STARS_SHEAR_LOAD_MEMBER, // ArenaManager.UpdateStarBuff
        ON_LOAD_SOCIETY_INFO, // SocietyManager.LoadSocietyInfo
        ON_ADD_SOCIETY_APPLY, // SocietyManager.AddSocietyApply
        ON_ADD_SOCIETY_MENBER, // SocietyManager.AddSocietyMember
        ON_REMOVE_SOCIETY_APPLY, // SocietyManager.RemoveSocietyApply
        ON_SOCIETY_INFO_CHANGE, // SocietyManager.UpdateSocietyInfo
        ON_SOCIETY_MEMBER_DUTY_CHANGE, // SocietyManager.ChangeMemberDuty
        ON_SOCIETY_MEMBER_DEL, // SocietyManager.RemoveSocietyMember
        ON_SOCIETY_APPLY_ALL_DEL, // SocietyManager.RemoveSocietyApplyAll
        ON_SOCIETY_GIFE_ADD, // SocietyManager.RecvGifeInfoByOne
        ON_SOCIETY_GIFE_LOAD, // SocietyManager.RecvGifeInfo
        ON_SOCIETY_GIFE_OPEN, // SocietyManager.OpenGifeInfo
        ON_SOCIETY_TECHNOLOGY_UPDATE, // SocietyManager.UpdateTechnologyInfo
        ON_SOCIETY_LOG, // SocietyManager.RecvSocietyLog
        ON_SOCIETY_ASSETS_ADD, // SocietyManager.SocietyAssetsAdd
        ON_SOCIETY_ASSETS_REDUCE, // SocietyManager.SocietyAssetsReduce
        SOCIETY_WAR_LOG, // SocietyManager.RecvSocietyWarLog
        SOCIETY_WAR_LOG_ADD, // SocietyManager.RecvSocietyWarLog
        SOCIETY_WAR_POINT_MSG, // SocietyManager.SetMsg
        SEVEN_RANK_DATA, // ActivityManager.LoadSevenRankData
        UPDATE_SEVEN_RANK_REC, // ActivityManager.LoadSevenRankRec
        ON_OPERATE_LOAD, // ActivityManager.RecvInfo
        ON_OPERATE_RANK, // ActivityManager.RecvInfoRank
        PROMOTION_GIFT_DATA, // ActivityManager.LoadPromotionGiftData
        ON_FESTIVAL_LOAD, // ActivityManager.RecvFestivalInfo
        ON_LONG_TIME_LOAD, // ActivityManager.RecvLongTimeInfo
        BUY_LUCKY_ROLL_TIMES, // ActivityManager.UpdateFestivalInfo
        UPDATE_PRAY_INFO, // ActivityManager.UpdateFestivalInfo
        UPDATE_PRAY_INFO_2, // ActivityManager.UpdateFestivalInfo
        UPDATE_PRAY_INFO_3, // ActivityManager.UpdateFestivalInfo
        ON_UPDATE_LOTTERY_INFO, // ActivityManager.UpdateHappyLotteryInfo
        LOAD_ELEVEN_MALL_INFO, // ElevenMallDataMgr.Load
        UPDATE_ELEVEN_MALL_INFO, // ElevenMallDataMgr.UpdataMallInfo
        LOAD_TURNTABLE_INFO, // LuckeyTurntableManager.UpdateTurntableData
        TURNTABLE_REWARD_LOG, // ActivityManager.TakeWheelWinners
        TURNTABLE_BOX_DATA_UPDATE, // LuckeyTurntableManager.UpdateTurntableBoxData
        TURNTABLE_BOX_REWARD_RECV_UPDATE, // LuckeyTurntableManager.UpdateTurntableData
        UPDATE_GOOD_DATA, // ShopManager.UpdateGoodData
        UPDATE_FIXTIME_STORE, // ShopManager.UpdateFixTimeStore
        ON_LOAD_PRIVILEGE_GIFT_INFO, // PrivilegeGiftMgr.Load
        ON_UPDATE_PRIVILEGE_GIFT_INFO, // PrivilegeGiftMgr.UpdateSingleGift
        ON_MAIL_DATA, // MailManager.ReceiveData
        ON_MAIL_STATE, // MailManager.ReceiveData_State
        ON_MAIL_REMOVE, // MailManager.ReceiveData_Remove
        ON_FRIEND_ALL, // FriendManager.FriendList
        ON_FRIEND_ADD, // FriendManager.Add
        ON_FRIEND_RECOMMEND, // FriendManager.Recommend
        ON_FRIEND_SEARCH, // FriendManager.Recommend
        ON_FRIEND_DEL, // FriendManager.FriendDel
        ON_FRIEND_REC_POWER, // FriendManager.UpdateFriendGiftRecvedCount
        ON_FRIEND_SEND_POWER, // FriendManager.FriendStrength
        ON_FRIEND_SEND_POWER_ALL, // FriendManager.FriendStrength
        ON_FRIEND_ADD_APPLY, // FriendManager.FriendApply
        ON_FRIEND_MY_APPLY_LIST, // FriendManager.UpdateMyApplyList
        ON_FRIEND_ADD_ARRAY, // FriendManager.Add
        ON_FRIEND_DEL_ARRAY, // FriendManager.FriendDel
        ON_LOST_CLOISTER_LOAD, // LostCloisterManager.RecvLoadInfo
        ON_LOST_CLOISTER_BATTLE_RESULT, // LostCloisterManager.UpdateCloisterInfo
        ON_LOST_CLOISTER_RANKING, // LostCloisterManager.UpdateRankingInfo
        ON_LOST_CLOISTER_RECVEDWAVES, // LostCloisterManager.UpdateRecvedWaves
        ON_MIRROR_UPDATE_INFO, // MirrorManager.SetMirrorTrialInfo
        HERO_TRIAL_UPDATE_HERO_INFO, // HeroTrialManager.UpdateHeroInfo
        ON_LOAD_STAR_BATTLEFIELD_INFO, // StarBattlefieldMgr.UpdateStarChapterInfo
        ON_UPDATE_STAR_BATTLEFIELD_INFO, // StarBattlefieldMgr.UpdateStarChapterInfo
        ON_STAR_BATTLEFIELD_BATTLE_RESULT, // StarBattlefieldMgr.LoadBattleResult
        ON_UPDATE_STAR_BATTLEFIELD_CHAPTER_INFO, // StarBattlefieldMgr.UpdateChapterInfo
        WORLD_BOSS_RED_BAG_LOAD, // WorldBossManager.RecvRedBag
        WORLD_BOSS_RED_BAG_UPDATE, // WorldBossManager.UpdateRedBag
        WORLD_BOSS_BOX_OPEN_COUNT, // WorldBossManager.UpdateBossBoxCreateTime
        WORLD_BOSS_BOX_OPEN_TIME, // WorldBossManager.UpdateBossBoxCreateTime
        UPDATE_MY_MINE, // MineManager.LoadMyMine
        UPDATE_MINE_LOG, // MineManager.RecvLog
        ON_LOAD_HUNT_TREASURE_INFO, // HuntTreasureMgr.LoadInfo
        ON_LOAD_HUNT_TREASURE_DETAIL_INFO, // HuntTreasureMgr.LoadDetailInfo
        ON_UPDATE_HUNT_TREASURE_DETAIL_INFO, // HuntTreasureMgr.UpdateDetailInfo
        ON_LOAD_HUNT_TREASURE_INFO2, // HuntTreasureMgr2.LoadInfo
        ON_LOAD_HUNT_TREASURE_DETAIL_INFO2, // HuntTreasureMgr2.LoadDetailInfo
        ON_UPDATE_HUNT_TREASURE_DETAIL_INFO2, // HuntTreasureMgr2.UpdateDetailInfo
        ON_ARTIFACT_UPDATE_INGO, // ArtifactManager.UpdateArtifactInfo
        ON_ARTIFACT_DECOMPOSE, // ArtifactManager.DecomposeArtifact
        ON_ARTIFACT_STRENGTH_POINT, // ArtifactManager.UpdateStrengthPoint
        ON_ADD_HERO_ATLAS, // StarAtlasMgr.UpdateHeroAtlas
        ON_UPDATE_HERO_ATLAS, // StarAtlasMgr.UpdateHeroAtlas
        ON_ADD_STAR_ATLAS, // StarAtlasMgr.AddNewStarAtlas
        ON_UPDATE_STAR_ATLAS, // StarAtlasMgr.UpdateStarAtlas
        ON_DELETE_STAR_ATLAS, // StarAtlasMgr.DeleteStarAtlas
        ON_UPDATE_DADURU_CODE_INFO, // DaduruCodeMgr.UpdateCodeInfo
        SCORE_ARENA_ENEMY_INFO, // ScoreArenaManager.UpdateScoreMatchEnemyInfo
        SCORE_ARENA_DEFEND_TIP, // ScoreArenaManager.ReceiveDefendTip
        ON_TEAM_INFO, // TeamChapterManager.JoinTeam
        ON_TEAM_UPDATE, // TeamChapterManager.UpdateTeamInfo
        ON_TEAM_INVITATION_TARGET, // TeamChapterManager.RecvBeInvitationInfo
        ON_TEAM_HAS_MEMBER_LEAVE, // TeamChapterManager.HasMemeberChange
        ON_TEAM_MEMBER_LEAVE_FOR_ME, // TeamChapterManager.LeavelTeamForMe
        ON_TEAM_ARRAY_INFO, // TeamChapterManager.TeamBattleArray
        ON_TEAM_ARRAY_UPDATE, // TeamChapterManager.TeamBattleArrayUpdate
        ON_TEAM_CHANGE_INDEX_REQ, // TeamChapterManager.TeamChangeIndexReq
        ON_WAR_TOKEN_INFO, // WarTokenMgr.LoadWarTokenData
        ON_UPDATE_WAR_TOKEN_INFO, // WarTokenMgr.UpdateInfo
    ];

    /// <summary>These stay bound between a logout and the next login.</summary>
    public static IReadOnlyList<int> KeptAtLogout { get; } =
    [
        ON_UPDATE_FIGHT_COUNT,
        ON_LOST_CLOISTER_RECVEDWAVES,
        TURNTABLE_BOX_DATA_UPDATE,
        TURNTABLE_BOX_REWARD_RECV_UPDATE,
        ON_ARTIFACT_DECOMPOSE,
        SCORE_ARENA_DEFEND_TIP,
    ];
}
