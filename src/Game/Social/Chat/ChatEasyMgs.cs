namespace Sixways.Game.Social;

/// <summary>In the town, the latest line of the chat beside its button, for a few seconds.</summary>
public sealed class ChatEasyMgs : Component
{
    private const int OldAfter = 60, MostWidth = 80, Rim = 12, Gap = 8;

    private Label senderName = null!;
    private UIMixLabel content = null!;

    /// <summary>Lines of the past, which come with a login, are not news.</summary>
    public void SetInfo(ChatInfo info)
    {
        if (info.Time < ServerClock.Now - OldAfter)
            return;
        var (text, channel) = (info.GetMessage(), LanguageTool.GetTextOf("main_menu_chat_type_{0}", (int)info.Type));
        (Object.Active, senderName.Text) = (true, $"{Label.Plain($"[{channel}]")} {Label.Plain(info.Name)}:");
        // The words follow the name, however short it is.
        var (left, right) = (Rim + senderName.Measure(senderName.Text).X + Gap, Object.Get<Tip>()!.Width - Rim);
        content.Size = new(right - left, content.Height);
        content.Transform.LocalPosition = content.Transform.LocalPosition with { X = (left - Rim) / 2f };
        content.Text = WQUtility.GetStringByteCounts(text) <= MostWidth
            ? text
            : (text = WQUtility.CutByteString(text, MostWidth, true)) + "…";
        // What does not fit the line ends with a whole word and says that it goes on.
        while (content.GetTotalHeight() > content.GetFirstLineHeight() && text.LastIndexOf(' ') is > 0 and var end)
            content.Text = (text = text[..end]) + "…";
        Cancel(Hide);
        After(GlobalConfig.Instance.chatEasyMsgShowTime, Hide);
    }

    private void Hide() => Object.Active = false;
}
