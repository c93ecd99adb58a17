namespace Sixways.Game.Ui;

/// <summary>
/// The one banner, which slides in over every screen. It stays until the player closes it, or for a moment only where he sees for himself
/// what it tells of. Over a dialog it steps aside into the dimmed title bar, so that the dialog's own title can be read.
/// </summary>
public sealed class MessageTopTipsCtr : Component
{
    private const int AboveScreens = 1000;
    private const int SecondsOnTheSpot = 3;

    private static readonly Vector3 ShowPos = Vector3.Zero, HidePos = new(0, 85, 0);
    private static readonly Vector3 BesideDialog = new(-398, 43, 0);

    private static MessageTopTipsCtr? instance;

    /// <summary>The player has not closed it yet.</summary>
    public static bool IsShown => instance.Alive() && instance.isOpen;

    private Label msg = null!;
    private MoveTween tp = null!;
    private WndType place;
    private int onTheSpot;
    private bool isOpen;

    public static MessageTopTipsCtr Create(MessageTopInfo info)
    {
        if (!instance.Alive())
            instance = UIComponent.Create<MessageTopTipsCtr>("MessageTopTips");
        var stack = UIManager.GetInstance();
        stack.CreateDefaultLayer(instance.Object, stack.curDepth + AboveScreens);
        instance.msg.Text = info.eventMsg;
        (instance.place, instance.onTheSpot, instance.isOpen) = (info.Place, 0, true);
        instance.PlayAni(HidePos, ShowPos);
        return instance;
    }

    protected override void OnStarted() => Repeat(1, 1, LookRound);

    protected override void OnFrame()
    {
        var spot = UIManager.GetInstance().PeakUIComponent() is { isWithMask: true } ? BesideDialog : Vector3.Zero;
        Object.Transform.LocalPosition = spot with { Z = Object.Transform.LocalPosition.Z };
    }

    private void LookRound()
    {
        if (isOpen && UIManager.GetInstance().IsOpen(place) && ++onTheSpot > SecondsOnTheSpot)
            OnClose();
    }

    private void OnClose()
    {
        isOpen = false;
        PlayAni(ShowPos, HidePos);
    }

    private void PlayAni(Vector3 from, Vector3 to)
    {
        (tp.From, tp.To) = (from, to);
        tp.ToStart();
        tp.Play();
    }
}
