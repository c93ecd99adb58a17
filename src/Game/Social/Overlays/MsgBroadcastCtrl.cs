namespace Sixways.Game.Social;

/// <summary>The banner: the server's announcements run through it, one after the other.</summary>
public sealed class MsgBroadcastCtrl : Component
{
    private const string PATH = "MsgBroadcastPanel";
    private const int AboveScreens = 2500;
    private const float Seconds = 15, LookEvery = 1;

    private static MsgBroadcastCtrl? instance;

    private SceneObject content = null!;
    private Panel scrollView = null!;
    private Label contentLab = null!;
    private bool isAnim;

    public static MsgBroadcastCtrl? Instance => instance.Alive() ? instance : null;

    public static void Create()
    {
        if (Instance != null)
            return;
        instance = ResourceManager.Instance.Load(PATH)!.Create().Get<MsgBroadcastCtrl>()!;
        UIManager.GetInstance().CreateDefaultLayer(instance.Object, UIManager.GetInstance().curDepth + AboveScreens);
    }

    public void SetContent(bool isShown) => content.Active = isShown && isAnim;

    protected override void OnStarted() => Repeat(0, LookEvery, Init);

    /// <summary>Shows the next line, if one is due and nothing else wants its place.</summary>
    private void Init()
    {
        var isAllowed = ChatManager.IsCanShowMsgDM() && !MessageTopTipsCtr.IsShown;
        SetContent(isAllowed);
        if (isAnim || !isAllowed || ChatManager.Instance.GetMauquee() is not { } line)
            return;
        isAnim = true;
        SetContent(true);
        contentLab.Text = line.GetMessage();
        var edge = scrollView.Clip.Width / 2;
        contentLab.Transform.LocalPosition = new(scrollView.Clip.X + edge, scrollView.Clip.Y, 0);
        var end = new Vector3(scrollView.Clip.X - edge - contentLab.Width, scrollView.Clip.Y, 0);
        Motion.Move(contentLab.Object, end, Seconds).Ease(Ease.Linear).Then(AnimFinish);
    }

    private void AnimFinish()
    {
        isAnim = false;
        Init();
    }
}
