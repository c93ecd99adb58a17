namespace Sixways.Game.Battle;

/// <summary>The coins that damage knocks out of strays, and the points of the hero trial, on their way to the counter.</summary>
public sealed class ShowGoldManager : Singleton<ShowGoldManager>
{
    private const string Coin = "ModelPrefabs/Other/gold", Points = "ModelPrefabs/Other/integral";

    /// <summary>From the camera; nearer than all that stands on the map, but not so near that a coin covers it.</summary>
    private const float LandingDepth = 80;

    private readonly Queue<GoldEntity> gold_Q = [];
    private float curTrailHurtValue;
    private float? meanHp;
    private int pointsOnTheWay;

    public int allTrailHurtGold { get; private set; }

    private static BattleManager Battle => BattleManager.Instance;

    private static int Coins => GlobalConfig.Instance.trialLandMeanRatio;

    /// <summary>Each equal share of all the strays' hit points gives a coin; what is left over counts towards the next.</summary>
    public void CalculateTrialHurtGold(float damage, Vector3 position)
    {
        if (Battle.plan.Gold <= 0 || Coins <= 0 || (meanHp ??= AllHp() / Coins) is not (> 0 and var step))
            return;
        var count = (int)((curTrailHurtValue += damage) / step);
        curTrailHurtValue %= step;
        // Called strays may come more often than reckoned, but the battle is worth no more.
        count = Math.Min(count, Coins - allTrailHurtGold / Math.Max(1, Battle.plan.Gold / Coins));
        for (var index = 0; index < count; index++)
        {
            allTrailHurtGold += Battle.plan.Gold / Coins;
            gold_Q.Enqueue(new(Coin, position, index, Battle.plan.Gold / Coins));
        }
    }

    /// <summary>The points count when they arrive. A stray that falls between two bouts belongs to neither.</summary>
    public void CalculateHeroTrialIntegral(int points, Vector3 position)
    {
        if (Battle.battleStop)
            return;
        pointsOnTheWay += points;
        gold_Q.Enqueue(new(Points, position, 0, points));
    }

    /// <summary>The bout is over: what is still in the air counts for it now, and its tokens arrive empty.</summary>
    public void CountPointsOnTheWay() => CountPoints(pointsOnTheWay);

    /// <summary>Sends one token on its way; once a frame.</summary>
    public void CreatGold()
    {
        if (!gold_Q.TryDequeue(out var flight) || Camera.Main is not { } camera || GameMgr.Instance is not { } builder)
            return;
        var counter = FightWnd.Instance?.GoldPoint ?? Screen.Size;
        var endPos = camera.ScreenToWorld(new(counter, LandingDepth));
        // It goes with the builder, or it would arrive in the next battle.
        CalculateManager.LoadEntity(flight.Path, flight.StartPos, parent: builder.Object)?.GetOrAdd<ObjMove>()
            .Move(flight.StartPos, endPos, flight.Index, flight.Score, GoldMoveCallBack);
    }

    public void Clear()
    {
        gold_Q.Clear();
        (curTrailHurtValue, meanHp, allTrailHurtGold, pointsOnTheWay) = (0, null, 0, 0);
    }

    private static float AllHp() => Battle.plan.Waves.Sum(round =>
        AgentMonster.Of(round.MonsterId, round.PathId, PathType.Middle, round.HpRatio) is { } stray
            ? round.MonsterNum * stray.curHp + CalledHp(stray, round)
            : 0);

    /// <summary>The hit points of those whom one stray of a round calls while it lives.</summary>
    private static float CalledHp(AgentMonster caller, StoryChapterWaveRoundEntity round) =>
        caller.skills.SelectMany(skill => skill.BuffId).Select(HeroManager.Instance.GetBuffConfigById)
            .Where(buff => buff is { Kind: BuffType.CreatMonster, HurtInterval: > 0 })
            .Sum(buff => MathF.Truncate(buff!.Duration / buff.HurtInterval)
                * (AgentMonster.Of((int)buff.HurtValue.ElementAtOrDefault(1), round.PathId, PathType.Middle, round.HpRatio)?.curHp ?? 0));

    private void GoldMoveCallBack(int score)
    {
        if (Battle.Rules.IsHeroTrial)
            CountPoints(Math.Min(score, pointsOnTheWay));
        else
            FightWnd.Instance?.SetTrialGlodNum(score);
    }

    private void CountPoints(int points)
    {
        if (points == 0)
            return;
        pointsOnTheWay -= points;
        Battle.AddHeroTrialIntegral(points);
        FightWnd.Instance?.SetTrialGlodNum(points);
    }

    /// <param name="Index">Its number in its burst.</param>
    private readonly record struct GoldEntity(string Path, Vector3 StartPos, int Index, int Score);
}
