namespace Sixways.Game.Ui;

/// <summary>A glow or a hand that suggests the next tap. Tapped, it goes away and passes the tap on to its target.</summary>
public sealed class WeakGuidePoint : Component
{
    /// <summary>In place of an arrow.</summary>
    public const ArrowPos Glow = (ArrowPos)6;

    private const string POINT_PATH = "WeakGuidePoint";

    // Where the arrow stands, in degrees from the right against the clock, by its ArrowPos.
    private static readonly float[] Bearings = [135, 45, 225, 315, 90, 270];

    public Action? action;

    private SceneObject arrow = null!, effect = null!, clickZone = null!;
    private SceneObject? target;

    public static WeakGuidePoint Create(SceneObject parent, SceneObject? tar)
    {
        var point = Resources.Load<Template>(POINT_PATH)!.Create(parent).Get<WeakGuidePoint>()!;
        point.Object.Name = POINT_PATH;
        if (parent.Get<Widget>() is { } widget)
            point.Transform.LocalPosition = new(widget.LocalRect.Centre, 0);
        point.Init(tar);
        return point;
    }

    public void Init(SceneObject? tar) => (target, Object.Active, clickZone.Active) = (tar, true, tar != null);

    public void SetArrow(ArrowPos direction)
    {
        effect.Active = direction == Glow;
        arrow.Active = Enum.IsDefined(direction);
        if (arrow.Active)
            arrow.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(Bearings[(int)direction]));
    }

    private void OnClickZone()
    {
        Object.Active = false;
        if (target.Alive())
            FindObjWQUtility.TriggerEvent(target);
        action.Call();
    }
}
