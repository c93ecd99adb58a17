/*
 * Chooses the aiming control by the skill's kind and adds it to the holder. The caller still has
 * to call Init on it, and a null result leaves the caster unable to aim.
 */
using static Sixways.Rules.SkillDamageType;

namespace Sixways.Game.Battle;

public static partial class CalculateManager
{
    /// <summary>Adds the control that aims this skill; null for one that has none, or whose row is too incomplete to be cast.</summary>
    public static JoystickBase? CrearJoystick(SceneObject holder, SkillLevelEntity skill)
    {
        // A kind that ActionKind does not know passes this check and is left to the switch. An
        // incomplete row is logged and gets no control, so it never reaches a cast by aiming.
        if (ActionKind.Of(skill.Kind)?.FindLack(skill) is { } lack)
        {
            Log.Error($"Level {skill.Level} of skill {skill.SkillId} cannot be aimed: it lacks {lack}.");
            return null;
        }
        // The order matters: the guarded first arm ignores the value, so a kind that aims at one
        // target gets JoystickAlone even if a later arm names it.
        return skill.Kind switch
        {
            _ when AimsAtOne(skill.Kind) => holder.Add<JoystickAlone>(),
            PARABOLA_ROUNDNESS or TARGET_POINT_ROUNDNESS or ROUNDNESS_LINERENDER or SLERP_BULLTE_ROUNDNESS or TRANSFER_GROUP
                or DIRECTION_DIFFUSE or ROUNDNESS_VORTEX or MULTI_BULLET_ROUNDNESS or HERO_DROP_FIGHT => holder.Add<JoystickRoundness>(),
            SELFROUNDNESS or SELEF_GAIN => holder.Add<JoystickSelfRoundness>(),
            LINE or LINE_HERO_MOVE => holder.Add<JoystickLine>(),
            DIRLINE or COWBLOCK or DIR_LINE_MOVE or DIR_LINE_MULTI_BULLET or DIR_HERO_MOVE => holder.Add<JoystickDirLine>(),
            SECTOR => holder.Add<JoystickSector>(),
            FULLSCREEN or OBJECT_ROTATION => holder.Add<JoystickFullScreen>(),
            _ => null,
        };
    }
}
