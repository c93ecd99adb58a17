namespace Sixways.Rules;

/// <summary>A level's key is chapter x 1000 + difficulty x 100 + number; a wave's is its level's x 100 + number.</summary>
public static class StoryKey
{
    public const int Normal = 1, Elite = 2, Purgatory = 3, Hardest = 4;

    public static IEnumerable<int> Difficulties => [Normal, Elite, Purgatory, Hardest];

    public static int OfLevel(int chapter, int difficulty, int number) => chapter * 1000 + difficulty * 100 + number;

    public static int OfWave(int levelKey, int number) => levelKey * 100 + number;

    public static int Chapter(int levelKey) => levelKey / 1000;

    public static int Difficulty(int levelKey) => levelKey % 1000 / 100;

    /// <summary>A level's number in its chapter, or a wave's in its level.</summary>
    public static int Number(int key) => key % 100;

    public static int LevelOf(int waveKey) => waveKey / 100;
}
