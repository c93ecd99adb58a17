/*
 * Settles a cast within the call that makes it: CreatAmmoObj builds an AttackHit and fires it, so
 * nothing is left for OnUpdate to move on. Buff queries answer as if nobody had a buff, and
 * GetTrigger gives null for every condition, so callers must cope with both.
 */
namespace Sixways.Game.Battle;

// The members of the skills that the agents call. This file goes when the skills come.
public sealed class ActionManager
{
    public void OnUpdate(float deltaTime) { }

    public void Clear() { }

    public void CreatAmmoObj(SkillLevelEntity skill, Agents caster, Agents? target) => CreatAmmoObj(skill, caster.Position, caster, null, target);

    /// <summary>
    /// With attack 200, SkillPower 150 and BaseHurtValue 30 the blow is 200 * 150 / 100 + 30 = 330.
    /// Position and rotation do not affect it.
    /// </summary>
    public void CreatAmmoObj(SkillLevelEntity skill, Vector3 position, Agents caster, Transform? rotation, Agents? target) =>
        new AttackHit([target?.gpid ?? ""], caster.GetAttack() * skill.SkillPower / 100 + skill.BaseHurtValue, skill, caster.gpid).Fire();
}

public sealed class BufferManager
{
    public void OnUpdate(float deltaTime) { }

    public void Clear() { }

    public void AddBuff(string gpid, string attackGpid, int buffId, SkillLevelEntity? skill) { }

    public Buffer? GetBuffer(string gpid) => null;

    public bool HaveSameTypeBuff(string gpid, BuffType type) => false;

    public void SendBuff(string gpid, BuffType type) { }
}

public sealed class Buffer
{
    public void SetEnd() { }
}

public sealed class TalentManager
{
    public void Init() { }

    public void Clear() { }
}

public abstract class TriggerBase
{
    /// <summary>
    /// Null until Init has run, despite its type, so Init must come before any Tick that reads it.
    /// </summary>
    public SkillLevelEntity skillEntity { get; private set; } = null!;

    public void Init(Agents owner, SkillLevelEntity skill) => skillEntity = skill;

    public abstract void Tick(float deltaTime);
}

public static partial class CalculateManager
{
    public static TriggerBase? GetTrigger(SkillTriggerCondition condition) => null;
}

public sealed partial class SkillManager
{
    /// <summary>
    /// An unknown hero counts as level 0, which gives null unless the table has a row for that
    /// level.
    /// </summary>
    public SkillLevelEntity? GetSkill(int heroId, int skillId, bool isAddLevel) =>
        GetSkillLevelConfig(skillId, HeroManager.Instance.GetHeroInfoById(heroId)?.GetSkillLevel(skillId, isAddLevel) ?? 0);
}
