namespace Sixways.Game.Battle;

/// <summary>The tutorial's hero, who walks the first round's road by himself and wins the battle by arriving.</summary>
public sealed class GuideHeroAi : Component
{
    /// <summary>What the server is told of the lord's hit points.</summary>
    public const int RemainHp = 10;

    private const float NearEnough = 2, TurnRate = 2;

    private List<Vector3> pathNodes = [];
    private int pathIndex;

    public void Init(StoryChapterWaveRoundEntity wave)
    {
        pathNodes = MonsterManager.Instance.GetLane(wave.PathId, PathType.Middle);
        Transform.Position = pathNodes[0];
        Transform.LookAt(pathNodes[1]);
        Object.Get<Animator>()?.Play("Walk");
    }

    protected override void OnFrame()
    {
        if (!BattleManager.Instance.gameStart || pathNodes.Count == 0)
            return;
        var way = pathNodes[pathIndex] - Transform.Position;
        if (way.Length() >= NearEnough)
        {
            Transform.Move(Vector3.Normalize(way) * GlobalConfig.Instance.guideHeroMoveSpeed * Clock.Step);
            Transform.Rotation = Quaternion.Lerp(Transform.Rotation, Angles.Facing(way), MathF.Min(1, TurnRate * Clock.Step));
        }
        else if (pathIndex < pathNodes.Count - 1)
        {
            pathIndex++;
        }
        else
        {
            GameEnd();
        }
    }

    /// <summary>The battle ends as any other does, so a failed command has the same way out.</summary>
    private void GameEnd()
    {
        Object.Get<Animator>()?.Play(Animator.Rest);
        BattleManager.Instance.agentManager.DecideWith(RemainHp);
    }
}
