namespace Sixways.Game.Battle;

/// <summary>A stone lobbed at where its target stood; the target is struck wherever it has gone.</summary>
public sealed class ActionAloneParabolaSkill : LobbedAction
{
    protected override Vector3 LandingPoint() =>
        !IsNormalSkill && BattleManager.Instance.selfmotionBattle ? object0.Transform.Position : Target.Middle;

    protected override void Fire() => Hit([Target.gpid]);
}
