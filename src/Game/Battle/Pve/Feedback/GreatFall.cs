namespace Sixways.Game.Battle;

/// <summary>
/// The moment of a boss, and of whoever falls last: time nearly stands. Once the road is free the picture comes nearer, too, and goes back;
/// before, the player has to see all of it, and may be about to aim.
/// </summary>
public sealed class GreatFall : Component
{
    private const string BossSound = "boss_falls";
    private const float Pace = 0.3f, SlowSeconds = 0.8f, Seconds = 1.7f, InSeconds = 0.3f, OutSeconds = 0.7f;
    private const float Near = 1.4f, NearToABoss = 1.7f;
    private const float BossShake = 30, BossShakeDecay = 0.6f, BossEffectSeconds = 2, BossEffectSize = 1.6f;

    private Vector3 place;
    private float nearest, age = Seconds;
    private bool isOfBoss;

    private static BattleManager Battle => BattleManager.Instance;

    private bool IsSlow => age < SlowSeconds;

    /// <summary>One that comes soon after another begins the moment anew.</summary>
    public static void Show(Vector3 place, bool isBoss)
    {
        if (GameMgr.Instance is { Object: var stage })
            (stage.Get<GreatFall>() ?? stage.Add<GreatFall>()).Begin(place, isBoss);
    }

    protected override void OnFrame()
    {
        // An aim or a window holds the picture, too: what the pointer is on stays below it.
        if (Battle.TimeStop())
            return;
        var wasSlow = IsSlow;
        age += Clock.RealStep;
        if (wasSlow && !IsSlow && Battle.Pace < 1)
            Battle.EndSlowness();
        var share = Soft(age / InSeconds) * Soft((Seconds - age) / OutSeconds);
        if (age >= Seconds)
            Destroy();
        else if (Camera.Main is { } camera)
            camera.CloseIn(camera.InWholePicture(place).AsVector2(), float.Lerp(1, nearest, share));
    }

    protected override void OnDestroyed() => Camera.Main?.CloseIn(default, 1);

    private static float Soft(float share) => share >= 1 ? 1 : share * share * (3 - 2 * share);

    private void Begin(Vector3 at, bool isBoss)
    {
        // Whoever falls together with a boss leaves him the picture.
        if (isBoss || !IsSlow)
            (place, isOfBoss) = (at, isBoss);
        nearest = !Battle.agentManager.IsRoadFree ? 1 : isOfBoss ? NearToABoss : Near;
        age = 0;
        // One that has stood there all the time takes long enough to fall.
        if (Battle.Rules.HasStandingBoss)
            return;
        Battle.SetPace(Pace);
        if (isBoss)
            Celebrate();
    }

    private void Celebrate()
    {
        if (CalculateManager.LoadEntity(CommonEffects.Triumph, place) is { } triumph)
        {
            triumph.Transform.LocalScale = new(BossEffectSize);
            triumph.Lasts(BossEffectSeconds);
        }
        AudioManager.Instance.PlaySound(BossSound);
        CameraShake.Main?.Execute(BossShakeDecay, BossShake, isRotate: true, hpShake: false);
    }
}
