namespace Sixways.Game.Framework;

/// <summary>What a piece of equipment is made as: four kinds of weapon, four of armour.</summary>
public enum EquipMaterial
{
    none,
    sword,
    wand,
    archer,
    dagger,
    heavyArmor = 11,
    lockingNail,
    lightArmour,
    skinNail,
}
