namespace Sixways.Game.Battle;

/// <summary>The rounds of the hero trial, which are drawn by weight for as long as it lasts.</summary>
public static class DrawnRounds
{
    public static IEnumerable<(StoryChapterWaveRoundEntity Round, int Points)> ForTrial(
        int pathId, IReadOnlyList<HeroTrialWaveMonsterEntity> draws)
    {
        var hasJumps = MonsterManager.Instance.GetMapPathConfigById(pathId) is { SpecialPath.Count: > 0 };
        var fitting = draws.Where(draw => !hasJumps || draw.Jump == 1).ToList();
        for (var pause = 0; fitting.DrawByWeight(draw => draw.Weight, total => Chance.Int(0, total)) is { } drawn; pause = Pause())
        {
            var round = new StoryChapterWaveRoundEntity
            {
                AppearCondition = (int)MapMonsterAppearType.TimeInterval,
                ConditionParam = pause,
                PathId = pathId,
                MonsterId = drawn.MonsterId,
                MonsterNum = drawn.MonsterNum,
                IntervalTime = drawn.IntervalTime,
                PathType = drawn.PathType,
                HpRatio = drawn.HpRatio,
            };
            yield return (round, drawn.Integral);
        }
    }

    private static int Pause() =>
        GlobalConfig.Instance.createMonsterRandomTime is [var least, var below, ..] ? Chance.Int(least, below) : 0;
}
