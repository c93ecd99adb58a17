namespace Sixways.Game.Battle;

/// <summary>
/// A part of the battle's frame. It lets the field be seen through it for as long as a stray walks behind, and makes way for a picture that
/// comes nearer, which may bring heroes there.
/// </summary>
public sealed class GlassPane : Component
{
    private const float FadeSeconds = 0.2f, SecondsBetweenLooks = 0.1f;

    /// <summary>Half of a figure's width, as a share of its height.</summary>
    private const float Slenderness = 0.3f;

    private float untilLook;
    private bool isInTheWay;

    /// <summary>How much of it stays. Whatever is pressed has to be found at any moment.</summary>
    public float Least { get; set; } = 0.3f;

    /// <summary>What it covers of the interface.</summary>
    public Box Place
    {
        get
        {
            // All panes look about many times a second: an array for each would be garbage.
            var rect = Object.Get<Widget>()!.LocalRect;
            return Box.Between(Transform.ToWorld(new(rect.Min, 0)).AsVector2(), Transform.ToWorld(new(rect.Max, 0)).AsVector2());
        }
    }

    protected override void OnFrame()
    {
        if ((untilLook -= Clock.RealStep) <= 0)
            (untilLook, isInTheWay) = (SecondsBetweenLooks, HidesSomebody());
        var widget = Object.Get<Widget>()!;
        var (wanted, step) = (Camera.Main is { Zoom: > 1 } ? 0 : isInTheWay ? Least : 1, Clock.RealStep / FadeSeconds);
        widget.Alpha += Math.Clamp(wanted - widget.Alpha, -step, step);
    }

    private bool HidesSomebody()
    {
        var strays = BattleManager.Instance.agentManager.agentMonsterList;
        if (strays.Count == 0)
            return false;
        var pane = Place;
        for (var i = 0; i < strays.Count; i++)
        {
            if (!strays[i].IsDie() && PictureOf(strays[i]).Overlaps(pane))
                return true;
        }
        return false;
    }

    private static Box PictureOf(Agents stray)
    {
        var (feet, head) = (MapManger.RefreshHpPos(stray.Position), MapManger.RefreshHpPos(stray.Position + stray.offset));
        var half = (head.Y - feet.Y) * Slenderness;
        return new(feet.X - half, feet.Y, 2 * half, head.Y - feet.Y);
    }
}
