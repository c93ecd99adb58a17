namespace Sixways.Game.Ui;

/// <summary>
/// A short message belongs to the page on which it came. Whoever goes on to another one isn't followed by it; what the press that has
/// brought the message opens by itself is still meant by it.
/// </summary>
internal sealed class PageMessage : Component
{
    private readonly UIComponent? page = UIManager.GetInstance().TopPage;
    private readonly int came = Clock.Frame;
    private Action? leave;
    private bool hasPressed;

    /// <param name="leave">Is called once.</param>
    public static void Watch(SceneObject message, Action leave) => message.Add<PageMessage>().leave = leave;

    protected override void OnFrame()
    {
        hasPressed |= Clock.Frame > came && (Pointer.Released || Keys.Struck(Key.Escape));
        if (!hasPressed || UIManager.GetInstance().TopPage == page)
            return;
        Enabled = false;
        leave.Call();
    }
}
