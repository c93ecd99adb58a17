using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>What has been used of one wave today: fights, resets of their count, and the reward for using all fights up.</summary>
public sealed record ElitesStoryFightInfo(int parentId, int waveId, int fightCount = 0, int chapterResetCount = 0, int revcReward = 0)
{
    /// <summary>The VIP privilege that says how often a day the count of one wave can be reset.</summary>
    public const int ResetPrivilege = 3;

    public static ElitesStoryFightInfo Load(JsonValue json) =>
        new(json.GetInt("parentId"), json.GetInt("id"), json.GetInt("fightCount"), json.GetInt("resetCount"), json.GetInt("recvReward"));

    public int FightsLeft(StoryChapterWaveEntity wave) => wave.FightCount - fightCount;

    /// <summary>The diamonds that the next reset takes.</summary>
    public int ResetPrice(GameSettings settings) => settings.eliteChapterResetCost.AtOrLast(chapterResetCount);
}
