namespace Sixways.Game.Battle;

/// <summary>The field on which a computed battle is shown, and its clock: a tick plays one entry of the battle's queue.</summary>
public sealed class PvpScheduler : Component
{
    private const float LordFacing = 90, LordRoom = 3;

    private float intervalTime;

    /// <summary>Null outside such a battle.</summary>
    public static PvpScheduler? Instance => Scenes.Find<PvpScheduler>();

    /// <summary>The battle, which is over before anything of it is shown.</summary>
    public PvpBattleManager Battle { get; private set; } = null!;

    public Battlefield Field { get; private set; } = null!;

    public PvpViewBattleManager View { get; private set; } = null!;

    /// <summary>The speed at which the battle is shown.</summary>
    public float CurTimeScale
    {
        get => Clock.Scale;
        set => Clock.Scale = value;
    }

    public void Init(string map)
    {
        Battle = PvpBattleLogManager.Instance.Battle!;
        View = new(this);
        Field = Scenes.Find<Battlefield>()!;
        Field.Theme = map;
        Field.Paths = [[.. Battle.Field.Path1], [.. Battle.Field.Path2], [.. Battle.Field.Path3]];
        Field.Landmarks =
        [
            new("camp", Battle.Field.AttackLordPos, LordFacing, LordRoom),
            new("camp.enemy", Battle.Field.DefendLordPos, -LordFacing, LordRoom),
        ];
        PlayGame();
    }

    /// <summary>Shows the battle from its beginning, as often as one likes.</summary>
    public void PlayGame()
    {
        Battle.IsPlay = true;
        View.RePlay(Battle.RoundQueue);
    }

    /// <summary>The replay has ended.</summary>
    public void OnShowResult()
    {
        CurTimeScale = 1;
        PvpBattleLogManager.Instance.ShowBattleResult();
    }

    /// <summary>One tick a frame at most: what a slow frame has too much is dropped.</summary>
    protected override void OnFrame()
    {
        intervalTime += Clock.Step;
        if (!Battle.IsPlay || intervalTime < Battle.Field.FrameTime)
            return;
        intervalTime = 0;
        View.OnUpdate();
    }

    protected override void OnDestroyed() => Clock.Scale = 1;
}
