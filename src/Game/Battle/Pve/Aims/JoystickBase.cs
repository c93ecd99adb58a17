namespace Sixways.Game.Battle;

/// <summary>
/// One aim, from the press on a ready caster to the release: time stands, the field is dark, and a mark follows the pointer.
/// The kinds say only what their mark is and whom it reaches. However an aim ends, it ends in <see cref="Clear"/>.
/// </summary>
// It runs after the battle's frame, so that no step of the frame of the press comes after its beginning.
[RunsIn(Stage.Late)]
public abstract partial class JoystickBase : Component
{
    /// <summary>What travels strikes as far as the row's second size to either side; a hair less is sure between two frames.</summary>
    protected const float SweptWidth = 1.9f;

    /// <summary>A press that is over sooner asks for no choice, and leaves the screen as it is.</summary>
    private const float ClickSeconds = 0.25f;

    /// <summary>So many strays at once are a good aim.</summary>
    private const int LeastOfACrowd = 2;

    /// <summary>The share of his health that a lesson wants of the one it points at.</summary>
    private const float LeastHealthToTeach = 0.6f;

    private static readonly string[] Ground = [TagType.TAG_TYPE_MAPGROUND];

    private AgentCasterController caster = null!;
    private double startedAt;
    private bool isMoved, isDragged, changeSkill, isTaught, isOpen, isLate, isTooFar;
    private Outlook outlook;
    private Foresight foresight = null!;

    static JoystickBase() => RunState.OnReset(() => Current = null);

    /// <summary>The aim that is in progress.</summary>
    public static JoystickBase? Current { get; private set; }

    /// <summary>Whether the field is dark for an aim, and the buttons have made way for the places where it is given up.</summary>
    public static bool HoldsScreen => Current is { isOpen: true };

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

    /// <summary>The tutorial's step whose hand shows where to; null as long as it only speaks of it.</summary>
    protected GuideStepEntity? guideStep { get; private set; }

    /// <summary>It does nothing to strays.</summary>
    public bool HelpsFriends => TargetType == AgentType.HERO;

    public bool HelpsAll => HelpsFriends && !IsPulled;

    /// <summary>Whether somebody who would feel the skill stands in its reach now.</summary>
    public bool HasSomebodyInReach => HelpsFriends || Battle.Rules.HasStandingBoss || CanReach(static _ => true);

    protected AgentType TargetType => CalculateManager.GetCampType(skillData.Side);

    /// <summary>The living of the side that the skill acts on.</summary>
    protected IEnumerable<Agents> Candidates => Battle.agentManager.GetAgentList(TargetType).Where(agent => !agent.IsDie());

    /// <summary>The one whom the skill is cast at, for the kind that aims at one.</summary>
    protected virtual Agents? Target => null;

    protected virtual bool NeedsTarget => false;

    /// <summary>How far from the caster somebody can be struck.</summary>
    protected virtual float FarthestBlow => skillData.AttackRange;

    /// <summary>What the player should know of it while it strikes somebody.</summary>
    protected virtual string? Hint => HelpsAll ? AimWord.HelpsAll : null;

    /// <summary>Whether it matters where the pointer goes.</summary>
    protected virtual bool IsPulled => true;

    private static BattleManager Battle => BattleManager.Instance;

    /// <summary>A paused battle takes no aim, but one that the tutorial or a boss's entrance holds does.</summary>
    private static bool MayBegin => Pointer.Held && (!Battle.TimeStop() || Battle.IsBossEntering || GuideManager.Instance.IsGuiding());

    private bool isDraw => Current == this;

    private float deltaTime => (float)(Clock.Real - startedAt);

    /// <summary>It goes on while the player aims.</summary>
    private float WindUpLeft => MathF.Max(0, skillData.SkillReleaseTime - deltaTime);

    public void Init(AgentCasterController owner, SkillLevelEntity skill) =>
        (caster, skillData, Marks) = (owner, skill, Object.Get<AimMarks>()!);

    /// <summary>
    /// Whom a lesson points at: the stray with this id if it is on the field, else one among as many others as can be. Null while nobody is
    /// in reach, and for a skill that isn't pulled onto strays.
    /// </summary>
    public Agents? FindTarget(int wantedId)
    {
        if (!IsPulled || TargetType != AgentType.MONSTER)
            return null;
        guideStep = null;
        TakePlace();
        // Beyond the reach somebody could only be grazed, and is gone with his next step; whoever is hurt may fall before the skill lands.
        var reached = Candidates
            .Where(agent => DistanceOf(agent) <= joystickRadius && agent.curHp > agent.GetMaxHp() * LeastHealthToTeach).ToList();
        prospect = null;
        var found = Candidates.Any(agent => agent.id == wantedId) ? reached.Find(agent => agent.id == wantedId) : Suggest(reached).Agent;
        if (found is not null)
            Select(found.Position, found);
        return found;
    }

    /// <summary>The same for one of those who are meant.</summary>
    public bool CanReach(Func<Agents, bool> isMeant) => Candidates.Any(agent =>
        isMeant(agent) && Feels(agent) && Vector3.Distance(agent.Position, attackAgent.Position) <= FarthestBlow);

    /// <summary>Cancels the aim: the skill stays armed.</summary>
    public void ChangeSkill() => Clear(isCast: false);

    /// <summary>At a crowd, or at the boss.</summary>
    public bool IsGoodAim() => selectAgents.Count >= LeastOfACrowd || HitsBoss();

    /// <summary>Shows the kind's marks in the skill's sizes, and the tutorial's.</summary>
    protected abstract void InitSomething();

    /// <summary>Moves the marks after a point of the ground and the agent there, and gives the point of the cast.</summary>
    protected abstract Vector3 Aim(Vector3 pointed, Agents? agent);

    /// <summary>Whom a cast at <see cref="targetPoint"/> hits.</summary>
    protected virtual List<string> SelectRangeEnemys() =>
        [.. Candidates.Where(agent => PlacesOf(agent).Any(Strikes)).Select(agent => agent.gpid)];

    /// <summary>Whether a cast at <see cref="targetPoint"/> hits whoever is at a place.</summary>
    protected virtual bool Strikes(Vector3 place) => false;

    /// <summary>Whether it might also hit somebody there who comes later, or stands beyond its mark.</summary>
    protected virtual bool MayStrike(Vector3 place) => Strikes(place);

    /// <summary>Whether a skill without end would strike whoever is at a place.</summary>
    protected virtual bool IsMeant(Vector3 place, Vector3 pointed) => Strikes(place);

    /// <summary>Whether the aim misses what the tutorial's step asks for.</summary>
    protected virtual bool IsGuideN(GuideStepEntity step) => false;

    protected virtual void OnCleared() { }

    protected float DistanceOf(Agents agent) => Vector3.Distance(agent.Position.OnGround(), Origin);

    protected Vector3 WithinReach(Vector3 point) => CalculateManager.Towards(Origin, point.OnGround(), joystickRadius);

    protected override void OnFrame()
    {
        // Whoever lets time run again has taken the battle back.
        if (!caster.CanAim || !(isDraw ? Battle.TimeStop() : MayBegin))
            ChangeSkill();
        else if (!isDraw)
            OnMouseButtonDown();
        else
            Follow();
    }

    protected override void OnDeactivated() => ChangeSkill();

    /// <summary>A window that has lost the pointer may never hear of the release.</summary>
    protected override void OnAppPause(bool paused) => ChangeSkill();

    private void OnMouseButtonDown()
    {
        (Current, startedAt, prePosition) = (this, Clock.Real, Pointer.Position);
        (isMoved, isDragged, changeSkill, isOpen, isTooFar, pulled) = (false, false, false, false, false, 0);
        Clock.Scale = 0;
        (isTaught, guideStep) = (GuideViewSkillDrag.IsAsked, GuideViewSkillDrag.Shown);
        TakePlace();

        WQMsgDispatcher.FireMsg(SceneEvent.SHOW_SKILL_POINT, false);
        caster.BeginWindUp(skillData);
        Marks.HideAll();
        InitSomething();
        foresight = new(skillData, attackAgent, Strikes, MayStrike);
        Propose();
        ShowSelection();
        ShowOutlook();
        if (isTaught)
            Open();
    }

    private void Open()
    {
        if (isOpen)
            return;
        isOpen = true;
        ClearSight(true);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_OPEN_SHADECAMERA, true);
        FightWnd.Instance?.ChangeSkill(true);
        ShowCount();
    }

    /// <summary>Nobody hides the strays from whoever aims at them, nor does the caster.</summary>
    private void ClearSight(bool isOn)
    {
        if (TargetType != AgentType.MONSTER)
            return;
        foreach (var hero in Battle.agentManager.agentHeroList)
            hero.agentController?.SeeThrough(isOn);
        foreach (var stray in Battle.agentManager.agentMonsterList)
            stray.agentController?.StandOut(isOn);
    }

    private void TakePlace()
    {
        Transform.Position = attackAgent.Position.OnGround();
        // A boss that stands is in every hero's reach.
        var alwaysReached = Battle.Rules.HasStandingBoss ? Candidates : [];
        joystickRadius = alwaysReached.Select(DistanceOf).Append(skillData.AttackRange).Max();
    }

    private void Follow()
    {
        var hasMoved = MouseMove(Pointer.Position);
        if (isMoved || (deltaTime >= ClickSeconds && !Pointer.CatchingUp))
            Open();
        if (hasMoved && Camera.Main?.Ray(Pointer.Position) is { } ray)
        {
            if (Physics.Ray(ray, MouseClickListener.RayLength, Ground) is { } hit)
            {
                Pull(ray, hit.Point);
                isTooFar = selectAgents.Count == 0 && IsBeyondReach(hit.Point.OnGround(), Pick(ray));
                Lead();
            }
            IsCancelSkill();
            ShowSelection();
        }
        else if (HasLostSomebody() || WindUpLeft < proposedFor)
        {
            // A blow that was under way may fell all whom a click would have meant, and leave others beside them. And the longer a press
            // lasts, the less of the wind-up is left, in which they walk.
            if (isDragged || guideStep is not null)
                LeadAnew();
            else
                Propose();
            ShowSelection();
        }
        if (!Pointer.Held && isDragged && pulled < 1 && deltaTime < ClickSeconds)
            TakeAsClick();
        ShowOutlook();
        if (!Pointer.Held)
            Release();
    }

    /// <summary>Whether the player means somebody who stands farther than the skill reaches. Whoever is in reach has been found.</summary>
    private bool IsBeyondReach(Vector3 pointed, Agents? agent) =>
        IsPulled && (CalculateManager.HaveThisAgent(agent) || Candidates.Any(other => IsMeant(other.Position.OnGround(), pointed)));

    /// <summary>How many are hit. The boss counts as much as the least crowd.</summary>
    private int Worth() => selectAgents.Count + (HitsBoss() ? LeastOfACrowd - 1 : 0);

    private bool HitsBoss() => selectAgents.Exists(static gpid => CalculateManager.FindAgent(gpid)?.agentController is { isBoss: true });

    private bool HasLostSomebody() => selectAgents.Exists(static gpid => !CalculateManager.HaveThisAgent(CalculateManager.FindAgent(gpid)));

    private void Select(Vector3 pointed, Agents? agent)
    {
        targetPoint = Aim(pointed.OnGround(), agent);
        selectAgents = SelectRangeEnemys();
    }

    private void ShowSelection()
    {
        if (targetPoint != Origin)
            caster.Face(targetPoint);
        Marks.Light.Show(attackAgent, changeSkill ? [] : selectAgents);
        if (isOpen)
            ShowCount();
    }

    /// <summary>In every frame, as the wind-up goes on while the player aims, and those who come have less time.</summary>
    private void ShowOutlook()
    {
        var hitsNobody = selectAgents.Count == 0;
        outlook = !hitsNobody ? Outlook.Somebody
            : !isDragged || NeedsTarget || TargetType != AgentType.MONSTER ? Outlook.Nobody
            : foresight.Look(WindUpLeft, targetPoint);
        Marks.Fade(changeSkill || outlook == Outlook.Nobody);
        Marks.Word.Show(!isDragged || changeSkill || guideStep is not null || (hitsNobody && pulled < 1) ? null
            : !hitsNobody ? IsShielded() ? AimWord.Shielded : Hint
            : HelpsFriends && !isTooFar ? AimWord.ForAFriend
            : outlook switch
            {
                Outlook.Nobody => isTooFar ? AimWord.TooFar : AimWord.NobodyThere,
                Outlook.Perhaps => isTooFar ? AimWord.OutOfReach : AimWord.NobodyYet,
                _ => AimWord.SomebodyComes,
            });
    }

    /// <summary>Whoever has most to lose by the skill would lose nothing.</summary>
    private bool IsShielded() => !Feels(selectAgents.Select(CalculateManager.FindAgent).MaxBy(static agent => agent?.curHp));

    /// <summary>A click would strike nothing but shields. Whoever means that pulls the skill there.</summary>
    private bool IsInVain() => !isMoved && guideStep is null && selectAgents.Count > 0
        && !selectAgents.Exists(gpid => Feels(CalculateManager.FindAgent(gpid)));

    /// <summary>A shield takes all blows, but not the way back.</summary>
    private bool Feels(Agents? agent) => skillData.SendsBack || agent is not AgentMonster { isOpenShield: true };

    private void ShowCount() =>
        FightWnd.Instance?.SetEnemyCount(skillData.SkillId, changeSkill ? 0 : selectAgents.Count, false);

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
        if (FindMistake() is { } advice)
        {
            ChangeSkill();
            WQMsgDispatcher.FireMsg(SceneEvent.SHOW_SKILL_POINT, true);
            HeroWord.Say(attackAgent, advice);
            return;
        }
        var hitsNobody = selectAgents.Count == 0;
        // A player may drag a skill to where the strays will be, but not while he is taught, unless the hand leads there.
        var mayHitNobody = guideStep is not null ? isDragged && !NeedsTarget : outlook != Outlook.Nobody && !isTaught;
        var isInVain = IsInVain();
        // A click means the one that was suggested, wherever it walks during the wind-up.
        var (target, time) = (isDragged ? Target : Target ?? suggested, deltaTime);
        var isCast = !changeSkill && !isInVain && (!hitsNobody || mayHitNobody);
        if (isCast)
        {
            Promise();
            MarkBlow();
        }
        Clear(isCast);
        // A cast is what a lesson waits for, and it keeps nobody who finds no target.
        if (isCast || guideStep is not null)
            Battle.LetGo();
        if (isCast)
            caster.SpecialSkill(isDragged ? castPoint : targetPoint - walk, target, time);
        if (isCast && isMoved && !hitsNobody)
        {
            NewcomerHints.OnPulled();
            LessonMoment.OnLearnt(attackAgent);
        }
        if (!isCast && !changeSkill)
            HeroWord.Say(attackAgent, isInVain ? AimWord.Shielded : WhyKept());
    }

    /// <summary>What the caster says to somebody who is taught and does something else. A good aim is right, wherever it is.</summary>
    private string? FindMistake() =>
        isTaught && !isDragged ? "aim_hold_and_drag"
        : guideStep is { } step && IsGuideN(step) && (NeedsTarget || !IsGoodAim()) ? "aim_where_the_hand_goes" : null;

    private string WhyKept() =>
        !isDragged && isLate ? "aim_gone_by_then"
        : !isDragged || !IsPulled ? "aim_nobody_in_reach"
        : isTooFar ? "aim_kept_too_far" : "aim_kept";

    private void Clear(bool isCast)
    {
        if (isDraw)
        {
            Current = null;
            Battle.GoOn();
            Marks.Light.Clear();
            Marks.Word.Show(null);
            caster.EndWindUp(isCast, deltaTime);
            if (isOpen)
                Close();
            OnCleared();
        }
        if (this.Alive())
            Object.Active = false;
    }

    private void Close()
    {
        isOpen = false;
        ClearSight(false);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_OPEN_SHADECAMERA, false);
        FightWnd.Instance?.SetEnemyCount(skillData.SkillId, 0, true);
        FightWnd.Instance?.ShowChangeSkillTip(false, "");
        FightWnd.Instance?.ChangeSkill(false);
    }
}
