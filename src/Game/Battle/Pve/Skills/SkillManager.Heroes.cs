namespace Sixways.Game.Battle;

// Which level of a skill a hero uses.
public sealed partial class SkillManager
{
    /// <summary>The story battles in which a hero whom the player does not own helps out.</summary>
    private static readonly int[] helpBattle = [StoryTables.WaveWithGuest];

    /// <summary>Such helpers, with the level of all their skills.</summary>
    private static readonly Dictionary<int, int> helpHeroSkill = new() { [70015] = 1 };

    public bool IsHelpHero(int heroId, int storyId) => helpBattle.Contains(storyId) && helpHeroSkill.ContainsKey(heroId);

    /// <summary>0 for a skill that is not learned.</summary>
    /// <param name="isAddLevel">Counts the levels that the hero's artifact adds.</param>
    public int GetStudySkillLevel(int heroId, int skillId, bool isAddLevel) =>
        HeroManager.Instance.GetHeroInfoById(heroId) is { } hero ? hero.GetSkillLevel(skillId, isAddLevel)
        : IsHelpHero(heroId, StoryManager.Instance.GetCurStoryChapterWaveId()) ? helpHeroSkill[heroId]
        : 0;

    /// <summary>The row that the hero uses, or that of the skill which its artifact puts in this one's place.</summary>
    public SkillLevelEntity? GetSkill(int heroId, int skillId, bool isAddLevel)
    {
        var id = HeroManager.Instance.GetHeroInfoById(heroId)?.GetExclusiveSkillId(skillId) ?? skillId;
        return GetSkillLevelConfig(id, GetStudySkillLevel(heroId, id, isAddLevel));
    }

    /// <summary>The row of the learned level or of the next one; for a skill that is not learned, the first.</summary>
    public SkillLevelEntity? GetSkillNextLevel(int heroId, int skillId, bool isNext)
    {
        var learned = GetSkill(heroId, skillId, isAddLevel: false)?.Level ?? 0;
        return GetSkillLevelConfig(skillId, isNext ? learned + 1 : Math.Max(1, learned));
    }
}
