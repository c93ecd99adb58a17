namespace Sixways.Game.Battle;

/// <summary>The tables of monsters and map paths.</summary>
public sealed class MonsterManager : FeatureManager<MonsterManager>;
