namespace Sixways.Game.Ui;

/// <summary>
/// A short message belongs to the page that is seen at the first press after it came: what brings a message may also open a page, or
/// close its own. Whoever then goes on to another isn't followed by it.
/// </summary>
internal sealed class PageMessage : Component
{
    private readonly int came = Clock.Frame;
    private UIComponent? page;
    private Action? leave;
    private bool hasPressed;

    /// <param name="leave">Is called once.</param>
    public static void Watch(SceneObject message, Action leave) => message.Add<PageMessage>().leave = leave;

    protected override void OnFrame()
    {
        var (top, isBack) = (UIManager.GetInstance().TopPage, Keys.Struck(Key.Escape));
        // The key has done its work by now.
        if (!hasPressed && !isBack)
            page = top;
        hasPressed |= Clock.Frame > came && (Pointer.Pressed || isBack);
        if (!hasPressed || top == page)
            return;
        Enabled = false;
        leave.Call();
    }
}
