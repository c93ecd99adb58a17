namespace Sixways.LocalServer;

/// <summary>The attributes of a hero or the lord while they are summed up. Percentage bonuses apply to the whole sum, at the end.</summary>
public sealed class AttributeSum
{
    private const int PercentageOffset = 100;

    private readonly SortedDictionary<int, float> sums = [];

    public void Add(AttributeType attribute, float value) => sums[(int)attribute] = sums.GetValueOrDefault((int)attribute) + value;

    public void Add(IEnumerable<AddBattleProp> bonuses, float times = 1)
    {
        foreach (var bonus in bonuses)
            Add(bonus.Attr, bonus.Value * times);
    }

    /// <summary>Writes the final attributes and the combat power into a hero's or the lord's record.</summary>
    public void WriteTo(JsonValue record, GameSettings settings)
    {
        var finals = sums.Where(sum => sum.Key < PercentageOffset)
            .ToDictionary(sum => sum.Key, sum => sum.Value * (1 + sums.GetValueOrDefault(sum.Key + PercentageOffset) / 100));
        record["battleProp"] = JsonValue.Array(finals.Select(final => new JsonValue { ["attr"] = final.Key, ["value"] = final.Value }));
        var power = settings.battleSworldAttrParam.Sum(weight => finals.GetValueOrDefault((int)weight.Attr) * weight.Value);
        record["battleSword"] = Math.Max(0, (int)power - settings.battleSworldBaseParam);
    }
}
