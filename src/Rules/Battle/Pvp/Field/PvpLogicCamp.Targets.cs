using System.Numerics;

namespace Sixways.Rules;

// Whom a cast meets.
public sealed partial class PvpLogicCamp
{
    /// <summary>Half the sine of a quarter turn, as single precision has it.</summary>
    private const float QuarterTurn = 0.70710677f;
    private const float NoLength = 0.00001f;

    /// <summary>A lord is among them only where the fall of one decides, or when the cast is aimed at him alone.</summary>
    private List<PvpPlayerBase> GetSkillEnemyTargets(SkillLevelEntity skill, PvpPlayerBase target, PvpPlayerBase caster)
    {
        var size = skill.DamageRange.Count > 0 ? skill.DamageRange[0] : 0;
        return skill.Kind switch
        {
            SkillDamageType.PARABOLA_ROUNDNESS or SkillDamageType.TARGET_POINT_ROUNDNESS => Within(size, target.CurPos),
            SkillDamageType.SELFROUNDNESS => Within(size, caster.CurPos),
            SkillDamageType.FULLSCREEN => Living(),
            SkillDamageType.DIRLINE or SkillDamageType.DIR_LINE_MOVE when skill.DamageRange.Count < 2 => [],
            SkillDamageType.DIRLINE or SkillDamageType.DIR_LINE_MOVE =>
                InRectangle(caster.CurPos, target.CurPos, width: skill.DamageRange[1], length: size),
            SkillDamageType.RANGE_TARGET => battle.Draw(Within(skill.AttackRange, caster.CurPos), skill.TargetCount),
            _ => [target],
        };
    }

    private List<PvpPlayerBase> Living()
    {
        var living = new List<PvpPlayerBase>();
        foreach (var enemy in Enemy.units)
        {
            if (!enemy.IsDead() && (EndsWithALord || enemy is not PvpLogicLord))
                living.Add(enemy);
        }
        return living;
    }

    private List<PvpPlayerBase> Within(float reach, Vector3 middle)
    {
        var targets = Living();
        targets.RemoveAll(enemy => PvpMath.Distance(enemy.CurPos, middle) > reach);
        return targets;
    }

    /// <summary>The rectangle begins at the caster and reaches towards the target, perhaps not as far. Height does not count.</summary>
    private List<PvpPlayerBase> InRectangle(Vector3 from, Vector3 to, float width, float length)
    {
        var aim = to - from;
        var distance = PvpMath.Distance(to, from);
        aim = distance > NoLength ? aim / distance : Vector3.Zero;
        var (side, ahead) = (TurnedRight(aim) * (width * 0.5f), aim * length);
        var (a, b, c, d) = (from - side + ahead, from + side + ahead, from + side, from - side);
        var targets = Living();
        targets.RemoveAll(enemy => !IsInside(enemy.CurPos));
        return targets;

        bool IsInside(Vector3 point) => Edge(a, b, point) * Edge(c, d, point) >= 0 && Edge(b, c, point) * Edge(d, a, point) >= 0;
    }

    private static float Edge(Vector3 from, Vector3 to, Vector3 point) =>
        (point.Z - from.Z) * (to.X - from.X) - (point.X - from.X) * (to.Z - from.Z);

    /// <summary>A quarter turn about the vertical, with the rounding of a turn by quaternion.</summary>
    private static Vector3 TurnedRight(Vector3 aim)
    {
        const float crossed = QuarterTurn * (QuarterTurn * 2), kept = 1 - crossed;
        return new(kept * aim.X + crossed * aim.Z, aim.Y, kept * aim.Z - crossed * aim.X);
    }
}
