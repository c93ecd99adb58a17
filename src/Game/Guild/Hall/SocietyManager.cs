namespace Sixways.Game.Guild;

/// <summary>The player's guild.</summary>
public sealed class SocietyManager : FeatureManager<SocietyManager>
{
    /// <summary>The player's guild; empty without one.</summary>
    public string SocietyId { get; private set; } = "";

    /// <summary>The per cent that the guild's research adds to damage in this type of battle: none without a guild.</summary>
    public float GetTechnologyPropForBattleType(BattleType battleType) => 0;
}
