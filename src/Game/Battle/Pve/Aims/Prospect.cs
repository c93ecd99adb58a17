namespace Sixways.Game.Battle;

/// <summary>
/// What a click would do: whom the skill finds where, since whoever walks is somewhere else when it strikes, and what it is worth to strike
/// each. Reckoned at the press, as time stands.
/// </summary>
internal sealed class Prospect
{
    /// <summary>The boss counts more than any crowd, and whoever will soon have reached the lord as much as three others.</summary>
    private const float Boss = 1000, Urgent = 3;

    /// <summary>What it is worth that somebody falls, as a share of a whole skill that strikes him.</summary>
    private const float Falls = 0.5f;

    /// <summary>Nobody is worth nothing, as long as he can be struck.</summary>
    private const float Least = 0.01f;

    /// <summary>Where the blows find each, and what it is worth that one of them does.</summary>
    private readonly Dictionary<Agents, (Vector3[] Places, float Worth)> agents = [];

    /// <param name="windUp">The seconds until the release.</param>
    public Prospect(SkillLevelEntity skill, Agents caster, Foresight foresight, float windUp, IEnumerable<Agents> candidates)
    {
        var hurt = ActionBase.PlainHurt(caster, skill, skill.SkillPower) * Math.Max(1, skill.DamageCount.Count);
        foreach (var agent in candidates)
            agents[agent] = agent is AgentMonster stray
                ? (foresight.PlacesAtBlows(stray, windUp), WorthOf(stray, hurt, skill) / foresight.BlowCount)
                : ([agent.Position], 1);
    }

    /// <summary>Where the blows find him; nowhere if he has reached the lord by then.</summary>
    public Vector3[] PlacesOf(Agents agent) => agents.TryGetValue(agent, out var met) ? met.Places : [agent.Position];

    /// <summary>What it is worth to strike him wherever he goes.</summary>
    public float Of(Agents agent) => agents.TryGetValue(agent, out var met) ? met.Worth * met.Places.Length : 0;

    /// <summary>The same, as far as the blows of an area find him.</summary>
    public float Of(Agents agent, Func<Vector3, bool> strikes) =>
        agents.TryGetValue(agent, out var met) ? met.Worth * met.Places.Count(strikes) : 0;

    /// <summary>
    /// The share of the skill's strength that he can feel: little is left of some, and others are armoured. Whoever falls counts for more,
    /// as he is gone. Whoever is sent back also loses his way, a shielded boss above all.
    /// </summary>
    private static float WorthOf(AgentMonster stray, float hurt, SkillLevelEntity skill)
    {
        var matters = stray.IsBoss ? Boss : stray.Controller.IsAtTheDoor ? Urgent : 1;
        if (stray.Invincible)
            return Least;
        var way = skill.SendsBack ? stray.Controller.WayDone : 0;
        if (stray.isOpenShield)
            return Least + matters * way;
        if (hurt <= 0)
            return Least + matters;
        var (felt, left) = (1 - stray.NeutralisedOf(skill), stray.curHp / hurt);
        return Least + matters * (way + (left <= felt ? left + Falls : felt));
    }
}
