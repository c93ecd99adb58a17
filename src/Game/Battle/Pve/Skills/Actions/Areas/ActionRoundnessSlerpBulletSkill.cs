namespace Sixways.Game.Battle;

/// <summary>Shots that fly in wide curves to one place, each striking the circle as it lands. It ends when none is in the air.</summary>
public sealed class ActionRoundnessSlerpBulletSkill : ActionBase
{
    private readonly List<SlerpBullet> bullerList = [];
    private Vector3 startPos;

    protected override void Begin()
    {
        startPos = Muzzle.Transform.Position;
        SetHurtTime();
        TakeHit();
        Throw(object0);
    }

    protected override void Advance(float deltaTime)
    {
        startTime += deltaTime;
        if (TakeDueHit() && Take(MainEffect, startPos) is { } next)
            Throw(next);
        for (var i = bullerList.Count - 1; i >= 0 && !IsEnd(); i--)
        {
            if (!bullerList[i].OnUpdate(deltaTime))
                continue;
            Release(bullerList[i].bulletObj);
            bullerList.RemoveAt(i);
            Land();
        }
        if (bullerList.Count == 0)
            SetEnd();
    }

    private void Throw(SceneObject effect) => bullerList.Add(new SlerpBullet(effect, startPos, CastPoint, MainEffect.MoveSpeed[0]));

    private void Land()
    {
        ShakeScreen();
        if (Circle(CastPoint) is { Count: > 0 } targets)
            Hit(targets);
        CreatGroupEffect(CastPoint);
    }
}
