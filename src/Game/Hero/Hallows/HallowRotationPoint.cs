namespace Sixways.Game.Hero;

/// <summary>
/// A hallow that floats above its stone and sways, with its good side to the player. The hand can turn it; left alone, it comes back.
/// One that sleeps stands still in the shade.
/// </summary>
public sealed class HallowRotationPoint : Component
{
    private const float FrontDegrees = 180, SwayDegrees = 32, SwaySeconds = 9;
    private const float DegreesAPoint = .5f, PatienceSeconds = 1.5f, ReturningASecond = 2;
    private const string Idle = "Idle";

    private SceneObject point = null!;
    private SceneObject? model;
    private int modelId;
    private float turned, alone, swayed;
    private bool isAwake;

    public void Show(int wanted, bool awake)
    {
        if (wanted != modelId)
        {
            model?.Destroy();
            (modelId, model) = (wanted, ViewManager.Instance.CreateUIModel(wanted, point, 1, pathName: "Hero"));
        }
        isAwake = awake;
        model?.Shade(!awake);
        if (awake)
            model?.Get<Animator>()?.Play(Idle, restart: false);
    }

    protected override void OnFrame()
    {
        var step = Clock.StepOf(Object.Time);
        alone += step;
        if (alone > PatienceSeconds)
            turned = Single.Lerp(turned, 0, Math.Min(1, ReturningASecond * step));
        if (isAwake)
            swayed = (swayed + step) % SwaySeconds;
        var sway = SwayDegrees * MathF.Sin(swayed / SwaySeconds * MathF.Tau);
        point.Transform.LocalEuler = new(0, FrontDegrees + sway + turned, 0);
    }

    private void OnDrag(SceneObject zone, Vector2 delta)
    {
        turned = MathF.IEEERemainder(turned + delta.X * DegreesAPoint, 360);
        alone = 0;
    }
}
