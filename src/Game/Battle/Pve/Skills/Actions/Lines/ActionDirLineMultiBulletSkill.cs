/*
 * Begin loads the whole volley and turns each shot to the aim; Advance then flies those that are
 * launched until they leave the field. The action ends when no shot is left.
 */
namespace Sixways.Game.Battle;

/// <summary>One shot for each hit time flies where the attacker looks; each strikes everyone in its way once.</summary>
public sealed class ActionDirLineMultiBulletSkill : ActionBase
{
    private List<Shot> bullets = [];

    protected override void Begin()
    {
        bullets = LoadVolley(_ => MainEffect);
        foreach (var bullet in bullets)
            KeepToAim(bullet.Effect);
        object0.Active = true;
    }

    protected override void Advance(float deltaTime)
    {
        startTime += deltaTime;
        for (var i = bullets.Count - 1; i >= 0 && !IsEnd(); i--)
        {
            var bullet = bullets[i];
            if (!Launch(bullet))
                continue;
            var place = FlyAhead(bullet.Effect, MainEffect.MoveSpeed[0] * deltaTime);
            // The list belongs to the shot, so with three shots one agent can be struck three
            // times.
            Sweep(place.OnGround(), bullet.Struck);
            if (!IsOffField(place))
                continue;
            Release(bullet.Effect);
            // Walking backwards keeps the indexes still to come valid.
            bullets.RemoveAt(i);
            TakeHit();
        }
        ShakeScreen(startTime);
        if (bullets.Count == 0)
            SetEnd();
    }
}
