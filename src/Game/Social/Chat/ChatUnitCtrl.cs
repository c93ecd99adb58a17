namespace Sixways.Game.Social;

/// <summary>One line of the chat: somebody else's, the player's own, or a word of the game.</summary>
public sealed class ChatUnitCtrl : Widget
{
    /// <summary>The lowest lines: as many as there are views still fill the page.</summary>
    private const float SystemHeight = 76;

    private ChatItemCtrl sheCtrl = null!, myCtrl = null!;
    private Label systemMsg = null!;

    /// <summary>What it shows.</summary>
    public BaseChatInfo? Line { get; private set; }

    public float HeightOf(BaseChatInfo line) =>
        line is ChatInfo said && line.Type != ChatType.System ? sheCtrl.HeightOf(said) : SystemHeight;

    public void SetInfo(BaseChatInfo line)
    {
        if (Line != line)
            Fill(line);
        Line = line;
        UpdateTime();
    }

    public void Clear()
    {
        Line = null;
        Object.Active = false;
    }

    public void UpdateTime()
    {
        if (Line is ChatInfo said)
            (said.IsMe ? myCtrl : sheCtrl).UpdateTime(said);
    }

    private void Fill(BaseChatInfo line)
    {
        var said = line.Type == ChatType.System ? null : line as ChatInfo;
        sheCtrl.Object.Active = said is { IsMe: false };
        myCtrl.Object.Active = said is { IsMe: true };
        systemMsg.Object.Active = said == null;
        if (said == null)
            systemMsg.Text = Label.Plain(line.GetMessage());
        else
            (said.IsMe ? myCtrl : sheCtrl).SetInfo(said);
    }
}
