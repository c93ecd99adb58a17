namespace Sixways.Game.Battle;

/// <summary>A mode's rule for who may stand together. The battle screen asks it while heroes are placed.</summary>
/// <param name="Text">The rule in words.</param>
public sealed record LineUpRule(string Text)
{
    /// <summary>Why a hero may not take the place of another (0 for a free one) among those placed; null when it may.</summary>
    public required Func<int, int, IReadOnlyList<int>, string?> Refuses { get; init; }

    /// <summary>What the line-up still lacks for the fight to begin; null when nothing.</summary>
    public required Func<IReadOnlyList<int>, string?> Lacks { get; init; }

    /// <summary>What the rule looks at in a hero, to be read on its portrait and over its head.</summary>
    public required Func<int, string> Mark { get; init; }
}
