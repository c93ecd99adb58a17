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

    /// <summary>The node after a place that lies some way past node <paramref name="from"/>.</summary>
    private static int NodeBeyond(List<Vector3> nodes, int from, float way)
    {
        while (from < nodes.Count - 1 && way > 0)
            way -= Vector3.Distance(nodes[from], nodes[++from]);
        return from;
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
        var next = Math.Max(1, caller.Controller.pathIndex);
        if (caller.isWorldBoss)
        {
            Throw(called, caller);
            called.Controller.SetPathIndex(NodeBeyond(nodes, next, Vector3.Distance(caller.Position, nodes[next]) + ThrowLength));
            return;
        }
        called.Transform.Position = caller.Position + caller.Transform.Forward * StepsAhead;
        var walked = Vector3.Distance(caller.Position, nodes[next - 1]);
        var isShortOfNode = walked + StepsAhead < Vector3.Distance(nodes[next - 1], nodes[next]);
        called.Controller.SetPathIndex(isShortOfNode ? next : next + 1);
    }

    private static void Throw(Agents called, Agents caller)
    {
        var start = called.Transform.Position = (caller.obj!.Find(ThrowingPoint) ?? caller.obj).Transform.Position;
        called.obj!.Get<ObjectMove>()?.Destroy();
        called.obj.Add<ObjectMove>().Init(start, (caller.Position + caller.Transform.Forward * ThrowLength) with { Y = start.Y });
    }
}
