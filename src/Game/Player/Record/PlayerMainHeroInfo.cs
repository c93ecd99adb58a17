/*
 * Turns the server's JSON for the lord into an object, joined with PlayerManager's tables. The
 * constructor reads the plain values, then asks PlayerManager for the config row and the level, so
 * the tables must be loaded first. Each later report builds a new object; only the level and the
 * battle attributes can change in place.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Player;

/// <summary>The player's lord, as the server reported it last.</summary>
public sealed class PlayerMainHeroInfo
{
    private readonly Dictionary<AttributeType, float> battlePropDic = [];

    public PlayerMainHeroInfo(JsonValue json)
    {
        id = (SuzerainType)json.GetInt("id");
        exp = json["exp"].GetLong();
        battleSword = json["battleSword"].GetLong();
        skinId = json.GetInt("skinId");
        talentPoint = json.GetInt("talentPoint");
        resetCount = json.GetInt("resetCount");
        config = PlayerManager.Instance.GetMainHeroConfigByID((int)id);
        // Must follow exp, from which it is derived once; without loaded tables it is 0.
        level = PlayerManager.Instance.GetLevelByExp(exp, PlayerLevelType.MainHeroExp);
        InitBattleProp(json["battleProp"]);
    }

    public SuzerainType id { get; }

    public long exp { get; }

    public long battleSword { get; }

    public int skinId { get; }

    public int talentPoint { get; }

    public int resetCount { get; }

    public int level { get; private set; }

    public PlayerMainHeroEntity? config { get; }

    public PlayerMainHeroEntity? GetConfig() => config;

    public int GetLevel() => level;

    public void SetLevel(int value) => level = value;

    public IReadOnlyDictionary<AttributeType, float> GetBattlePropDic() => battlePropDic;

    public float GetValueByType(AttributeType type) => battlePropDic.GetValueOrDefault(type);

    public void InitBattleProp(JsonValue attributes)
    {
        // A refill replaces the old attributes; a repeated attr keeps its last value.
        battlePropDic.Clear();
        foreach (var attribute in attributes)
            battlePropDic[(AttributeType)attribute.GetInt("attr")] = attribute["value"].GetFloat();
    }
}
