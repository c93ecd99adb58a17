namespace Sixways.Game.Social;

/// <summary>In the town, the latest line of the chat beside its button, for a few seconds.</summary>
public sealed class ChatEasyMgs : Component
{
    private const int MostWidth = 80, Rim = 12, Gap = 8;
    private const float Outside = -1134, SlideSeconds = .3f;

    private Label senderName = null!;
    private UIMixLabel content = null!;
    private Tip strip = null!;
    private int longest;
    private Vector3 inPos;

    public void SetInfo(ChatInfo info)
    {
        var (text, channel) = (info.GetMessage(), LanguageTool.GetTextOf("main_menu_chat_type_{0}", (int)info.Type));
        senderName.Text = Label.Plain($"[{channel}]{info.Name}:");
        if (!Object.Active)
            SlideIn();
        // The words follow the name, however short it is.
        var (left, right) = (Rim + senderName.Measure(senderName.Text).X + Gap, longest - Rim);
        content.Size = new(right - left, content.Height);
        content.Transform.LocalPosition = content.Transform.LocalPosition with { X = (left + right) / 2f };
        content.Text = WQUtility.GetStringByteCounts(text) <= MostWidth
            ? text
            : (text = WQUtility.CutByteString(text, MostWidth, true)) + "…";
        // What does not fit the line ends with a whole word and says that it goes on.
        while (content.GetTotalHeight() > content.GetFirstLineHeight() && text.LastIndexOf(' ') is > 0 and var end)
            content.Text = (text = text[..end]) + "…";
        strip.Width = (int)left + content.GetMaxWidth() + Rim;
        Cancel(Hide);
        After(GlobalConfig.Instance.chatEasyMsgShowTime, Hide);
    }

    /// <summary>The strip grows to the right, as far as its words reach.</summary>
    protected override void OnCreated()
    {
        strip = Object.Get<Tip>()!;
        (longest, strip.Pivot) = (strip.Width, Pivot.Left);
        inPos = Transform.LocalPosition;
    }

    private void SlideIn()
    {
        Object.Active = true;
        Transform.LocalPosition = inPos + new Vector3(Outside, 0, 0);
        Motion.Move(Object, inPos, SlideSeconds);
    }

    private void Hide() => Object.Active = false;
}
