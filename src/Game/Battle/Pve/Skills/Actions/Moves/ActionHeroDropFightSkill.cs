/*
 * The hidden effect divides two phases: skillLifeTime counts the animation down throughout, while
 * startTime runs, and hits fall due, only after the effect has appeared.
 */
namespace Sixways.Game.Battle;

/// <summary>The hero comes down on the aimed place, strikes around it, and is back when its animation is over.</summary>
public sealed class ActionHeroDropFightSkill : ActionBase
{
    private const float StrikeBeforeReturn = 0.8f;

    protected override void Begin()
    {
        MoveCaster(object0.Transform.Position);
        object0.Active = false;
        SetHurtTime(pace: Haste);
    }

    protected override void Advance(float deltaTime)
    {
        skillLifeTime -= deltaTime;
        if (object0.Active)
        {
            Strike(deltaTime);
        }
        else if (skillLifeTime <= StrikeBeforeReturn)
        {
            // With 2 seconds of animation, this comes after 1.2.
            object0.Active = true;
            ShakeScreen();
        }
    }

    private void Strike(float deltaTime)
    {
        if (skillLifeTime <= 0)
            ReturnCaster();
        startTime += deltaTime;
        if (TakeDueHit())
            Hit(Circle(object0.Transform.Position));
        // The hero's return does not end the action; the effect must also run out and every hit be
        // taken.
        if (startTime >= MainEffect.LifeTime && !HasHitsLeft)
            SetEnd();
    }
}
