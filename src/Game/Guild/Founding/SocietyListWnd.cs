namespace Sixways.Game.Guild;

/// <summary>The guilds that one can join, the strongest first, page by page; and the way to one's own.</summary>
public sealed class SocietyListWnd : UIRootComponent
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

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(SceneEvent.ON_SOCIETY_CREATE_OK, _ => EndThen(() => SocietyMainCtrl.Create()));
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
        if (!isAsking && !isEnd)
            Ask(OnPage, ("page", societyList.Count / PageSize + 1), ("pageNum", PageSize));
    }

    private void Ask(Action<List<SocietyListItem>> received, params ReadOnlySpan<(string Name, JsonValue Value)> fields)
    {
        isAsking = true;
        var command = new SocketIOCommand(this, NetProtocol.ON_SOCIETY_LIST, reply => OnReply(reply, received), _ => isAsking = false);
        foreach (var (name, value) in fields)
            command[name] = value;
        command.Send();
    }

    private void OnReply(JsonValue reply, Action<List<SocietyListItem>> received)
    {
        isAsking = false;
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
        isEnd = page.Count < PageSize;
    }

    /// <summary>Shows one guild: that of the name, or else the first that the server finds. Without a name all are shown again.</summary>
    private void OnLookFor()
    {
        var name = search.Value.Trim();
        if (name == "")
            found = null;
        else if (societyList.Find(guild => guild.name == name) is { } known)
            found = [known];
        else if (!isAsking)
            Ask(guilds => found = [.. guilds.Take(1)], ("name", JsonValue.Text(name)));
        list.ToStart();
        Stale();
    }

    private void OnCreateBtn()
    {
        if (SocietyManager.Instance.MustWait)
            WeakTipCtrl.Refuse(Refused.JustLeftGuild);
        else
            SocietyCreateWnd.Create();
    }
}
