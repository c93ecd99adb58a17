/*
 * Lets the player pick a game server from tabs: tab 0 holds the last-login list, the others one
 * page each of the server list. Init builds the tabs from the SessionManager's page count; OnTab
 * then draws what the SessionManager holds, asks the login server for the page if need be, and
 * draws again once the reply is stored. A click on a row passes its server to the caller's
 * callback.
 */
namespace Sixways.Game.App;

/// <summary>The game servers, page by page from the newest, and those on which this account has played.</summary>
public sealed class SelectServerCtrl : UIComponent
{
    private const string LIST_PATH = "SelectServerPanel";
    private const int UsualServersPerPage = 20;
    private const int LastLoginTab = 0;

    private readonly HashSet<int> fetchedPages = [];
    private TabRail tabs = null!;
    private UIEndlessList list = null!;
    private Action<AreaServerInfo> picked = null!;
    private int pageCount;

    private static SessionManager Session => SessionManager.GetInstance();

    public static SelectServerCtrl Create(Action<AreaServerInfo> picked)
    {
        var screen = Create<SelectServerCtrl>(LIST_PATH);
        screen.Init(picked);
        return screen;
    }

    private void Init(Action<AreaServerInfo> onPicked)
    {
        (picked, pageCount) = (onPicked, Math.Max(0, Session.TotalPageCount));
        var perPage = Session.ServerNumPerPage > 0 ? Session.ServerNumPerPage : UsualServersPerPage;
        tabs.Add(LanguageTool.GetText("server_last_login"));
        // Counts down so that the newest page comes first; with 20 per page, page 3 is labelled
        // 041 to 060.
        for (var page = pageCount; page >= 1; page--)
            tabs.Add(LanguageTool.GetText("server_select_tab", $"{(page - 1) * perPage + 1:000}", $"{page * perPage:000}"));
        tabs.Index = Math.Min(1, pageCount);
        OnTab(tabs.Index);
    }

    /// <summary>
    /// With 3 pages, tab 1 is page 3 and tab 3 is page 1. The count is the one the tabs were built
    /// with, as SetServers may change TotalPageCount meanwhile.
    /// </summary>
    private int PageOf(int tab) => pageCount + 1 - tab;

    private void OnTab(int tab)
    {
        RefreshServer();
        list.ToStart();
        var page = PageOf(tab);
        // A page held from before is still asked for once by this screen; a fetched one again only
        // if the SessionManager has dropped it.
        if (tab == LastLoginTab || (fetchedPages.Contains(page) && Session.ContainsPage(page)))
            return;
        Session.AskForServers(this, page, reply =>
        {
            fetchedPages.Add(page);
            Session.SetServers(reply, page);
            // Draws the tab that is open now, which need not be the one that asked.
            RefreshServer();
        });
    }

    /// <summary>The way to a page that didn't come.</summary>
    private void OnSameTab() => OnTab(tabs.Index);

    private void RefreshServer()
    {
        var page = tabs.Index == LastLoginTab
            ? Session.GetLastLoginServerList()
            : Session.GetPageServers().GetValueOrDefault(PageOf(tabs.Index), []);
        list.Show(page, (SelectServerListItemCtrl row, AreaServerInfo server) => row.Init(server, OnSelectItem));
    }

    private void OnSelectItem(AreaServerInfo server) => EndThen(() => picked(server));
}
