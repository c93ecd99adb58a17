namespace Sixways.Game.Player;

/// <summary>Scrolls the system's texts through a strip, one after the other; without one the strip is hidden.</summary>
public sealed class MainSystemCtr : Component
{
    private const float PixelsPerSecond = 110;

    private readonly Queue<string> msgList = [];
    private Widget bg = null!;
    private Label text = null!;

    public void SetInfo(string message)
    {
        msgList.Enqueue(message);
        if (!bg.Object.Active)
            ShowNext();
    }

    private void ShowNext()
    {
        bg.Object.Active = msgList.Count > 0;
        if (!msgList.TryDequeue(out var message))
            return;
        text.Text = LanguageTool.GetText("chat_system", message);
        var way = bg.Width + text.Width;
        text.Transform.LocalPosition = new(way / 2f, 0, 0);
        Motion.Move(text.Object, new(-way / 2f, 0, 0), way / PixelsPerSecond).Ease(Ease.Linear).Then(ShowNext);
    }
}
