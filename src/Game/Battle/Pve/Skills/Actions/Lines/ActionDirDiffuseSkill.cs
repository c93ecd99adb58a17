/*
 * Begin loads the four shots, hidden, where the effect lies, while the base class times the hits
 * on the circle. From ScatterTime on, Advance launches the shots, flies them and drops each one
 * that leaves the field. The action counts as over once bullets is empty.
 */
namespace Sixways.Game.Battle;

/// <summary>Strikes around the aimed place; shortly before that effect is over, four shots leave it in a cross.</summary>
public sealed class ActionDirDiffuseSkill : TimedAction
{
    private const float ScatterBeforeEnd = 0.5f;
    private static readonly float[] Headings = [0, 180, 90, -90];

    private readonly List<Shot> bullets = [];
    private Pulse check = new(0.05f);

    private float ScatterTime => MainEffect.LifeTime - ScatterBeforeEnd;

    protected override bool IsOver => bullets.Count == 0;

    protected override void Begin()
    {
        foreach (var heading in Headings)
        {
            if (Take(EffectRow(1), object0.Transform.Position) is not { } bullet)
                continue;
            // Headings add to the effect's own yaw: at 30 degrees the shots face 30, 210, 120 and
            // -60.
            bullet.Transform.Euler = new Vector3(0, object0.Transform.Euler.Y + heading, 0);
            bullet.Active = false;
            bullets.Add(new Shot(bullet, ScatterTime));
        }
        SetHurtTime(pace: Haste);
    }

    protected override void Advance(float deltaTime)
    {
        base.Advance(deltaTime);
        if (startTime < ScatterTime)
            return;
        // Asked once a frame, outside the loop, so that one answer serves all the shots and the
        // first does not use it up.
        var isChecked = check.IsDue(deltaTime);
        for (var i = bullets.Count - 1; i >= 0 && !IsEnd(); i--)
        {
            Launch(bullets[i]);
            var place = FlyAhead(bullets[i].Effect, EffectRow(1)!.MoveSpeed[0] * deltaTime);
            if (isChecked)
                Sweep(place, bullets[i].Struck);
            if (!IsOffField(place))
                continue;
            Release(bullets[i].Effect);
            bullets.RemoveAt(i);
        }
    }

    protected override void Fire() => Hit(Circle(object0.Transform.Position));
}
