namespace Sixways.Game.Battle;

/// <summary>The hero comes down on the aimed place, strikes around it, and is back when its animation is over.</summary>
public sealed class ActionHeroDropFightSkill : ActionBase
{
    private const float StrikeBeforeReturn = 0.8f;

    /// <summary>From the release until he is down.</summary>
    public static float FallSeconds(Agents caster, SkillLevelEntity skill) =>
        MathF.Max(0, LengthOf(caster, skill) - skill.SkillReleaseTime - StrikeBeforeReturn);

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
        if (startTime >= MainEffect.LifeTime && !HasHitsLeft)
            SetEnd();
    }
}
