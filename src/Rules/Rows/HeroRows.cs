using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>From this level of its own artifact on, a hero has this skill in place of its skill number <paramref name="sort"/>.</summary>
public sealed record HeroArtifacExclusiveSkillInfo(int level, int sort, int skillId);

/// <summary>The skills that a hero's own artifact brings.</summary>
public static class HeroRows
{
    extension(HeroEntity hero)
    {
        /// <summary>The skill in whose place an artifact's skill stands; any other skill stands for itself.</summary>
        public int PlainSkill(int skillId) => hero.ArtifactSkillIds.IndexOf(skillId) is >= 0 and var place && place < hero.SkillIds.Count
            ? hero.SkillIds[place]
            : skillId;

        /// <summary>Entries that name none of the row's artifact skills are left out.</summary>
        public List<HeroArtifacExclusiveSkillInfo> ExclusiveSkills => hero.UnlockArtifactSkillInfo == "" ? [] :
        [
            .. from entry in JsonUtility.ToObjectFromJS(hero.UnlockArtifactSkillInfo)
               let place = entry.GetLength() > 1 ? entry[1].GetInt() - 1 : -1
               where place >= 0 && place < hero.ArtifactSkillIds.Count
               select new HeroArtifacExclusiveSkillInfo(entry[0].GetInt(), place, hero.ArtifactSkillIds[place]),
        ];
    }
}
