namespace Sixways.Game.Battle;

/// <summary>The field on which a computed battle is shown, and its clock: a tick plays one entry of the battle's queue.</summary>
public sealed class PvpScheduler : Component
{
    private const float LordFacing = 90, LordRoom = 3, StandRoom = 2.4f;

    /// <summary>
    /// Lords stand at the edge of the field, and the last blows fall there. So the camera sees somewhat more than elsewhere, and the land
    /// goes on.
    /// </summary>
    private const float FieldOfView = 38.4f, LandBeside = 0.13f;

    private const int GuidedLevel = 10, AnyEnd = 3;

    private const float LastBlowPace = 0.3f, LastBlowSeconds = 1.1f, LastBlowShake = 8, LastBlowDecay = 0.2f;

    private static PvpScheduler? instance;

    private readonly PvpCameraman cameraman = new();
    private readonly PvpStaging staging = new();
    private float intervalTime;

    /// <summary>Null outside such a battle.</summary>
    public static PvpScheduler? Instance => instance.Alive() ? instance : null;

    /// <summary>The battle, which is over before anything of it is shown.</summary>
    public PvpBattleManager Battle { get; private set; } = null!;

    public Battlefield Field { get; private set; } = null!;

    public PvpViewBattleManager View { get; private set; } = null!;

    /// <summary>The speed at which the battle is shown.</summary>
    public float CurTimeScale
    {
        get;
        set => Clock.Scale = field = value;
    } = 1;

    /// <summary>The guides of one level have a battle between camps of their own, however it ends.</summary>
    private int GuidedResult => PlayerInfo.Instance.Level == GuidedLevel ? AnyEnd : Battle.IsAttackWin ? 1 : 0;

    public static Landmark[] CampsOf(PvpField field) =>
    [
        new("camp", field.AttackLordPos, LordFacing, LordRoom),
        new("camp.enemy", field.DefendLordPos, -LordFacing, LordRoom),
    ];

    public void Init(string map)
    {
        Battle = PvpBattleLogManager.Instance.Battle!;
        Field = Scenes.Find<Battlefield>()!;
        View = new(this);
        Field.Theme = map;
        if (Camera.Main is { } camera)
            (camera.FieldOfView, camera.Beside) = (FieldOfView, LandBeside);
        PlayMusic();
        Field.Paths = [[.. Battle.Field.Path1], [.. Battle.Field.Path2], [.. Battle.Field.Path3]];
        Field.Landmarks =
        [
            .. CampsOf(Battle.Field),
            // The land behind the field, and those who watch.
            new($"view.{map}", new(0, 0, 14.5f), 180, 0),
            new("stand", new(-8.4f, 0, 10.4f), 158, StandRoom),
            new("stand", new(8.4f, 0, 10.4f), 202, StandRoom),
        ];
    }

    /// <summary>For the skill editor: puts the teams of another rehearsal on the same field.</summary>
    public void Rehearse(PvpBattleManager rehearsal)
    {
        (Battle, View.Next) = (rehearsal, rehearsal.Rehearse);
        PlayGame();
    }

    /// <summary>Shows the battle from its beginning.</summary>
    public void PlayGame()
    {
        Battle.IsPlay = BattleManager.Instance.HpParent.Active = true;
        cameraman.Reset();
        View.RePlay(Battle.RoundQueue);
    }

    /// <summary>The same once more, at the first speed.</summary>
    public void RePlayGame()
    {
        if (PvpBattleController.Instance is { } screen)
        {
            screen.IsSeen = true;
            screen.SetTimeScale(1);
        }
        PlayMusic();
        PlayGame();
    }

    /// <summary>Time nearly stands, and everything else is dark.</summary>
    public void ShowLastBlow(PvpActionPlayer fallen)
    {
        View.Light.Show(LastBlowSeconds * LastBlowPace, [fallen]);
        if (fallen.Ctrl is { } ctrl)
            CalculateManager.LoadEntity(CommonEffects.Triumph, ctrl.Transform.Position)?.Lasts(2);
        CameraShake.Main?.Execute(LastBlowDecay, LastBlowShake, isRotate: false, hpShake: false);
        Clock.Scale = LastBlowPace;
        After(LastBlowSeconds, GoOn, TimeKind.Real);
    }

    /// <summary>The replay has ended, or was skipped.</summary>
    public void OnShowResult()
    {
        Cancel(GoOn);
        CurTimeScale = 1;
        View.Light.Clear();
        BattleManager.Instance.HpParent.Active = false;
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_STATE_EVENT, (int)GuideBattleType.FinishBattle, GuidedResult);
        PvpBattleController.Instance?.IsSeen = false;
        FirstMoment.Unasked(static () => PvpBattleResultController.Create());
    }

    /// <summary>
    /// One tick a frame at most: what a slow frame has too much is dropped, but no more than that, so that steps stay even.
    /// </summary>
    protected override void OnFrame()
    {
        if (!Battle.IsPlay)
            return;
        View.Hurts.Update(Clock.Step);
        View.Light.Update(Clock.Step);
        intervalTime += Clock.Step;
        if (intervalTime >= Battle.Field.FrameTime)
        {
            intervalTime %= Battle.Field.FrameTime;
            View.OnUpdate();
        }
        staging.Update(View, Clock.Step);
        // The slow moments do not slow the camera.
        cameraman.Update(View, Clock.RealStep * CurTimeScale);
    }

    private void PlayMusic() => AudioManager.Instance.SetMusic(GlobalConfig.Instance.GetSceneMusic(Field.Theme));

    private void GoOn() => Clock.Scale = CurTimeScale;

    protected override void OnCreated() => instance = this;

    protected override void OnDestroyed()
    {
        View.Clear();
        Clock.Scale = 1;
    }
}
