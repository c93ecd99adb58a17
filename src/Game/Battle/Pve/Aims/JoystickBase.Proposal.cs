namespace Sixways.Game.Battle;

// Where a click would cast: the aim that the game proposes until the player drags.
public abstract partial class JoystickBase
{
    private Agents? suggested;

    /// <summary>What each stray is to a click, and where it will find him. Null once the hand alone aims, and in the tutorial.</summary>
    private Prospect? prospect;

    /// <summary>What was left of the wind-up when it was reckoned.</summary>
    private float proposedFor;

    /// <summary>The way of the suggested one until the release: the cast follows him by itself.</summary>
    private Vector3 walk;

    /// <summary>Aims by itself until the player drags. The tutorial teaches the drag, so it suggests nothing.</summary>
    private void Propose()
    {
        proposedFor = WindUpLeft;
        prospect = guideStep is null ? LookAhead() : null;
        (suggested, var place) = guideStep is null ? Suggest(Candidates) : default;
        isLate = suggested is null && IsReached();
        Select(suggested is null ? Origin + attackAgent.Transform.Forward : place, suggested);
        walk = prospect is not null && IsPulled && !NeedsTarget && suggested is AgentMonster stray
            && Foresight.PlaceIn(stray, proposedFor) is { } then
            ? (then - stray.Position).OnGround()
            : default;
    }

    private Prospect LookAhead() => new(skillData, attackAgent, foresight, WindUpLeft, Candidates);

    /// <summary>Whether somebody would be struck if nobody moved.</summary>
    private bool IsReached()
    {
        var led = prospect;
        prospect = null;
        var isReached = Suggest(Candidates).Agent is not null;
        prospect = led;
        return isReached;
    }

    /// <summary>
    /// Whom to aim at, and where, so that the skill does most, or at least strikes the most. Of equals it is the one who matters most.
    /// </summary>
    private (Agents? Agent, Vector3 Place) Suggest(IEnumerable<Agents> among)
    {
        var (best, at, most) = ((Agents?)null, Vector3.Zero, 0f);
        foreach (var agent in among.OrderBy(Urgency))
        {
            var place = MiddleOf(agent);
            Select(place, agent);
            if (selectAgents.Count > 0 && Gain() is var gain && gain > most)
                (best, at, most) = (agent, place, gain);
        }
        return (best, at);

        static float Urgency(Agents agent) =>
            agent.agentController is AgentMonsterController stray ? stray.GetDistanceForTarget() : -agent.GetAttack();
    }

    /// <summary>What a cast at <see cref="targetPoint"/> is worth.</summary>
    private float Gain() => prospect is null ? selectAgents.Count
        : Target is { } target ? prospect.Of(target)
        : Candidates.Sum(agent => prospect.Of(agent, Strikes));

    /// <summary>Where most of the skill's blows find him.</summary>
    private Vector3 MiddleOf(Agents agent) => PlacesOf(agent) is { Length: > 0 } places ? places[places.Length / 2] : agent.Position;

    /// <summary>A click finds somebody where he will be; the more the aim is the hand's, the nearer to where he is seen.</summary>
    private Vector3[] PlacesOf(Agents agent) =>
        prospect is null ? [agent.Position]
        : pulled == 0 || !IsPulled ? prospect.PlacesOf(agent)
        : [.. prospect.PlacesOf(agent).Select(place => Vector3.Lerp(place, agent.Position, pulled))];
}
