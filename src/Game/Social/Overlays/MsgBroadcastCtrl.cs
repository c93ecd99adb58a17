namespace Sixways.Game.Social;

/// <summary>
/// The banner: an announcement runs once through the gap in the uppermost line of the town or of a full screen, and is gone. Where there
/// is no such gap it waits, also in the middle of its way.
/// </summary>
public sealed class MsgBroadcastCtrl : Component
{
    private const string PATH = "MsgBroadcastPanel";
    private const int AboveScreens = 2500;
    private const float FlightSeconds = 15, LookEvery = 1, LineHeight = 328, BellRoom = 34, SideRoom = 12, LeastRoom = 220, MostRoom = 460;

    private static MsgBroadcastCtrl? instance;

    private Widget content = null!;
    private Tip ground = null!;
    private Sprite bell = null!;
    private Panel scrollView = null!;
    private Label contentLab = null!;

    public static MsgBroadcastCtrl? Instance => instance.Alive() ? instance : null;

    /// <summary>A line is seen on its way. Below a dialog it waits.</summary>
    public static bool IsFlying => Lines.Flying != null && HasRoom;

    private static MarqueeManager Lines => MarqueeManager.Instance;

    private static (float Left, float Right) Gap => UIManager.GetInstance().PeakUIComponent()?.TopGap ?? default;

    private static bool HasRoom =>
        Gap is var (left, right) && right - left >= LeastRoom && DanmakuManager.IsCanShowBanner() && !NewCombatWnd.IsCounting;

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

    protected override void OnFrame()
    {
        content.Object.Active = IsFlying;
        if (!content.Object.Active)
            return;
        Lines.Flown += Clock.RealStep;
        if (Lines.Flown < FlightSeconds)
            LayOut();
        else
            AnimFinish();
    }

    /// <summary>Takes the next line, if one is due and there is room for it. Whoever wants no notifications misses it.</summary>
    private static void Init()
    {
        var isWanted = SessionManager.GetInstance().IsPushMsg();
        if (HasRoom && (Lines.Flying == null || !isWanted))
            (Lines.Flying, Lines.Flown) = (Lines.GetMauquee() is { } line && isWanted ? line : null, 0);
    }

    private static void AnimFinish()
    {
        Lines.Flying = null;
        Init();
    }

    /// <summary>Each screen has its gap elsewhere.</summary>
    private void LayOut()
    {
        var (left, right) = Gap;
        var width = Math.Min(MostRoom, right - left - 2 * SideRoom);
        content.Transform.LocalPosition = new((left + right) / 2, LineHeight, 0);
        ground.Size = new(width, ground.Height);
        bell.Transform.LocalPosition = new((BellRoom - width) / 2, 0, 0);
        scrollView.Clip = scrollView.Clip with { X = BellRoom / 2, Width = width - BellRoom - SideRoom };
        contentLab.Text = Lines.Flying!.GetMessage();
        var (start, way) = (scrollView.Clip.X + scrollView.Clip.Width / 2, scrollView.Clip.Width + contentLab.Width);
        contentLab.Transform.LocalPosition = new(start - way * Lines.Flown / FlightSeconds, 0, 0);
    }
}
