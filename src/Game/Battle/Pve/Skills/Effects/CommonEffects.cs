namespace Sixways.Game.Battle;

/// <summary>The paths of the effects that every battle shows.</summary>
internal static class CommonEffects
{
    /// <summary>The splash on a hero who gains anger, or is set down.</summary>
    public const string Energy = "Effect/other/nengliang_effect_1";

    public const string Orb = "Effect/other/nengliangtiao_effect";

    /// <summary>Round whoever has fallen and decided a battle by it.</summary>
    public const string Triumph = "Effect/fx/triumph";

    public const string Death = "Effect/other/die_effect_1";
}
