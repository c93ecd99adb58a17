namespace Sixways.Game.Ui;

/// <summary>The one banner, which slides in over every screen and stays until the player closes it.</summary>
public sealed class MessageTopTipsCtr : Component
{
    private const int AboveScreens = 1000;

    private static readonly Vector3 ShowPos = Vector3.Zero, HidePos = new(0, 85, 0);

    private static MessageTopTipsCtr? instance;

    /// <summary>The player has not closed it yet.</summary>
    public static bool IsShown => instance.Alive() && instance.isOpen;

    private Label msg = null!;
    private MoveTween tp = null!;
    private bool isOpen;

    public static MessageTopTipsCtr Create(MessageTopInfo info)
    {
        if (!instance.Alive())
            instance = UIComponent.Create<MessageTopTipsCtr>("MessageTopTips");
        var stack = UIManager.GetInstance();
        stack.CreateDefaultLayer(instance.Object, stack.curDepth + AboveScreens);
        instance.msg.Text = info.eventMsg;
        instance.isOpen = true;
        instance.PlayAni(HidePos, ShowPos);
        return instance;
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
