using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>The battle to which a victory leads.</summary>
/// <param name="Enter">Asks for it. It may refuse.</param>
public sealed record FollowingBattle(Action Enter)
{
    /// <inheritdoc cref="BattlePlan.Costs"/>
    public IReadOnlyList<CostInfo> Costs { get; init; } = [];

    /// <inheritdoc cref="BattlePlan.CostsAgain"/>
    public IReadOnlyList<CostInfo> CostsAgain { get => field ?? Costs; init; }
}
