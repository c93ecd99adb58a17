namespace Sixways.Game.Story;

/// <summary>How places are called wherever the player reads them: a road by its name, a level "1-4", a battle "1-4-2".</summary>
public static class StoryNames
{
    public static string Difficulty(int difficulty) => LanguageTool.GetText($"story_level_{difficulty}");

    public static string Level(int levelKey) => $"{StoryKey.Chapter(levelKey)}-{StoryKey.Number(levelKey)}";

    public static string Battle(int waveKey) => $"{Level(StoryKey.LevelOf(waveKey))}-{StoryKey.Number(waveKey)}";

    /// <summary>"1-4-2" or "Hard 1-4-2", and "Twelve Doves".</summary>
    public static (string Number, string Name) SplitTitle(StoryChapterWaveEntity wave)
    {
        var (number, title) = (Battle(wave.Key), wave.GetWaveTitle());
        var end = title.IndexOf(number, StringComparison.Ordinal) + number.Length;
        return (title[..end], title[end..].TrimStart());
    }

    extension(StoryChapterEntity level)
    {
        public string GetChapterName() => LanguageTool.GetText(level.NameKey);

        /// <summary>"Level 1-4", and beyond the first difficulty "Hard Level 1-4".</summary>
        public string GetTitle() => level.Level == StoryKey.Normal
            ? LanguageTool.GetText("story_chapter_title", Level(level.GetParentId()))
            : LanguageTool.GetText("degree_chapter_format", Difficulty(level.Level), Level(level.GetParentId()));
    }

    extension(StoryChapterWaveEntity wave)
    {
        public string GetWaveTitle() => LanguageTool.GetText(wave.TitleKey);

        public string GetWaveDesc() => LanguageTool.GetText(wave.DescKey);

        /// <summary>The sprite of the wave's boss; empty without one.</summary>
        public string BossPicture =>
            MonsterManager.Instance.GetMonsterConfigById(wave.IsBoss) is { ModelId: > 0 } boss ? $"monster_{boss.ModelId}" : "";
    }
}
