namespace Sixways.Rules;

/// <summary>The keys of story rows. A level's is chapter x 1000 + difficulty x 100 + number, a wave's that x 100 + number.</summary>
public static class StoryRows
{
    extension(StoryChapterEntity level)
    {
        public int GetParentId() => level.ChapterId * 1000 + level.Level * 100 + level.Id;

        public string NameKey => $"chapter_{level.GetParentId()}";

        /// <summary>The text key of the road, which all levels of a chapter share.</summary>
        public string RoadKey => $"story_road_{level.ChapterId}";
    }

    extension(StoryChapterWaveEntity wave)
    {
        public int Key => wave.ParentId * 100 + wave.Id;

        public string TitleKey => $"chapter_wave_{wave.Key}_name";

        /// <summary>The text key of the description, which all waves of a level share.</summary>
        public string DescKey => $"chapter_wave_{wave.ParentId}_desc";

        public int GetDifficult() => wave.ParentId % 1000 / 100;

        public int GetChapterId() => wave.ParentId / 1000;

        public int GetLevelId() => wave.ParentId % 100;

        public bool ImBoss() => wave.IsBoss > 0;
    }
}
