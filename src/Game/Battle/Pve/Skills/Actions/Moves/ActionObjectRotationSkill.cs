namespace Sixways.Game.Battle;

/// <summary>
/// From the middle of the field, where the caster stands meanwhile, up to three bodies spiral outwards and strike what they pass.
/// </summary>
public sealed class ActionObjectRotationSkill : ActionBase
{
    /// <summary>The rows give the bodies' speeds by the frame, at this many frames a second.</summary>
    private const float FramesPerSecond = 60;
    private const float Reach = 2, StrikesAgainAfter = 4, DegreesApart = 120;
    private const int MostBodies = 3;

    private readonly List<Body> bodies = [];
    private Vector3 centre;

    protected override bool YieldsToAim => true;

    protected override void Begin()
    {
        MoveCaster(default);
        centre = CalculateManager.SetEffectPos(attackAgent.modelEntity, MainEffect.EffectOffset);
        object0.Transform.Position = centre;
        for (var i = 0; i < MostBodies; i++)
        {
            if (EffectRow(i) is { MoveSpeed: [> 0 and var outwards, var around, ..] } row
                && (i == 0 ? object0 : Take(row, centre)) is { } effect)
            {
                bodies.Add(new(effect, i * DegreesApart, outwards, MathF.Truncate(around), new StruckTrail(centre, StrikesAgainAfter)));
            }
        }
    }

    protected override void Advance(float deltaTime)
    {
        startTime += deltaTime;
        for (var i = bodies.Count - 1; i >= 0 && !IsEnd(); i--)
        {
            if (Spiral(bodies[i]))
                continue;
            Release(bodies[i].Effect);
            bodies.RemoveAt(i);
        }
        if (startTime >= skillLifeTime)
            ReturnCaster();
        if (bodies.Count == 0)
            SetEnd();
    }

    /// <summary>False when the body has left the field.</summary>
    private bool Spiral(Body body)
    {
        var frames = startTime * FramesPerSecond;
        var turn = body.Effect.Transform.Rotation = Angles.FromEuler(new Vector3(0, body.StartAngle + body.Around * frames, 0));
        var place = body.Effect.Transform.Position = centre + Vector3.Transform(Vector3.UnitZ * body.Outwards * frames, turn);
        if (Sweep(place.OnGround(), body.Trail.Struck, AgentType.MONSTER, Reach))
            ShakeScreen();
        body.Trail.MoveTo(place);
        return !IsOffField(place);
    }

    private sealed record Body(SceneObject Effect, float StartAngle, float Outwards, float Around, StruckTrail Trail);
}
