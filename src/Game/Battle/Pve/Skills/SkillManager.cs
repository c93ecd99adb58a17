using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>The tables of skills and their levels. An id or level without a row answers null, 0 or false.</summary>
public sealed partial class SkillManager : FeatureManager<SkillManager>
{
    /// <summary>Levels that ask for this rank or more cannot be learned; only an artifact reaches them.</summary>
    private const int UnreachableGrade = 99;
    private const int FirstIcon = 70000, IconsPerAtlas = 13;

    private readonly Dictionary<(int Skill, int Level), AddBattleProp> skillMasterDict = [];
    private readonly HashSet<(int Material, int Skill)> masterSkillDict = [];
    private readonly Dictionary<string, Atlas> skillAtlasDict = [];

    /// <summary>For the rules that client and server share.</summary>
    public SkillTables Rows { get; private set; } = SkillTables.None;

    public override void Init()
    {
        Clear();
        Rows = new SkillTables(Tables.Source);
        foreach (var row in Rows.AllLevels.Values.SelectMany(levels => levels.Values).Where(row => row.Talent == TalentType.EQUIP_EXCEL))
            AddMastery(row);
    }

    public override void Clear()
    {
        Rows = SkillTables.None;
        skillMasterDict.Clear();
        masterSkillDict.Clear();
    }

    public SkillEntity? GetSkillConfigById(int id) => Rows.Skill(id);

    public bool Contains(int skillId) => Rows.Skill(skillId) is not null;

    /// <summary>What the row is to its owner: a normal attack, a rage skill, a talent.</summary>
    public SkillTypeEnum TypeOf(SkillLevelEntity row) => GetSkillConfigById(row.SkillId)?.Type ?? default;

    /// <summary>Whether it is one of the two that a hero has for his rage on the road.</summary>
    public bool IsRageSkill(SkillLevelEntity row) => TypeOf(row) is SkillTypeEnum.TowerSmallSkill or SkillTypeEnum.TowerBigSkill;

    /// <summary>The rows of a skill by level, in table order.</summary>
    public OrderedDictionary<int, SkillLevelEntity>? GetSkillLevelConfigById(int id) => Rows.Levels(id);

    /// <summary>
    /// The levels that the rank after <paramref name="grade"/> opens; the level that unlocks the skill itself is no upgrade.
    /// </summary>
    public OrderedDictionary<int, SkillLevelEntity>? GetSkillLevelConfigById(int id, int grade, int unLockId)
    {
        var gained = GetSkillLevelConfigById(id)?.Values.Where(row => row.UnlockGrade == grade + 1).LastWins(row => row.Level);
        if (gained is { Count: > 0 } && unLockId > 0 && unLockId == id)
            gained.Remove(gained.Keys.Min());
        return gained;
    }

    /// <summary>The highest level that can be learned.</summary>
    public int GetSkillMaxLevelById(int skillId) =>
        RowsOf(skillId).Where(row => row.UnlockGrade is > 0 and < UnreachableGrade).Max(row => (int?)row.Level) ?? 0;

    public SkillLevelEntity? GetSkillLevelConfig(int id, int level) => Rows.Level(id, level);

    /// <summary>The row of one rank for a learned level.</summary>
    public SkillLevelEntity? GetSkillLevelConfig(int id, int grade, int studyLevel) => Rows.Level(id, grade, studyLevel);

    public IReadOnlyDictionary<int, OrderedDictionary<int, SkillLevelEntity>> GetSkillDic() => Rows.AllLevels;

    /// <summary>1 for a skill of the road, 2 for one of the fights between camps, else 0.</summary>
    public int isBattleSkill(int skillId) => GetSkillConfigById(skillId)?.Type switch
    {
        >= SkillTypeEnum.TowerNormalAttack and <= SkillTypeEnum.TowerBigSkill => 1,
        (>= SkillTypeEnum.BattleNormalAttack and <= SkillTypeEnum.BattleActiveSkill) or SkillTypeEnum.BattleMonsterSkill => 2,
        _ => 0,
    };

    public AddBattleProp? GetMasterInfo(int skillId, int level) => skillMasterDict.GetValueOrDefault((skillId, level));

    public bool IsMasterSkillIdStady(int material, int skillId) => masterSkillDict.Contains((material, skillId));

    public void SetSkillIcon(int skillId, Sprite icon, int skillLv, bool isGray) =>
        SetSkillIcon(skillId, icon, GetSkillLevelConfig(skillId, skillLv)?.Icon, isGray);

    /// <summary>Shows the named picture; without a name the sprite is left empty.</summary>
    public void SetSkillIcon(int skillId, Sprite icon, string? iconName, bool isGray)
    {
        if (string.IsNullOrEmpty(iconName))
        {
            icon.Atlas = null;
            icon.SpriteName = "";
            return;
        }
        if (iconName.Split('_') is [_, var second, ..] && int.TryParse(second, out var number))
            icon.Atlas = AtlasOf(number, isGray);
        icon.SpriteName = iconName;
    }

    private Atlas? AtlasOf(int icon, bool isGray)
    {
        var number = icon < 1 ? 0 : (int)MathF.Ceiling((icon - FirstIcon) / (float)IconsPerAtlas);
        var name = $"SkillIcon_{number}{(isGray ? "Gray" : "")}Atlas";
        if (!skillAtlasDict.TryGetValue(name, out var atlas) && (atlas = ResourceManager.Instance.Load<Atlas>(name)) is not null)
            skillAtlasDict[name] = atlas;
        return atlas;
    }

    private IEnumerable<SkillLevelEntity> RowsOf(int skillId) =>
        GetSkillLevelConfigById(skillId)?.Values ?? Enumerable.Empty<SkillLevelEntity>();

    private void AddMastery(SkillLevelEntity row)
    {
        var bonus = row.AddBattleProp.FirstOrDefault();
        skillMasterDict[(row.SkillId, row.Level)] = bonus ?? new AddBattleProp();
        if (bonus is not null)
            masterSkillDict.Add(((int)GameUtil.GetEquipMaterial((int)bonus.Attr), row.SkillId));
    }
}
