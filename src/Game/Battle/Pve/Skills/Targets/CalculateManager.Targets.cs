using System.Diagnostics.CodeAnalysis;

namespace Sixways.Game.Battle;

/// <summary>The areas that lie in front of a caster.</summary>
public enum AreaShape { Rectangle = 2, Sector = 3 }

// Who stands in an area: the living, in the registry's order. What is asked every frame fills a list of the caller's.
public static partial class CalculateManager
{
    /// <summary>Keeps an agent exactly on a sector's edge inside it, whatever the rounding.</summary>
    private const float EdgeDegrees = 0.001f;

    public static bool HaveThisAgent([NotNullWhen(true)] Agents? agent) => agent is not null && !agent.IsDie();

    public static Agents? FindAgent(string? gpid) => BattleManager.Instance.agentManager.FindAgentById(gpid);

    /// <summary>The kind of agent that a skill of this side acts on.</summary>
    public static AgentType GetCampType(SkillCampType side) => IsOwnSide(side) ? AgentType.HERO : AgentType.MONSTER;

    public static string GetTagByAgentType(AgentType type) => type switch
    {
        AgentType.HERO => TagType.TAG_TYPE_HERO,
        AgentType.MONSTER => TagType.TAG_TYPE_MONSTER,
        AgentType.MIAN_HERO => TagType.TAG_TYPE_HOMELAND,
        _ => Layers.Default,
    };

    /// <summary>Every agent of the type itself, not its enemies.</summary>
    public static List<string> GetAllEnemyGpid(AgentType type) => [.. AgentsOf(type).Select(agent => agent.gpid)];

    public static List<string> GetAllEnemyGpid(Agents agent) => GetAllEnemyGpid(agent.agentType);

    public static List<string> GetAllEnemyGpid(string gpid) => FindAgent(gpid) is { } agent ? GetAllEnemyGpid(agent) : [];

    /// <summary>The agents in a circle, its edge included. A list given as <paramref name="into"/> is emptied and used.</summary>
    public static List<string> CalculateRoundessEnemy(
        AgentType type, Vector3 centre, float radius, List<string>? except = null, List<string>? into = null)
    {
        (into ??= []).Clear();
        var agents = AgentsOf(type);
        for (var i = 0; i < agents.Count; i++)
        {
            if (StandsLevel(agents[i], centre, out var place) && Vector3.Distance(place, centre) <= radius
                && except?.Contains(agents[i].gpid) != true)
            {
                into.Add(agents[i].gpid);
            }
        }
        return into;
    }

    /// <summary>The agents in a circle, without its edge.</summary>
    public static List<Agents> CalculateRoundessEnemyAgents(AgentType type, Vector3 centre, float radius) =>
        [.. AgentsOf(type).Where(agent => StandsLevel(agent, centre, out var place) && Vector3.Distance(place, centre) < radius)];

    /// <summary>The monsters in front of a place. The size is length and width, or radius and degrees.</summary>
    public static List<string> DoCollect(
        Vector3 forward, Vector3 position, Quaternion rotation, AreaShape shape, Vector2 size, Vector3 offset = default) => shape switch
        {
            AreaShape.Sector => SectorAreaEnemy(forward, position, rotation, size, offset),
            AreaShape.Rectangle => DoCollectByRect(forward, position, rotation, size, offset),
            _ => [],
        };

    public static List<string> SectorAreaEnemy(
        Vector3 forward, Vector3 position, Quaternion rotation, Vector2 size, Vector3 offset = default)
    {
        var centre = GetAttackPos(position, forward, rotation, offset);
        return MonstersWhere(centre, place =>
        {
            var way = place with { Y = centre.Y } - centre;
            var ahead = Vector3.Dot(forward, way);
            var degrees = float.RadiansToDegrees(MathF.Atan2(Vector3.Cross(forward, way).Length(), MathF.Abs(ahead)));
            return way.Length() <= size.X && ahead >= 0 && degrees <= size.Y / 2 + EdgeDegrees;
        });
    }

    public static List<string> DoCollectByRect(
        Vector3 forward, Vector3 position, Quaternion rotation, Vector2 size, Vector3 offset = default)
    {
        var centre = GetAttackPos(position, forward, rotation, offset);
        var aside = Vector3.Transform(Vector3.UnitX, rotation) * size.Y / 2;
        var along = Vector3.Transform(Vector3.UnitZ, rotation) * size.X;
        var (left, right) = (centre - aside, centre + aside);
        return MonstersWhere(centre, place => IsInRect(place, left + along, right + along, right, left));
    }

    private static List<string> MonstersWhere(Vector3 centre, Func<Vector3, bool> isInside) =>
        [.. AgentsOf(AgentType.MONSTER).Where(agent => StandsLevel(agent, centre, out var place) && isInside(place))
            .Select(agent => agent.gpid)];

    private static List<Agents> AgentsOf(AgentType type) => BattleManager.Instance.agentManager.GetAgentList(type);

    private static bool StandsLevel(Agents agent, Vector3 centre, out Vector3 place)
    {
        place = agent.Position;
        return !agent.IsDie() && MathF.Abs(place.Y - centre.Y) <= GlobalConfig.Instance.pveAttackRangeHeight;
    }
}
