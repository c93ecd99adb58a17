using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>Armour takes a part of all blows, or of all spells.</summary>
public static class StrayArmour
{
    /// <summary>The share of a hero's blows or spells that gets through to a battle's strays, by their health.</summary>
    public static Func<HeroEntity, double> LetsThrough(
        IEnumerable<StoryChapterWaveRoundEntity> rounds, Func<int, MonsterEntity?> rowOf)
    {
        var strays = rounds.Select(round => (Round: round, Row: rowOf(round.MonsterId))).Where(static stray => stray.Row is not null)
            .Select(static stray => (Row: stray.Row!, Health: stray.Round.MonsterNum * stray.Round.HpRatio * HealthOf(stray.Row!)))
            .ToList();
        var health = Math.Max(1, strays.Sum(static stray => stray.Health));
        var physical = 1 - strays.Sum(static stray => stray.Health * stray.Row.PhysicalNeutValue) / health;
        var magic = 1 - strays.Sum(static stray => stray.Health * stray.Row.MagicNeutValue) / health;
        return hero => hero.DealsMagic ? magic : physical;

        static float HealthOf(MonsterEntity row) => row.BaseBattleProp.First(static prop => prop.Attr == AttributeType.MaxHp).Value;
    }
}
