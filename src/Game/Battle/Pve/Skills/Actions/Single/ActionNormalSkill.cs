namespace Sixways.Game.Battle;

/// <summary>A blow: its effect turns from the attacker to the target, which is struck at the hit times.</summary>
public sealed class ActionNormalSkill : TimedAction
{
    protected override bool YieldsToAim => true;

    protected override float ShakeDelay =>
        skillType == BaseEntity.Types.SkillTypeEnum.TowerNormalAttack ? float.PositiveInfinity : skillData.SkillReleaseTime;

    protected override void Begin()
    {
        object0.Transform.LookAt(Target.Position);
        HangIfAsked();
        SetHurtTime(skillData.SkillReleaseTime, AttackSpeed);
        skillLifeTime = MainEffect.LifeTime;
        CalculateManager.ChangeEffectPlaySpeed(object0, Haste);
    }

    protected override void Fire() => HitTarget();
}
