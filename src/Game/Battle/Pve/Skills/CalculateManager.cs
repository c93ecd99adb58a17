using static Sixways.Rules.SkillDamageType;

namespace Sixways.Game.Battle;

/// <summary>What the battle asks about kinds of skills, their targets and their effects. It keeps no state.</summary>
public static partial class CalculateManager
{
    private const int FewTargets = 6, LastHeardTarget = 9;

    /// <summary>A new action of the row's kind; null for a kind that is not cast on the road.</summary>
    public static ActionBase? CreatActionObj(SkillLevelEntity skill) => ActionKind.Of(skill.Kind)?.Create();

    /// <summary>Whether the action begins only at the release, rather than with the attacker's swing.</summary>
    public static bool NeedWaitTime(SkillDamageType kind) => kind
        is ALONE or PARABOLA_ROUNDNESS or TARGET_POINT_ROUNDNESS or DIR_LINE_MOVE or ALONE_MULTI_BULLET or ROUNDNESS_LINERENDER
        or ALONE_PARABOLA or ALONE_LINERENDER or REMOTE_MELEE or ALONE_MULTI_BULLET_AIM or DIR_HERO_MOVE or DAISY_SKIP or HERO_ONRUSH
        or MULTI_BULLET_ROUNDNESS or HERO_DROP_FIGHT;

    /// <summary>Whether a hero with these two rage skills needs a line to its target while it aims.</summary>
    public static bool CanDrawLine(SkillDamageType small, SkillDamageType big) => AimsAtOne(small) || AimsAtOne(big);

    /// <summary>Whether a cast needs somebody to strike.</summary>
    public static bool AimsAtOne(SkillDamageType kind) => kind
        is ALONE or ALONE_TARGET_POINT or ALONE_MULTI_BULLET or ALONE_PARABOLA or ALONE_LINERENDER or REMOTE_MELEE
        or ALONE_MULTI_BULLET_AIM or TRANSFER_ALONE or DAISY_SKIP or HERO_ONRUSH;

    public static bool IsScopeSkill(SkillDamageType kind) => !AimsAtOne(kind) && kind
        is (>= PARABOLA_ROUNDNESS and <= OBJECT_ROTATION and not (SELEF_GAIN or RANGE_TARGET)) or (>= COWBLOCK and <= HERO_DROP_FIGHT);

    public static bool IsNeedCalculateOverlayCount(BuffOverlayType rule) =>
        rule is BuffOverlayType.TIME_PART or BuffOverlayType.TIME_OVERLAY or BuffOverlayType.TIME_LONGER;

    public static string GetTagByCampType(SkillCampType side) => GetTagByAgentType(GetCampType(side));

    /// <summary>Of many agents struck at once only every second shows the blow, and no more than five are heard.</summary>
    public static bool IsPlaySoundAnfCreateEffect((int Count, int Index)? struck, bool isSound) =>
        struck is var (count, index) && (count < FewTargets || (index % 2 == 1 && !(isSound && index > LastHeardTarget)));

    private static bool IsOwnSide(SkillCampType side) => side is SkillCampType.OUR or SkillCampType.SELF;
}
