using static BaseEntity.Types;

namespace Sixways.Game.Story;

/// <summary>The state of one purgatory boss that the player has unlocked.</summary>
public sealed class PurgatoryMonsterInfo
{
    /// <summary>The key of the story level that the boss belongs to.</summary>
    public int ParentId { get; private set; }

    public int Hp { get; private set; }

    /// <summary>The server seconds at which a beaten boss is back.</summary>
    public long CdTime { get; private set; }

    public IReadOnlyList<int> team { get; private set; } = [];

    /// <summary>From 1, as he came, to 0.</summary>
    public float DirtLeft(MonsterEntity leader) =>
        Hp / Math.Max(1, leader.BaseBattleProp.LastOrDefault(prop => prop.Attr == AttributeType.MaxHp)?.Value ?? Hp);

    public void Init(JsonValue json)
    {
        (ParentId, Hp, CdTime) = (json.GetInt("id"), json.GetInt("hp"), json.GetLong("cdTime"));
        team = [.. json["team"].Select(hero => hero.GetInt())];
    }
}
