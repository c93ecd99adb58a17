using static Sixways.Rules.SkillTriggerCondition;

namespace Sixways.Game.Battle;

/// <summary>The talents of one battle's heroes; each is made at its hero's first event and counts until the battle is over.</summary>
public sealed class TalentManager
{
    private readonly Dictionary<string, TalentBase> heroTalentDic = [];

    public void Init() => WQMsgDispatcher.RegisterMsg(SceneEvent.ON_TALENT_UPDATE, UpdateTalent);

    public void Clear()
    {
        WQMsgDispatcher.RemoveMsg(SceneEvent.ON_TALENT_UPDATE, UpdateTalent);
        heroTalentDic.Clear();
    }

    /// <summary>What the talent waits for has happened once more.</summary>
    public void SetTalent(string heroGpid, SkillLevelEntity talentSkill)
    {
        if (!heroTalentDic.TryGetValue(heroGpid, out var talent) && (talent = CreatTalent(heroGpid, talentSkill)) is not null)
            heroTalentDic[heroGpid] = talent;
        talent?.Tick();
    }

    private static TalentBase? CreatTalent(string heroGpid, SkillLevelEntity row) => row.Trigger switch
    {
        _ when row.TriggerConditionValues.Count < 2 => null,
        NORMAL_ATTACK or INITIATIVE_SKILL or PASSIVITY_SKILL => new TalentRepeatedlyAttack(heroGpid, row),
        KILLER_ANYONE or OUR_USE_ANGERSKILL_INCLUDE_SELF or OUR_USE_ANGERSKILL_EXCLUDE_SELF => new TalentTimelyTrriger(heroGpid, row),
        INTERVAL_TIME => new TalentTimeInterval(heroGpid, row),
        _ => null,
    };

    private void UpdateTalent(object[] arguments)
    {
        if (arguments is [string heroGpid, SkillLevelEntity talentSkill])
            SetTalent(heroGpid, talentSkill);
    }
}
