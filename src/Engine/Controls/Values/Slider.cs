namespace Sixways.Engine;

/// <summary>Shows a share from 0 to 1 as a bar. With a box on its object, or on its thumb, the player can set it.</summary>
public sealed class Slider : Touchable
{
    private float share;

    public event Action? Changed;

    public float Value
    {
        get => share;
        set
        {
            var stepped = Steps > 1 ? MathF.Round(value.AsShare() * (Steps - 1)) / (Steps - 1) : value.AsShare();
            if (stepped == share)
                return;
            share = stepped;
            ShowValue();
            Changed.Call();
        }
    }

    /// <summary>The number of values it can take, both ends included; 0 for any.</summary>
    public int Steps { get; set; }

    /// <summary>The sprite that is filled. It keeps its full size, which is the way of the thumb.</summary>
    public Widget? Bar { get; set; }

    public SceneObject? Thumb { get; set; }

    private Widget? Track => Bar ?? Object.Get<Widget>();

    /// <summary>The two ends of the way in the track's space.</summary>
    private (Vector2 Empty, Vector2 Full) Ends(Widget track)
    {
        var way = (track as Sprite)?.FillFrom switch
        {
            FillFrom.Right => -Vector2.UnitX,
            FillFrom.Bottom => Vector2.UnitY,
            FillFrom.Top => -Vector2.UnitY,
            _ => Vector2.UnitX,
        };
        var rect = track.LocalRect;
        return (rect.Centre - way * rect.Size / 2, rect.Centre + way * rect.Size / 2);
    }

    internal override void Pressed(PointerPress press, bool down)
    {
        if (!down)
            return;
        press.Taken = true;
        FollowPointer();
    }

    internal override void Dragged(Vector2 by) => FollowPointer();

    protected override void OnCreated() => ShowValue();

    protected override void OnStarted()
    {
        ShowValue();
        if (Thumb?.Get<HitBox>() != null)
            ClickListener.Of(Thumb).Drag += DragThumb;
    }

    private void DragThumb(SceneObject thumb, Vector2 by) => FollowPointer();

    private void FollowPointer()
    {
        if (!Enabled || Track is not { } track)
            return;
        var (empty, full) = Ends(track);
        var point = track.Transform.ToLocal(new(Interface.PointerPoint, 0)).AsVector2();
        Value = Vector2.Dot(point - empty, full - empty) / (full - empty).LengthSquared();
    }

    private void ShowValue()
    {
        if (Bar is Sprite sprite)
            sprite.Fill = share;
        if (Thumb?.Parent is not { } parent || Track is not { } track)
            return;
        var (empty, full) = Ends(track);
        var place = new Vector3(Vector2.Lerp(empty, full, share), 0);
        if (track.Object != parent)
            place = track.Object.Parent == parent
                ? Vector3.Transform(place, Extent.ToParent(track.Object))
                : parent.Transform.ToLocal(track.Transform.ToWorld(place));
        Thumb.Transform.LocalPosition = place with { Z = Thumb.Transform.LocalPosition.Z };
    }
}
