namespace Sixways.Rules;

/// <summary>The bars of chests that open at a score. Each has its score from its own feature.</summary>
public static class ScoreBoxType
{
    public const int Achievements = 1;
    public const int DailyQuests = 2;
    public const int GuildActivity = 3;
    public const int LuckyTurntable = 4;
    public const int GuildBoss = 5;

    /// <summary>The first prayer's own box type; <see cref="Prayers"/> tells those that follow.</summary>
    public const int FirstPrayer = 6;
}
