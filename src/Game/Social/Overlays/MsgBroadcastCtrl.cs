namespace Sixways.Game.Social;

/// <summary>
/// The banner: an announcement runs once through the gap in the uppermost line of the town or of a full screen, and is gone. Where there
/// is no such gap, it waits.
/// </summary>
public sealed class MsgBroadcastCtrl : Component
{
    private const string PATH = "MsgBroadcastPanel";
    private const int AboveScreens = 2500;
    private const float Speed = 90, LookEvery = 1, LineHeight = 328, BellRoom = 34, SideRoom = 12, LeastRoom = 220, MostRoom = 460;

    private static MsgBroadcastCtrl? instance;

    private Widget content = null!;
    private Tip ground = null!;
    private Sprite bell = null!;
    private Panel scrollView = null!;
    private Label contentLab = null!;
    private UIComponent? runsOver;

    public static MsgBroadcastCtrl? Instance => instance.Alive() ? instance : null;

    private static UIComponent? Top => UIManager.GetInstance().PeakUIComponent();

    private static bool IsLineFree => DanmakuManager.IsCanShowBanner() && !NewCombatWnd.IsCounting;

    public static void Create()
    {
        if (Instance != null)
            return;
        instance = ResourceManager.Instance.Load(PATH)!.Create().Get<MsgBroadcastCtrl>()!;
        UIManager.GetInstance().CreateDefaultLayer(instance.Object, UIManager.GetInstance().curDepth + AboveScreens);
    }

    protected override void OnStarted()
    {
        content.Object.Active = false;
        Repeat(LookEvery, LookEvery, Init);
    }

    // Another screen has its gap elsewhere.
    protected override void OnFrame() => content.Object.Active = runsOver != null && runsOver == Top && IsLineFree;

    /// <summary>Shows the next line, if one is due and there is room for it. Whoever wants no notifications misses it.</summary>
    private void Init()
    {
        var (left, right) = Top?.TopGap ?? default;
        if (runsOver != null || MessageTopTipsCtr.IsShown || right - left < LeastRoom || !IsLineFree
            || MarqueeManager.Instance.GetMauquee() is not { } line || !SessionManager.GetInstance().IsPushMsg())
            return;
        runsOver = Top;
        content.Object.Active = true;
        LayOut((left + right) / 2, Math.Min(MostRoom, right - left - 2 * SideRoom));
        contentLab.Text = line.GetMessage();
        var way = scrollView.Clip.Width + contentLab.Width;
        var start = new Vector3(scrollView.Clip.X + scrollView.Clip.Width / 2, 0, 0);
        contentLab.Transform.LocalPosition = start;
        Motion.Move(contentLab.Object, start with { X = start.X - way }, way / Speed).Ease(Ease.Linear).Then(AnimFinish);
    }

    private void LayOut(float middle, float width)
    {
        content.Transform.LocalPosition = new(middle, LineHeight, 0);
        ground.Size = new(width, ground.Height);
        bell.Transform.LocalPosition = new((BellRoom - width) / 2, 0, 0);
        scrollView.Clip = scrollView.Clip with { X = BellRoom / 2, Width = width - BellRoom - SideRoom };
    }

    private void AnimFinish()
    {
        runsOver = null;
        Init();
    }
}
