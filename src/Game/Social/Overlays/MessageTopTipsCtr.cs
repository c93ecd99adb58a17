namespace Sixways.Game.Social;

/// <summary>
/// The one banner. It lies in the uppermost line of the town or of a full screen, where that has a gap, and waits while there is none, so
/// that nothing is covered by it. An announcement that runs there goes first. A click on it leads to the place. It stays until the player
/// closes it or it is over, or for a moment only where he sees for himself what it tells of. Above a dialog it is as dim as the page.
/// Whoever goes on to other pages has read it, and finds it in the town again.
/// </summary>
public sealed class MessageTopTipsCtr : Component
{
    private const int AboveScreens = 1000;
    private const int SecondsOnTheSpot = 3;
    private const float LineHeight = 328, SideRoom = 8, LeastWidth = 260, MostWidth = 470, EndRoom = 20, LabelRoom = 76, DimAlpha = .35f;

    private static readonly Vector3 ShowPos = Vector3.Zero, HidePos = new(0, 85, 0);

    private static MessageTopTipsCtr? instance;

    /// <summary>The player has not closed it yet.</summary>
    public static bool IsShown => instance.Alive() && instance.isOpen;

    private SceneObject band = null!;
    private Tip ground = null!;
    private Sprite bell = null!;
    private Label msg = null!;
    private CloseMark closeBtn = null!;
    private MoveTween tp = null!;
    private int onTheSpot;
    private bool isOpen;

    private static MessageTopInfo? News => MessageTopManager.Instance.News;

    public static MessageTopTipsCtr Create(MessageTopInfo info)
    {
        if (!instance.Alive())
            instance = UIComponent.Create<MessageTopTipsCtr>("MessageTopTips");
        var stack = UIManager.GetInstance();
        stack.CreateDefaultLayer(instance.Object, stack.curDepth + AboveScreens);
        instance.msg.Text = info.eventMsg;
        MessageTopManager.Instance.Keep(info);
        (instance.onTheSpot, instance.isOpen) = (0, true);
        instance.PlayAni(HidePos, ShowPos);
        instance.FindPlace();
        return instance;
    }

    protected override void OnStarted() => Repeat(1, 1, LookRound);

    protected override void OnFrame() => FindPlace();

    private void FindPlace()
    {
        var page = UIManager.GetInstance().TopPage;
        var (left, right) = page?.TopGap ?? default;
        var width = Math.Min(MostWidth, right - left - 2 * SideRoom);
        band.Active = width >= LeastWidth && !IsOnDialog() && !NewCombatWnd.IsCounting && !MsgBroadcastCtrl.IsFlying
            && !SocialBtnController.IsTakingPicture && (page is MainCtrl || News is not { ToldOn: { } told } || told == page);
        if (!band.Active)
            return;
        News?.ToldOn ??= page;
        LayOut((left + right) / 2, width);
    }

    /// <summary>A tall dialog's title or closing mark reaches into the line.</summary>
    private bool IsOnDialog() => UIManager.GetInstance().PeakUIComponent() is { isWithMask: true } dialog
        && (IsInLine(dialog.Object.Below<DialogFrame>()?.PlateTop) || IsInLine(dialog.Object.Below<CloseMark>()?.Corners[2].Y));

    private bool IsInLine(float? top) => top > LineHeight - ground.Height / 2;

    private void LayOut(float middle, float width)
    {
        Object.Get<Panel>()!.Alpha = UIManager.GetInstance().PeakUIComponent() is { isWithMask: true, isVeilClear: false } ? DimAlpha : 1;
        Object.Transform.LocalPosition = new(middle, LineHeight, Object.Transform.LocalPosition.Z);
        ground.Size = new(width, ground.Height);
        bell.Transform.LocalPosition = new(EndRoom - width / 2, 0, 0);
        closeBtn.Transform.LocalPosition = new(width / 2 - EndRoom, 0, 0);
        msg.Width = (int)(width - LabelRoom);
    }

    private void LookRound()
    {
        if (!isOpen)
            return;
        if (News is not { eventMsg: not "" } news || (UIManager.GetInstance().IsOpen(news.Place) && ++onTheSpot > SecondsOnTheSpot))
            OnClose();
        else
            msg.Text = news.eventMsg;
    }

    /// <summary>A dialog or a guide wants its answer first.</summary>
    private void OnGo()
    {
        var (stack, place) = (UIManager.GetInstance(), News?.Place ?? WndType.None);
        var isThere = stack.TopPage?.wndType == place;
        if (place == WndType.None || isThere || stack.PeakUIComponent() != stack.TopPage || GuideManager.Instance.IsGuiding())
            return;
        OnClose();
        GotoFucManager.Instance.GotoFunctionOfId(place);
    }

    private void OnClose()
    {
        MessageTopManager.Instance.Close();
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
