namespace Sixways.Game.Teams;

/// <summary>The latest that was said in the team, and a field to answer.</summary>
public sealed class TeamChatController : Component
{
    private UIMixLabel[] lines = [];
    private Field inputCtr = null!;
    private Button sendBtn = null!;
    private PhizPicker phizPart = null!;

    /// <summary>The newest stands at the bottom. What the server says to everybody is no talk of the team.</summary>
    public void Show()
    {
        var said = ChatManager.Instance.GetTeamChatInfoList().OfType<ChatInfo>()
            .OrderByDescending(line => line.Time).Take(lines.Length).ToList();
        foreach (var (place, line) in lines.Index())
        {
            var (name, text) = said.ElementAtOrDefault(place) is { } words ? (words.Name, words.GetMessage()) : ("", "");
            (line.Text, line.Ink) = (name == "" ? text : $"{name}: {text}", name == "" ? Palette.Honey : Palette.Ivory);
        }
    }

    protected override void OnCreated()
    {
        inputCtr.MostWidth = GlobalConfig.Instance.chatContentMaxCount;
        phizPart.Line = inputCtr;
    }

    /// <summary>All that has been said, here and elsewhere.</summary>
    private void OnChat()
    {
        ChatManager.Instance.OpenChatType = ChatPanelCtrl.PageType.Team;
        ChatPanelCtrl.Create();
    }

    private void OnMsgDM() => MsgDMPanel.Create();

    private void OnPhiz() => phizPart.Object.Active = !phizPart.Object.Active;

    private void OnSend()
    {
        phizPart.Object.Active = false;
        if (!string.IsNullOrWhiteSpace(inputCtr.Value))
            sendBtn.SendOnce(() => ChatManager.Instance.SendChatMsg(ChatType.Team, inputCtr.Send(), inputCtr.Sent));
    }
}
