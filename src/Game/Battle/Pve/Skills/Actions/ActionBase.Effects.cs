namespace Sixways.Game.Battle;

// The effects that an action holds, and where on its caster they start.
public abstract partial class ActionBase
{
    private const float PrepareEffectSeconds = 3, ArrivalDistance = 0.5f;
    private const string CameraHangPoint = "Camera";

    private readonly List<SceneObject> held = [];

    /// <summary>The effects that the action has not yet given back.</summary>
    public IReadOnlyList<SceneObject> Held => held;

    /// <summary>The main effect. It is born at the aimed place, or at the caster when nobody aimed.</summary>
    protected SceneObject object0 { get; private set; } = null!;

    protected EffectEntity MainEffect => EffectRow(0)!;

    /// <summary>The main effect's hang point on the caster, or the caster itself.</summary>
    protected SceneObject Muzzle => attackAgent.HangPoint(MainEffect.HangPoint);

    protected EffectEntity? EffectRow(int index) =>
        index < skillData.SkillEffect.Count ? ViewManager.Instance.GetEffectEntityById(skillData.SkillEffect[index]) : null;

    /// <summary>A further effect, held until it is released or the action ends.</summary>
    protected SceneObject? Take(EffectEntity? row, Vector3 position, Transform? turnedLike = null) =>
        row is not null && CalculateManager.LoadEntity(row.Path, position, turnedLike) is { } effect ? Hold(effect) : null;

    protected void Release(SceneObject? effect)
    {
        if (effect is not null && held.Remove(effect))
            CalculateManager.ReclaimEffect(effect);
    }

    /// <summary>Shows the second effect where a shot has landed; the action then lives as long as that effect.</summary>
    protected void CreatGroupEffect(Vector3 endPos)
    {
        if (EffectRow(1) is not { } row)
            return;
        skillLifeTime = row.LifeTime;
        CalculateManager.PlayEffect(row, endPos);
    }

    /// <summary>Puts the main effect at a part of the caster, looking where the caster looks.</summary>
    protected void StartAt(SceneObject place)
    {
        object0.Transform.Position = place.Transform.Position;
        object0.Transform.Rotation = attackAgent.Transform.Rotation;
    }

    /// <summary>Moves a shot sideways from the weapon onto the line that the caster looks along, which is the one aimed.</summary>
    protected void KeepToAim(SceneObject shot)
    {
        var right = attackAgent.Transform.Right;
        shot.Transform.Move(right * Vector3.Dot(attackAgent.Position - shot.Transform.Position, right));
    }

    /// <summary>Lets the main effect go along with its hang point, if its row names one.</summary>
    protected void HangIfAsked()
    {
        if (MainEffect.HangPoint != "")
            Hang(object0, Muzzle);
    }

    protected static void Hang(SceneObject effect, SceneObject bearer)
    {
        effect.SetParent(bearer, Keep.Local);
        effect.Transform.LocalPosition = default;
        effect.Transform.LocalRotation = Quaternion.Identity;
    }

    /// <summary>One hidden shot for each hit time, all at the muzzle; the first is the main effect.</summary>
    protected List<Shot> LoadVolley(Func<int, EffectEntity?> rowOf)
    {
        StartAt(Muzzle);
        object0.Active = false;
        List<Shot> shots = [];
        for (var i = 0; i < skillData.DamageCount.Count; i++)
        {
            if ((i == 0 ? object0 : Take(rowOf(i), object0.Transform.Position, object0.Transform)) is not { } effect)
                continue;
            effect.Active = false;
            shots.Add(new Shot(effect, skillData.DamageCount[i]));
            hurtTimeList.Enqueue(skillData.DamageCount[i]);
        }
        return shots;
    }

    /// <summary>Moves the shots whose time has come straight at a point, gives back those that arrive, and counts them.</summary>
    protected int FlyVolley(List<Shot> shots, Vector3 goal, float deltaTime)
    {
        var before = shots.Count;
        for (var i = shots.Count - 1; i >= 0; i--)
        {
            if (!Launch(shots[i]) || !FlyTo(shots[i].Effect, goal, MainEffect.MoveSpeed[0] * deltaTime))
                continue;
            Release(shots[i].Effect);
            shots.RemoveAt(i);
        }
        return before - shots.Count;
    }

    /// <summary>Shows a shot once its time has come; true from then on.</summary>
    protected bool Launch(Shot shot)
    {
        if (startTime < shot.LaunchTime)
            return false;
        shot.Effect.Active = true;
        return true;
    }

    /// <summary>Moves a shot straight at a point; true when it is there.</summary>
    protected static bool FlyTo(SceneObject shot, Vector3 goal, float step)
    {
        if (shot.Transform.Position != goal)
            shot.Transform.LookAt(goal);
        shot.Transform.Position = CalculateManager.Towards(shot.Transform.Position, goal, step);
        return HasArrived(shot.Transform.Position, goal);
    }

    /// <summary>Moves a shot the way it looks, and answers where it is then.</summary>
    protected static Vector3 FlyAhead(SceneObject shot, float step) => shot.Transform.Position += shot.Transform.Forward * step;

    protected static bool HasArrived(Vector3 place, Vector3 goal) => Vector3.Distance(place, goal) < ArrivalDistance;

    /// <summary>Gives every line of the main effect these points, which the action may go on changing.</summary>
    protected void DrawLine(Vector3[] points)
    {
        foreach (var line in object0.All<LineRenderer>())
            line.Points = points;
    }

    /// <summary>An effect on the caster, on one of its hang points or on the camera, as its row says.</summary>
    protected SceneObject? CreatSuperadditionEffect(int effectId)
    {
        if (ViewManager.Instance.GetEffectEntityById(effectId) is not { } row)
            return null;
        var bearer = row.HangPoint == CameraHangPoint && Camera.Main is { } camera ? camera.Object : attackAgent.HangPoint(row.HangPoint);
        return CalculateManager.LoadEntity(row.Path, bearer.Transform.Position, bearer.Transform, bearer);
    }

    protected SceneObject Hold(SceneObject effect)
    {
        held.Add(effect);
        return effect;
    }

    private void ReleaseAll()
    {
        foreach (var effect in held)
            CalculateManager.ReclaimEffect(effect);
        held.Clear();
    }

    /// <summary>These outlive the action. The second of an aimed volley marks its target.</summary>
    private void CreatPrepareEffect()
    {
        for (var i = 0; i < skillData.AttackPrepareEffect.Count; i++)
        {
            var id = skillData.AttackPrepareEffect[i];
            if (CreatSuperadditionEffect(id) is not { } effect)
                continue;
            effect.Lasts(PrepareEffectSeconds);
            if (i == 1 && skillData.Kind == SkillDamageType.ALONE_MULTI_BULLET_AIM && !TargetDie)
                SetAimEffect(effect, ViewManager.Instance.GetEffectEntityById(id)!);
        }
    }

    private void SetAimEffect(SceneObject mark, EffectEntity row)
    {
        mark.SetParent(null);
        mark.Transform.Position = Target.PointAt((EffectOffsetType)row.EffectOffset);
    }

    /// <summary>One of several things that an action sends out, with the time of its start and whom it has struck.</summary>
    protected sealed record Shot(SceneObject Effect, float LaunchTime)
    {
        public List<string> Struck => field ??= [];
    }
}
