namespace Sixways.Game.Battle;

/// <summary>Strikes a rectangle in front of the attacker.</summary>
public sealed class ActionDirLineSkill() : FrontAction(AreaShape.Rectangle)
{
    protected override void Begin()
    {
        base.Begin();
        SetHurtTime(WindUp, Haste);
    }
}
