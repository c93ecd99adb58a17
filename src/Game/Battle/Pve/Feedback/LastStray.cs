namespace Sixways.Game.Battle;

/// <summary>The moment of whoever falls last: time nearly stands, and the picture comes nearer and goes back.</summary>
public sealed class LastStray : Component
{
    private const float Pace = 0.3f, SlowSeconds = 0.8f, Seconds = 1.7f, InSeconds = 0.3f, OutSeconds = 0.7f;
    private const float Near = 1.4f, NearToABoss = 1.7f;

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
        moment.After(SlowSeconds, static () => BattleManager.Instance.SetPace(1), TimeKind.Real);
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

    private static float Soft(float share) => share >= 1 ? 1 : share * share * (3 - 2 * share);
}
