/*
 * Begin sets up the arc, and Advance flies it until it lands, then hands each frame to the base
 * class, whose clock therefore starts at the landing.
 */
namespace Sixways.Game.Battle;

/// <summary>A shell that flies in an arc to a point. Its hit times count from the landing.</summary>
public abstract class LobbedAction : TimedAction
{
    private ArcFlight? flight;

    protected Vector3 endPos { get; private set; }

    protected sealed override void Begin()
    {
        // Asked before StartAt, because a landing point may be read from where the effect still
        // lies.
        endPos = LandingPoint();
        StartAt(Muzzle);
        SetHurtTime();
        var (speed, gravity, upExcursion) = (MainEffect.MoveSpeed[0], MainEffect.MoveSpeed[1], MainEffect.MoveSpeed[2]);
        var origin = attackAgent.Position;
        // Landing is measured from the caster's position, not the muzzle: with endPos 10 away, the
        // shell lands once it is 10 from there.
        flight = new ArcFlight(object0, endPos + Vector3.UnitY * upExcursion, speed, gravity, origin, Vector3.Distance(origin, endPos));
    }

    protected sealed override void Advance(float deltaTime)
    {
        if (flight is not null)
        {
            if (!flight.Move(deltaTime))
                return;
            flight = null;
            Release(object0);
            CreatGroupEffect(endPos);
        }
        base.Advance(deltaTime);
    }

    protected abstract Vector3 LandingPoint();
}
