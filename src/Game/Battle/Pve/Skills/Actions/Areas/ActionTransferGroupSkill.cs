namespace Sixways.Game.Battle;

/// <summary>
/// Buffs those in a circle at once and strikes them later, wherever they are, which sends them back to the start of their road.
/// </summary>
public sealed class ActionTransferGroupSkill : TimedAction
{
    private readonly HashSet<Vector3> birthPosList = [];
    private List<string> group = [];

    protected override void Begin()
    {
        object0.Transform.Position = CastPoint;
        SetHurtTime();
        skillLifeTime = EffectRow(1)!.LifeTime;
        group = Circle(CastPoint);
        foreach (var gpid in group)
        {
            if (CalculateManager.FindAgent(gpid) is AgentMonster { pathNodes: [_, var start, ..] })
                birthPosList.Add(start);
        }
        SetBuff(group);
    }

    protected override void Fire()
    {
        foreach (var start in birthPosList)
            Take(EffectRow(1), start);
        birthPosList.Clear();
        FireEvent(group);
    }
}
