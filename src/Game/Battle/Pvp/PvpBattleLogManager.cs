namespace Sixways.Game.Battle;

/// <summary>The data of a battle between two camps.</summary>
public sealed class PvpBattleLogManager : FeatureManager<PvpBattleLogManager>;
