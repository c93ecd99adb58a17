namespace Sixways.Game.Hero;

/// <summary>What the player knows of one code: its rules and skills by id, each at its star.</summary>
public sealed class DaduruCodeInfo
{
    private readonly Dictionary<int, long> skillWaits = [];

    public DaduruCodeInfo(JsonValue record)
    {
        (id, codePoint, resetCdTime) = (record.GetInt("id"), record.GetInt("codePoint"), record.GetLong("resetCdTime"));
        foreach (var rule in record["activatedAttrs"])
            avtivatedDic[rule.GetInt("id")] = rule.GetInt("star");
        foreach (var skill in record["skillInfo"])
            (skillDic[skill.GetInt("skillId")], skillWaits[skill.GetInt("skillId")]) = (skill.GetInt("star"), skill.GetLong("resetCdTime"));
    }

    public int id { get; }

    /// <summary>What the code is worth; its skills ask for it.</summary>
    public int codePoint { get; }

    /// <summary>The server second from which the code can be reset again.</summary>
    public long resetCdTime { get; }

    public OrderedDictionary<int, int> avtivatedDic { get; } = [];

    public OrderedDictionary<int, int> skillDic { get; } = [];

    public long WaitOfSkill(int skillId) => skillWaits.GetValueOrDefault(skillId);
}
