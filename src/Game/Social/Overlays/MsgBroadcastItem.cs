namespace Sixways.Game.Social;

/// <summary>One line on its flight across the sky.</summary>
public sealed class MsgBroadcastItem : Component
{
    /// <summary>All keep one pace, so that none runs into another.</summary>
    public const float Speed = 110;

    private const float HeadRoom = 38, EndRoom = 14;

    private float edge;
    private UIMixLabel contentLab = null!;
    private PlayerHeadCtrl playerHead = null!;
    private Tip ground = null!;
    private Action<MsgBroadcastItem>? callBack;

    public float Length => HeadRoom + contentLab.GetMaxWidth() + EndRoom;

    /// <param name="start">The edge from which it comes, from the middle; it leaves at the other side.</param>
    public void InitWithDM(ChatInfo line, Vector2 start, Action<MsgBroadcastItem> ended)
    {
        (callBack, edge) = (ended, start.X);
        contentLab.Text = $"{line.Name}: {line.GetMessage()}";
        playerHead.Init(line.Icon, line.Frame, level: 0);
        ground.Size = new(Length, ground.Height);
        ground.Transform.LocalPosition = new(Length / 2, 0, 0);
        Transform.LocalPosition = new(start, 0);
    }

    /// <param name="delay">Seconds, until the line before it has left the edge. It comes from as far away, so that none waits in
    /// sight.</param>
    public void Play(float delay)
    {
        var (start, end) = (edge + delay * Speed, -edge - Length);
        Transform.LocalPosition = Transform.LocalPosition with { X = start };
        Motion.Move(Object, Transform.LocalPosition with { X = end }, (start - end) / Speed).Ease(Ease.Linear).Then(WhenAnimFinish);
    }

    private void WhenAnimFinish() => callBack.Call(this);
}
