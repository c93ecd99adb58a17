using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>One camp's hallow, as the server told of it.</summary>
public sealed class HolyDeviceInfo
{
    private readonly Dictionary<AttributeType, float> attributes = [];

    public HolyDeviceInfo()
    {
    }

    /// <summary>The hallow as it is now, kept for a comparison after a command.</summary>
    public HolyDeviceInfo(HolyDeviceInfo other)
    {
        (Camp, Level, BattleSword, purifyCount) = (other.Camp, other.Level, other.BattleSword, other.purifyCount);
        attributes = new(other.attributes);
    }

    public int Camp { get; private set; }

    public int Level { get; private set; }

    public int BattleSword { get; private set; }

    /// <summary>Purifications used today.</summary>
    public int purifyCount { get; private set; }

    /// <summary>How many of the last batch of purifications succeeded.</summary>
    public int success { get; private set; }

    /// <summary>Attributes that the record leaves out keep their values.</summary>
    public void Init(JsonValue json)
    {
        (Camp, Level, purifyCount) = (json.GetInt("camp"), json.GetInt("level"), json.GetInt("purifyCount"));
        foreach (var attribute in json["extraBattleProp"])
            attributes[(AttributeType)attribute.GetInt("attr")] = attribute.GetFloat("value");
        BattleSword = GameUtil.GetBattleSword(attributes, isHero: false);
        success = json.GetInt("success", success);
    }

    public IReadOnlyDictionary<AttributeType, float> GetAttrDic() => attributes;

    public float GetAttrVal(AttributeType type) => attributes.GetValueOrDefault(type);
}
