/*
 * Holds the settings for raising heroes, for their comments and shards, and for strengthening,
 * forging and refining artifacts. Everything is read from `values` during construction. Most
 * properties then stay as they are, but three have a private setter, so the class itself can still
 * change them later. The refining limits and the artifact star level start from an earlier
 * settings object when there is one.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public int heroStarStepCount { get; } = values.Int(5);
    public List<int> heroDebrisTransCount { get; } = values.Ints();
    public List<AddBattleProp> battleSworldAttrParam { get; } = values.AttributeRatios();
    public int battleSworldBaseParam { get; } = values.Int();
    public int heroFiveAgrsTowerRatio { get; } = values.Int();
    public int heroFiveAgrsBattleRatio { get; } = values.Int();
    public List<int> heroUpStarShowAttr { get; } = values.Ints();
    public List<int> heroUpLevelShowAttr { get; } = values.Ints();
    public List<int> heroUpGradeShowAttr { get; } = values.Ints();
    public int fragmentExchangeOpenLevel { get; } = values.Int();
    public int fragmentNeedHeroStar { get; } = values.Int();
    public List<List<int>> heroSkillTypes { get; } = values.IntLists();
    public int heroCommentMaxCount { get; } = values.Int();
    public int heroCommentTopCount { get; } = values.Int();
    public int heroCommentIndex { get; } = values.Int();
    /// <summary>
    /// Starts from BuiltInQualities. Because it can be set again within the class, read it when it
    /// is needed and do not keep a copy.
    /// </summary>
    public string heroQualitySelect { get; private set; } = values.Text(BuiltInQualities);
    /// <summary>
    /// Can be replaced later within the class, as can artifactSwitch below; both start at 1.
    /// </summary>
    public int heroShardExchangeSwitch { get; private set; } = values.Int(1);
    public int dailyPurifyCount { get; } = values.Int();
    public List<CostInfo> artifactStrengthenBaseCost { get; } = values.Costs();
    public int maxArtifactStrengthenPoint { get; } = values.Int();
    public int autoRecoverSpeedInfo_10046 { get; } = values.Int();
    public int artifactComposeQualityLimit { get; } = values.Int();
    public int artifactSurmountEnable { get; } = values.Int();
    public List<int> artifactStrengthenPointBuyInfo { get; } = values.Ints();
    public int artifactLuckyCharmRate { get; } = values.Int();
    public float artifactGradeForgeRate { get; } = values.Float();
    public int artifactSwitch { get; private set; } = values.Int(1);
    /// <summary>
    /// With no earlier settings object the limits start at 1 and 999; with one that held 5 and 100,
    /// they start at 5 and 100.
    /// </summary>
    public int batchRefiningMinTimes { get; } = values.Int(before?.batchRefiningMinTimes ?? 1);
    public int batchRefiningMaxTimes { get; } = values.Int(before?.batchRefiningMaxTimes ?? 999);
    /// <summary>
    /// The key is in snake case, so it is written out; 50 is the start value only when no earlier
    /// object supplies one.
    /// </summary>
    public int artifactStarOpenLv { get; } = values.Int(before?.artifactStarOpenLv ?? 50, key: "artifact_star_open_lv");
    public int resetStarAtlasCdTime { get; } = values.Int(start: 600);
    /// <summary>
    /// The code and its skill have separate cooldowns that both start at 60, so changing one leaves
    /// the other as it was.
    /// </summary>
    public int resetDaduruCodeCdTime { get; } = values.Int(start: 60);
    public int resetDaduruCodeSkillCdTime { get; } = values.Int(start: 60);
    public List<int> daduruCodeOption { get; } = values.Ints();
}
