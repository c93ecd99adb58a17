namespace Sixways.Game.Ui;

/// <summary>
/// The bar on top of every full screen: picture, title and help mark at the left, close mark at the right. The stocks among its
/// children line up left of the close mark, in the order in which they are read.
/// </summary>
public sealed class TitleBar : CaptionedBlock
{
    /// <summary>From one stock to the next.</summary>
    public const float StockStep = 180;

    private const int BarHeight = 64, TitleRoom = 420;
    private const float Line = 1, LastStock = 476, HelpRoom = 60, CloseRoom = 90;

    private float titleEnd;

    public TitleBar() => Size = new(Screen.Width, BarHeight);

    public event Action? Close;

    /// <summary>The help mark is shown when somebody listens from the start, or <see cref="ShowsHelp"/> is set.</summary>
    public event Action? Help;

    [SpriteName]
    public string Picture { get; set => Set(ref field, value); } = "";

    public bool ShowsHelp { get; set => Set(ref field, value); }

    public bool ShowsClose { get; set => Set(ref field, value); } = true;

    /// <summary>From where to where it is empty, between title and stocks, counted from its middle.</summary>
    public (float Left, float Right) Gap => (titleEnd, Stocks.Select(stock => stock.Transform.LocalPosition.X - StockStep / 2)
        .DefaultIfEmpty(Right - CloseRoom).Min());

    private IEnumerable<SceneObject> Stocks => Object.Children.Where(child => child.Active && child.Get<Stock>() != null);

    /// <summary>Lines the stocks up again after some were shown or hidden.</summary>
    public void ArrangeStocks()
    {
        foreach (var (place, stock) in Stocks.Reverse().Index())
            stock.Transform.LocalPosition = new(LastStock - place * StockStep, Line, 0);
        // What stands before them has more room now, or less.
        Refresh();
    }

    protected override void OnCreated()
    {
        Transform.LocalPosition = new(0, (Screen.Height - BarHeight) / 2f, 0);
        base.OnCreated();
    }

    protected override void Compose()
    {
        Cover("ground", "ground_bar");
        DrawSquare("picture", Picture, Left + 48, Line + 1, 48);
        titleEnd = Left + 84 + Write("title", Text, Lettering.Title(32).FromLeft, Left + 84, Line, TitleRoom).Width;
        if (ShowsHelp || Help != null)
        {
            Part<HelpMark>("help", titleEnd + HelpRoom / 2, Line).SetClick(() => Help.Call());
            titleEnd += HelpRoom;
        }
        ArrangeStocks();
        if (ShowsClose)
            Part<CloseMark>("close", Right - 48, Line).SetClick(() => Close.Call());
    }
}
