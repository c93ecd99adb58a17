namespace Sixways.Rules;

/// <summary>The slot in which a piece of gear is worn.</summary>
public enum EquipPartType
{
    Weapon = 1,
    Clothes = 2,
    Helmet = 3,
    Boot = 4,
    Necklace = 5,
    Glove = 6,
}
