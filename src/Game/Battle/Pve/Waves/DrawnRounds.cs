namespace Sixways.Game.Battle;

/// <summary>
/// Rounds that are drawn by weight: those of the hero trial for as long as it lasts, a few for each road of a checkpoint.
/// </summary>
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

    /// <summary>Here the first ones take their time, too, so that the roads fill one after another.</summary>
    public static List<StoryChapterWaveRoundEntity> ForCheckpoint(int pathId, int count)
    {
        List<StoryChapterWaveRoundEntity> rounds = [.. ForTrial(pathId, CheckpointDraws).Take(count).Select(drawn => drawn.Round)];
        rounds.FirstOrDefault()?.ConditionParam = Pause();
        return rounds;
    }

    /// <summary>The rows of both modes have the same fields.</summary>
    private static List<HeroTrialWaveMonsterEntity> CheckpointDraws =>
        [.. Tables.Load<GameConfigRandomCheckpointWaveMonster>().Root
            .Select(row => HeroTrialWaveMonsterEntity.Parser.ParseFrom(row.ToByteArray()))];

    private static int Pause() =>
        GlobalConfig.Instance.createMonsterRandomTime is [var least, var below, ..] ? Chance.Int(least, below) : 0;
}
