/*
 * Hosts the four pages of one hunt: digging, rewards, deeds and exchange. Create refuses a closed
 * hunt, returns to the dig tab if the top window already shows this hunt, and otherwise makes a
 * window whose Init binds the hunt and asks the server for its details. DrawState then sets the
 * tab dots and fills the page of the current tab from the shared hunt.
 */
namespace Sixways.Game.Events;

/// <summary>The window of a treasure hunt. The place belongs to what one hopes for; the other pages lie above it.</summary>
public sealed class SecretHuntTreasureCtrl : UIRootComponent, IEnds
{
    private const string WND_PATH = "SecretHuntTreasurePanel";
    /// <summary>
    /// These are tab indexes. Rewards and Deeds must equal the constants of TreasureHunt, because
    /// DrawState passes the index on as the tab by which tasks are filtered.
    /// </summary>
    private const int Dig = 0, Rewards = 1, Deeds = 2, Exchange = 3;

    private Scenery scenery = null!;
    private SubTabs tabList = null!;
    private Widget prize = null!;
    private Sprite prizePic = null!;
    private HuntTreasureCtrl digPage = null!;
    private HuntTreasureTaskCtrl taskPage = null!;
    private HuntTreasureExchangeCtrl exchangePage = null!;
    private TreasureHunt hunt = null!;

    /// <summary>
    /// The hunt is null until Init has run; the end time is 0 until then.
    /// </summary>
    public long EndTime => hunt?.endTime ?? 0;

    public static JumpResult Create(TreasureHunt hunt)
    {
        if (!hunt.CheckOpen(tip: true))
            return JumpResult.Refused;
        // Only the top window is compared. One that shows the other hunt doesn't match, so a new
        // window is made.
        if (UIManager.GetInstance().PeakUIComponent() is SecretHuntTreasureCtrl open && open.hunt == hunt)
            open.tabList.Open(Dig);
        else
            Create<SecretHuntTreasureCtrl>(WND_PATH).Init(hunt);
        return JumpResult.Made;
    }

    public override void OnResume()
    {
        base.OnResume();
        // A hunt that ended in the meantime is not asked for again; the window keeps the details
        // it had.
        if (hunt.IsOpen)
            hunt.Load();
    }

    protected override void OnFrame() => prize.Object.Active = digPage.Object.Active && !digPage.IsOnPrize;

    protected override void DrawState()
    {
        var page = tabList.Index;
        (tabList[Dig].Red, tabList[Rewards].Red) = (hunt.HasCall(), hunt.HasReward());
        (tabList[Deeds].Red, tabList[Exchange].Red) = (hunt.HasTaskComplete(), hunt.HasExchange());
        digPage.Object.Active = page == Dig;
        taskPage.Object.Active = page is Rewards or Deeds;
        exchangePage.Object.Active = page == Exchange;
        // The dig page is initialised on every draw, even while another tab hides it; the other
        // pages only when their tab is current.
        digPage.Init(hunt);
        if (page == Exchange)
            exchangePage.Init(hunt);
        else if (page != Dig)
            taskPage.Init(hunt, page);
    }

    private void Init(TreasureHunt shown)
    {
        hunt = shown;
        WndPanel!.SetConfig(hunt.Row);
        (scenery.Picture, prizePic.SpriteName) = (hunt.Codes.Place, hunt.Codes.Prize);
        prize.Transform.LocalPosition = new(hunt.Codes.PrizeAt, 0);
        tabList[Dig].Text = LanguageTool.GetText(hunt.Row.FunctionName);
        OrWhenClosed(digPage.TellUnseen);
        hunt.Load();
    }

    private void OnTab(int page)
    {
        // Not on the way back: what came up meanwhile has yet to be seen.
        if (page != Dig)
            digPage.ClearTable();
        Stale();
    }
}
