namespace Sixways.Game.Battle;

/// <summary>Drives the model of a unit in a replay: its steps, its clips, its bar, and the ring of its camp at its feet.</summary>
public sealed class PvpActionController : Component
{
    /// <summary>Figures and their effects are somewhat smaller than elsewhere, since a dozen of them share the field.</summary>
    public const float Stature = 0.85f;

    /// <summary>Whoever faces the eye that looks down on the field is seen so many times as high as he stands.</summary>
    private const float SeenHeight = 1.2f;

    private const string Walk = "Walk", Attacked = "Attacked", Die = "Die", Dizzy = "Dizzy", Cheer = "Jump", LordSkill = "Skill";
    private const string Grief = "Grief", RingPath = "GUI/PvpBattle/CampRing";
    private const float LordHeight = 0.62f, TurnsASecond = 10, FadeSeconds = 0.8f, EntryWay = 3.5f;

    /// <summary>Up to this range one strikes by hand. Others only step ahead for a rage skill.</summary>
    private const float ByHand = 3, StepAhead = 1.2f;

    private const float MostSecondsAhead = 1.2f, SecondsBack = 0.5f;

    /// <summary>One gathers for a blow in one's own place, and leaves it so long before.</summary>
    private const float SecondsThere = 0.2f;

    /// <summary>
    /// Two who face each other would show their ears. So bodies turn somewhat to the front; what flies from them keeps its way.
    /// </summary>
    private static readonly Vector3 ToWhoeverWatches = new(0, 0, -0.8f);

    private readonly HashSet<(PvpSkillActionType State, PvpBuffBase Buff)> states = [];
    private ModelEntity row = null!;
    private Model? body;
    private HitFlash flash = null!;
    private GroundMark? ring;
    private BossHpBar? bossBar;
    private Vector3 place, from, goal, facing;
    private float walked, walkSeconds, fallenFor, baseSpeed = 1, outFor = -SecondsBack, gathersFor;
    private PvpActionController? foe;
    private bool isWalking, isFrozen, isDown, isCheering;

    public PvpActionPlayer Player { get; private set; } = null!;

    public PvpHpBar HpBar { get; private set; } = null!;

    public PvpWornEffects Worn { get; private set; } = null!;

    public Animator Animator { get; private set; } = null!;

    /// <summary>The middle of its body, where shots are aimed.</summary>
    public Vector3 Middle => PointAt(EffectOffsetType.MIDDLE);

    /// <summary>Where its bar hangs.</summary>
    public Vector3 Overhead => Transform.Position + BattlePlan.Point(row.HpOffset) * (Stature * SeenHeight);

    /// <summary>Where the others come from.</summary>
    public Vector3 Ahead => Vector3.UnitX * (Player.IsAttacker ? 1 : -1);

    /// <summary>Where the battle's course has it. Others may have the same place.</summary>
    public Vector3 Place => place;

    /// <summary>The spot in its camp's line that is its own.</summary>
    public Vector3 Stance { get; set; }

    /// <summary>So many seconds ago it has taken its last step.</summary>
    public float StoodFor { get; private set; }

    /// <summary>Where a cast takes it: up to its target, or a step ahead. Null while it stands in line.</summary>
    public Vector3? Sortie =>
        !IsOut ? null : Foe is { } foe ? foe.Transform.Position + (Approach ?? default) : Stance + Ahead * StepAhead;

    /// <summary>Whom it steps up to.</summary>
    public PvpActionController? Foe => IsOut && foe.Alive() ? foe : null;

    /// <summary>Whom it steps up to, or will as soon as it has gathered for the blow.</summary>
    public PvpActionController? Quarry => outFor > 0 && foe.Alive() ? foe : null;

    /// <summary>The spot from which it strikes its foe, counted from him; null until one has been found.</summary>
    public Vector3? Approach { get; set; }

    /// <summary>It is on its way back to the line.</summary>
    public bool IsReturning => outFor is <= 0 and > -SecondsBack;

    private bool IsOut => outFor > 0 && gathersFor <= 0;

    /// <summary>How far it stands from its place.</summary>
    public Vector3 Aside
    {
        get;
        set => Transform.Position = place + (field = value);
    }

    /// <summary>The object whose layer decides whether a darkened field leaves it bright.</summary>
    public SceneObject? Body => body?.Object;

    public static PvpActionController? Create(PvpActionPlayer player)
    {
        if (ViewManager.Instance.GetModelConfigById(player.Player.GetModelId()) is not { } row
            || EntityMgr.LoadEntity(row.ModelPath) is not { } model)
            return null;
        model.SetParent(null);
        model.Name = player.Player.UUID;
        model.Transform.LocalScale = new(row.ModelScale * Stature);
        model.Get<AgentBaseController>()?.Dismiss();
        var ctrl = model.Add<PvpActionController>();
        ctrl.Init(player, row);
        return ctrl;
    }

    public void RefreshHealth()
    {
        HpBar.Refresh();
        bossBar?.Show(Player.CurHp);
        bossBar?.hpValueLab.Text = $"{Player.CurHp:0}/{Player.MaxHp:0}";
    }

    public Vector3 PointAt(EffectOffsetType height) => Transform.Position + CalculateManager.SetEffectPos(row, height) * Stature;

    public SceneObject HangPoint(string part) => (part == "" ? null : Object.Find(part)) ?? Object;

    /// <summary>A step to the next point of its road, at an even pace over a logic frame.</summary>
    public void WalkTo(Vector3 point, float seconds)
    {
        (from, goal, walked, walkSeconds, isWalking) = (place, Player.Ground(point), 0, seconds, true);
        TurnTo(goal + Aside);
        SetSpeed(1);
        Animator.Play(Walk, restart: false);
    }

    public void Stand()
    {
        isWalking = false;
        if (Animator.State == Walk)
            Animator.Play(Animator.Rest);
    }

    /// <summary>Begins a cast's clip, fast enough for the time between two attacks. Rage skills keep their own pace.</summary>
    public void Cast(PvpSkillFrame cast, PvpActionController? target)
    {
        isWalking = false;
        if (target is not null && target != this)
            TurnTo(target.Transform.Position);
        StepOut(cast, target);
        var action = SkillManager.Instance.GetSkillConfigById(cast.SkillId)?.ActionName ?? "";
        var speed = BattleManager.GetAttackSpeed(row.Id, cast.SkillId, Player.Player.SkillAttackIntervalTime, out baseSpeed);
        SetSpeed(cast.IsStrokesSkill() ? baseSpeed : speed);
        if (action != "")
            Animator.Play(action);
        else if (Player.IsLord)
            Command();
        else
            Stand();
    }

    /// <summary>A lord sends the heroes off.</summary>
    public void Command() => Animator.Play(LordSkill);

    /// <summary>A cast has left its hands.</summary>
    public void Release() => SetSpeed(baseSpeed);

    public void Flinch()
    {
        flash.Begin();
        if (Animator.State == Animator.Rest && !isFrozen)
            Animator.Play(Attacked);
    }

    public void Fall()
    {
        Recover();
        (isDown, isWalking) = (true, false);
        Animator.Play(Die);
        BattleAudioManager.Instance.PlayDieSound(Object, row);
        CalculateManager.LoadEntity(CommonEffects.Death, Middle)?.Lasts(2);
        HpBar.Object.Active = false;
        ring?.Object.Active = false;
    }

    /// <summary>The battle is won.</summary>
    public void Rejoice()
    {
        Stand();
        Recover();
        (isCheering, facing) = (true, ToWhoeverWatches);
        // Not all in step.
        Animator.Speed = Chance.Float(0.85f, 1.15f);
        Animator.Play(Cheer);
        HpBar.Object.Active = false;
    }

    /// <summary>The battle is lost, and it still stands.</summary>
    public void Grieve()
    {
        Stand();
        Recover();
        facing = ToWhoeverWatches;
        Animator.Play(Grief);
        HpBar.Object.Active = false;
    }

    /// <summary>A state lasts as long as any of the buffs that bring it.</summary>
    public void SetState(PvpSkillActionType state, PvpBuffBase buff, bool isOn)
    {
        if (isDown || !buff.IsKept)
            return;
        if (isOn)
            states.Add((state, buff));
        else
            states.Remove((state, buff));
        isOn = states.Any(held => held.State == state);
        switch (state)
        {
            case PvpSkillActionType.MotionLess:
                isFrozen = isOn;
                Animator.Speed = isOn ? 0 : baseSpeed;
                break;
            case PvpSkillActionType.Dizzy when isOn:
                Animator.Play(Dizzy, restart: false);
                break;
            case PvpSkillActionType.Dizzy when Animator.State == Dizzy:
                Animator.Play(Animator.Rest);
                break;
            case PvpSkillActionType.Hid:
                body?.Alpha = isOn ? 0 : 1;
                break;
        }
    }

    /// <summary>Walks in from behind, and is there before the round begins. No buff comes along from the last one.</summary>
    public void ReturnToStart()
    {
        if (isDown)
            return;
        Recover();
        var start = Player.Player.StartPos;
        Transform.Forward = facing = Ahead;
        Put(Player.IsLord ? start + Vector3.UnitY * LordHeight : Player.Ground(Player.RoadBehind(EntryWay)) - Ahead * EntryWay);
        (Stance, outFor, gathersFor) = (place, -SecondsBack, 0);
        if (!Player.IsLord)
            WalkTo(start, EntryWay * 0.25f);
    }

    public void End()
    {
        Worn.Clear();
        HpBar.Release();
        bossBar?.Release();
        if (!Object.Alive())
            return;
        ring?.Object.Destroy();
        Object.Active = true;
        Recover();
        flash.End();
        Animator.Suffers = false;
        body?.Object.Layer = Layers.Default;
        body?.Object.Transform.LocalRotation = Quaternion.Identity;
        body?.Contour = Colour.Clear;
        body?.StandsOut = false;
        foreach (var timed in Object.All<EffectLifeTime>())
            timed.ReclaimObject();
        var model = Object;
        Destroy();
        EntityMgr.ReclaimObject(row.ModelPath, model, row.Id);
    }

    protected override void OnFrame()
    {
        var step = Clock.Step;
        if (step <= 0)
            return;
        if ((gathersFor -= step) <= 0)
            outFor -= step;
        body?.StandsOut = PvpScheduler.Instance?.View.Light.Caster == this;
        StoodFor = isWalking ? 0 : StoodFor + step;
        if (isWalking)
        {
            walked += step;
            Put(Vector3.Lerp(from, goal, MathF.Min(1, walked / walkSeconds)));
        }
        if (facing != default)
            Transform.Forward = Vector3.Lerp(Transform.Forward, facing, MathF.Min(1, step * TurnsASecond));
        body?.Object.Transform.Forward = Transform.Forward + ToWhoeverWatches;
        flash.Update(step);
        Worn.Update(step);
        Animator.Suffers = Player.IsHardPressed && !isCheering;
        if (isCheering && Animator.State == Animator.Rest)
            Animator.Play(Cheer);
        if (isDown)
            Fade(step);
    }

    private void Init(PvpActionPlayer player, ModelEntity model)
    {
        (Player, row, Worn) = (player, model, new(this));
        Object.Layer = TagType.TAG_TYPE_HERO;
        Animator = Object.GetOrAdd<Animator>();
        Animator.Speed = 1;
        Animator.Play(Animator.Rest);
        body = Object.Below<Model>();
        flash = new(body);
        // On the road, whose pictures are never closed in on, it was drawn larger.
        body?.Transform.LocalScale = Vector3.One;
        // Both camps may have the same heroes, and when all stand in a heap their rings are hidden.
        body?.Contour = PvpHpBar.ColourOf(player);
        HpBar = PvpHpBar.Create(this);
        if (player.IsBoss)
        {
            HpBar.Object.Active = false;
            bossBar = BossHpBar.Create();
            bossBar.Init(GameUtil.GetHeroName(player.Player.ID), player.MaxHp, GlobalConfig.Instance.boosHpBarLimit);
        }
        if (PveResources.Load(RingPath)?.Create(Object).Get<GroundMark>() is { } mark)
        {
            ring = mark;
            ring.Tint = PvpHpBar.ColourOf(player);
        }
        ReturnToStart();
    }

    /// <summary>Nothing that buffs have done is seen any more.</summary>
    private void Recover()
    {
        Worn.Clear();
        states.Clear();
        (isFrozen, Animator.Speed) = (false, 1);
        if (Animator.State == Dizzy)
            Animator.Play(Animator.Rest);
        body?.Alpha = 1;
    }

    private void StepOut(PvpSkillFrame cast, PvpActionController? target)
    {
        var isByHand = Player.Player.AttackRange < ByHand && target is not null && target.Player.IsAttacker != Player.IsAttacker;
        if (Player.IsLord || !(isByHand || cast.IsStrokesSkill()))
            return;
        (foe, Approach) = (isByHand ? target : null, null);
        gathersFor = MathF.Max(0, cast.Entity.SkillReleaseTime - SecondsThere);
        outFor = MathF.Min(MostSecondsAhead, cast.Entity.SkillReleaseTime - gathersFor + cast.Entity.DamageCount.LastOrDefault());
    }

    private void Put(Vector3 point) => Transform.Position = (place = point) + Aside;

    private void TurnTo(Vector3 point)
    {
        var way = CalculateManager.Direction((point - Transform.Position).OnGround());
        facing = way == default ? facing : way;
    }

    private void SetSpeed(float speed)
    {
        if (!isFrozen)
            Animator.Speed = speed;
    }

    /// <summary>The fallen fade away where they sit, and leave the field to those who stand.</summary>
    private void Fade(float step)
    {
        fallenFor += step;
        var left = ModelAnimatorManager.Instance.GetAnimatorLength(row.Id, Die) - fallenFor;
        if (left > 0 || body is null)
            return;
        bossBar?.Object.Active = false;
        body.Alpha = MathF.Max(0, 1 + left / FadeSeconds);
        Object.Active = body.Alpha > 0;
    }
}
