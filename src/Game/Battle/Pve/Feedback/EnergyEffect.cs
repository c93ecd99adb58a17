/*
 * Flies an orb from where a stray fell to its hero within half a second, and fires the gift only
 * on arrival; Send sets the flight, OnFrame carries it out.
 */
namespace Sixways.Game.Battle;

/// <summary>The orb that carries a fallen stray's anger to the hero who felled it.</summary>
public sealed class EnergyEffect : Component
{
    private const float Seconds = 0.5f, ArcHeight = 1.5f;

    private AngerGift? gift;
    private Vector3 from, to;
    private float age;

    public static void Send(Vector3 from, Agents hero, AngerGift gift)
    {
        if (CalculateManager.LoadEntity(CommonEffects.Orb, from)?.GetOrAdd<EnergyEffect>() is { } orb)
            (orb.from, orb.to, orb.gift, orb.age) = (from, hero.Position + Vector3.UnitY, gift, 0);
    }

    protected override void OnFrame()
    {
        if (gift is not { } carried)
            return;
        var share = MathF.Min(1, (age += Clock.Step) / Seconds);
        // The arc is 0 at both ends and highest, 1.5, at a share of 0.5.
        Transform.Position = Vector3.Lerp(from, to, share * share) + Vector3.UnitY * (4 * ArcHeight * share * (1 - share));
        if (share < 1)
            return;
        // Without a gift OnFrame does nothing, so a reclaimed orb rests until the next Send.
        gift = null;
        CalculateManager.ReclaimEffect(Object);
        carried.Fire();
    }
}
