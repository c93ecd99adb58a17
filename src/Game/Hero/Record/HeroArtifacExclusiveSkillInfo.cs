namespace Sixways.Game.Hero;

/// <summary>From this level of its own artifact on, a hero has this skill in place of its skill number <paramref name="sort"/>.</summary>
public sealed record HeroArtifacExclusiveSkillInfo(int level, int sort, int skillId)
{
    /// <summary>Entries that name none of the row's artifact skills are left out.</summary>
    public static List<HeroArtifacExclusiveSkillInfo> Of(HeroEntity row)
    {
        List<List<int>> entries = [];
        GameUtil.GetGameListArrayByString(entries, row.UnlockArtifactSkillInfo);
        return
        [
            .. from entry in entries
               where entry is [_, >= 1, ..] && entry[1] <= row.ArtifactSkillIds.Count
               select new HeroArtifacExclusiveSkillInfo(entry[0], entry[1] - 1, row.ArtifactSkillIds[entry[1] - 1]),
        ];
    }
}
