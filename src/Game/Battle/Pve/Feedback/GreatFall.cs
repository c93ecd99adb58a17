namespace Sixways.Game.Battle;

/// <summary>
/// The moment of a boss, and of whoever falls last: time nearly stands, and the picture comes nearer and goes back. What a boss leaves
/// behind is over sooner, as it is no longer the point of the battle.
/// </summary>
public sealed class LastStray : Component
{
    private const string BossSound = "boss_falls";
    private const float Pace = 0.3f, SlowSeconds = 0.8f, Seconds = 1.7f, InSeconds = 0.3f, OutSeconds = 0.7f;
    private const float Near = 1.4f, NearToABoss = 1.7f;
    private const float BossShake = 30, BossShakeDecay = 0.6f, BossEffectSeconds = 2, BossEffectSize = 1.6f;

    /// <summary>How fast the battle goes on when its boss has fallen.</summary>
    private const float PaceWithoutBoss = 1.6f;

    private Vector3 place;
    private float nearest, age;

    public static void Show(Vector3 place, bool isBoss)
    {
        if (GameMgr.Instance is not { } stage || stage.Object.Get<LastStray>() is not null)
            return;
        var moment = stage.Object.Add<LastStray>();
        (moment.place, moment.nearest) = (place, isBoss ? NearToABoss : Near);
        // One that has stood there all the time takes long enough to fall.
        if (BattleManager.Instance.Rules.HasStandingBoss)
            return;
        BattleManager.Instance.SetPace(Pace);
        moment.After(SlowSeconds, () => BattleManager.Instance.SetPace(isBoss && LeavesStrays() ? PaceWithoutBoss : 1), TimeKind.Real);
        if (!isBoss)
            return;
        if (CalculateManager.LoadEntity(CommonEffects.Triumph, place) is { } triumph)
        {
            triumph.Transform.LocalScale = new(BossEffectSize);
            triumph.Lasts(BossEffectSeconds);
        }
        AudioManager.Instance.PlaySound(BossSound);
        CameraShake.Main?.Execute(BossShakeDecay, BossShake, isRotate: true, hpShake: false);
    }

    protected override void OnFrame()
    {
        age += Clock.RealStep;
        var share = Soft(age / InSeconds) * Soft((Seconds - age) / OutSeconds);
        if (age >= Seconds)
            Destroy();
        else if (Camera.Main is { } camera)
            camera.CloseIn(camera.InWholePicture(place).AsVector2(), float.Lerp(1, nearest, share));
    }

    protected override void OnDestroyed() => Camera.Main?.CloseIn(default, 1);

    /// <summary>Strays, but no other boss. In the cloister the night has its hours.</summary>
    private static bool LeavesStrays()
    {
        var (battle, agents) = (BattleManager.Instance, BattleManager.Instance.agentManager);
        return battle.GameStart() && !battle.Rules.IsEndless && !agents.IsRoadFree
            && agents.agentMonsterList.TrueForAll(stray => stray.id != battle.curStoryBossId || stray.IsDie());
    }

    private static float Soft(float share) => share >= 1 ? 1 : share * share * (3 - 2 * share);
}
