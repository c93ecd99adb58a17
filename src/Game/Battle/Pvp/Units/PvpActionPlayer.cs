namespace Sixways.Game.Battle;

/// <summary>
/// A hero or a lord as a replay shows it. It mirrors a unit of the computation, whose health is that of the battle's end, and so keeps its
/// own: it loses what lands on it, and falls when the last blow of the frame in which the unit fell has landed, neither earlier nor later.
/// </summary>
public sealed class PvpActionPlayer
{
    private const int MiddleRoad = 2;
    private const float BetweenFiles = 3.8f;

    /// <summary>Of five who share the middle road: the first stays there, the others go by turns to the back and to the front.</summary>
    private static readonly int[] Files = [MiddleRoad, 1, 3, 1, 3];

    private readonly PvpViewBattleManager view;
    private readonly float fanned;
    private float hp;
    private int onTheWay;

    public PvpActionPlayer(PvpViewBattleManager view, PvpPlayerBase player)
    {
        (this.view, Player) = (view, player);
        hp = MaxHp = MathF.Max(1, player.FirstHp);
        IsBoss = player.CampHeroInfo is { } sheet
            && (sheet.IsBoss || MonsterManager.Instance.GetMonsterConfigById(sheet.HeroId) is not null);
        var isOnRoads = (RoundEndCondition)player.Battle.Play.RoundEndCondition == RoundEndCondition.MainHeroDead;
        File = isOnRoads || player is not PvpPlayer hero ? (player as PvpPlayer)?.RoadIndex ?? MiddleRoad : Files[Row];
        fanned = isOnRoads ? 0 : (MiddleRoad - File) * BetweenFiles;
        Ctrl = PvpActionController.Create(this);
        Ctrl?.RefreshHealth();
    }

    /// <summary>The unit of the computation.</summary>
    public PvpPlayerBase Player { get; }

    /// <summary>Null without a model. Such a unit takes part, unseen.</summary>
    public PvpActionController? Ctrl { get; private set; }

    /// <summary>How far behind the front it has begun.</summary>
    public int Row => ((Player as PvpPlayer)?.Index ?? 0) % PvpBattleCampPlayerInfo.SlotsOnARoad;

    /// <summary>The road on which it is shown. Those who all share one fan out over the three.</summary>
    public int File { get; }

    public bool IsLord => Player is PvpLogicLord;

    /// <summary>A lord who has lost half of his health, or all of his heroes.</summary>
    public bool IsHardPressed => IsLord && (hp <= MaxHp / 2 || view.GetActionCamp(Player.CampType).LoneLord == this);

    /// <summary>A stray that leads heroes, or a hero who waits for the others. Either has the large bar.</summary>
    public bool IsBoss { get; }

    /// <summary>Its camp bears a boss's name.</summary>
    public bool FollowsABoss => !IsBoss && view.GetActionCamp(Player.CampType).Players.Any(player => player.IsBoss);

    public bool IsAttacker => Player.CampType == PvpCampType.Attack;

    public float MaxHp { get; private set; }

    /// <summary>Blows may land in another order than they were struck in, so until it falls a unit keeps a last point.</summary>
    public float CurHp => IsDead ? 0 : Math.Clamp(hp, 1, MaxHp);

    public bool IsDead { get; private set; }

    /// <summary>Blows are on their way to it.</summary>
    public bool IsAwaiting => onTheWay > 0;

    /// <summary>The share of the rage that its rage skill costs.</summary>
    public float AngerShare { get; private set; }

    /// <summary>A point of its road, with the step to the side that tells it from others.</summary>
    public Vector3 Ground(Vector3 point) => point + Vector3.UnitZ * (((Player as PvpPlayer)?.DeviationDis ?? 0) + fanned);

    /// <summary>Its start, as far to the side as its road lies so far behind it: the outer roads bend out from the camp.</summary>
    public Vector3 RoadBehind(float distance)
    {
        var unit = (PvpPlayer)Player;
        var pointThere = Math.Max(0, unit.DefaultPathIndex - (int)(distance / PvpField.Spacing));
        var road = unit.Battle.Field.GetRoadIndexPos(unit.CampType, unit.RoadIndex, pointThere);
        return unit.StartPos with { Z = road.Z };
    }

    public void SetAnger(int anger)
    {
        var cost = Player.StrokesSkillLevelEntity?.AngerConsume ?? 0;
        AngerShare = cost > 0 ? Math.Clamp((float)anger / cost, 0, 1) : 0;
        Ctrl?.RefreshHealth();
    }

    /// <summary>A change of its greatest health, which fills it up.</summary>
    public void Refill(float most)
    {
        hp = MaxHp = MathF.Max(1, most);
        Ctrl?.RefreshHealth();
    }

    /// <summary>Something that changes its health has begun, and will <see cref="Land"/>.</summary>
    public void Expect() => onTheWay++;

    public void Land(float change)
    {
        onTheWay--;
        hp += change;
        Settle();
        Ctrl?.RefreshHealth();
    }

    /// <summary>Falls, once, if its time has come.</summary>
    public void Settle()
    {
        if (IsDead || Player.FellIn == 0 || view.FrameIndex < Player.FellIn || (hp > 0 && IsAwaiting))
            return;
        IsDead = true;
        Ctrl?.Fall();
        view.OnFall(this);
    }

    public void End()
    {
        Ctrl?.End();
        Ctrl = null;
    }
}
