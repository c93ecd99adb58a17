using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>One owned artifact. A push refills it in place, so whoever holds it sees the new values.</summary>
public sealed class ArtifactInfo : ItemBase
{
    public ArtifactInfo(JsonValue record)
    {
        isArtifact = true;
        SetInfo(record);
    }

    public string uuId { get; private set; } = "";

    public int grade { get; private set; }

    /// <summary>The hero who wears it, or 0.</summary>
    public int heroId { get; private set; }

    public int level { get; private set; }

    /// <summary>How far it can be forged until the next breakthrough.</summary>
    public int maxLevel { get; private set; }

    public int starLevel { get; private set; }

    public ArtifactEntity a_config { get; private set; } = new();

    public ArtifactQualityEntity q_config { get; private set; } = new();

    /// <summary>Null for an artifact that gains no stars.</summary>
    public ArtifactStarEntity? s_config { get; private set; }

    public IReadOnlyList<ArtifactTalenInfo> talentList { get; private set; } = [];

    /// <summary>New talents that wait for the player's choice.</summary>
    public IReadOnlyList<ArtifactTalenInfo> tempTalentsList { get; private set; } = [];

    public IReadOnlyList<AddBattleProp> curAttrList { get; private set; } = [];

    /// <summary>It was made for one hero.</summary>
    public bool isExclusive => a_config.ExclusiveHero > 0;

    /// <summary>The skills that it brings to the hero whom it was made for.</summary>
    public IReadOnlyList<HeroArtifacExclusiveSkillInfo> exclusiveSkillList =>
        HeroManager.Instance.GetHeroArtifacExclusiveSkill(a_config.ExclusiveHero);

    public bool IsMaxLevel => maxLevel >= 1 && level >= maxLevel;

    /// <summary>No breakthrough can raise its highest level any further.</summary>
    public bool IsMaxLevelFull => !Growth.Levels.ContainsKey(maxLevel + 1);

    /// <summary>It takes no part in fusing.</summary>
    public bool IsLimiQuality => a_config.Quality >= GlobalConfig.Instance.artifactComposeQualityLimit;

    public ArtifactLevelEntity? GetNextConfig() => Growth.Levels.GetValueOrDefault(level + 1);

    public ArtifactStarEntity? NextStar => s_config == null ? null : Growth.Stars.GetValueOrDefault((id, starLevel + 1));

    public string GetGradeText() => Growth.Grades.TryGetValue(grade, out var row) ? LanguageTool.GetText(row.Desc) : "";

    private static ArtifactGrowth Growth => ArtifactManager.Instance.Growth;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private ArtifactProgress Progress => new(id, level, grade, starLevel);

    /// <summary>What a record leaves out counts as 0.</summary>
    public void SetInfo(JsonValue record)
    {
        (uuId, id, grade) = (record.GetString("uuid"), record.GetInt("artifactId"), record.GetInt("grade"));
        (heroId, level, maxLevel) = (record.GetInt("heroId"), record.GetInt("level"), record.GetInt("maxLevel"));
        starLevel = record.GetInt("starLevel");
        a_config = Growth.Artifacts.GetValueOrDefault(id) ?? new();
        q_config = Growth.QualityOf(id) ?? new();
        s_config = Growth.Stars.GetValueOrDefault((id, starLevel));
        talentList = TalentsOf(record["talentList"], talent => new(talent.GetInt("talentId"), talent.GetInt("activate") == 1));
        tempTalentsList = TalentsOf(record["tempTalents"], talent => new(talent.GetInt(), false));
        curAttrList = AttributesAt(level);
    }

    public List<AddBattleProp> AttributesAt(int otherLevel) => Growth.AttributesAt(Progress, otherLevel);

    /// <summary>The attributes at another level, as far as the artifact can be forged.</summary>
    public IReadOnlyList<AddBattleProp> GetAttrListWithLevel(int target) =>
        target < 1 || IsMaxLevel ? curAttrList : AttributesAt(maxLevel > 0 ? Math.Min(target, maxLevel) : target);

    public IReadOnlyList<AddBattleProp> GetNextAttrList() => GetAttrListWithLevel(level + 1);

    /// <summary>In per cent.</summary>
    public int GetStrengthSuccessRate() => IsMaxLevel ? 0 : Growth.ForgeChance(level);

    /// <summary>The price of the next level.</summary>
    public List<CostInfo> GetStrengthCost() => Growth.ForgeCost(id, level + 1);

    public bool IsArtifactStrength() => ArtifactManager.Instance.mStrengthPoint > 0 && !IsMaxLevel && GetNextConfig() != null
        && Bag.IsCostEnough(GetStrengthCost());

    public bool IsArtifactChange() =>
        ArtifactManager.Instance.IsArtifactChangeRed && q_config.TalentCount > 0 && Bag.IsCostEnough(q_config.ForgeCost);

    /// <summary>Its next star can be raised.</summary>
    public bool IsArtifactStar() => CanGainStars && NextStar is { CostInfo.Count: > 0 } next && Bag.IsCostEnough(next.CostInfo);

    public bool CanGainStars =>
        PlayerInfo.Instance.Level >= GlobalConfig.Instance.artifactStarOpenLv && grade >= ArtifactGrowth.StarGrade;

    /// <summary>A better grade can be tried for.</summary>
    public bool CanRefine() => isExclusive && grade < Growth.MaxGrade && Growth.RefiningCost(id) is { } cost && Bag.IsCostEnough([cost]);

    /// <summary>Something can be done for it right now.</summary>
    public bool IsArtifactShowRed() => ArtifactPages.All.Any(page => page.IsRed(this));

    /// <summary>Whom it is worn by; for one that was made for a hero, that hero.</summary>
    public string GetEquipStatus() => heroId > 0 ? LanguageTool.GetText("artifact_equip_status", GameUtil.GetHeroName(heroId))
        : isExclusive ? LanguageTool.GetText("artifact_equip_status_exclusive", GameUtil.GetHeroName(a_config.ExclusiveHero))
        : LanguageTool.GetText("artifact_equip_status_no_body");

    public override int GetQuality() => a_config.Quality;

    public override int GetBagType() => (int)BagType.Artifact;

    public override string GetUuid() => uuId;

    public override int GetUserId() => heroId;

    public override int GetLevel() => level;

    public override int GetStars() => starLevel;

    public override IReadOnlyList<AddBattleProp> GetAttr() => curAttrList;

    /// <summary>The place in the list decides at which level a talent opens. One without a row is left out.</summary>
    private static List<ArtifactTalenInfo> TalentsOf(JsonValue records, Func<JsonValue, ArtifactTalenInfo> read) =>
    [
        .. from entry in records.Index()
           let talent = read(entry.Item) with { unLockLevel = Growth.TalentLevels.ElementAtOrDefault(entry.Index) }
           where Growth.Talents.ContainsKey(talent.talentId)
           select talent,
    ];
}
