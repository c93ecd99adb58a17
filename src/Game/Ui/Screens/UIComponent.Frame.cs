namespace Sixways.Game.Ui;

// The title bar that a full screen gets from its function's row.
public partial class UIComponent
{
    public bool isWndPanel;
    public bool isShowWinPlanelTitle = true, isShowWndPanelClose = true;
    public WndType wndType;

    /// <summary>What the close mark does in place of <see cref="End"/>.</summary>
    public event Action? WndPanelCloseBack;

    /// <summary>
    /// Where the screen's uppermost line is empty, from its middle. Banners stand there, and wait while there is no such place.
    /// </summary>
    public virtual (float Left, float Right) TopGap => isWndPanel ? Object.Below<TitleBar>()?.Gap ?? default : default;

    protected WndPanel? WndPanel { get; private set; }

    public void SetTitle(string title) => WndPanel?.SetTitle(title);

    public void SetWndPanelCloseEvent(Action close) => WndPanel?.SetCloseDelegate(close);

    /// <summary>Shows these stocks after those of the function's row.</summary>
    public void AddCostInfo(params IEnumerable<int> itemIds) => WndPanel?.AddCostInfo(itemIds);

    public void AddCostInfo(IEnumerable<BaseEntity.Types.CostInfo> costs) => AddCostInfo(costs.Select(cost => cost.Type));

    private void AddFrame()
    {
        WndPanel = WndPanel.Create(Object);
        WndPanel.Init(WndPanelCloseBack, this);
    }
}
