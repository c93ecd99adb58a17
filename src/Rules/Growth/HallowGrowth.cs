using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>The hallows of the lands: what wakes and raises them, and what purifying can do.</summary>
public sealed class HallowGrowth(TableSource tables)
{
    /// <summary>So much of an attribute's reach a quiet purification can add, and a deep one add or take.</summary>
    private const float QuietShare = .02f, DeepShare = .04f;

    /// <summary>Of a deep purification's range, this part lies below zero.</summary>
    private const float Risk = .35f;

    /// <summary>How far purifying can bring an attribute; others reach as far as <see cref="UsualReach"/>.</summary>
    private static readonly Dictionary<AttributeType, float> Reaches =
        new() { [AttributeType.MaxHp] = 3000, [AttributeType.Attack] = 240, [AttributeType.Defence] = 180, [AttributeType.SkillRate] = 60 };

    private const float UsualReach = 300;

    public OrderedDictionary<int, HolyDeviceEntity> Hallows { get; } = tables.Load<GameConfigHolyDevice>().Root.LastWins(row => row.Camp);

    /// <summary>A level's row holds the stars that it asks for, and what it adds to all that purifying has given.</summary>
    public OrderedDictionary<(int Camp, int Level), HolyDeviceLevelEntity> Levels { get; } =
        tables.Load<GameConfigHolyDeviceLevel>().Root.LastWins(row => (row.Camp, row.Level));

    /// <summary>What each hero of the land gains.</summary>
    public IEnumerable<AddBattleProp> Bonus(int camp, int level, IEnumerable<AddBattleProp> purified)
    {
        var ratio = 1 + (Levels.GetValueOrDefault((camp, level))?.AddPropRatio ?? 0);
        return purified.Select(entry => new AddBattleProp { Attr = entry.Attr, Value = entry.Value * ratio });
    }

    /// <summary>
    /// One purification: a whole change for each attribute that the hallow can carry. The closer an attribute is to its reach, the smaller
    /// its changes. A quiet purification never takes anything, and none is for nothing.
    /// </summary>
    public Dictionary<AttributeType, float> Purify(int camp, IReadOnlyDictionary<AttributeType, float> had, bool isDeep, Random luck)
    {
        var changes = new Dictionary<AttributeType, float>();
        foreach (var attribute in Hallows[camp].DailyPurifyProp.Select(entry => entry.Attr))
        {
            var (now, reach) = (had.GetValueOrDefault(attribute), ReachOf(attribute));
            var room = Math.Max(0, 1 - now / reach);
            var share = isDeep ? DeepShare * (luck.NextSingle() - Risk) / (1 - Risk) : QuietShare * luck.NextSingle();
            // The part that makes no whole is rounded up as often as it is large.
            var change = MathF.Floor(reach * share * room + luck.NextSingle());
            changes[attribute] = Math.Clamp(change, -now, Math.Max(0, reach - now));
        }
        if (changes.Values.All(change => change == 0) && changes.Keys.Where(HasRoom).ToList() is { Count: > 0 } open)
            changes[open[luck.Next(open.Count)]] = 1;
        return changes;

        bool HasRoom(AttributeType attribute) => had.GetValueOrDefault(attribute) < ReachOf(attribute);
    }

    /// <summary>Purifying has brought every attribute as far as it can, or the one that is named.</summary>
    public static bool IsFull(HolyDeviceEntity hallow, IReadOnlyDictionary<AttributeType, float> had, AttributeType only = default) =>
        hallow.DailyPurifyProp.Where(entry => only == default || entry.Attr == only)
            .All(entry => had.GetValueOrDefault(entry.Attr) >= ReachOf(entry.Attr));

    public static float ReachOf(AttributeType attribute) => Reaches.GetValueOrDefault(attribute, UsualReach);
}
