using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>
/// What the last try of each battle of the road has taught. It stands above the next one's line-up until all stars are won.
/// </summary>
internal static class LastTry
{
    private static readonly Dictionary<int, string> Lessons = [];

    static LastTry() => RunState.OnReset(Lessons.Clear);

    /// <summary>For the battle that is about to begin; null if there is nothing to say.</summary>
    public static string? Advice => Battle is { } battle ? Lessons.GetValueOrDefault(battle.Key) : null;

    private static StoryChapterWaveEntity? Battle => BattleManager.Instance.plan.Row as StoryChapterWaveEntity;

    /// <summary>The fight is over, and all who fought still stand there.</summary>
    public static void Learn(int stars)
    {
        if (Battle is not { } battle)
            return;
        Lessons.Remove(battle.Key);
        if (stars < StoryTables.MostStars && FightReview.ForNextTry(isWin: stars > 0) is { } advice)
            Lessons[battle.Key] = advice;
    }
}
