namespace Sixways.Rules;

/// <summary>The kind of an item, which is also its page of the bag.</summary>
public enum BagType
{
    Null = -1,
    All = 0,
    NoShwo = 1,
    HeroFragment = 2,
    EquipFragment = 3,
    Equip = 4,
    Hero = 5,
    RuneFragment = 6,
    Rune = 7,
    SkillStone = 8,
    Material = 9,
    Package = 10,
    Box = 11,
    IconFrame = 14,
    Artifact = 15,
    ArtifactFragment = 17,
    PandoraFragment = 18,
    PandoraBox = 19,
    LifeSoul = 20,
    Default = 50,
    Other = 99,
    Auto = 100,
}
