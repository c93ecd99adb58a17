/*
 * Keeps one Buffer for each bearer's gpid and passes on to it the calls that give, look for, fire
 * or remove buffs. AddBuff makes the Buffer when it is first needed; the Buffer then gets its buff
 * from GetBuff, lets it meet the older ones and starts it. Time passes for buffs through OnUpdate,
 * which also ends and drops the Buffer of a bearer who is gone. Clear drops everything without
 * taking effects back.
 */
using static Sixways.Rules.BuffType;

namespace Sixways.Game.Battle;

/// <summary>The buffs of one battle, by bearer.</summary>
public sealed class BufferManager
{
    /// <summary>
    /// Ordered, so that OnUpdate can walk by index while a buff's result gives a buff to a new
    /// bearer; a foreach would throw on that change.
    /// </summary>
    private readonly OrderedDictionary<string, Buffer> bufferList = [];

    /// <summary>A new buff of the class that the row's type names; null for a type that the tower battle does not know.</summary>
    public static BuffBase? GetBuff(BuffEntity row) => row.Kind switch
    {
        Harm or Burn or Toxicosis or Bleed or Lightning => new BuffHarm(),
        Cure => new BuffCure(),
        Ignite => new BuffIgnite(),
        Dizziness or MotionLess or Frozen or Bind or Sleep or Immobilized or Reverse or Fear => new BuffMoveStop(),
        StrikeFly => new BuffStrikeFly(),
        DecDefense or ChangeAtk or Paralysis or DamageBonus or AttackSpeed or Crit or MoveSpeed or ReduceHarm or MaxHp => row.Species switch
        {
            BuffSpeciesType.BUFF or BuffSpeciesType.CANNOT_REMOVE_BUFF => new BuffPropertyChange(),
            BuffSpeciesType.DEBUFF or BuffSpeciesType.RESTRAIN or BuffSpeciesType.CANNOT_REMOVE_DEBUFF => new BuffPropertyDeduct(),
            _ => null,
        },
        BleedEctraHarm => new BuffDamageBonusForType(),
        RandomMultipleHurt => new BuffHurtRandomMultiple(),
        AddAnger => new BuffAddAnger(),
        DieAddAnger => new BuffDieAddAnger(),
        UnConsumeAnger => new BuffUnConsumeAnger(),
        NextNormalAttackCrit => new BuffNextAttackCrit(),
        TriggerSkill => new BuffTriggerSkill(),
        UseSkillStopMove => new BuffUseSkillStopMove(),
        Shield => new BuffShield(),
        Hid => new BuffHid(),
        Rage => new BuffRage(),
        CreatMonster => new BuffCreatMonster(),
        ThunderGlobeSelfRotate => new BuffObjectSelfRotate(),
        var type => BuffModifier.Of(type),
    };

    /// <summary>The one way to give a buff. Nothing happens without a row, or without such an agent.</summary>
    public void AddBuff(string gpid, string attackGpid, int buffId, SkillLevelEntity? skill)
    {
        if (GetBuffer(gpid) is null && CalculateManager.FindAgent(gpid) is { } bearer)
            bufferList[gpid] = new Buffer(bearer);
        GetBuffer(gpid)?.AddBuff(attackGpid, buffId, skill);
    }

    /// <summary>
    /// Null until the agent has been given a buff; the questions below then answer false and the
    /// commands do nothing.
    /// </summary>
    public Buffer? GetBuffer(string gpid) => bufferList.GetValueOrDefault(gpid);

    public bool HaveSameTypeBuff(string gpid, BuffType type) => GetBuffer(gpid)?.HaveSameTypeBuff(type) ?? false;

    /// <summary>
    /// BuffIgnite needs this looser question: a burn that ended moments ago still lets it start.
    /// </summary>
    public bool HaveBuffByType(string gpid, BuffType type) => GetBuffer(gpid)?.HaveBuffByType(type) ?? false;

    public void SendBuff(string gpid, BuffType type) => GetBuffer(gpid)?.SendBuff(type);

    public void RemoveBuffByType(string gpid, BuffType type) => GetBuffer(gpid)?.RemoveBuffByType(type);

    public void OnUpdate(float deltaTime)
    {
        if (deltaTime <= 0)
            return;
        // Backwards, so a removal shifts only buffers already visited, and new ones at the end
        // wait for the next pass. The Min covers a list that shrinks meanwhile: cleared at i = 2,
        // it gives 0 - 1 = -1 and the walk stops.
        for (var i = bufferList.Count - 1; i >= 0; i = Math.Min(i, bufferList.Count) - 1)
        {
            var buffer = bufferList.GetAt(i).Value;
            if (!buffer.IsEnd)
            {
                buffer.OnUpdate(deltaTime);
                continue;
            }
            // Ending before removal lets each running buff take back what it did and release what
            // it holds.
            buffer.SetEnd();
            bufferList.RemoveAt(i);
        }
    }

    public void Clear()
    {
        foreach (var buff in bufferList.Values.SelectMany(buffer => buffer.Buffs))
            buff.Drop();
        bufferList.Clear();
    }
}
