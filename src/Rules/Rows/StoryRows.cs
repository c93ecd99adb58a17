namespace Sixways.Rules;

/// <summary>The keys of story rows, and those of their texts.</summary>
public static class StoryRows
{
    extension(StoryChapterEntity level)
    {
        public int GetParentId() => StoryKey.OfLevel(level.ChapterId, level.Level, level.Id);

        /// <summary>What the star box of this number, counted from 1, holds.</summary>
        public IReadOnlyList<BaseEntity.Types.RewardInfo> BoxRewards(int box) => box switch
        {
            1 => level.Reward,
            2 => level.Reward2,
            3 => level.Reward3,
            _ => [],
        };

        public string NameKey => $"chapter_{level.GetParentId()}";

        /// <summary>The text key of the road, which all levels of a chapter share.</summary>
        public string RoadKey => $"story_road_{level.ChapterId}";
    }

    extension(StoryChapterWaveEntity wave)
    {
        public int Key => StoryKey.OfWave(wave.ParentId, wave.Id);

        public string TitleKey => $"chapter_wave_{wave.Key}_name";

        /// <summary>The text key of the line that tells what awaits the player.</summary>
        public string DescKey => $"chapter_wave_{wave.Key}_desc";

        public int GetDifficult() => StoryKey.Difficulty(wave.ParentId);

        public int GetChapterId() => StoryKey.Chapter(wave.ParentId);

        public int GetLevelId() => StoryKey.Number(wave.ParentId);

        public bool ImBoss() => wave.IsBoss > 0;
    }
}
