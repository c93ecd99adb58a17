using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>A player's progress in one level of the story.</summary>
public sealed class ChapterInfo
{
    private readonly SortedDictionary<int, int> stars = [];

    /// <summary>The level's key.</summary>
    public int parentId { get; private set; }

    /// <summary>The furthest wave reached.</summary>
    public int waveId { get; private set; } = 1;

    /// <summary>The stars of the furthest wave; 0 while it is not won.</summary>
    public int star { get; private set; }

    /// <summary>Above 0 once the reward for all stars is taken.</summary>
    public int recvChapter { get; private set; }

    public long openTime { get; private set; }

    /// <summary>When the last star was won.</summary>
    public long allStartTime { get; private set; }

    /// <summary>The numbers of the star boxes that are taken.</summary>
    public HashSet<int> Boxes { get; private set; } = [];

    public int Stars => stars.Values.Sum();

    public int StarsOf(int wave) => stars.GetValueOrDefault(wave);

    /// <summary>Takes a progress object in. Waves and times that it leaves out stay as they were.</summary>
    public void Init(JsonValue progress)
    {
        parentId = progress.GetInt("chapterId");
        recvChapter = progress.GetInt("recvChapter");
        openTime = progress.GetLong("openTime", openTime);
        allStartTime = progress.GetLong("fullStartTime", allStartTime);
        Boxes = [.. progress["recvInfo"].Select(box => box.GetInt())];
        foreach (var wave in progress["waves"])
            stars[wave.GetInt("id")] = wave.GetInt("star");
        (waveId, star) = (1, 0);
        foreach (var (wave, won) in stars)
        {
            if (won > 0 || (star > 0 && wave == waveId + 1))
                (waveId, star) = (wave, won);
        }
    }
}
