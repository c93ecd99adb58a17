using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>
/// The codes of honour, their rules and their skills. Star -1 stands for what is not known yet; the row of a star holds its price and its
/// whole bonus.
/// </summary>
public sealed class CodeGrowth(TableSource tables)
{
    public const int Unknown = -1;

    public OrderedDictionary<int, DaduruCodeEntity> Codes { get; } = tables.Load<GameConfigDaduruCode>().Root.LastWins(row => row.Id);

    public OrderedDictionary<(int RuleId, int Star), DaduruCodeAttrEntity> Rules { get; } =
        tables.Load<GameConfigDaduruCodeAttr>().Root.LastWins(row => (row.AttrId, row.Star));

    public OrderedDictionary<(int SkillId, int Star), DaduruCodeSkillEntity> Skills { get; } =
        tables.Load<GameConfigDaduruCodeSkill>().Root.LastWins(row => (row.SkillId, row.Star));

    /// <summary>The value that a code has when its rules stand at these stars.</summary>
    public int ValueOf(IEnumerable<KeyValuePair<int, int>> rules) => rules.Sum(
        rule => Rules.Values.Where(row => row.AttrId == rule.Key && row.Star <= rule.Value).Sum(row => row.RewardPoint));

    /// <summary>The most that a code can be worth.</summary>
    public int GetTotalCodeVal(int codeId) =>
        Codes.GetValueOrDefault(codeId)?.Attrs is { } rules ? ValueOf(rules.Select(rule => KeyValuePair.Create(rule, int.MaxValue))) : 0;

    public IEnumerable<AddBattleProp> Bonuses(IEnumerable<KeyValuePair<int, int>> rules, IEnumerable<KeyValuePair<int, int>> skills) =>
    [
        .. rules.SelectMany(rule => Rules.GetValueOrDefault((rule.Key, rule.Value))?.AddBattleProp ?? []),
        .. skills.SelectMany(skill => Skills.GetValueOrDefault((skill.Key, skill.Value))?.AddBattleProp ?? []),
    ];
}
