namespace Sixways.Rules;

/// <summary>How far a lord has come. <paramref name="Talents"/> has the level of each talent by its id.</summary>
public sealed record LordProgress(int Id, int Level, IReadOnlyDictionary<int, int> Talents, int PowerQuality, int PowerStar);
