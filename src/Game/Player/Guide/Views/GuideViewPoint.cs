namespace Sixways.Game.Player;

/// <summary>Points at something with a hand or an arrow. What lies around it is dimmed, unless the step only suggests.</summary>
public abstract class GuideViewPoint : GuideViewModel
{
    private const float LeastSide = 56, CaptionGap = 18, MostAside = 180;

    /// <summary>The hand points from below.</summary>
    private const float HandRoom = 40;

    /// <summary>How far the hand reaches to the side and down from where it points.</summary>
    private static readonly Vector2 Hand = new(56, 68);

    /// <summary>The shades meet at whole pixels of every common resolution, or a thin line shines through.</summary>
    private const float Raster = 2;

    protected SceneObject mContainer = null!, mFullCollider = null!, mFingerObj = null!;
    protected Widget mFocus = null!, mFocusCollider = null!;

    private Sprite[] shades = [];
    private (Vector2 Centre, Vector2 Size) pointedAt;

    protected GuideViewDialog? Caption { get; private set; }

    protected bool IsSoft => mStepData.IsSkip == 1;

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        Dim(!IsSoft);
        if (step.Content == "")
            return;
        Caption = GuideViewDialog.Create(new(DialogPos.Center, step.Content, IsMask: true));
        View.AddToRemovedList(Caption.Object);
        Caption.StartGuide(step);
    }

    /// <summary>Puts frame, hand, shades and words around a place of the interface.</summary>
    protected void PointAt(Vector2 centre, Vector2 size)
    {
        size = Vector2.Max(size, new(LeastSide));
        mContainer.Active = true;
        mContainer.Transform.LocalPosition = new(centre, 0);
        (mFocus.Size, mFocusCollider.Size) = (size + new Vector2(12), size);
        // At the corner, so that the hand covers no word, but all of it in the picture.
        var corner = centre + new Vector2(MathF.Min(size.X / 2, MostAside) * .7f, -size.Y * .3f);
        var edge = Screen.Size / 2 - Hand;
        mFingerObj.Transform.LocalPosition = new(Vector2.Clamp(corner, -edge, edge) - centre, 0);
        Shade(centre - size / 2, centre + size / 2);
        if (pointedAt == (centre, size))
            return;
        pointedAt = (centre, size);
        Caption?.GetDialog().LocalPosition = new(CaptionPlace(centre, size) + new Vector2(mStepData.X, mStepData.Y), 0);
    }

    protected void Hide()
    {
        Dim(false);
        mContainer.Active = false;
        Caption?.Object.Active = false;
    }

    protected void Show()
    {
        Dim(!IsSoft);
        Caption?.Object.Active = true;
    }

    private void Dim(bool on)
    {
        mFullCollider.Active = on;
        foreach (var shade in shades)
            shade.Object.Active = on;
    }

    private void Shade(Vector2 low, Vector2 high)
    {
        var edge = Screen.Size / 2 + new Vector2(200);
        (low, high) = (Vector2.Round(low / Raster) * Raster, Vector2.Round(high / Raster) * Raster);
        (Vector2 Low, Vector2 High)[] around =
        [
            (-edge, new(low.X, edge.Y)), (new(high.X, -edge.Y), edge), (new(low.X, high.Y), new(high.X, edge.Y)),
            (new(low.X, -edge.Y), new(high.X, low.Y)),
        ];
        foreach (var (shade, part) in shades.Zip(around))
        {
            shade.Size = Vector2.Max(Vector2.Zero, part.High - part.Low);
            shade.Transform.LocalPosition = new((part.Low + part.High) / 2, 0);
        }
    }

    /// <summary>Above the target or below it, where there is more room, and never off the screen.</summary>
    private Vector2 CaptionPlace(Vector2 centre, Vector2 size)
    {
        var words = Caption!.GetDialog().Object.Get<Widget>()!.Size;
        var up = centre.Y < 0 ? 1 : -1;
        var most = (Screen.Size - words) / 2 - new Vector2(CaptionGap);
        var place = centre + new Vector2(0, up * (size.Y / 2 + words.Y / 2 + CaptionGap + (up < 0 ? HandRoom : 0)));
        return Vector2.Clamp(place, -most, most);
    }

    /// <summary>A press beside the target does nothing but show where that is.</summary>
    private void OnBeside()
    {
        mContainer.Transform.LocalScale = new(1.15f);
        Motion.Scale(mContainer, Vector3.One, 0.2f);
    }
}
