/*
 * Holds an agent's base numbers in an array indexed by attribute, which a table row, the server's
 * list, the player's own hero or a test level can fill. Init comes before InitHeroProp, which goes
 * through the attributes that Init's list names. Writers all pass through the indexer, which drops
 * unknown attributes. They give numbers as stored, while some getters divide by 1000 to make
 * fractions.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>An agent's base attributes. Buffs never change them.</summary>
public sealed class BattleProp
{
    /// <summary>
    /// Percent is both the offset of the codes in Add and the divisor of their values.
    /// </summary>
    private const int LastAttribute = (int)AttributeType.MoveSpeed, Percent = 100;
    private const float Thousandths = 1000;

    private readonly float[] values = new float[LastAttribute + 1];
    /// <summary>
    /// Set by Init alone; the SetProp methods write values without touching it.
    /// </summary>
    private IReadOnlyList<AddBattleProp> propList = [];

    public float MaxHp => this[AttributeType.MaxHp];
    public float Attack => this[AttributeType.Attack];
    public float Defence => this[AttributeType.Defence];
    public float Hit => this[AttributeType.Hit];
    public float Dodge => this[AttributeType.Dodge];
    public float Crit => this[AttributeType.Crit];
    public float Tenacity => this[AttributeType.Tenacity];
    public float SkillRate => this[AttributeType.SkillRate];
    public float AttackSpeed => this[AttributeType.AttackSpeed];
    /// <summary>
    /// A stored 250 reads as 0.25.
    /// </summary>
    public float DamageBonus => this[AttributeType.DamageBonus] / Thousandths;
    public float DamageReduce => this[AttributeType.DamageReduce] / Thousandths;
    public float TowerSkillRate => this[AttributeType.TowerSkillRate];
    public float CritDamage => this[AttributeType.CritDamage] / Thousandths;
    public float HpBonus => this[AttributeType.HpBonus] / Thousandths;
    public float AttackBonus => this[AttributeType.AttackBonus] / Thousandths;
    public float DefenseBonus => this[AttributeType.DefenseBonus] / Thousandths;
    public float SpeedBonus => this[AttributeType.SpeedBonus] / Thousandths;
    public float TowerHp => this[AttributeType.TowerHp];
    public float HpRecover => this[AttributeType.HpRecover];
    public float MoveSpeed => this[AttributeType.MoveSpeed];

    private static int ExperimentLevel => BattleManager.Instance.experimentLv;

    /// <summary>The stored number. Attributes that the tower battle does not know are 0 and stay so.</summary>
    public float this[AttributeType attribute]
    {
        get => IsKnown(attribute) ? values[(int)attribute] : 0;
        set
        {
            // Attribute codes come from data, so one outside the range is ignored instead of
            // breaking the array access.
            if (IsKnown(attribute))
                values[(int)attribute] = value;
        }
    }

    public void Init(IReadOnlyList<AddBattleProp> list) => SetProp(propList = list);

    public void SetProp(IEnumerable<AddBattleProp> list)
    {
        // Attributes that the list does not name keep their values, and of two entries for one
        // attribute the later wins.
        foreach (var entry in list)
            this[entry.Attr] = entry.Value;
    }

    /// <summary>Takes the server's list of "attr" and "value", unless a test level is set.</summary>
    public void SetProp(JsonValue list)
    {
        if (ExperimentLevel > 0)
            return;
        // An entry that lacks either key is skipped.
        foreach (var entry in list.Where(entry => entry.HasKey("attr") && entry.HasKey("value")))
            this[(AttributeType)entry.GetInt("attr")] = entry.GetFloat("value");
    }

    /// <summary>Above 100 a code means so many per cent of the attribute that is left when 100 is taken off.</summary>
    public void Add(IEnumerable<AddBattleProp> bonus)
    {
        foreach (var entry in bonus)
        {
            // Code 105 with a value of 100 doubles attribute 5. Entries work in list order: from
            // 200, an amount of 50 and then that doubling give 500, the other way round 450.
            if ((int)entry.Attr > Percent)
                this[entry.Attr - Percent] *= 1 + entry.Value / Percent;
            else
                this[entry.Attr] += entry.Value;
        }
    }

    /// <summary>Each attribute that the hero's row names takes the value of the player's own hero.</summary>
    public void InitHeroProp(int heroId)
    {
        // A test level goes before the player's hero. With neither, the values from Init stay.
        if (ExperimentLevel > 0)
        {
            SetExperimentsProp(ExperimentLevel);
        }
        else if (HeroManager.Instance.GetHeroInfoById(heroId) is { } hero)
        {
            foreach (var entry in propList)
                this[entry.Attr] = hero.GetAttrValue(entry.Attr);
        }
    }

    public void SetExperimentsProp(int level)
    {
        // Without a row the values stay as they were and only the log tells of it.
        if (HeroManager.Instance.GetmHeroLevelPropExperimentEntity(level) is { } row)
            SetProp(row.BaseBattleProp);
        else
            WQDebug.LogCG("GameConfigHeroPropExperiments has no rows.");
    }

    /// <summary>
    /// Replaces the base below the buffs, so their amounts and shares apply to the new number at
    /// the next read.
    /// </summary>
    public void SetPveInstanceMaxHp(float hp) => this[AttributeType.MaxHp] = hp;

    public void SetAttack(float attack) => this[AttributeType.Attack] = attack;

    public void SetTowerHp(float hp) => this[AttributeType.TowerHp] = hp;

    /// <summary>
    /// 0 is no attribute, so the array's first element stays unused.
    /// </summary>
    private static bool IsKnown(AttributeType attribute) => (int)attribute is > 0 and <= LastAttribute;
}
