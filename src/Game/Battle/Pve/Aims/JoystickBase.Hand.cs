namespace Sixways.Game.Battle;

// Where a drag would cast: from where a click would on to the pointer, and a little nearer to those whom that would just miss.
public abstract partial class JoystickBase
{
    /// <summary>In units of the screen: a press that stays this near is a click, and a smaller move changes no aim.</summary>
    private const float ClickReach = 12, LeastMove = 3;

    /// <summary>So far from the press the mark has come all the way from the place of a click to the pointer.</summary>
    private const float FullPull = 64;

    /// <summary>On this way the one whom a click would mean stays meant until the mark has left him.</summary>
    private const float StillHis = 0.7f;

    /// <summary>Half of a stray's height on the screen, as a share of it.</summary>
    private const float FigureShare = 0.06f;

    /// <summary>How far the mark gives way, also as a share of its distance: close to the caster a strip would swing round.</summary>
    private const float MostWay = 0.7f, WayShare = 0.2f;

    /// <summary>Whoever is only just struck may have made a step by then.</summary>
    private const float Sure = 0.15f;

    private const int Halvings = 4;

    private Vector2 prePosition;

    /// <summary>How much of the aim is the hand's. The rest is still the place of a click.</summary>
    private float pulled;

    /// <summary>The mark helps whoever aims at strays, but not where a lesson wants to see him do it.</summary>
    private bool IsHelped => IsPulled && TargetType == AgentType.MONSTER && guideStep is null && !isTaught;

    private bool MouseMove(Vector2 position)
    {
        if (Vector2.Distance(position, prePosition) < (isMoved ? LeastMove : ClickReach))
            return false;
        (prePosition, isMoved) = (position, true);
        return true;
    }

    /// <summary>
    /// A drag begins at the place of a click, which is a good one, and brings the mark from there to the pointer: wholly as soon as that
    /// rests on somebody or has left the caster. From then on it keeps it.
    /// </summary>
    private void Pull(Ray ray, Vector3 ground)
    {
        isDragged = true;
        if (suggested is null || !IsPulled || isTaught || (Seen(ray) is { } seen && seen != attackAgent))
            pulled = 1;
        pulled = MathF.Max(pulled, Math.Clamp((Pointer.Total.Length() - ClickReach) / (FullPull - ClickReach), 0, 1));
        if (IsPulled)
            prospect = pulled == 1 || NeedsTarget ? null : LookAhead();
        if (pulled == 1)
        {
            PointAt(ground, Pick(ray));
            return;
        }
        var from = MiddleOf(suggested!).OnGround();
        var place = Between(from, ground.OnGround(), pulled);
        PointAt(place, Vector3.Distance(place, from) < StillHis ? suggested : null);
    }

    /// <summary>The hand has slipped, and has never left the caster.</summary>
    private void TakeAsClick()
    {
        (isMoved, isDragged, pulled) = (false, false, 0);
        Propose();
    }

    /// <summary>A point on the mark's way from one place to another.</summary>
    protected virtual Vector3 Between(Vector3 from, Vector3 to, float share) => Vector3.Lerp(from, to, share);

    /// <summary>Whom the pointer rests on, of the side that the skill acts on, hidden or not.</summary>
    private Agents? Pick(Ray ray) => Seen(ray) ?? Beside(Pointer.Position);

    private Agents? Seen(Ray ray)
    {
        var seen = Physics.Ray(ray, MouseClickListener.RayLength, CalculateManager.GetTagByCampType(skillData.Side), TagType.TAG_TYPE_HID);
        return CalculateManager.FindAgent(seen?.Object.Name) is { } agent && agent.agentType == TargetType ? agent : null;
    }

    /// <summary>Whoever points at a hat or a wing means him who wears it, though a blow goes past them.</summary>
    private Agents? Beside(Vector2 pointer)
    {
        var nearest = Candidates.Select(agent => (Agent: agent, Away: Vector2.Distance(pointer, PlaceOnScreen(agent))))
            .OrderBy(static found => found.Away).FirstOrDefault();
        return nearest.Agent is not null && nearest.Away <= Screen.Height * FigureShare ? nearest.Agent : null;

        static Vector2 PlaceOnScreen(Agents agent) =>
            Camera.Main!.WorldToScreen(agent.Transform.ToWorld(agent.agentController!.Box.Centre)).AsVector2();
    }

    /// <summary>
    /// Whoever points at the boss means him, and not the ground far behind his head, unless a crowd is there. So does whoever points at a
    /// stray, if the ground there is nobody's. A lesson's hand means the ground, where somebody stands on it.
    /// </summary>
    private void PointAt(Vector3 ground, Agents? agent)
    {
        Select(ground, agent);
        var place = ground;
        if (CalculateManager.HaveThisAgent(agent) && DistanceOf(agent) <= joystickRadius
            && (selectAgents.Count == 0 || (guideStep is null && agent.agentController is { isBoss: true })))
        {
            var there = Worth();
            Select(MiddleOf(agent), agent);
            if (Worth() >= there)
                place = MiddleOf(agent);
            else
                Select(ground, agent);
        }
        if (IsHelped && !NeedsTarget)
            GiveWay(place.OnGround());
    }

    /// <summary>Moves the mark as little as it takes to strike more of those whom it would just miss.</summary>
    private void GiveWay(Vector3 pointed)
    {
        var (best, most) = (pointed, Worth());
        var room = MathF.Min(MostWay, Vector3.Distance(pointed, Origin) * WayShare);
        var missed = Candidates.Where(agent => !selectAgents.Contains(agent.gpid)).Select(agent => MiddleOf(agent).OnGround())
            .OrderBy(place => Vector3.DistanceSquared(place, pointed)).ToList();
        foreach (var place in missed)
        {
            if (Towards(place, best, room - Vector3.Distance(best, pointed)) is not { } nearer)
                continue;
            Select(nearer, null);
            if (Worth() > most)
                (best, most) = (nearer, Worth());
        }
        Select(best, null);
    }

    /// <summary>The first place on the way to somebody from which he is struck; null if that is too far.</summary>
    private Vector3? Towards(Vector3 somebody, Vector3 from, float room)
    {
        if (room <= 0 || !IsStruckAfter(room))
            return null;
        var (near, far) = (0f, room);
        for (var halving = 0; halving < Halvings; halving++)
        {
            var middle = (near + far) / 2;
            (near, far) = IsStruckAfter(middle) ? (near, middle) : (middle, far);
        }
        return CalculateManager.Towards(from, somebody, MathF.Min(room, far + Sure));

        bool IsStruckAfter(float way)
        {
            targetPoint = Aim(CalculateManager.Towards(from, somebody, way), null);
            return Strikes(somebody);
        }
    }
}
