namespace Sixways.Game.Battle;

/// <summary>Strikes everyone of the target side. A hero steps into the middle of the field meanwhile; a tower stays where it is.</summary>
public sealed class ActionFullScreenSkill : TimedAction
{
    private const float ReturnBeforeEnd = 1;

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
        skillLifeTime = MainEffect.LifeTime;
    }

    protected override void Advance(float deltaTime)
    {
        base.Advance(deltaTime);
        if (startTime >= actionTime - ReturnBeforeEnd)
            ReturnCaster();
    }

    protected override void Fire() => Hit(CalculateManager.GetAllEnemyGpid(skillTargetType));
}
