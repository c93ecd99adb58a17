namespace Sixways.Game.Guild;

/// <summary>The guilds that one can join, the strongest first, page by page; and the way to one's own.</summary>
public sealed class SocietyListWnd : GuildSeekerScreen
{
    private const string GUI_PATH = "SocietyListWnd";
    private const int PageSize = 10;

    private readonly List<SocietyListItem> societyList = [];
    private List<SocietyListItem>? found;
    private Field search = null!;
    private UIEndlessList list = null!;
    private Countdown waitLab = null!;
    private Button createBtn = null!;
    private bool isAsking, isEnd;

    public static SocietyListWnd Create()
    {
        var window = Create<SocietyListWnd>(GUI_PATH);
        window.AskForPage();
        return window;
    }

    protected override void DrawState()
    {
        (waitLab.End, createBtn.Grey) = (SocietyManager.Instance.JoinAgainTime, SocietyManager.Instance.MustWait);
        list.Show(found ?? societyList, (SocietyItem row, SocietyListItem guild) =>
        {
            row.SetInfo(guild);
            if (found == null && guild == societyList[^1])
                AskForPage();
        });
    }

    private void AskForPage()
    {
        if (isAsking || isEnd)
            return;
        isAsking = true;
        Ask(OnPage, _ => isAsking = false, ("page", societyList.Count / PageSize + 1), ("pageNum", PageSize));
    }

    private void Ask(
        Action<List<SocietyListItem>> received, Action<JsonValue>? refused, params ReadOnlySpan<(string Name, JsonValue Value)> fields)
    {
        var command = new SocketIOCommand(this, NetProtocol.ON_SOCIETY_LIST, reply => OnReply(reply, received), refused);
        foreach (var (name, value) in fields)
            command[name] = value;
        command.Send();
    }

    private void OnReply(JsonValue reply, Action<List<SocietyListItem>> received)
    {
        var guilds = GameUtil.GetServerJsonToData(reply, NetCall.ON_LOAD_SOCIETY_LIST) ?? JsonValue.Array();
        List<SocietyListItem> told = [.. guilds.Select(json => new SocietyListItem(json))];
        // One record for each guild, so that both lists know where the player has asked.
        foreach (var guild in told)
        {
            if (societyList.FindIndex(known => known.id == guild.id) is >= 0 and var place)
                societyList[place] = guild;
        }
        received(told);
        Stale();
    }

    private void OnPage(List<SocietyListItem> page)
    {
        societyList.AddRange(page);
        (isAsking, isEnd) = (false, page.Count < PageSize);
    }

    /// <summary>Shows one guild: that of the name, or else the first that the server finds. Without a name all are shown again.</summary>
    private void OnLookFor()
    {
        var name = search.Value.Trim();
        if (name == "")
            found = null;
        else if (societyList.Find(guild => guild.name == name) is { } known)
            found = [known];
        else
            Ask(guilds => ShowFound(name, guilds), null, ("name", JsonValue.Text(name)));
        list.ToStart();
        Stale();
    }

    /// <summary>The player may look for another one by now, or for none.</summary>
    private void ShowFound(string name, List<SocietyListItem> guilds)
    {
        if (search.Value.Trim() == name)
            found = [.. guilds.Take(1)];
    }

    private void OnCreateBtn()
    {
        if (SocietyManager.Instance.MustWait)
            WeakTipCtrl.Refuse(Refused.JustLeftGuild);
        else
            SocietyCreateWnd.Create();
    }
}
