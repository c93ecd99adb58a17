namespace Sixways.Game.Battle;

/// <summary>The tables of skills and their levels.</summary>
public sealed class SkillManager : FeatureManager<SkillManager>;
