namespace Sixways.Game.Battle;

/// <summary>Strikes a sector in front of the attacker.</summary>
public sealed class ActionSectorSkill() : FrontAction(AreaShape.Sector)
{
    protected override void Begin()
    {
        base.Begin();
        SetHurtTime(WindUp, Haste);
        CalculateManager.ChangeEffectPlaySpeed(object0, Haste);
    }
}
