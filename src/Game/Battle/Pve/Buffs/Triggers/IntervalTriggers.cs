namespace Sixways.Game.Battle;

/// <summary>A trigger that rests after each strike for as long as the skill's first buff lasts.</summary>
public abstract class IntervalTrigger : TriggerBase
{
    private float? restLeft;

    public sealed override void Tick(float deltaTime)
    {
        if (restLeft is null)
        {
            if (!IsDue(deltaTime))
                return;
            restLeft = HeroManager.Instance.GetBuffConfigById(skillEntity.BuffId.FirstOrDefault())?.Duration ?? 0;
            Strike();
        }
        else if ((restLeft -= deltaTime) <= 0)
        {
            restLeft = null;
            attackAgent.agentController?.SetUseSkillState(false, attackAgent.isWorldBoss ? "Skill_3" : "Walk");
        }
    }

    /// <summary>Counts on, and starts over when it answers true.</summary>
    protected abstract bool IsDue(float deltaTime);
}

/// <summary>Strikes every so many seconds.</summary>
public sealed class TriggerIntervalTime : IntervalTrigger
{
    private float waited;

    protected override bool IsDue(float deltaTime)
    {
        var isDue = (waited += deltaTime) >= Threshold;
        if (isDue)
            waited = 0;
        return isDue;
    }
}

/// <summary>Strikes when a monster has walked the row's first distance along its road, and again at the second.</summary>
public sealed class TriggerIntervalDistance : IntervalTrigger
{
    private const int MostStrikes = 2;

    private int strikes;

    protected override bool IsDue(float deltaTime)
    {
        var isDue = strikes < MostStrikes && attackAgent is AgentMonster monster && GetDistance(monster) >= ValueAt(1 + strikes);
        if (isDue)
            strikes++;
        return isDue;
    }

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
