namespace Sixways.Game.Social;

/// <summary>In the town, the latest line of the chat beside its button, for a few seconds.</summary>
public sealed class ChatEasyMgs : Component
{
    private const int OldAfter = 60, MostWidth = 80;

    private Label senderName = null!;
    private UIMixLabel content = null!;

    /// <summary>Lines of the past, which come with a login, are not news.</summary>
    public void SetInfo(ChatInfo info)
    {
        if (info.IsMe || info.Time < ServerClock.Now - OldAfter)
            return;
        var text = info.GetMessage();
        (Object.Active, senderName.Text) = (true, $"{Label.Plain(info.Name)}:");
        content.Text = WQUtility.GetStringByteCounts(text) <= MostWidth ? text : WQUtility.CutByteString(text, MostWidth, true) + "…";
        Cancel(Hide);
        After(GlobalConfig.Instance.chatEasyMsgShowTime, Hide);
    }

    private void Hide() => Object.Active = false;
}
