using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The line of the one attribute that its template names.</summary>
public sealed class HeroAttribute : Block
{
    private (float Amount, float Raised) shown;

    public AttributeType Type { get; set => Set(ref field, value); }

    /// <param name="raised">Stands behind an arrow when it is more than <paramref name="amount"/>.</param>
    /// <param name="point">See <see cref="AttributeFact"/>.</param>
    public static AttributeFact FactOf(AttributeType type, float amount, float raised, int? point = null) =>
        raised > amount ? AttributeFact.Change(type, amount, raised, point) : AttributeFact.Of(type, amount, point);

    public void Show(float amount, float raised = 0) => Set(ref shown, (amount, raised));

    protected override void Compose() => Part<AttributeLine>("line", 0, 0, Width, Height).Show(FactOf(Type, shown.Amount, shown.Raised));
}
