namespace Sixways.Game.Hero;

/// <summary>A hallow that floats above its stone and turns under the hand. One that sleeps stands still in the shade.</summary>
public sealed class HallowRotationPoint : Component
{
    private const float DegreesAPoint = .5f, DegreesASecond = 16, Slowing = 2.5f;
    private const string Idle = "Idle";

    private SceneObject point = null!;
    private SceneObject? model;
    private int modelId;
    private float speed;
    private bool isAwake;

    public void Show(int wanted, bool awake)
    {
        if (wanted != modelId)
        {
            model?.Destroy();
            (modelId, model) = (wanted, ViewManager.Instance.CreateUIModel(wanted, point, 1, pathName: "Hero"));
        }
        isAwake = awake;
        foreach (var painted in model?.All<Renderer>() ?? [])
            painted.Tint = awake ? Colour.White : Palette.Dusk;
        if (awake)
            model?.Get<Animator>()?.Play(Idle, restart: false);
    }

    protected override void OnFrame()
    {
        var step = Clock.StepOf(Object.Time);
        speed = Single.Lerp(speed, isAwake ? DegreesASecond : 0, Math.Min(1, Slowing * step));
        point.Transform.LocalEuler += new Vector3(0, speed * step, 0);
    }

    private void OnDrag(SceneObject zone, Vector2 delta)
    {
        point.Transform.LocalEuler += new Vector3(0, delta.X * DegreesAPoint, 0);
        speed = delta.X * DegreesAPoint / Math.Max(.001f, Clock.StepOf(Object.Time));
    }
}
