namespace Sixways.Game.Battle;

/// <summary>
/// One buff on one agent. What <see cref="Apply"/> does is undone by <see cref="TakeBack"/> exactly once, however the buff ends, and
/// never when it was not applied.
/// </summary>
public abstract class BuffBase
{
    /// <summary>The duration that never runs out, for the kinds that honour it.</summary>
    protected const float Endless = 99;

    private bool isApplied;

    public BuffEntity buffEntity { get; private set; } = null!;

    public float curRemTime { get; internal set; }

    /// <summary>The amount: the row's second value.</summary>
    public float initialValue => Value(1);

    /// <summary>How many later buffs of its kind it has swallowed.</summary>
    public int tickCount { get; private set; }

    public bool IsEnd { get; private set; }

    /// <summary>Ended by a newer buff of its kind.</summary>
    public bool IsOverlay { get; private set; }

    protected static BufferManager Buffs => BattleManager.Instance.bufferManager;

    /// <summary>Null for the buffs of talents and cards.</summary>
    protected SkillLevelEntity? skillLevelEntity { get; private set; }

    protected Agents targetAgent { get; private set; } = null!;

    /// <summary>The bearer's gpid when it got the buff; a hero gets a new one each time it is placed.</summary>
    protected string targetGpid { get; private set; } = "";

    protected string attackGpid { get; private set; } = "";

    /// <summary>Null once the giver has left the field.</summary>
    protected Agents? Giver => CalculateManager.FindAgent(attackGpid);

    protected HurtValueType resultValueType => (HurtValueType)Value(0);

    /// <summary>0 for no limit.</summary>
    protected float maxValue => Value(2);

    /// <summary>Whether the row's effect hangs on the bearer meanwhile.</summary>
    protected virtual bool WearsEffect => true;

    public virtual void Init(Agents bearer, string giverGpid, BuffEntity row, SkillLevelEntity? skill)
    {
        (targetAgent, targetGpid, attackGpid) = (bearer, bearer.gpid, giverGpid);
        (buffEntity, skillLevelEntity, curRemTime) = (row, skill, row.Duration);
    }

    /// <summary>Starts the buff.</summary>
    public void Tick()
    {
        if (targetAgent.IsDie() || !CanStart())
        {
            SetEnd();
            return;
        }
        if (WearsEffect)
            targetAgent.CreatBuffEffect(buffEntity.BuffEffect, buffEntity.Kind);
        isApplied = true;
        Apply();
    }

    public virtual void OnUpdate(float deltaTime)
    {
        if ((curRemTime -= deltaTime) <= 0)
            SetEnd();
    }

    public void SetEnd()
    {
        if (Stop())
            targetAgent.RemoveBuffEffect(buffEntity.Kind);
    }

    /// <summary>Gives way to a newer buff, which takes over the effect if it looks the same.</summary>
    public void SetOverlay(BuffBase successor)
    {
        IsOverlay = true;
        if (Stop() && successor.buffEntity.BuffEffect != buffEntity.BuffEffect)
            targetAgent.RemoveBuffEffect(buffEntity.Kind);
    }

    /// <summary>Ends the buff when the battle is taken down: it lets go of what it holds, and leaves the bearer as it is.</summary>
    public void Drop()
    {
        IsEnd = true;
        Release();
    }

    /// <summary>What the buff does when its bearer calls on it.</summary>
    public virtual void SetBuffFire() { }

    public void CalculateCount() => tickCount++;

    protected virtual bool CanStart() => true;

    protected virtual void Apply() { }

    protected virtual void TakeBack() { }

    /// <summary>Gives back objects and removes listeners. It may be called when there are none.</summary>
    protected virtual void Release() { }

    protected float Value(int index) => index < buffEntity.HurtValue.Count ? (float)buffEntity.HurtValue[index] : 0;

    /// <summary>
    /// The amount as it stands, or as a share of <paramref name="basis"/> whose limit is in units of <paramref name="capUnit"/>.
    /// </summary>
    protected float GetRealValue(float basis, float capUnit = 0)
    {
        var (amount, cap) = resultValueType switch
        {
            HurtValueType.REAL => (initialValue, maxValue),
            HurtValueType.PERCENT => (initialValue * basis, capUnit == 0 ? maxValue : maxValue * capUnit),
            _ => (0, 0),
        };
        return maxValue == 0 ? amount : MathF.Min(amount, cap);
    }

    protected void Send(float amount, string? toGpid = null) =>
        new BuffResult(buffEntity.Kind, attackGpid) { Value = amount }.Fire(toGpid ?? targetGpid);

    protected void Send(bool isOn) => new BuffResult(buffEntity.Kind, attackGpid) { On = isOn }.Fire(targetGpid);

    /// <summary>Whether a further buff of this type runs on the bearer, once this one has ended.</summary>
    protected bool HasSuccessor() => Buffs.HaveSameTypeBuff(targetGpid, buffEntity.Kind);

    private bool Stop()
    {
        if (IsEnd)
            return false;
        Drop();
        if (isApplied)
            TakeBack();
        return true;
    }
}
