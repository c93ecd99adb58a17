using static BaseEntity.Types;

namespace Sixways.Game.Hero;

// Skills, and the masteries among them that make gear of one material stronger.
public sealed partial class HeroInfo
{
    private Dictionary<int, AddBattleProp> masterList = [];

    /// <summary>The stages at which the hero's grades teach a mastery.</summary>
    public IReadOnlyList<int> masterLockLevel => [.. GradeMasteries.Select(mastery => mastery.Stage)];

    /// <summary>The rows of the hero's skills at their present levels.</summary>
    public IEnumerable<SkillLevelEntity> LearnedSkills =>
        skillMap.Values.Select(skill => Skills.GetSkillLevelConfig(skill.skillID, skill.skillLevel)).OfType<SkillLevelEntity>();

    private static SkillManager Skills => SkillManager.Instance;

    private List<(int Stage, SkillLevelEntity Row)> GradeMasteries => field ??=
    [
        .. from step in Heroes.GetGradeLadder(heroId)
           where step.Step == step.Grade - 1
           let row = Skills.GetSkillLevelConfig(step.UnlockSkillId, 1)
           where row?.Talent == TalentType.EQUIP_EXCEL
           select (step.Stage + 1, row),
    ];

    public HeroSkillInfo? GetSkillMap(int skillId) => skillMap.GetValueOrDefault(skillId);

    /// <param name="isAddLevel">Counts the levels that an artifact adds.</param>
    public int GetSkillLevel(int skillId, bool isAddLevel = false) =>
        GetSkillMap(skillId) is not { } skill ? 0 : isAddLevel ? skill.GetSkillRealLev() : skill.skillLevel;

    public bool IsHeroSkillAwaken(int skillId) => GetSkillMap(skillId)?.skillAwaken > 0;

    public IReadOnlyList<HeroArtifacExclusiveSkillInfo> GetHeroArtifacExclusiveSkill() => Heroes.GetHeroArtifacExclusiveSkill(heroId);

    public bool IsExclusiveSkill(int skillId) => GetHeroArtifacExclusiveSkill().Any(skill => skill.skillId == skillId);

    /// <summary>The skill that the hero really uses: its own artifact can put another one in a skill's place.</summary>
    public int GetExclusiveSkillId(int skillId)
    {
        if (mArtifactInfo is not { isExclusive: true } artifact)
            return config.PlainSkill(skillId);
        var place = config.SkillIds.IndexOf(skillId);
        var own = artifact.exclusiveSkillList.FirstOrDefault(own => own.sort == place);
        return own != null && artifact.level >= own.level && skillMap.ContainsKey(own.skillId) ? own.skillId : skillId;
    }

    /// <summary>The hero has learned the mastery of this very material.</summary>
    public bool IsMaster(int material) => masterList.ContainsKey(material);

    /// <summary>The hero has learned a mastery of the material's group: weapons or armour.</summary>
    public bool IsMasterStady(int material) => masterList.Keys.Any(learned => GameUtil.IsMasterTypeEqual(learned, material));

    /// <summary>The hero's grades teach the mastery of this very material.</summary>
    public bool IsMasterByHero(int material) => material > 0 && GradeMasteries.Any(mastery => MaterialOf(mastery.Row) == material);

    /// <summary>The mastery that the hero's grades offer for the material's group, learned or not.</summary>
    public SkillLevelEntity? GetMasterInfo(int material) => GradeMasteries.Select(mastery => mastery.Row)
        .FirstOrDefault(row => MaterialOf(row) > 0 && GameUtil.IsMasterTypeEqual(MaterialOf(row), material));

    public SkillLevelEntity? GetUnlockGradMasterInfo(int unlockGrad) =>
        GradeMasteries.Select(mastery => mastery.Row).LastOrDefault(row => row.UnlockGrade == unlockGrad);

    /// <summary>One of the hero's skills, at its present level, is a mastery that this grade unlocks.</summary>
    public bool IsLockGradSkill(int unlockGrad) =>
        LearnedSkills.Any(row => row.Talent == TalentType.EQUIP_EXCEL && row.UnlockGrade == unlockGrad);

    /// <summary>A value of a piece of this material, raised by the hero's mastery.</summary>
    public float SetMasterAttr(int material, float value) =>
        masterList.TryGetValue(material, out var bonus) ? value + GearAttributes.BonusOn(value, bonus) : value;

    private static int MaterialOf(SkillLevelEntity mastery) =>
        mastery.AddBattleProp is [var bonus, ..] ? GearGrowth.MaterialOf(bonus.Attr) : 0;

    private void InitSkillMap(JsonValue skills)
    {
        masterList = [];
        foreach (var skill in skills.Members.Select(member => new HeroSkillInfo(member.Value)))
        {
            skillMap[skill.skillID] = skill;
            if (Skills.GetMasterInfo(skill.skillID, skill.skillLevel) is { } bonus)
                masterList[GearGrowth.MaterialOf(bonus.Attr)] = bonus;
        }
        UpdateEquipInfo();
    }
}
