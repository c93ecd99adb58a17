namespace Sixways.Game.Battle;

/// <summary>One shot flies where the attacker looks, through everyone, until it leaves the field.</summary>
public sealed class ActionDirLineMoveSkill : ActionBase
{
    private readonly List<string> struck = [];

    protected override void Begin()
    {
        StartAt(Muzzle);
        KeepToAim(object0);
    }

    protected override void Advance(float deltaTime)
    {
        var place = FlyAhead(object0, MainEffect.MoveSpeed[0] * deltaTime);
        if (Sweep(place.OnGround(), struck))
            ShakeScreen();
        if (IsOffField(place))
            SetEnd();
    }
}
