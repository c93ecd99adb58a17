namespace Sixways.Game.Battle;

/// <summary>The buffs of one agent, and the rules by which a new one meets those of its type.</summary>
public sealed class Buffer(Agents bearer)
{
    // Ended buffs stay until the next pass, so that no walk loses its place when a buff's result ends or adds others.
    private readonly List<BuffBase> buffList = [];
    private Dictionary<(string Giver, int BuffId), double>? preBuffIdTimeDic;

    public string bufferAgentGpid { get; } = bearer.gpid;

    public IReadOnlyList<BuffBase> Buffs => buffList;

    /// <summary>The bearer has fallen or left.</summary>
    public bool IsEnd => !CalculateManager.HaveThisAgent(CalculateManager.FindAgent(bufferAgentGpid));

    public void AddBuff(string attackGpid, int buffId, SkillLevelEntity? skill)
    {
        if (HeroManager.Instance.GetBuffConfigById(buffId) is not { } row || ExceedOverlayCount(row))
            return;
        if (BufferManager.GetBuff(row) is not { } buff)
            return;
        buff.Init(bearer, attackGpid, row, skill);
        if (row.OverlayRule == BuffOverlayType.INTERVAL_OPERANT && !OutInterval(attackGpid, row))
            return;
        if (!MeetOlder(buff))
            return;
        buffList.Add(buff);
        buff.Tick();
    }

    /// <summary>Whether one of this type is running.</summary>
    public bool HaveSameTypeBuff(BuffType type) => Has(type, countsEnded: false);

    /// <summary>Counts also one that has ended since the last pass.</summary>
    public bool HaveBuffByType(BuffType type) => Has(type, countsEnded: true);

    public void SendBuff(BuffType type)
    {
        for (var i = 0; i < buffList.Count; i++)
        {
            if (IsListed(buffList[i], type))
                buffList[i].SetBuffFire();
        }
    }

    public void RemoveBuffByType(BuffType type)
    {
        for (var i = 0; i < buffList.Count; i++)
        {
            if (IsListed(buffList[i], type))
                buffList[i].SetEnd();
        }
    }

    public void SetEnd()
    {
        for (var i = 0; i < buffList.Count; i++)
            buffList[i].SetEnd();
    }

    public void OnUpdate(float deltaTime)
    {
        for (var i = buffList.Count - 1; i >= 0; i--)
        {
            if (buffList[i].IsEnd)
                buffList.RemoveAt(i);
            else
                buffList[i].OnUpdate(deltaTime);
        }
    }

    private static bool IsListed(BuffBase buff, BuffType type) => !buff.IsOverlay && buff.buffEntity.Kind == type;

    private bool Has(BuffType type, bool countsEnded)
    {
        foreach (var buff in buffList)
        {
            if (IsListed(buff, type) && (countsEnded || !buff.IsEnd))
                return true;
        }
        return false;
    }

    /// <summary>Lets the new buff meet the older ones of its type and rule, newest first; true when it is to start.</summary>
    private bool MeetOlder(BuffBase buff)
    {
        var row = buff.buffEntity;
        for (var i = buffList.Count - 1; i >= 0; i--)
        {
            var older = buffList[i];
            if (!IsListed(older, row.Kind) || older.buffEntity.OverlayRule != row.OverlayRule)
                continue;
            switch (row.OverlayRule)
            {
                case BuffOverlayType.COVER:
                    older.SetOverlay(buff);
                    return true;
                case BuffOverlayType.TIME_OVERLAY when buff.initialValue <= older.initialValue:
                    older.curRemTime += row.Duration;
                    return false;
                case BuffOverlayType.TIME_OVERLAY:
                    older.SetOverlay(buff);
                    buff.curRemTime += older.curRemTime;
                    break;
                case BuffOverlayType.TIME_LONGER:
                    older.curRemTime = MathF.Max(older.curRemTime, row.Duration);
                    break;
                case BuffOverlayType.INTERVAL_OPERANT:
                    // Its time runs and its periodic amounts come, but it changes nothing at its start.
                    buffList.Add(buff);
                    return false;
                case BuffOverlayType.HAVE_SAME_UNOPERANT:
                    older.CalculateCount();
                    return false;
            }
        }
        return true;
    }

    private bool ExceedOverlayCount(BuffEntity row) =>
        row.OverlayCount > 0 && CalculateManager.IsNeedCalculateOverlayCount(row.OverlayRule)
        && buffList.Count(buff => !buff.IsOverlay && buff.buffEntity.Id == row.Id) >= row.OverlayCount;

    /// <summary>Whether this giver gave this buff long enough ago; then the time is noted anew.</summary>
    private bool OutInterval(string attackGpid, BuffEntity row)
    {
        preBuffIdTimeDic ??= [];
        if (preBuffIdTimeDic.TryGetValue((attackGpid, row.Id), out var last) && Clock.Game - last < row.TriggerInterval)
            return false;
        preBuffIdTimeDic[(attackGpid, row.Id)] = Clock.Game;
        return true;
    }
}
