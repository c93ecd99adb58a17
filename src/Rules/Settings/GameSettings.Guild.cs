/*
 * Holds the rules of guilds: founding and joining, names and notices, guild battles and their
 * energy, gifts, technology and the story boss. Each property is read once from `values` during
 * construction, and none takes over a value from an earlier settings object. Limits that belong
 * together, such as a shortest and a longest name, are separate settings, so their relation is up
 * to the data. Several keys differ from the property names and are therefore written out.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public int societyWarOpenLevel { get; } = values.Int();
    public int societyBattleTeamMemberCount { get; } = values.Int();
    public int societyBattleBuyEnergyCost { get; } = values.Int();
    public int societyBattleBuyAddEnergy { get; } = values.Int();
    public int warPointRefreshTime { get; } = values.Int(10);
    public int warRankRefreshTime { get; } = values.Int(15);
    public int societyBattleMinAttackGamerCount { get; } = values.Int();
    public int societyBattleEnergyRecoveryValue { get; } = values.Int();
    public int societyBattleEnergyRecoveryTime { get; } = values.Int();
    /// <summary>
    /// Four settings cover the defender and the attacker, each after a loss and after a win.
    /// Whether the number is added or taken off is not decided here, so look at its use before
    /// changing a sign.
    /// </summary>
    public int societyBattleDefendLoseUserEnergy { get; } = values.Int();
    public int societyBattleDefendWinUserEnergy { get; } = values.Int();
    public int societyBattleAttackLoseUserEnergy { get; } = values.Int();
    public int societyBattleAttackWinUserEnergy { get; } = values.Int();
    public int societyBattlePrepareTime { get; } = values.Int();
    public int societyBattleInitialEnergy { get; } = values.Int();
    public int societyBattleProtectTime { get; } = values.Int();
    public List<int> societyBattleBuyCost { get; } = values.Ints();
    public int societyBattleFreeCount { get; } = values.Int(5);
    public int societyBattleBuyCountLimit { get; } = values.Int(3);
    public int societyInvateRefreshTime { get; } = values.Int(10);
    /// <summary>
    /// This and the two lists below are read under keys that begin with societyCreate, so a search
    /// for the property's name does not find the setting in the data.
    /// </summary>
    public List<int> societyJoinStatus { get; } = values.Ints(key: "societyCreateType");
    public List<int> societyLevelLimit { get; } = values.Ints(key: "societyCreateLevelLimit");
    public List<int> societySwordLimit { get; } = values.Ints(key: "societyCreateSwordLimit");
    public List<CostInfo> societyCreateCost { get; } = values.Costs();
    public List<CostInfo> societyChangeNameCost { get; } = values.Costs();
    public int societyExitCoolingTime { get; } = values.Int();
    public int societyNoticeLengthLimit { get; } = values.Int();
    /// <summary>
    /// Independent of societyNoticeLengthLimit, which has no start value here, while this one
    /// starts at 20.
    /// </summary>
    public int societyInNoticeLengthLimit { get; } = values.Int(20);
    public int societyNameLengthMinLimit { get; } = values.Int();
    public int societyNameLengthLimit { get; } = values.Int();
    public int societyMaxApplyCount { get; } = values.Int();
    public int societyGpApplyCount { get; } = values.Int();
    public int societyShopOpenLevel { get; } = values.Int();
    public int societySignInOpenLevel { get; } = values.Int();
    public int societyTechnologyOpenLevel { get; } = values.Int();
    public int societyDonationMaxCount { get; } = values.Int(1);
    /// <summary>
    /// Not the same setting as societyWarOpenLevel above: it has a key of its own and starts at 39.
    /// </summary>
    public int societyWarOpenPlayerLevel { get; } = values.Int(39);
    public int societyGiftValidTime { get; } = values.Int();
    public int societyGiftMaxCount { get; } = values.Int();
    public int societySuperGiftScore { get; } = values.Int();
    public int societySuperGfitId { get; } = values.Int(key: "ocietySuperGfitId");
    /// <summary>
    /// The key speaks of the society boss and of injury, where the property says story boss and
    /// damage.
    /// </summary>
    public List<int> societyStoryBossDoubleDamageTime { get; } = values.Ints(key: "societyBossDoubleInjuryTime");
    public int techSpeedUpMaxCount { get; } = values.Int();
    /// <summary>
    /// Read as an int and then widened, so it cannot exceed 2,147,483,647; the long type only makes
    /// later sums run in 64 bits.
    /// </summary>
    public long techSpeedUpMinTime { get; } = values.Int();
    public int guildMonsterSuperSkillTrrigerTime { get; } = values.Int();
    public int societyStoryBossMaxDownLevel { get; } = values.Int();
    public int societyBossFreeBattleCount { get; } = values.Int();
    public List<int> societyBossBattleCost { get; } = values.Ints();
    public List<int> bossAttackParameter { get; } = values.Ints();
    /// <summary>
    /// Kept as text and not parsed here, so whoever uses it has to interpret it.
    /// </summary>
    public string societyPotLotTime { get; } = values.Text();
}
