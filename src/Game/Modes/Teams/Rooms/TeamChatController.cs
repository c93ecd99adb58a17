/*
 * Shows the newest team messages as one block of text and sends what is typed to the team channel.
 * Show must be called to refresh it; nothing here listens for new lines.
 */
namespace Sixways.Game.Modes;

/// <summary>The latest that was said in the team, and a field to answer.</summary>
public sealed class TeamChatController : Component
{
    private const int MostLines = 4;

    private Label lines = null!;
    private Field inputCtr = null!;
    private Button sendBtn = null!;

    /// <summary>
    /// Takes the newest four, then turns them round so that the latest is at the bottom: times 1 to
    /// 6 give 3, 4, 5, 6.
    /// </summary>
    public void Show() => lines.Text = string.Join('\n', ChatManager.Instance.GetTeamChatInfoList()
        .OrderByDescending(line => line.Time).Take(MostLines).Reverse().Select(TextOf));

    protected override void OnCreated() => inputCtr.Limit = GlobalConfig.Instance.chatContentMaxCount;

    private static string TextOf(BaseChatInfo line) => line is ChatInfo { Name: not "" } said
        ? $"[{Palette.Sky.Hex}]{Label.Plain(said.Name)}:[-] {Label.Plain(said.GetMessage())}"
        : Label.Plain(line.GetMessage());

    private void OnSend()
    {
        if (string.IsNullOrWhiteSpace(inputCtr.Value) || !PlayerInfo.Instance.IsCanSpeekWithTip())
            return;
        var text = WQUtility.CutByteString(inputCtr.Value, GlobalConfig.Instance.chatContentMaxCount, true);
        // The field is emptied in the callback, so the text stays until then.
        sendBtn.SendOnce(() => ChatManager.Instance.SendChatMsg(ChatType.Team, text, _ => inputCtr.Value = ""));
    }
}
