/*
 * Fills the title bar of a screen and handles its close and help marks. Create copies the
 * template, then Init ties it to its owner and looks up the row of the owner's function. SetConfig
 * draws that row and may be called again for another one, but needs Init before it, as it reads
 * the owner's flags.
 */
namespace Sixways.Game.Ui;

/// <summary>The title bar of a full screen, filled from the row of its function: name, picture, help and stocks.</summary>
public sealed class WndPanel : Component
{
    private const string PATH = "WndPanel";

    private readonly List<ConsumablesCtrl> cells = [];
    private TitleBar bar = null!;
    private SceneObject costItem = null!;
    private UIComponent screen = null!;
    private FunctionEntity? config;
    private Action? closeDelegate;
    private bool isSmallHelp;

    public static WndPanel Create(SceneObject parent)
    {
        var frame = Resources.Load<Template>(PATH)!.Create(parent);
        frame.Name = PATH;
        return frame.Get<WndPanel>()!;
    }

    public void Init(Action? close, UIComponent owner)
    {
        (closeDelegate, screen) = (close, owner);
        bar.ShowsClose = owner.isShowWndPanelClose;
        // Without a row the title, help and stocks stay as they are.
        if (GotoFucManager.Instance.GetFunctionConfigOfId((int)owner.wndType) is { } row)
            SetConfig(row);
    }

    public void SetConfig(FunctionEntity row)
    {
        config = row;
        if (screen.isShowWinPlanelTitle)
        {
            bar.Text = LanguageTool.GetText(row.FunctionName);
            bar.Picture = $"menu_item_{row.Id}";
        }
        // The bar shows its help mark while somebody listens to it.
        bar.Help -= OnHelp;
        // A screen that hides its title gets no help mark either, even if the row has a help text.
        bar.ShowsHelp = screen.isShowWinPlanelTitle && row.HelpDesc != "";
        if (bar.ShowsHelp)
            bar.Help += OnHelp;
        SetInfo(row.WndCost);
    }

    public void SetTitle(string title) => bar.Text = title;

    public void SetCloseDelegate(Action close) => closeDelegate = close;

    public void SetSmallHelp() => isSmallHelp = true;

    /// <summary>Shows the row's stocks, then these.</summary>
    public void AddCostInfo(IEnumerable<int> itemIds) => SetInfo([.. config?.WndCost ?? [], .. itemIds]);

    /// <summary>
    /// Replaces the whole set of stocks. Cells are reused and never removed: after three items, a
    /// call with two hides the third cell.
    /// </summary>
    public void SetInfo(IReadOnlyList<int> itemIds)
    {
        while (cells.Count < itemIds.Count)
            cells.Add(costItem.Copy(bar.Object).Get<ConsumablesCtrl>()!);
        foreach (var (place, cell) in cells.Index())
        {
            cell.Object.Active = place < itemIds.Count;
            if (place >= itemIds.Count)
                continue;
            cell.Object.Name = $"{itemIds[place]}";
            cell.SetInfo(itemIds[place]);
        }
        bar.ArrangeStocks();
    }

    private void OnClose()
    {
        // A live delegate takes over closing entirely, so it must end the screen itself if that is
        // wanted.
        if (closeDelegate.Alive())
            closeDelegate.Call();
        else
            screen.End();
    }

    /// <summary>
    /// The row is set by then, since only SetConfig subscribes this. The size is read at the press,
    /// so SetSmallHelp may follow Init.
    /// </summary>
    private void OnHelp() => HelpController.Create(config!.HelpDesc, isSmallHelp);
}
