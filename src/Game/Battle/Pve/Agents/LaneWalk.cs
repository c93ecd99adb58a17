using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>A way along a lane in thought, of somebody whom nothing holds, hurries or turns.</summary>
/// <param name="next">The node that he walks to.</param>
/// <param name="speed">That of his walk; strays jump faster.</param>
/// <param name="isBack">He walks the lane backwards.</param>
public struct LaneWalk(
    IReadOnlyList<Vector3> nodes, IReadOnlyList<JumpPoints> jumps, Vector3 place, int next, float speed, bool isBack = false)
{
    /// <summary>So near to the lord somebody is as good as gone.</summary>
    private const float NearLord = 1.8f;

    private readonly bool isLoop = BattleManager.Instance.Rules.IsEndless;

    /// <summary>From the lane's beginning.</summary>
    public LaneWalk(IReadOnlyList<Vector3> nodes, IReadOnlyList<JumpPoints> jumps, float speed) : this(nodes, jumps, nodes[0], 1, speed)
    {
    }

    public Vector3 Place { get; private set; } = place;

    private readonly bool HasEnded => next < 0 || next >= nodes.Count;

    public readonly bool HasArrived => IsAtEnd(NearLord);

    /// <summary>He has struck the lord, and is gone.</summary>
    public readonly bool IsGone => IsAtEnd(AgentMonsterController.AtLord);

    /// <summary>Goes on for so long. At the lane's end he stands.</summary>
    public void GoOn(float seconds)
    {
        while (seconds > 0 && !HasEnded)
        {
            var pace = speed * (AgentMonsterController.JumpPace(jumps, nodes, next + (isBack ? 1 : 0)) ?? 1);
            var way = Vector3.Distance(Place, nodes[next]);
            if (way > pace * seconds)
            {
                Place = CalculateManager.Towards(Place, nodes[next], pace * seconds);
                return;
            }
            (Place, seconds) = (nodes[next], way > 0 ? seconds - way / pace : seconds);
            next = isBack ? next - 1 : isLoop && next == nodes.Count - 1 ? AgentMonsterController.MeetingOf(nodes) + 1 : next + 1;
        }
    }

    private readonly bool IsAtEnd(float near) => !isLoop && nodes.Count > 0 && Vector3.Distance(Place, nodes[^1]) <= near;
}
