/*
 * Lists the entries of MineManager.Mates for the area of the chosen tab; a row's click closes the
 * panel and fires MINE_PAGE with its area and page.
 */
namespace Sixways.Game.Mines;

/// <summary>The pages on which guild mates dig, so that one can join them there.</summary>
public sealed class SocietyMinePanelCtrl : UIComponent
{
    private UIEndlessList grid = null!;
    private SubTabs tabs = null!;

    public static void Create() => Create<SocietyMinePanelCtrl>("SocietyMinePanel");

    /// <summary>
    /// Tabs count from 0 and areas from 1, so tab 1 lists area 2.
    /// </summary>
    protected override void DrawState() => grid.Show(
        [.. MineManager.Instance.Mates.Where(page => page.Area == tabs.Index + MineManager.NormalArea)],
        (MineMemberNumItemCtr row, MineMemberNum page) => row.Init(page, GoTo));

    private void OnArea(int tab)
    {
        grid.ToStart();
        Stale();
    }

    private void GoTo(MineMemberNum page) => EndThen(() => WQMsgDispatcher.FireMsg(SceneEvent.MINE_PAGE, page.Area, page.Page));
}
