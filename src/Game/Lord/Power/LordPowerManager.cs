namespace Sixways.Game.Lord;

/// <summary>The lord's power as the server reported it last, its tables, and the texts of its skills.</summary>
public sealed class LordPowerManager : FeatureManager<LordPowerManager>
{
    private const string Letters = "ACDT";
    private const double PlainAmount = 1;

    private LordGrowth? growth;

    public int powerQuality { get; set; }

    public int powerStar { get; set; }

    /// <summary>Counted from the start of the present quality.</summary>
    public float powerStarExp { get; set; }

    /// <summary>Per cent that failed breaks have added to the next one's chance.</summary>
    public int powerLucky { get; set; }

    public int PowerStarCount => Growth.StarCount;

    /// <summary>The row of the quality that a break leads to; null at the highest.</summary>
    public LordPowerEntity? NextQuality => Growth.QualityAfter(powerQuality);

    private LordGrowth Growth => growth ??= new(Tables.Source);

    /// <summary>Fills "#A#", "#C#", "#D#" and "#T#" from the skill's first buff, "#A0#" from its second, "#A1#" from its third.</summary>
    public static string CutString(string text, SkillLevelEntity skill)
    {
        foreach (var (place, id) in skill.BuffId.Index())
        {
            if (HeroManager.Instance.GetBuffConfigById(id) is not { } buff)
                continue;
            var suffix = place == 0 ? "" : $"{place - 1}";
            foreach (var letter in Letters)
                text = text.Replace($"#{letter}{suffix}#", GetBuffVal(letter, buff), StringComparison.Ordinal);
        }
        return text;
    }

    /// <summary>A and D are the buff's amount, C its chance, T its seconds.</summary>
    public static string GetBuffVal(char letter, BuffEntity buff) => (letter, buff.HurtValue) switch
    {
        ('A' or 'D', [PlainAmount, var amount, ..]) => $"{amount:G15}",
        ('A' or 'D', [_, var share, ..]) => $"{share * 100:G15}%",
        ('C', _) when buff.BuffProbability > 0 => $"{buff.BuffProbability / 10f:G7}%",
        ('T', _) => $"{buff.Duration:G7}",
        _ => "",
    };

    public override void Init() => growth = new(Tables.Source);

    public override void Clear() => (growth, powerQuality, powerStar, powerStarExp, powerLucky) = (null, 0, 0, 0, 0);

    /// <summary>What the lord's record leaves out stays as it is.</summary>
    [Reads("mainHeroInfo")]
    public void LordPowerInfo(JsonValue json)
    {
        powerQuality = json.GetInt("powerQuality", powerQuality);
        powerStar = json.GetInt("powerStar", powerStar);
        powerStarExp = json.GetFloat("powerStarExp", powerStarExp);
        powerLucky = json.GetInt("powerLucky", powerLucky);
    }

    public int GetLevelToatalExpWithStar(int quality, int star) => Growth.ExpUpTo(quality, star);

    /// <summary>A star without a row counts as the very first.</summary>
    public LordPowerStarEntity? GetLordPowerStarEntity(int quality, int star) =>
        Growth.Stars.GetValueOrDefault((quality, star)) ?? Growth.Stars.GetValueOrDefault((1, 1));

    public LordPowerEntity? GetLordPowerEntity(int quality) => Growth.Qualities.GetValueOrDefault(quality);

    public LordPowerSkillEntity? GetPowerSKill(int quality, int type, int star) => Growth.Skills.GetValueOrDefault((quality, type, star));

    public SkillLevelEntity? GetPowerSkillLevel(int quality, int type, int star) =>
        GetPowerSKill(quality, type, star) is { } row ? SkillManager.Instance.GetSkillLevelConfig(row.SkillId, row.SkillLevel) : null;

    public string GetPowerSkillDesc(string text, int quality, int type, int star) =>
        GetPowerSkillLevel(quality, type, star) is { } skill ? CutString(text, skill) : text;

    /// <summary>What a quality's skill does at a star.</summary>
    public string GetPowerSkillDesc(int quality, int type, int star)
    {
        var key = type == LordGrowth.RoadSkill ? "lord_power_tower_skill_desc_" : "lord_power_battle_skill_desc_";
        return GetPowerSkillDesc(LanguageTool.GetText(key + quality), quality, type, star);
    }
}
