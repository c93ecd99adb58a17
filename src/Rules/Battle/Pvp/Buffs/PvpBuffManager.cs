namespace Sixways.Rules;

/// <summary>Who gets which buff, and how long the buffs last.</summary>
public sealed class PvpBuffManager
{
    /// <summary>The chance that stands for the one which the caster brings along, in thousandths.</summary>
    private const int CastersChance = 1001;

    private readonly PvpBattleManager battle;

    // Units in the order in which they first got a buff; in this order buffs act.
    private readonly List<PvpPlayerBase> holders = [];
    private readonly List<PvpBuffBase> acting = [];

    internal PvpBuffManager(PvpBattleManager battle) => this.battle = battle;

    /// <summary>Gives a buff to all whom its row names.</summary>
    /// <param name="enemy">Whom the skill or event is about, if anyone.</param>
    /// <param name="chance">Counts when the row leaves it to the caster.</param>
    /// <param name="isCertain">Whatever the row says of its chance.</param>
    internal void CreateBuff(int buffId, PvpPlayerBase caster, PvpPlayerBase? enemy, float chance, int skillId, bool isCertain = false)
    {
        if (battle.Tables.Skills.Buff(buffId) is not { } row)
            return;
        if (row.BuffProbability != CastersChance)
            chance = row.BuffProbability / 1000f;
        if (isCertain)
            chance = 1;
        var (own, enemies) = (battle.GetCamp(caster.CampType), battle.GetEnemyCamp(caster.CampType));
        switch (row.Receivers)
        {
            case BuffTargetType.ENEMY when enemy is not null: AddLogicBuff(enemy); break;
            case BuffTargetType.SELF: AddLogicBuff(caster); break;
            case BuffTargetType.SELF_ENTIRE: AddToAll(own.GetCampPlayers()); break;
            case BuffTargetType.ENEMY_RANDOM: AddToAll(battle.Draw([.. enemies.GetCampPlayers()], row.TriggerInterval)); break;
            case BuffTargetType.OUR_RANDOM: AddToAll(battle.Draw([.. own.GetCampPlayers()], row.TriggerInterval)); break;
            case BuffTargetType.ENEMY_ALL: AddToAll(enemies.GetCampRoadPlayers()); break;
            case BuffTargetType.SELF_LOWER_HP when Weakest(own) is { } weakest: AddLogicBuff(weakest); break;
            case BuffTargetType.ALL_SELEF_HEROS: AddToAll(own.GetCampRoadPlayers()); break;
        }

        void AddToAll(IReadOnlyList<PvpPlayerBase> units)
        {
            for (var i = 0; i < units.Count; i++)
                AddLogicBuff(units[i]);
        }

        void AddLogicBuff(PvpPlayerBase unit) => this.AddLogicBuff(caster, unit, row, chance, skillId);
    }

    /// <summary>The ticks of all buffs. One that ends or comes meanwhile changes its unit's list, not the copy that is walked.</summary>
    internal void OnUpdate(float seconds)
    {
        for (var i = 0; i < holders.Count; i++)
        {
            acting.Clear();
            acting.AddRange(holders[i].Buffs!);
            foreach (var buff in acting)
                buff.OnUpdate(seconds);
        }
    }

    /// <summary>Drops all buffs as they are: what they have changed stays.</summary>
    internal void Clear(IEnumerable<PvpPlayerBase> units)
    {
        holders.Clear();
        foreach (var unit in units)
        {
            unit.Buffs = null;
            unit.PendingEffects.Clear();
        }
    }

    /// <summary>What buffs have done to a unit since its last turn, the newest first. The dead take up nothing more.</summary>
    internal List<PvpBattleFrame> GetBuffFrames(PvpPlayerBase unit)
    {
        var frames = new List<PvpBattleFrame>(unit.PendingEffects.Count + 1);
        for (var i = unit.PendingEffects.Count - 1; i >= 0 && !unit.IsDead(); i--)
        {
            var effect = unit.PendingEffects[i];
            battle.Trace?.Show(effect);
            // Harm costs health now, not when it was done.
            if (effect is { AttributeType: BaseEntity.Types.AttributeType.MaxHp, SkillActionType: PvpSkillActionType.DecHp })
                unit.CurHp -= effect.Value;
            frames.Add(new PvpBuffFrame(effect, battle.Index));
            unit.PendingEffects.RemoveAt(i);
        }
        return frames;
    }

    /// <summary>The dead are the weakest of all.</summary>
    private static PvpPlayerBase? Weakest(PvpLogicCamp camp) => camp.GetCampPlayers().MinBy(unit => unit.CurHp);

    private static bool IsImmune(BuffEntity row, PvpPlayerBase unit) => row.Species switch
    {
        BuffSpeciesType.DEBUFF => unit.Holds(BuffType.ImmuneNegative),
        BuffSpeciesType.RESTRAIN => unit.Holds(BuffType.ImmuneNegative) || unit.Holds(BuffType.ImmuneControl),
        _ => false,
    };

    private void AddLogicBuff(PvpPlayerBase caster, PvpPlayerBase unit, BuffEntity row, float chance, int skillId)
    {
        // Both draws are made whatever comes of them.
        var isImmune = IsImmune(row, unit);
        var hasLanded = chance >= battle.NextChance();
        var isSentBack = unit.Buffs?.Exists(buff => buff is PvpReboundEffBuff rebound && rebound.IsRebound()) == true;
        if (!hasLanded || (isImmune && !isSentBack))
            return;
        var holder = isSentBack ? caster : unit;
        var hasRoom = true;
        if (row.OverlayRule == BuffOverlayType.INTERVAL_OPERANT
            && holder.Buffs?.Exists(buff => buff.BuffId == row.Id && buff.TriggerPlayer == caster && !buff.IsCanAdd()) == true)
            return;
        if (PvpBuffBase.Create(new(row, skillId, holder, caster)) is not { } made)
            return;
        switch (row.OverlayRule)
        {
            case BuffOverlayType.COVER:
                holder.Buffs?.FindAll(buff => buff.BuffType == made.BuffType).ForEach(buff => buff.End());
                break;
            case BuffOverlayType.TIME_PART or BuffOverlayType.TIME_OVERLAY or BuffOverlayType.TIME_LONGER:
                hasRoom = holder.Buffs?.Exists(buff => buff.BuffId == row.Id && !buff.IsCanAdd()) != true;
                break;
        }
        battle.Trace?.Buff(made, holder, isKept: hasRoom);
        // What the making of a refused buff has done stays done.
        if (!hasRoom)
            return;
        if (holder.Buffs is null)
        {
            holder.Buffs = [];
            holders.Add(holder);
        }
        made.IsKept = true;
        holder.Buffs.Add(made);
    }
}
