/*
 * Runs the simple buffs whose only work is to add an amount at the start and take it off at the
 * end. BufferManager.GetBuff falls back on Of, which looks the type up in Figures and binds the
 * new buff to its row. Apply and TakeBack then call that row's Add and Undo with the same
 * initialValue. The rows are shared by all buffs, so whatever belongs to one buff is reached
 * through the delegate's first argument.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>The buffs that add their amount to one figure of the bearer while they last: a row for each type.</summary>
public sealed class BuffModifier : BuffBase
{
    private static readonly Dictionary<BuffType, Figure> Figures = new()
    {
        [BuffType.ChangeAngerSpeed] = new((buff, v) => buff.ChangeAngerSpeed(v)),
        [BuffType.MonsterDecDefense] = new((buff, v) => buff.BreakDefence(v)),
        [BuffType.AngerSkillDamageBonus] = new((buff, v) => buff.targetAgent.IncAngerSkillDamageBonusRatio(v), MayBeEndless: true),
        [BuffType.AddAttackRange] = new((buff, v) => buff.targetAgent.IncAttackRangeRatio(v), MayBeEndless: true),
        [BuffType.HpUnderAddDamageBonus] = new((buff, v) => buff.targetAgent.IncHpUnderDamageBonusRatio(v, share: buff.Value(0)), true)
        {
            // Needs its own Undo, because the giving call also takes a share that the taking call
            // does not.
            Undo = (buff, v) => buff.targetAgent.DecHpUnderDamageBonusRatio(v),
        },
        [BuffType.SameTargerHurtIncrease] = new((buff, v) => buff.targetAgent.IncHurtIncreaseRatio(v, buff.attackGpid), true)
        {
            Undo = (buff, v) => buff.targetAgent.DecHurtIncreaseRatio(v),
            IsFull = buff => buff.targetAgent.GetHurtIncreaseCoef() > buff.maxValue,
        },
    };

    private readonly Figure figure;
    /// <summary>
    /// The base calls TakeBack even when Apply added nothing, so this keeps a full figure from
    /// being lowered by an amount it never got.
    /// </summary>
    private bool hasAdded;

    private BuffModifier(Figure figure) => this.figure = figure;

    public static BuffModifier? Of(BuffType type) => Figures.TryGetValue(type, out var figure) ? new(figure) : null;

    public override void OnUpdate(float deltaTime)
    {
        // Only rows marked MayBeEndless treat 99 as endless; for the others it is a plain 99
        // seconds. The exact comparison works because an endless time is never counted down.
        if (!figure.MayBeEndless || curRemTime != Endless)
            base.OnUpdate(deltaTime);
    }

    protected override void Apply()
    {
        // IsFull is asked before adding and wants more than maxValue, so a figure exactly at its
        // limit still takes one more amount.
        hasAdded = figure.IsFull?.Invoke(this) != true;
        if (hasAdded)
            figure.Add(this, initialValue);
    }

    protected override void TakeBack()
    {
        if (hasAdded)
            figure.Undo(this, initialValue);
    }

    private void ChangeAngerSpeed(float by)
    {
        if (resultValueType == HurtValueType.REAL)
            targetAgent.IncAngerRecSpeed(by);
        else if (resultValueType == HurtValueType.PERCENT)
            targetAgent.IncAngerRecSpeedRatio(by);
    }

    /// <summary>Breaks the defence against the element of the skill that gave the buff.</summary>
    private void BreakDefence(float by)
    {
        // Without a skill, or on a bearer that is no monster, nothing changes. Undo comes through
        // here with a negative amount and finds the same element, since the skill is kept from
        // Init.
        if (skillLevelEntity?.AttackEffectType == AttackEffectType.Physical)
            (targetAgent as AgentMonster)?.DecPhysicalNeut(by);
        else if (skillLevelEntity?.AttackEffectType == AttackEffectType.Magic)
            (targetAgent as AgentMonster)?.DecMagicNeut(by);
    }

    private sealed record Figure(Action<BuffModifier, float> Add, bool MayBeEndless = false)
    {
        /// <summary>
        /// By default undoing is adding the opposite: 0.2 at the start becomes Add with -0.2 at the
        /// end.
        /// </summary>
        public Action<BuffModifier, float> Undo { get; init; } = (buff, v) => Add(buff, -v);

        /// <summary>Whether the figure is at its limit, so that the buff runs without adding.</summary>
        public Func<BuffModifier, bool>? IsFull { get; init; }
    }
}
