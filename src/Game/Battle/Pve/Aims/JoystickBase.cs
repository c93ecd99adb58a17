namespace Sixways.Game.Battle;

/// <summary>
/// One aim, from the press on a ready caster to the release: time stands, the field is dark, and a mark lies under the pointer.
/// The kinds say only what their mark is and whom it reaches. However an aim ends, it ends in <see cref="Clear"/>.
/// </summary>
// It runs after the battle's frame, so that no step of the frame of the press comes after its beginning.
[RunsIn(Stage.Late)]
public abstract class JoystickBase : Component
{
    /// <summary>What travels strikes as far as the row's second size to either side; a hair less is sure between two frames.</summary>
    protected const float SweptWidth = 1.9f;

    /// <summary>In units of the screen: a smaller move changes no aim.</summary>
    private const float LeastMove = 5;

    private static readonly string[] Ground = [TagType.TAG_TYPE_MAPGROUND];

    private AgentCasterController caster = null!;
    private Vector2? prePosition;
    private double startedAt;
    private bool changeSkill;

    static JoystickBase() => RunState.OnReset(() => Current = null);

    /// <summary>The aim that is in progress.</summary>
    public static JoystickBase? Current { get; private set; }

    public SkillLevelEntity skillData { get; private set; } = null!;

    /// <summary>The gpids of those whom a release would hit now.</summary>
    public List<string> selectAgents { get; private set; } = [];

    /// <summary>Where the skill would be cast.</summary>
    public Vector3 targetPoint { get; private set; }

    protected Agents attackAgent => caster.mAgent;

    protected AimMarks Marks { get; private set; } = null!;

    /// <summary>The ground below the caster.</summary>
    protected Vector3 Origin => Transform.Position;

    /// <summary>How far from the caster the aimed point may lie.</summary>
    protected float joystickRadius { get; private set; }

    /// <summary>The tutorial's step, while it teaches a cast.</summary>
    protected GuideStepEntity? guideStep { get; private set; }

    protected AgentType TargetType => CalculateManager.GetCampType(skillData.Side);

    /// <summary>The living of the side that the skill acts on.</summary>
    protected IEnumerable<Agents> Candidates => Battle.agentManager.GetAgentList(TargetType).Where(agent => !agent.IsDie());

    /// <summary>The one whom the skill is cast at, for the kind that aims at one.</summary>
    protected virtual Agents? Target => null;

    protected virtual bool NeedsTarget => false;

    private static BattleManager Battle => BattleManager.Instance;

    /// <summary>A paused battle takes no aim, but one that the tutorial holds does.</summary>
    private static bool MayBegin => Pointer.Held && (!Battle.TimeStop() || GuideManager.Instance.IsGuiding());

    private bool isDraw => Current == this;

    private float deltaTime => (float)(Clock.Real - startedAt);

    public void Init(AgentCasterController owner, SkillLevelEntity skill) =>
        (caster, skillData, Marks) = (owner, skill, Object.Get<AimMarks>()!);

    /// <summary>Cancels the aim: the skill stays armed.</summary>
    public void ChangeSkill() => Clear(isCast: false);

    /// <summary>Shows the kind's marks in the skill's sizes, and the tutorial's.</summary>
    protected abstract void InitSomething();

    /// <summary>Moves the marks after a point of the ground and the agent there, and gives the point of the cast.</summary>
    protected abstract Vector3 Aim(Vector3 pointed, Agents? agent);

    /// <summary>Whom a cast at <see cref="targetPoint"/> hits.</summary>
    protected abstract List<string> SelectRangeEnemys();

    /// <summary>The agent under the pointer, for the kind that cares.</summary>
    protected virtual Agents? Pick(Ray ray) => null;

    /// <summary>Whether the aim misses what the tutorial's step asks for.</summary>
    protected virtual bool IsGuideN(GuideStepEntity step) => false;

    protected virtual void OnCleared() { }

    protected float DistanceOf(Agents agent) => Vector3.Distance(agent.Position.OnGround(), Origin);

    protected Vector3 WithinReach(Vector3 point) => CalculateManager.Towards(Origin, point.OnGround(), joystickRadius);

    protected override void OnFrame()
    {
        // Whoever lets time run again has taken the battle back.
        if (!caster.CanAim || !(isDraw ? Battle.TimeStop() : MayBegin))
        {
            ChangeSkill();
            return;
        }
        if (!isDraw)
            OnMouseButtonDown();
        if (MouseMove(Pointer.Position))
            Follow();
        if (!Pointer.Held)
            Release();
    }

    protected override void OnDeactivated() => ChangeSkill();

    /// <summary>A window that has lost the pointer may never hear of the release.</summary>
    protected override void OnAppPause(bool paused) => ChangeSkill();

    private void OnMouseButtonDown()
    {
        (Current, startedAt, prePosition, changeSkill) = (this, Clock.Real, null, false);
        Clock.Scale = 0;
        guideStep = GuideViewSkillDrag.Shown;
        Transform.Position = attackAgent.Position.OnGround();
        // A boss that stands is in every hero's reach.
        var alwaysReached = Battle.Rules.HasStandingBoss ? Candidates : [];
        joystickRadius = alwaysReached.Select(DistanceOf).Append(skillData.AttackRange).Max();

        WQMsgDispatcher.FireMsg(SceneEvent.SHOW_SKILL_POINT, false);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_OPEN_SHADECAMERA, true);
        FightWnd.Instance?.ChangeSkill(true);
        caster.BeginWindUp(skillData);
        Marks.HideAll();
        InitSomething();
    }

    private bool MouseMove(Vector2 position)
    {
        if (prePosition is { } before && Vector2.Distance(position, before) < LeastMove)
            return false;
        prePosition = position;
        return true;
    }

    private void Follow()
    {
        if (Camera.Main?.Ray(Pointer.Position) is not { } ray)
            return;
        if (Physics.Ray(ray, MouseClickListener.RayLength, Ground) is { } hit)
        {
            targetPoint = Aim(hit.Point.OnGround(), Pick(ray));
            selectAgents = SelectRangeEnemys();
            if (targetPoint != Origin)
                caster.Face(targetPoint);
        }
        IsCancelSkill();
        Marks.Light.Show(attackAgent, changeSkill ? [] : selectAgents);
        Marks.Fade(changeSkill || (NeedsTarget && Target is null));
        FightWnd.Instance?.SetEnemyCount(skillData.SkillId, changeSkill ? 0 : selectAgents.Count, false);
    }

    /// <summary>Over any other control, the answer stays what it was.</summary>
    private void IsCancelSkill()
    {
        var under = Interface.At(Pointer.Position);
        if (GuideManager.Instance.IsGuiding() || under is { Tag: not TagType.TAG_TYPE_CANCELSKILL })
            return;
        changeSkill = under is not null;
        FightWnd.Instance?.ShowChangeSkillTip(changeSkill, under?.Name ?? "");
    }

    private void Release()
    {
        if (guideStep is { } step && IsGuideN(step))
        {
            ChangeSkill();
            WQMsgDispatcher.FireMsg(SceneEvent.SHOW_SKILL_POINT, true);
            return;
        }
        var (isCast, target, time) = (!changeSkill && (!NeedsTarget || Target is not null), Target, deltaTime);
        Clear(isCast);
        if (isCast)
            caster.SpecialSkill(targetPoint, target, time);
    }

    private void Clear(bool isCast)
    {
        if (isDraw)
        {
            Current = null;
            Battle.GoOn();
            Marks.Light.Clear();
            caster.EndWindUp(isCast, deltaTime);
            WQMsgDispatcher.FireMsg(SceneEvent.ON_OPEN_SHADECAMERA, false);
            FightWnd.Instance?.SetEnemyCount(skillData.SkillId, 0, true);
            FightWnd.Instance?.ShowChangeSkillTip(false, "");
            FightWnd.Instance?.ChangeSkill(false);
            OnCleared();
        }
        if (this.Alive())
            Object.Active = false;
    }
}
