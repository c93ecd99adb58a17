namespace Sixways.Game.Battle;

/// <summary>Which damage hurts a stray less than the other kind does. Against both alike it doesn't matter who comes.</summary>
public enum Armour { None, Physical, Magic, Both }

public static class Armours
{
    public static Armour GetArmour(this MonsterEntity stray) => (stray.PhysicalNeutValue - stray.MagicNeutValue) switch
    {
        > 0 => Armour.Physical,
        < 0 => Armour.Magic,
        _ => stray.PhysicalNeutValue > 0 ? Armour.Both : Armour.None,
    };
}
