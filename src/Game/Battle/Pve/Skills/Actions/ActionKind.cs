/*
 * Ties each kind of skill to a factory for its action and to the least data that its row must
 * hold. Of finds the entry, FindLack checks a row against it, and Create then builds the action.
 * The minimums guard list reads that have no check of their own, such as Radius and SweepRadius in
 * ActionBase, so an action that reads a further entry needs its number raised here.
 */
using static Sixways.Rules.SkillDamageType;

namespace Sixways.Game.Battle;

/// <summary>The class that carries out one kind of skill, and how many entries of a row's lists it reads.</summary>
/// <param name="Speeds">Entries of the moving effect's speeds, of which the first must be above 0.</param>
/// <param name="Mover">Which of the skill's effects is the moving one.</param>
internal sealed record ActionKind(
    Func<ActionBase> Create, bool NeedsTarget = false, int Effects = 1, int Ranges = 0, int Speeds = 0, int Mover = 0)
{
    /// <summary>
    /// One table serves the whole program, but each call of Create builds a new action, because an
    /// action keeps the clock, hits and effects of a single use. Numbers left out fall back to one
    /// effect and no ranges or speeds. Mover must stay below Effects, or FindLack could index past
    /// the row's effects.
    /// </summary>
    private static readonly Dictionary<SkillDamageType, ActionKind> Kinds = new()
    {
        [NORMAL] = new(() => new ActionNormalSkill(), NeedsTarget: true),
        [ALONE] = new(() => new ActionAloneSkill(), NeedsTarget: true, Speeds: 1),
        [ALONE_MULTI_BULLET] = new(() => new ActionAloneMultiBulletSkill(), NeedsTarget: true, Speeds: 1),
        [ALONE_MULTI_BULLET_AIM] = new(() => new ActionAloneMultiBulletSkill(), NeedsTarget: true, Speeds: 1),
        [ALONE_TARGET_POINT] = new(() => new ActionAloneTargetPointSkill(), NeedsTarget: true),
        [REMOTE_MELEE] = new(() => new ActionRemoteMeleeSkill(), NeedsTarget: true),
        [TRANSFER_ALONE] = new(() => new ActionTransferAloneSkill(), NeedsTarget: true),

        [ALONE_PARABOLA] = new(() => new ActionAloneParabolaSkill(), NeedsTarget: true, Speeds: 3),
        [DAISY_SKIP] = new(() => new ActionDaisySkipSkill(), NeedsTarget: true, Speeds: 3),
        [ALONE_LINERENDER] = new(() => new ActionAloneLineRenderSkill(), NeedsTarget: true),

        [LINE] = new(() => new ActionLineSkill(), Ranges: 2, Speeds: 1),
        [DIRLINE] = new(() => new ActionDirLineSkill(), Ranges: 2),
        [COWBLOCK] = new(() => new ActionCowBlockSkill(), Ranges: 2),
        [SECTOR] = new(() => new ActionSectorSkill(), Ranges: 2),
        [DIR_LINE_MOVE] = new(() => new ActionDirLineMoveSkill(), Ranges: 2, Speeds: 1),
        [DIR_LINE_MULTI_BULLET] = new(() => new ActionDirLineMultiBulletSkill(), Ranges: 2, Speeds: 1),
        [DIRECTION_DIFFUSE] = new(() => new ActionDirDiffuseSkill(), Effects: 2, Ranges: 2, Speeds: 1, Mover: 1),

        [DIR_HERO_MOVE] = new(() => new ActionDirHeroMoveSkill(), Ranges: 2, Speeds: 1),
        [LINE_HERO_MOVE] = new(() => new ActionLineHeroMoveSkill(), Ranges: 2, Speeds: 1),
        [HERO_ONRUSH] = new(() => new ActionHeroOnrushSkill(), NeedsTarget: true, Speeds: 1),
        [HERO_DROP_FIGHT] = new(() => new ActionHeroDropFightSkill(), Ranges: 1),
        [FULLSCREEN] = new(() => new ActionFullScreenSkill()),
        [OBJECT_ROTATION] = new(() => new ActionObjectRotationSkill(), Speeds: 2),

        [PARABOLA_ROUNDNESS] = new(() => new ActionRoundnessSkill(), Ranges: 1, Speeds: 3),
        [SLERP_BULLTE_ROUNDNESS] = new(() => new ActionRoundnessSlerpBulletSkill(), Effects: 2, Ranges: 1, Speeds: 1),
        [MULTI_BULLET_ROUNDNESS] = new(() => new ActionRoundnessMulitBulletSkill(), Ranges: 1, Speeds: 1),
        [ROUNDNESS_LINERENDER] = new(() => new ActionRoundnessLineRenderSkill(), Effects: 2, Ranges: 1),
        [TARGET_POINT_ROUNDNESS] = new(() => new ActionRoundnessTargetPointSkill(), Ranges: 1),
        [ROUNDNESS_VORTEX] = new(() => new ActionRoundnessVortexSkill(), Ranges: 1),
        [SELFROUNDNESS] = new(() => new ActionSelfRoundnessSkill(), Ranges: 1),
        [TRANSFER_GROUP] = new(() => new ActionTransferGroupSkill(), Effects: 2, Ranges: 1),
        [SELEF_GAIN] = new(() => new ActionSelfGainSkill()),
    };

    /// <summary>
    /// Null for a kind that has no entry in the table.
    /// </summary>
    public static ActionKind? Of(SkillDamageType kind) => Kinds.GetValueOrDefault(kind);

    /// <summary>What the row is short of for this kind; null when it can be cast.</summary>
    public string? FindLack(SkillLevelEntity skill)
    {
        // Every listed effect must be known, even those beyond the required number. A
        // DIRECTION_DIFFUSE row with one effect fails here, as 1 < 2, before Mover 1 is used as an
        // index below.
        if (skill.SkillEffect.Count < Effects || skill.SkillEffect.Any(id => ViewManager.Instance.GetEffectEntityById(id) is null))
            return "an effect";
        if (skill.DamageRange.Count < Ranges)
            return "the size of its area";
        // Relies on the first check: the index exists and the effect is known.
        var speeds = ViewManager.Instance.GetEffectEntityById(skill.SkillEffect[Mover])!.MoveSpeed;
        // The count is tested before the first speed is read, so an empty list is safe to ask
        // about. Only the first must be above 0: for OBJECT_ROTATION, speeds of 5 and 0 pass,
        // while 0 and 5 do not.
        return Speeds > 0 && (speeds.Count < Speeds || speeds[0] <= 0) ? "a speed" : null;
    }
}
