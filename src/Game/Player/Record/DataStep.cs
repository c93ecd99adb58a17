namespace Sixways.Game.Player;

/// <summary>The steps by which the player's data reach the features. <see cref="PlayerData"/> has their keys and their order.</summary>
public enum DataStep
{
    // Of the login data, and many of them of an update too.
    ResetTime, Bag, Lord, Activities, Tasks, Equipment, Heroes, Chapters, Purgatory, EliteFights, Summoning, Guild, GuildCounters,
    Stores, Hallows, StarBuff, StarBuffShareTime, ArenaRushRewards, ArenaRankRewards, ArenaDailyRewards, ArenaRank, ArenaRankFell,
    MagicTower, MagicTowerResets, MirrorTrial, PvpTeams, GuideTables, Guide, MonthCard, LifeCard, AskForMines, TeamAwards,
    TeamFormation, WorldBoss, HeroTrial, Summit, ShopDots, RandomCheckpoint, WildBoss, AskForPrivilegeGifts, TrialStoryCount,
    TrialStoryStars, MinesOccupied, MinesPlundered, Arena3v3Fights, Arena5v5Fights, Arena3v3Bought, Arena5v5Bought, Room, Praise,
    FirstRecharge, TotalRecharge, DanmakuMute, PowerStore, TopScore, AskForActivities, VipGifts, AskForTurntable, SignInPopup, FirstRechargePopup,
    LordPower, ChaosRealm, ChaosFights, Pandora, AccountRewards, StarBattlefield, StarAtlas, TimeTemple, Codes, WarToken, AskForCloister,

    // Of an update only.
    EliteFightsUpdate, MainTask, AchievementsClaimed, AchievementBoxes, DailyBoxes, DailyScore, DailyTasksClaimed, DailyTasks,
    LordUpdate, PayInfo, BagReplaced, CombatPower, GuildDuty, GuildSpeedUps, RoomChanged, GuildBossFights, GuildBossBoxes,
    StarAtlasUpdate,
}

/// <summary>
/// Makes a method the reader of steps of the player's data. It is static or belongs to a class with a static <c>Instance</c>,
/// may be private, and takes the <see cref="JsonValue"/> or nothing.
/// </summary>
public sealed class ReadsAttribute(params DataStep[] steps) : NetHandlerAttribute([.. steps.Select(step => (int)step)])
{
    public override bool TakesNull => true;
}
