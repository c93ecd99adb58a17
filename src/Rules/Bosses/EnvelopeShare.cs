namespace Sixways.Rules;

/// <summary>What a share of a red envelope holds, and how many of the diamonds that it has cost come back.</summary>
public sealed record EnvelopeShare(int Renown, int Diamonds)
{
    /// <summary>For nothing more than one of the boss's chests, then for the middle price and for the high one.</summary>
    public static readonly IReadOnlyList<EnvelopeShare> Kinds = [new(10, 0), new(35, 12), new(70, 32)];
}
