/*
 * Turns up to two effect objects around the giver and sends damage to the monsters they meet.
 * Apply fixes the damage and speed and places the globes; OnUpdate turns them at each step but
 * looks for monsters only when the pulse is due. The buff ends with its time or with its caster,
 * and Release hands the globes back however it ends.
 */
namespace Sixways.Game.Battle;

/// <summary>Two globes circle the hero who gave the buff, and hurt what they touch by a multiple of its attack.</summary>
public sealed class BuffObjectSelfRotate : BuffBase
{
    private const float Orbit = 4, Reach = 1, StrikesAgainAfter = 2;

    private readonly List<(SceneObject Effect, StruckTrail Trail)> globes = [];
    private readonly List<string> touched = [];
    private Pulse check = new(0.1f);
    /// <summary>
    /// Found once in Apply and kept, so OnUpdate must check that it still stands on the field
    /// before Centre is used.
    /// </summary>
    private Agents? caster;
    private float hurt, rotateSpeed;

    protected override bool WearsEffect => false;

    /// <summary>A hero's globes stay at its milestone: a dash would fling them over the field.</summary>
    private Vector3 Centre => caster is AgentHero ? caster.birthPos : caster!.Position;

    public override void OnUpdate(float deltaTime)
    {
        if ((curRemTime -= deltaTime) < 0 || caster is not { IsOnField: true } || caster.IsDie())
        {
            SetEnd();
            return;
        }
        var isChecked = check.IsDue(deltaTime);
        // The count is read anew each round, so the loop stops cleanly if a hit ends the buff and
        // Release empties the list.
        for (var i = 0; i < globes.Count; i++)
        {
            var (globe, trail) = globes[i];
            globe.Transform.TurnAround(Centre, Vector3.UnitY, rotateSpeed * deltaTime);
            if (isChecked)
                Touch(globe.Transform.Position, trail);
        }
    }

    protected override void Apply()
    {
        caster = Giver;
        if (caster is null || ViewManager.Instance.GetEffectEntityById(buffEntity.BuffEffect) is not { MoveSpeed: [var degrees, ..] } row)
        {
            SetEnd();
            return;
        }
        (hurt, rotateSpeed) = (caster.GetAttack() * initialValue, degrees);
        // Opposite sides of the centre, 4 to each side; turned by the same angle, the globes stay
        // half a circle apart.
        foreach (var side in (ReadOnlySpan<float>)[Orbit, -Orbit])
        {
            var place = Centre + CalculateManager.SetEffectPos(caster.modelEntity, row.EffectOffset) + Vector3.UnitX * side;
            if (CalculateManager.LoadEntity(row.Path, place) is { } globe)
                globes.Add((globe, new StruckTrail(place, StrikesAgainAfter)));
        }
    }

    protected override void Release()
    {
        foreach (var (globe, _) in globes)
            CalculateManager.ReclaimEffect(globe);
        // Emptied so that a second call gives nothing back twice.
        globes.Clear();
    }

    private void Touch(Vector3 place, StruckTrail trail)
    {
        CalculateManager.CalculateRoundessEnemy(AgentType.MONSTER, place.OnGround(), Reach, trail.Struck, touched);
        // Noted per globe, so what one globe has struck does not count as struck by the other.
        trail.Struck.AddRange(touched);
        foreach (var gpid in touched)
            Send(hurt, gpid);
        trail.MoveTo(place);
    }
}
