using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>
/// What the last try of each battle of the road has taught. It stands above the next one's line-up until all stars are won.
/// </summary>
public sealed class LastTry : FeatureManager<LastTry>
{
    private readonly Dictionary<int, string> lessons = [];

    /// <summary>For the battle that is about to begin; null if there is nothing to say.</summary>
    public string? Advice => Battle is { } battle ? lessons.GetValueOrDefault(battle.Key) : null;

    /// <summary>Other modes fight on the same rows, but win no stars.</summary>
    private static StoryChapterWaveEntity? Battle =>
        BattleManager.Instance is { battleType: BattleType.PveInstance, plan.Row: StoryChapterWaveEntity battle } ? battle : null;

    public override void Clear() => lessons.Clear();

    /// <summary>The fight is over, and all who fought still stand there.</summary>
    public void Learn(int stars)
    {
        if (Battle is not { } battle)
            return;
        lessons.Remove(battle.Key);
        if (stars < StoryTables.MostStars && FightReview.ForNextTry(isWin: stars > 0) is { } advice)
            lessons[battle.Key] = advice;
    }
}
