/*
 * Opens a window with a tab for each open war token and lights the tabs that have something to
 * take. Tabs are known by event id.
 */
namespace Sixways.Game.Welfare;

/// <summary>The treasury: a tab for each war token. Their pages are those of the welfare window.</summary>
public sealed class WarTokenCtrl : ActivityBase
{
    private static WarTokenMgr Tokens => WarTokenMgr.Instance;

    /// <summary>
    /// Token 3 becomes WarTokens + 3; IsRed and the page itself subtract the same base to get the
    /// token back.
    /// </summary>
    protected override IEnumerable<int> Events => Tokens.OpenTokens.Select(token => WelfareEvent.WarTokens + token);

    public static WarTokenCtrl Create()
    {
        WarTokenMgr.LoadTokenInfoNet();
        return Create<WarTokenCtrl>("WarTokenPanel", 0);
    }

    protected override bool IsRed(int eventId) => Tokens.IsWarTokenRed(eventId - WelfareEvent.WarTokens);

    [Function(WndType.WarToken)]
    private static void Open() => Create();

    [ShowsIcon(32)]
    private static EventIcon? ShowIcon() => !Tokens.OpenTokens.Any() ? null
        : new("menu_item_138", LanguageTool.GetText("war_token"), () => Create()) { IsRed = RedDots.Instance.IsLit(WndType.WarToken) };
}
