namespace Sixways.Game.Battle;

/// <summary>
/// A monster calls the monster whose id is the buff's amount onto its own road, at every interval in which nothing holds it.
/// </summary>
public sealed class BuffCreatMonster : BuffBase
{
    private const float StepsAhead = 2, ThrowLength = 5;
    private const string ThrowingPoint = "hand";

    private float waited;

    public override void OnUpdate(float deltaTime)
    {
        if (!targetAgent.DebuffState() && (waited += deltaTime) >= buffEntity.HurtInterval)
        {
            waited -= buffEntity.HurtInterval;
            CreatMonster();
        }
        base.OnUpdate(deltaTime);
    }

    /// <summary>The place along its road at which those whom it calls begin, and the node after it.</summary>
    private static (Vector3 Place, int Node) AheadOf(AgentMonster caller)
    {
        var way = caller.isWorldBoss ? ThrowLength : StepsAhead;
        var (nodes, place, next) = (caller.pathNodes, caller.Position, Math.Max(1, caller.Controller.pathIndex));
        while (next < nodes.Count - 1 && Vector3.Distance(place, nodes[next]) is var stretch && stretch <= way)
            (way, place) = (way - stretch, nodes[next++]);
        return (CalculateManager.Towards(place, nodes[next], way), next);
    }

    private void CreatMonster()
    {
        if (targetAgent is not AgentMonster { pathNodes: { Count: > 1 } nodes } caller || caller.IsDie() || GameMgr.Instance is not { } game
            || MonsterManager.Instance.GetMonsterConfigById((int)buffEntity.HurtValue.ElementAtOrDefault(1)) is not { } row)
        {
            SetEnd();
            return;
        }
        var called = new AgentMonster(row, caller.pathId, PathType.Middle, hpRatio: 1, nodes);
        game.CreatObj(called);
        called.Transform.Rotation = caller.Transform.Rotation;
        var (place, node) = AheadOf(caller);
        called.Controller.SetPathIndex(node);
        if (caller.isWorldBoss)
            Throw(called, caller.HangPoint(ThrowingPoint).Transform.Position, place);
        else
            called.Transform.Position = place;
    }

    private static void Throw(Agents called, Vector3 from, Vector3 to)
    {
        called.Transform.Position = from;
        called.obj!.GetOrAdd<ObjectMove>().Init(from, to);
    }
}
