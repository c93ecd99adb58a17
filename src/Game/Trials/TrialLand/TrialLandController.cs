/*
 * Pages through the doors of the trials and keeps their state fresh. Arrows, points and guide
 * steps go through SetPage, which moves the centre; its CentredOn event then leads to ShowPage,
 * where the page is noted and a redraw asked for. DrawState fills the doors from
 * TrialLandManager's list, and a redraw each second follows modes that open or close.
 */
namespace Sixways.Game.Trials;

/// <summary>The hub of the trials: doors to every mode, five on a page.</summary>
public sealed class TrialLandController : UIRootComponent
{
    private const string WND_PATH = "TrialLandPanel";

    private readonly List<TrialLandItem> trialLandItems = [];
    private readonly List<TriaLandPageItem> pages = [];
    private UICenteronChildEx centre = null!;
    private UIListItemAnim itemAnim = null!;
    private Grid pagePoints = null!;
    private IconButton leftEffect = null!, rightEffect = null!;
    /// <summary>
    /// No page has the number -1, so the first ShowPage(0) isn't taken for a repeat.
    /// </summary>
    private int oldSort = -1;

    [Function(WndType.TrialLand)]
    public static TrialLandController Create() => Create<TrialLandController>(WND_PATH);

    /// <summary>Turns to a page; one that does not exist means the nearest.</summary>
    public void SetPage(int sort) => centre.CentreOn(pages[Math.Clamp(sort, 0, pages.Count - 1)].Object);

    protected override void OnCreated()
    {
        base.OnCreated();
        // Guides wait until the doors' opening animation has finished.
        GuidePause.SetReady(Object, false);
        itemAnim.SetFinishDel(() => GuidePause.SetReady(Object, true));
        centre.CentredOn += OnCenter;
        ShowPage(0);
    }

    /// <summary>Some modes open and close by the clock.</summary>
    protected override void OnStarted() => Repeat(1, 1, Stale);

    protected override void DrawState()
    {
        var rows = TrialLandManager.Instance.GetTrialLandList();
        foreach (var (place, item) in trialLandItems.Index())
        {
            // A door without a row, or whose row has IsOpen 0, is shown as not open.
            if (rows.ElementAtOrDefault(place) is { IsOpen: not 0 } row)
                item.SetInfo(row);
            else
                item.UnOpen();
        }
        // Must follow the loop above, since a page's IsLit reads the dots just set on its doors.
        leftEffect.Red = pages.Any(page => page.pageIndex < oldSort && page.IsLit);
        rightEffect.Red = pages.Any(page => page.pageIndex > oldSort && page.IsLit);
    }

    private void OnCenter(SceneObject page)
    {
        if (page.Get<TriaLandPageItem>() is { } item)
            ShowPage(item.pageIndex);
    }

    private void ShowPage(int page)
    {
        if (page == oldSort)
            return;
        oldSort = page;
        (leftEffect.Object.Active, rightEffect.Object.Active) = (page > 0, page < pages.Count - 1);
        foreach (var (place, point) in pagePoints.Object.Children.Index())
            point.Below<Sprite>()!.Colour = place == page ? Palette.Honey : Palette.Card.Light;
        Stale();
    }

    /// <summary>
    /// A point that isn't found gives -1, which SetPage turns into the first page.
    /// </summary>
    private void OnPoint(SceneObject point) => SetPage(pagePoints.Object.Children.ToList().IndexOf(point));

    /// <summary>A guide presses an unseen button, and names the page in the brackets of its step.</summary>
    private void OnGuide(SceneObject button)
    {
        switch (button.Get<ClickListener>()!.GuideData)
        {
            // Pages count from 0, so page1 is the second one.
            case "page1":
                SetPage(1);
                break;
            case "page2":
                SetPage(2);
                break;
        }
    }

    private void OnLeft() => SetPage(oldSort - 1);

    private void OnRight() => SetPage(oldSort + 1);
}
