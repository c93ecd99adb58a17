/*
 * Gathers the lord's table row, battle attributes, tower hit points and talent skills into one
 * record. OfPlayer reads them from the player's own data, Lent from the tables alone for a given
 * level; both take the attributes from AttributesAt.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>What the lord brings into a battle.</summary>
internal sealed record LordRecord(
    PlayerMainHeroEntity Row, IReadOnlyList<AddBattleProp> Attributes, float TowerHp, IEnumerable<SkillLevelEntity> Talents)
{
    private static PlayerManager Players => PlayerManager.Instance;

    public static LordRecord OfPlayer()
    {
        var lord = Players.GetPlayerMainHeroInfo();
        // A talent without a config asks for skill 0, and OfType drops whatever comes back null.
        // The query is lazy, so the rows are looked up whenever Talents is enumerated.
        var talents = Players.GetPlayerTalentInfo().Select(talent =>
            SkillManager.Instance.GetSkillLevelConfig(Players.GetPlayerTalentConfig(talent.Key, talent.Value)?.SkillId ?? 0, talent.Value));
        return new(lord.config!, AttributesAt(lord.level), lord.GetValueByType(AttributeType.TowerHp), talents.OfType<SkillLevelEntity>());
    }

    /// <summary>The first lord of the table, without talents.</summary>
    public static LordRecord Lent(int level)
    {
        var attributes = AttributesAt(level);
        // First throws if the attributes hold no TowerHp, as with an empty list.
        var hp = attributes.First(attribute => attribute.Attr == AttributeType.TowerHp).Value;
        return new(Players.GetMainHeroConfig().Values.First(), attributes, hp, []);
    }

    /// <summary>
    /// A level without a row falls back to level 1.
    /// </summary>
    private static IReadOnlyList<AddBattleProp> AttributesAt(int level) =>
        (Players.GetMainHeroLevelEntityByLevel(level) ?? Players.GetMainHeroLevelEntityByLevel(1))?.BattleProp ?? [];
}
