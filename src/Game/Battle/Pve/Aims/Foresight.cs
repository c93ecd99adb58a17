using static Sixways.Rules.SkillDamageType;

namespace Sixways.Game.Battle;

/// <summary>What an aim at bare ground leads to.</summary>
public enum Outlook { Nobody, Perhaps, Somebody }

/// <summary>When an aimed skill strikes and who will be there by then, as far as one can tell while time stands.</summary>
internal static class Foresight
{
    /// <summary>Who is promised must be there that much sooner and later, too; and for a denial nobody may come near.</summary>
    private const float Sure = 0.15f, Near = 0.4f;

    /// <summary>The seconds from the release to each blow on a place.</summary>
    public static IEnumerable<float> BlowsOn(Vector3 place, SkillLevelEntity skill, Agents caster, Vector3 aimed)
    {
        var effect = ViewManager.Instance.GetEffectEntityById(skill.SkillEffect[0])!;
        var speed = effect.MoveSpeed.FirstOrDefault();
        return skill.Kind switch
        {
            TRANSFER_GROUP => [0],
            COWBLOCK => Pulse.Times(ActionCowBlockSkill.PassSeconds, effect.LifeTime),
            ROUNDNESS_VORTEX => skill.DamageCount.Select(ActionRoundnessVortexSkill.CaughtAt),
            PARABOLA_ROUNDNESS or MULTI_BULLET_ROUNDNESS => After(FlightTo(aimed)),
            SLERP_BULLTE_ROUNDNESS => After(speed),
            DIR_LINE_MOVE or DIR_LINE_MULTI_BULLET => After(FlightTo(place)),
            DIR_HERO_MOVE => [FlightTo(place)],
            LINE or LINE_HERO_MOVE => [(place.X - CrossingAction.LeftEdge) / speed],
            HERO_DROP_FIGHT => After(ActionHeroDropFightSkill.FallSeconds(caster, skill)),
            _ => skill.DamageCount,
        };

        float FlightTo(Vector3 goal) => Vector3.Distance(caster.Position.OnGround(), goal.OnGround()) / speed;

        IEnumerable<float> After(float seconds) => skill.DamageCount.Select(hit => hit + seconds);
    }

    /// <summary>Whether a stray will be where it is struck, at that time. Of one who has been turned back, nobody knows.</summary>
    public static Outlook Meets(AgentMonsterController stray, float seconds, Func<Vector3, bool> isStruck)
    {
        if (stray.Monster.isReverse)
            return Outlook.Perhaps;
        var (early, late) = (IsThere(seconds - Sure), IsThere(seconds + Sure));
        return early && late ? Outlook.Somebody
            : early || late || IsThere(seconds - Near) || IsThere(seconds + Near) ? Outlook.Perhaps : Outlook.Nobody;

        bool IsThere(float after) => stray.PlaceIn(MathF.Max(0, after)) is { } place && isStruck(place);
    }
}
