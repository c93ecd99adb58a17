/*
 * Lets a monster's figure walk a road once, without fighting. Create builds the figure, sets it on
 * the first point and hands it the road; from then on OnFrame moves it from point to point and
 * destroys it at the last. The road needs at least two points, because Create faces the figure
 * towards the second.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>A stray that only walks, and leaves at the end of its road.</summary>
public sealed class MapAI_Monster : Component
{
    private const float TurnRate = 5;

    private IReadOnlyList<Vector3> nodes = [];
    private IReadOnlyList<JumpPoints> jumps = [];
    private float speed;
    /// <summary>
    /// Starts at 1 because Create already places the figure on point 0.
    /// </summary>
    private int next = 1;
    private string gait = "";

    public static void Create(SceneObject parent, MonsterEntity row, IReadOnlyList<Vector3> nodes, IReadOnlyList<JumpPoints> jumps)
    {
        // A monster without a model row or a loadable model is skipped silently.
        if (ViewManager.Instance.GetModelConfigById(row.ModelId) is not { } model
            || PveResources.Load(model.ModelPath)?.Create(parent) is not { } figure)
            return;
        var walker = figure.Add<MapAI_Monster>();
        (walker.nodes, walker.jumps, walker.speed) = (nodes, jumps, row.MoveSpeed);
        walker.Transform.LocalPosition = nodes[0];
        walker.Transform.LocalScale = new(model.ModelScale * Agents.StatureOf(model, AgentType.MONSTER));
        walker.Transform.LocalRotation = Angles.Facing(nodes[1] - nodes[0]);
    }

    protected override void OnFrame()
    {
        var (at, target) = (Transform.LocalPosition, nodes[next]);
        // Counts up only on exact arrival, so it relies on Towards ending precisely on the point.
        // With three points next runs 1, 2, and reaching 3 ends the walk.
        if (at == target && ++next == nodes.Count)
        {
            Object.Destroy();
            return;
        }
        // Null outside a jump; otherwise a factor on the walking speed.
        var pace = AgentMonsterController.JumpPace(jumps, nodes, next);
        Play(pace is null ? "Walk" : "Jump");
        Transform.LocalPosition = CalculateManager.Towards(at, nodes[next], speed * (pace ?? 1) * Clock.Step);
        // A way without ground distance has no direction to face, so the old rotation stays. The
        // cap at 1 keeps frames longer than 0.2 seconds from turning past the goal.
        if ((nodes[next] - at).OnGround() is var way && way != Vector3.Zero)
            Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, Angles.Facing(way), MathF.Min(1, TurnRate * Clock.Step));
    }

    private void Play(string clip)
    {
        // Starts a clip only when it differs from the running one, not in every frame.
        if (gait != clip)
            Object.Below<Animator>()?.Play(gait = clip);
    }
}
