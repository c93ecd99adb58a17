namespace Sixways.Game.Battle;

/// <summary>
/// Strikes everyone of the target side. A hero steps into the middle of the field for the rest of his animation; a tower stays where it is.
/// </summary>
public sealed class ActionFullScreenSkill : TimedAction
{
    private float secondsAway;

    protected override void Begin()
    {
        object0.Transform.Position = skillData.Side == SkillCampType.OUR ? attackAgent.Position : default;
        var prepared = skillData.AttackPrepareEffect.Count > 1 ? skillData.AttackPrepareEffect.Count : 0;
        foreach (var id in skillData.SkillEffect.Skip(1).Concat(skillData.PrepareEffect.Take(prepared)))
        {
            if (CreatSuperadditionEffect(id) is { } effect)
                Hold(effect);
        }
        SetHurtTime();
        if (Hero is not null)
            MoveCaster(default);
        HangIfAsked();
        (secondsAway, skillLifeTime) = (skillLifeTime, MainEffect.LifeTime);
    }

    protected override void Advance(float deltaTime)
    {
        base.Advance(deltaTime);
        if (startTime >= secondsAway)
            ReturnCaster();
    }

    protected override void Fire() => Hit(CalculateManager.GetAllEnemyGpid(skillTargetType));
}
