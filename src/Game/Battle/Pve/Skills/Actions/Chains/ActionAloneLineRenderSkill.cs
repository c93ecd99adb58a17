namespace Sixways.Game.Battle;

/// <summary>A beam from the attacker through a chain of monsters, all of which are struck at the hit times.</summary>
public sealed class ActionAloneLineRenderSkill : TimedAction
{
    private readonly List<Agents> chain = [];
    private Vector3[] points = [];

    protected override bool IsOver => !Target.ActiveSelf || base.IsOver;

    protected override void Begin()
    {
        SetHurtTime(pace: Haste);
        skillLifeTime = MainEffect.LifeTime / Haste;
        StartAt(Muzzle);
        CalculateManager.ChangeEffectPlaySpeed(object0, Haste);
        chain.Add(Target);
        for (var link = 1; link < skillData.TargetCount && skillData.AppendAttack.Count > 0; link++)
            AddLink();
        points = new Vector3[chain.Count + 1];
        points[0] = object0.Transform.Position;
        Follow();
        DrawLine(points);
    }

    protected override void Advance(float deltaTime)
    {
        Follow();
        base.Advance(deltaTime);
    }

    /// <summary>Those around the first target share the buffs, but not the damage.</summary>
    protected override void Fire()
    {
        List<string> struck = [.. chain.Select(agent => agent.gpid)];
        SetBuff([.. struck.Union(SetAppendEnemyList(Target) ?? [])]);
        FireEvent(struck);
    }

    /// <summary>There are as many draws as monsters near the chain's end, so a link may stay out.</summary>
    private void AddLink()
    {
        var near = CalculateManager.CalculateRoundessEnemyAgents(AgentType.MONSTER, chain[^1].Position, skillData.AppendAttack[0]);
        if (near.Select(_ => near[Chance.Int(0, near.Count)]).FirstOrDefault(drawn => !chain.Contains(drawn)) is { } link)
            chain.Add(link);
    }

    /// <summary>A fallen link keeps its last point: its model goes back to the pool and may soon be another monster.</summary>
    private void Follow()
    {
        for (var i = 0; i < chain.Count; i++)
        {
            if (points[i + 1] == default || (!chain[i].IsDie() && chain[i].ActiveSelf))
                points[i + 1] = chain[i].Middle;
        }
    }
}
