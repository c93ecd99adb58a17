namespace Sixways.Game.Battle;

/// <summary>A trigger that rests after each strike for as long as the skill's first buff lasts.</summary>
public abstract class IntervalTrigger : TriggerBase
{
    private float rest;
    private float? restLeft;

    public override void Init(Agents owner, SkillLevelEntity skill)
    {
        base.Init(owner, skill);
        rest = skill.BuffId.Select(HeroManager.Instance.GetBuffConfigById).OfType<BuffEntity>().FirstOrDefault()?.Duration ?? 0;
    }

    public sealed override void Tick(float deltaTime)
    {
        if (restLeft is null)
        {
            if (IsDue(deltaTime))
                Strike();
        }
        else if ((restLeft -= deltaTime) <= 0)
        {
            restLeft = null;
            attackAgent.agentController?.SetUseSkillState(false, attackAgent.isWorldBoss ? "Skill_3" : "Walk");
        }
    }

    public sealed override void Strike()
    {
        restLeft = rest;
        StartOver();
        base.Strike();
    }

    /// <summary>Counts on.</summary>
    protected abstract bool IsDue(float deltaTime);

    protected virtual void StartOver() { }
}

/// <summary>Strikes every so many seconds.</summary>
public sealed class TriggerIntervalTime : IntervalTrigger
{
    private float waited;

    protected override bool IsDue(float deltaTime) => (waited += deltaTime) >= Threshold;

    protected override void StartOver() => waited = 0;
}

/// <summary>Strikes when a monster has walked the row's first distance along its road, and again at the second.</summary>
public sealed class TriggerIntervalDistance : IntervalTrigger
{
    private const int MostStrikes = 2;

    protected override bool IsDue(float deltaTime) =>
        Strikes < MostStrikes && attackAgent is AgentMonster monster && GetDistance(monster) >= ValueAt(1 + Strikes);

    private static float GetDistance(AgentMonster monster)
    {
        var (nodes, next) = (monster.pathNodes, monster.Controller.pathIndex);
        if (next == 0)
            return 0;
        var way = -Vector3.Distance(monster.Position, nodes[next]);
        for (var i = 1; i <= next; i++)
            way += Vector3.Distance(nodes[i - 1], nodes[i]);
        return way;
    }
}
