namespace Sixways.Rules;

// Skills tried one by one, for the skill editor. What they do is computed as in any battle.
public sealed partial class PvpBattleManager
{
    private (PvpLogicPlayer Caster, SkillLevelEntity Skill)? told;

    /// <summary>A cast gives no buffs then: they are tried by themselves.</summary>
    internal bool IsRehearsal { get; private set; }

    /// <summary>Puts the first teams on the field, in place of <see cref="OnStart"/>.</summary>
    public void BeginRehearsal()
    {
        IsRehearsal = true;
        Anger.SortBySkillRate(AttackTeams[0], DefendTeams[0]);
        AddRole();
    }

    /// <summary>With the next frame the hero casts this skill at the nearest enemy.</summary>
    public void Tell(PvpLogicPlayer caster, SkillLevelEntity skill) => told = (caster, skill);

    /// <summary>Gives the buffs of a skill to whom their rows name, without a cast.</summary>
    public void GiveBuffs(PvpLogicPlayer caster, SkillLevelEntity skill)
    {
        foreach (var buff in skill.BuffId)
            Buffs.CreateBuff(buff, caster, GetEnemyCamp(caster.CampType).GetCampRoadPlayers()[0], chance: 1,
                skill.SkillId, isCertain: true);
    }

    /// <summary>A frame in which nobody moves.</summary>
    public PvpRoundFrame Rehearse()
    {
        // However often they are struck, all are there for the next cast.
        foreach (var hero in attackCamp.GetCampRoadPlayers().Concat(defendCamp.GetCampRoadPlayers()))
            hero.CurHp = hero.MaxHp;
        var (attackFrames, defendFrames) = (attackCamp.Rehearse(told), defendCamp.Rehearse(told));
        told = null;
        Buffs.OnUpdate(Field.FrameTime);
        return new() { Index = Index++, AttackFrameList = attackFrames, DefendFrameList = defendFrames };
    }
}
