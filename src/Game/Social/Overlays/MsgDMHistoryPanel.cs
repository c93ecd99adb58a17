/*
 * Shows the last 50 chat lines that DanmakuManager holds; the panel picks the lines, and each row
 * fills its own head, name and text.
 */
namespace Sixways.Game.Social;

/// <summary>The lines that have flown lately, the oldest first.</summary>
public sealed class MsgDMHistoryPanel : UIComponent
{
    public const string GUI_PATH = "MsgDMHistoryPanel";

    private const int MostLines = 50;

    private UIEndlessList list = null!;

    /// <summary>
    /// TakeLast keeps the order of the list: of 60 lines, the 11th to the 60th are shown.
    /// </summary>
    protected override void DrawState() =>
        list.Show(
            [.. DanmakuManager.Instance.GetMsgDMList().TakeLast(MostLines)], (MsgDMHistoryItem row, ChatInfo line) => row.SetInfo(line));
}

public sealed class MsgDMHistoryItem : Component
{
    private PlayerHeadCtrl playerHead = null!;
    private Label playerName = null!;
    private UIMixLabel playerMsg = null!;

    public void SetInfo(ChatInfo line)
    {
        playerHead.Init(line.Icon, line.Frame, level: 0);
        (playerName.Text, playerMsg.Text) = (Label.Plain(line.Name), line.GetMessage());
    }
}
