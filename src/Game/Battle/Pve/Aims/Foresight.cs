using static Sixways.Rules.SkillDamageType;

namespace Sixways.Game.Battle;

/// <summary>What an aim at bare ground leads to.</summary>
public enum Outlook { Nobody, Perhaps, Somebody }

/// <summary>
/// Whom an aimed skill will strike, as far as one can tell while time stands. Nobody is denied whom it might strike at all: whoever is
/// held may go on at once, a slow one run, and the next wave come in.
/// </summary>
/// <param name="strikes">Whether a cast at the aimed point strikes a place.</param>
/// <param name="mayStrike">The same with all that happens beyond its mark.</param>
internal sealed class Foresight(SkillLevelEntity skill, Agents caster, Func<Vector3, bool> strikes, Func<Vector3, bool> mayStrike)
{
    /// <summary>How late a blow may fall, and how much sooner or later whoever is promised must be there, too.</summary>
    private const float Late = 0.3f, Sure = 0.15f;

    /// <summary>How closely it looks along a lane, in seconds of walking, and how far beside it.</summary>
    private const float Glance = 0.1f, Beside = 0.5f;

    /// <summary>Whoever runs into a barrier later than so many seconds before it falls is hardly held.</summary>
    private const float LeastHold = 1;

    /// <summary>Farther from everybody than anything that a skill reaches.</summary>
    private static readonly Vector3 BeyondTheField = Vector3.UnitX * 45;

    private static readonly Vector3[] Around =
        [default, Vector3.UnitX * Beside, Vector3.UnitX * -Beside, Vector3.UnitZ * Beside, Vector3.UnitZ * -Beside];

    private readonly Vector3 origin = caster.Position.OnGround();
    private readonly EffectEntity effect = ViewManager.Instance.GetEffectEntityById(skill.SkillEffect[0])!;
    private readonly float[] blows = BlowsOf(skill, caster);

    /// <summary>How often it strikes one who stays where it is cast. A barrier holds him at the first blow.</summary>
    public int BlowCount => skill.Kind == COWBLOCK ? 1 : blows.Length;

    private static BattleManager Battle => BattleManager.Instance;

    /// <summary>Some other skill sends strays elsewhere just now, or somebody is about to appear.</summary>
    private static bool IsUnclear => Battle.HasQueuedMonsters || Battle.ActionManager.Actions.Any(
        static action => action.skillData is { SendsBack: true } or { Kind: ROUNDNESS_VORTEX });

    /// <param name="windUp">The seconds until the release.</param>
    public Outlook Look(float windUp, Vector3 aimed)
    {
        var isPossible = IsUnclear;
        foreach (var agent in Battle.agentManager.agentMonsterList)
        {
            // The world boss gets up again.
            if (agent is not AgentMonster stray || (stray.IsDie() && !stray.isWorldBoss) || !MayMeet(stray, windUp, aimed))
                continue;
            if (stray.IsSteady && WillMeet(stray.Controller.WalkAhead(stray.moveSpeed), windUp, aimed))
                return Outlook.Somebody;
            isPossible = true;
        }
        return isPossible || IsAwaited(windUp, aimed) ? Outlook.Perhaps : Outlook.Nobody;
    }

    /// <summary>
    /// Where the blows of a cast at a stray will find him, if nothing changes his walk. Those that fall once he has reached the lord are
    /// left out.
    /// </summary>
    /// <param name="windUp">The seconds until the release.</param>
    public Vector3[] PlacesAtBlows(AgentMonster stray, float windUp)
    {
        var way = WayTo(stray.Position, stray.Position);
        var places = new List<Vector3>(BlowCount);
        for (var i = 0; i < BlowCount; i++)
        {
            if (PlaceIn(stray, windUp + blows[i] + way) is { } place)
                places.Add(place);
        }
        return [.. places];
    }

    /// <summary>Where he will be so many seconds from now; null with the lord. Who is held stays, as nobody knows for how long.</summary>
    public static Vector3? PlaceIn(AgentMonster stray, float seconds)
    {
        if (stray.isStopMove || stray.isActionMotionless || stray.UseStopSkill || stray.Controller.useSkillStopMove
            || stray.pathNodes.Count == 0)
            return stray.Position;
        var walk = stray.Controller.WalkAhead(stray.GetMoveSpeed(), stray.isReverse);
        walk.GoOn(seconds);
        return walk.IsGone ? null : walk.Place;
    }

    /// <summary>The seconds from the release to each blow, without the way to the place.</summary>
    private static float[] BlowsOf(SkillLevelEntity skill, Agents caster)
    {
        var effect = ViewManager.Instance.GetEffectEntityById(skill.SkillEffect[0])!;
        return skill.Kind switch
        {
            TRANSFER_GROUP or DIR_HERO_MOVE or LINE or LINE_HERO_MOVE => [0],
            COWBLOCK => [.. Pulse.Times(ActionCowBlockSkill.PassSeconds, effect.LifeTime - LeastHold)],
            ROUNDNESS_VORTEX => [.. skill.DamageCount.Select(ActionRoundnessVortexSkill.CaughtAt)],
            SLERP_BULLTE_ROUNDNESS => After(effect.MoveSpeed[0]),
            HERO_DROP_FIGHT => After(ActionHeroDropFightSkill.FallSeconds(caster, skill)),
            _ => After(0),
        };

        float[] After(float seconds) => [.. skill.DamageCount.DefaultIfEmpty().Select(hit => hit + seconds)];
    }

    /// <summary>The way of whoever a stray may call.</summary>
    private static LaneWalk CalledBy(AgentMonster stray)
    {
        var (place, next) = BuffCreatMonster.AheadOf(stray);
        return new(stray.pathNodes, stray.specialPaths, place, next, stray.CalledSpeed);
    }

    /// <summary>Whether one of those who are still to come might be struck.</summary>
    private bool IsAwaited(float windUp, Vector3 aimed)
    {
        foreach (var spawner in GameMgr.Instance!.Spawners)
        {
            foreach (var way in spawner.NextWays)
            {
                if (MayMeet(way, spawner.Wait, windUp, aimed))
                    return true;
            }
        }
        return false;
    }

    private bool MayMeet(AgentMonster stray, float windUp, Vector3 aimed) =>
        MayMeet(stray.Controller.WalkAhead(stray.TopSpeed), 0, windUp, aimed)
        || (stray.isReverse && MayMeet(stray.Controller.WalkAhead(stray.TopSpeed, isBack: true), 0, windUp, aimed))
        || (stray is { CalledSpeed: > 0, pathNodes.Count: > 1 } && MayMeet(CalledBy(stray), 0, windUp, aimed));

    /// <param name="setsOut">The seconds until he does.</param>
    private bool MayMeet(LaneWalk walk, float setsOut, float windUp, Vector3 aimed)
    {
        var last = windUp + LastBlowOn(BeyondTheField, aimed) + Late;
        for (var seconds = setsOut; seconds <= last; seconds += Glance)
        {
            if (IsNear(walk.Place) && seconds <= windUp + LastBlowOn(walk.Place, aimed) + Late)
                return true;
            walk.GoOn(Glance);
        }
        return false;
    }

    private bool IsNear(Vector3 place)
    {
        foreach (var aside in Around)
        {
            if (mayStrike(place + aside))
                return true;
        }
        return false;
    }

    /// <summary>Not at the edge of the mark, where a step decides.</summary>
    public bool IsWithin(Vector3 place)
    {
        foreach (var aside in Around)
        {
            if (!strikes(place + aside))
                return false;
        }
        return true;
    }

    /// <summary>Whether he will be struck, unless somebody stops him.</summary>
    private bool WillMeet(LaneWalk walk, float windUp, Vector3 aimed)
    {
        foreach (var blow in blows)
        {
            var met = walk;
            met.GoOn(windUp);
            met.GoOn(MathF.Max(0, blow + WayTo(met.Place, aimed) - Sure));
            if (!IsWithin(met.Place))
                continue;
            met.GoOn(2 * Sure);
            if (!met.HasArrived && IsWithin(met.Place))
                return true;
        }
        return false;
    }

    private float LastBlowOn(Vector3 place, Vector3 aimed) => skill.Kind switch
    {
        DIRECTION_DIFFUSE => ActionDirDiffuseSkill.SecondsTo(Vector3.Distance(place, aimed), skill),
        OBJECT_ROTATION or COWBLOCK => effect.LifeTime,
        _ => blows[^1] + WayTo(place, aimed),
    };

    /// <summary>How long the skill is on its way to a place.</summary>
    private float WayTo(Vector3 place, Vector3 aimed) => skill.Kind switch
    {
        PARABOLA_ROUNDNESS or MULTI_BULLET_ROUNDNESS => Vector3.Distance(origin, aimed.OnGround()) / effect.MoveSpeed[0],
        DIR_LINE_MOVE or DIR_LINE_MULTI_BULLET or DIR_HERO_MOVE => Vector3.Distance(origin, place.OnGround()) / effect.MoveSpeed[0],
        LINE or LINE_HERO_MOVE => (place.X - CrossingAction.LeftEdge) / effect.MoveSpeed[0],
        _ => 0,
    };
}
