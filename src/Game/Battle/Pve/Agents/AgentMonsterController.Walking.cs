using static BaseEntity.Types;

namespace Sixways.Game.Battle;

// How a stray follows its lane.
public partial class AgentMonsterController
{
    private const string Walk = "Walk", Jump = "Jump";
    private const float AtNode = 0.1f, AtLord = 1, TurnRate = 2, StrikeHeight = 2;

    private float distanceForTarget, jumpFactor = 1;
    private float? airTime;
    private string gait = Walk;

    public List<Vector3> pathNodes => Monster.pathNodes;

    /// <summary>The node that it walks to.</summary>
    public int pathIndex { get; private set; }

    public float moveSpeed => mAgent.GetMoveSpeed() * jumpFactor;

    /// <summary>The way that it still has to go.</summary>
    public float GetDistanceForTarget() =>
        pathNodes.Count == 0 ? 0 : distanceForTarget + Vector3.Distance(Transform.LocalPosition, pathNodes[pathIndex]);

    /// <summary>
    /// How many times faster than it walks a stray jumps to this node; null where it walks. It jumps to a jump's first node and on, and
    /// walks to the last.
    /// </summary>
    public static float? JumpPace(IReadOnlyList<JumpPoints> jumps, IReadOnlyList<Vector3> nodes, int next)
    {
        float? pace = null;
        for (var i = 0; i < jumps.Count; i++)
        {
            if (jumps[i] is var jump && next >= jump.Start && next < jump.End && jump.Start + 1 < nodes.Count)
                pace = Vector3.Distance(nodes[jump.Start], nodes[jump.Start + 1]);
        }
        return pace;
    }

    /// <summary>The node at which a lane closes its loop.</summary>
    private static int MeetingOf(IReadOnlyList<Vector3> nodes)
    {
        var node = 0;
        while (nodes[node] != nodes[^1])
            node++;
        return node;
    }

    /// <summary>Heads for the next node, or for the one before while it is turned back.</summary>
    public void SetPathIndex() => SetPathIndex(pathIndex + (mAgent.isReverse ? -1 : 1));

    public void SetPathIndex(int index)
    {
        if (pathNodes.Count == 0)
            return;
        pathIndex = Math.Clamp(index, 0, pathNodes.Count - 1);
        distanceForTarget = 0;
        for (var node = pathIndex + 1; node < pathNodes.Count; node++)
            distanceForTarget += Vector3.Distance(pathNodes[node - 1], pathNodes[node]);
        ChooseGait();
    }

    /// <summary>Whether a buff holds it; one that leaves it motionless freezes its clip too.</summary>
    protected bool StopMove()
    {
        agentAnimator.Speed = mAgent.isActionMotionless ? 0 : 1;
        return mAgent.isStopMove || mAgent.UseStopSkill;
    }

    /// <summary>Whether it is in the air from a strike.</summary>
    protected bool OnStrikeFly(float deltaTime)
    {
        if (mAgent.isStrikeFly)
            (mAgent.isStrikeFly, airTime) = (false, 0);
        if (airTime is null)
            return false;
        airTime += deltaTime;
        var share = mAgent.strikeFlyTime > 0 ? MathF.Min(1, airTime.Value / mAgent.strikeFlyTime) : 1;
        Transform.LocalPosition = Transform.LocalPosition with { Y = 4 * StrikeHeight * share * (1 - share) };
        if (share >= 1)
            airTime = null;
        return true;
    }

    protected void TurnTowards(Vector3 point, float share)
    {
        var way = (point - Transform.LocalPosition).OnGround();
        if (way != Vector3.Zero)
            Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, Angles.Facing(way), MathF.Min(1, share));
    }

    private void SetOut(int fromNode)
    {
        // On a lane of two nodes, node 1 would be the lord.
        fromNode = Math.Min(fromNode, pathNodes.Count - 2);
        Transform.LocalPosition = pathNodes[fromNode];
        TurnTowards(pathNodes[fromNode + 1], 1);
        SetPathIndex(fromNode + (mAgent.isReverse ? 0 : 1));
    }

    /// <summary>Takes the next node when one is reached; true at the lord or at the end of a road that does not loop.</summary>
    private bool IsEnd()
    {
        var position = Transform.LocalPosition;
        if (Battle.agentManager.mainHeroAgent is { } lord && Vector3.Distance(position, lord.Position) <= AtLord)
            return true;
        if (Vector3.Distance(position, pathNodes[pathIndex]) >= AtNode)
            return false;
        if (pathIndex < pathNodes.Count - 1 || mAgent.isReverse)
            SetPathIndex();
        else if (Battle.Rules.IsEndless)
            SetPathIndex(MeetingOf(pathNodes));
        else
            return true;
        return false;
    }

    private void ChooseGait()
    {
        var pace = JumpPace(Monster.specialPaths, pathNodes, pathIndex + (mAgent.isReverse ? 1 : 0));
        var before = gait;
        (gait, jumpFactor) = (pace is null ? Walk : Jump, pace ?? 1);
        if (gait != before)
            agentAnimator.Play(gait);
    }

    private void OnMove(float deltaTime)
    {
        var target = pathNodes[pathIndex];
        TurnTowards(target, TurnRate * deltaTime);
        Transform.LocalPosition = CalculateManager.Towards(Transform.LocalPosition, target, moveSpeed * deltaTime);
        if (agentAnimator.State == Animator.Rest)
            PlayAnimator(Walk);
    }
}
