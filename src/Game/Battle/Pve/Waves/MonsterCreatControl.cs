namespace Sixways.Game.Battle;

/// <summary>Sends the strays of some rounds onto their road, one round after the other, at most one stray a frame.</summary>
public sealed class MonsterCreatControl
{
    private readonly IEnumerator<(StoryChapterWaveRoundEntity Round, int Points)> rounds;
    private readonly BossPlan? boss;
    private float wait;
    private int curIndex, sideLanesTaken;

    /// <param name="boss">Comes in place of the rounds' own strays.</param>
    public MonsterCreatControl(IEnumerable<(StoryChapterWaveRoundEntity Round, int Points)> rounds, BossPlan? boss = null)
    {
        this.rounds = rounds.Where(next => next.Round.AppearCondition == (int)MapMonsterAppearType.TimeInterval).GetEnumerator();
        this.boss = boss;
        NextRound();
    }

    public bool IsDone { get; private set; }

    public int Sent { get; private set; }

    public void OnUpdate(float deltaTime)
    {
        if (IsDone || deltaTime <= 0 || (wait -= deltaTime) > 0)
            return;
        var (round, points) = rounds.Current;
        CreatMonsterObj(round, points);
        wait += round.IntervalTime;
        Sent++;
        if (++curIndex >= round.MonsterNum)
            NextRound();
    }

    private void NextRound()
    {
        IsDone = !rounds.MoveNext();
        (curIndex, wait) = (0, IsDone ? 0 : rounds.Current.Round.ConditionParam);
    }

    /// <summary>A stray or a path without a row is left out, so that the battle can still end.</summary>
    private void CreatMonsterObj(StoryChapterWaveRoundEntity round, int points)
    {
        var lane = (PathType)round.PathType;
        if (lane == PathType.UpAndDown)
            lane = sideLanesTaken++ % 2 == 0 ? PathType.Down : PathType.Up;
        var monster = boss is null ? AgentMonster.Of(round.MonsterId, round.PathId, lane, round.HpRatio) : new(boss, round.PathId);
        if (monster is not { pathNodes.Count: > 1 })
        {
            WQDebug.LogError($"Stray {round.MonsterId} or path {round.PathId} has no row.");
            return;
        }
        monster.heroTrialIntegral = points;
        BattleManager.Instance.AddMonsterQueue(monster);
    }
}
