namespace Sixways.Game.Social;

/// <summary>
/// The one banner. It lies in the uppermost line of the town or of a full screen, where that has a gap, and waits while there is none. It
/// stays until the player closes it, another one comes, or it is over.
/// </summary>
public sealed class MessageTopTipsCtr : Component
{
    private const int AboveScreens = 1000;
    private const float LineHeight = 328, SideRoom = 8, LeastWidth = 260, MostWidth = 470, EndRoom = 20, LabelRoom = 76;

    private static readonly Vector3 ShowPos = Vector3.Zero, HidePos = new(0, 85, 0);

    private static MessageTopTipsCtr? instance;

    /// <summary>The player has not closed it yet.</summary>
    public static bool IsShown => instance.Alive() && MessageTopManager.Instance.News != null;

    private SceneObject band = null!;
    private Tip ground = null!;
    private Sprite bell = null!;
    private Label msg = null!;
    private CloseMark closeBtn = null!;
    private MoveTween tp = null!;

    public static MessageTopTipsCtr Create(MessageTopInfo info)
    {
        if (!instance.Alive())
            instance = UIComponent.Create<MessageTopTipsCtr>("MessageTopTips");
        var stack = UIManager.GetInstance();
        stack.CreateDefaultLayer(instance.Object, stack.curDepth + AboveScreens);
        MessageTopManager.Instance.News = info;
        instance.msg.Text = info.eventMsg;
        instance.PlayAni(HidePos, ShowPos);
        instance.FindPlace();
        return instance;
    }

    protected override void OnStarted() => Repeat(1, 1, LookRound);

    protected override void OnFrame() => FindPlace();

    /// <summary>A dialog, a guide, whose Skip lies in this line, an announcement or the counter of power goes first.</summary>
    private void FindPlace()
    {
        var stack = UIManager.GetInstance();
        var (left, right) = stack.TopPage?.TopGap ?? default;
        var width = Math.Min(MostWidth, right - left - 2 * SideRoom);
        band.Active = width >= LeastWidth && stack.PeakUIComponent() == stack.TopPage
            && !GuideManager.Instance.IsGuiding() && !NewCombatWnd.IsCounting
            && !MsgBroadcastCtrl.IsFlying && !SocialBtnController.IsTakingPicture;
        Object.Transform.LocalPosition = new((left + right) / 2, LineHeight, Object.Transform.LocalPosition.Z);
        ground.Size = new(width, ground.Height);
        bell.Transform.LocalPosition = new(EndRoom - width / 2, 0, 0);
        closeBtn.Transform.LocalPosition = new(width / 2 - EndRoom, 0, 0);
        msg.Width = (int)(width - LabelRoom);
    }

    private void LookRound()
    {
        if (MessageTopManager.Instance.News is not { } news)
            return;
        if (news.eventMsg == "")
            OnClose();
        else
            msg.Text = news.eventMsg;
    }

    private void OnClose()
    {
        MessageTopManager.Instance.News = null;
        PlayAni(ShowPos, HidePos);
    }

    private void PlayAni(Vector3 from, Vector3 to)
    {
        (tp.From, tp.To) = (from, to);
        tp.ToStart();
        tp.Play();
    }
}
