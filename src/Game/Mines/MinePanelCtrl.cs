namespace Sixways.Game.Mines;

/// <summary>A page of the mines: nine seams, whoever digs there, and the player's own two shifts.</summary>
public sealed class MinePanelCtrl : UIRootComponent
{
    private const string PATH = "MinePanel";
    private const int RefreshEvery = 16, LongStep = 10;

    private readonly List<MinePointItemCtrl> items = [];
    private readonly List<MineShiftItem> shifts = [];
    private readonly List<IconButton> backBtns = [], onBtns = [];
    private SubTabs areaTabs = null!;
    private Tip news = null!, mates = null!;
    private UIEndlessList showGrid = null!;
    private Fact robCount = null!;
    private Label pageLab = null!, newsLab = null!;
    private Button enemyBtn = null!, societyBtn = null!;
    private int area_ = MineManager.NormalArea, page_ = 1, refreshTime;
    private (int Area, int Page) chosen = (MineManager.NormalArea, 1);
    private bool isClickPage = true;

    private static MineManager Mines => MineManager.Instance;

    [Function(WndType.Mine)]
    public static void Create() => Create<MinePanelCtrl>(PATH).RequestMine(MineManager.NormalArea, 1);

    /// <summary>
    /// Shows a page once the server has sent it; until then, and if it does not, the former one stays. What is chosen while another page is
    /// on its way comes after it.
    /// </summary>
    public void RequestMine(int area, int page)
    {
        (refreshTime, chosen) = (0, (area, page));
        if (!isClickPage)
            return;
        isClickPage = false;
        Mines.RequestMinePage(area, page, hasCome =>
        {
            isClickPage = true;
            if (hasCome)
                (area_, page_) = (area, page);
            if (chosen != (area, page))
                Refresh();
            else
                chosen = (area_, page_);
            Stale();
        });
    }

    /// <summary>A fight or a chest is news.</summary>
    public override void OnResume()
    {
        base.OnResume();
        Mines.LoadMineLog();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(SceneEvent.MINE_PAGE, GetPage);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Mines.LoadMineLog();
        Repeat(1, 1, RefreshTime);
    }

    protected override void DrawState()
    {
        foreach (var (item, mine) in items.Zip(Mines.GetPage(area_, page_)))
            item.Init(mine);
        foreach (var (place, shift) in shifts.Index())
            shift.Init(place + MineManager.NormalArea);
        areaTabs.Index = area_ - MineManager.NormalArea;
        pageLab.Text = $"{page_} / {Mines.GetAreaPageCount(area_)}";
        backBtns.ForEach(button => button.Grey = page_ == 1);
        onBtns.ForEach(button => button.Grey = page_ == Mines.GetAreaPageCount(area_));
        robCount.Value = $"{Mines.RobsLeft}/{GlobalConfig.Instance.minePlunderTimes}";
        news.Object.Active = Mines.GetLogs().Count > 0;
        newsLab.Text = Mines.GetLogs().FirstOrDefault()?.Text ?? "";
        var guilds = Mines.GetGuilds(area_, page_);
        mates.Object.Active = guilds.Count > 0;
        showGrid.Show(guilds, (MineTopAddtionItemCtrl line, MineMemberNum guild) => line.SetInfo(guild));
    }

    private void GetPage(object[] arguments)
    {
        if (arguments is [int area, int page])
            RequestMine(area, page);
        else
            Refresh();
    }

    private void Refresh() => RequestMine(chosen.Area, chosen.Page);

    private void RefreshTime()
    {
        if (++refreshTime >= RefreshEvery)
        {
            Refresh();
            Mines.LoadMineLog();
        }
        Stale();
    }

    private void OnArea(int tab) => RequestMine(tab + MineManager.NormalArea, 1);

    private void OnOwnMine() => RequestMine(chosen.Area, Mines.GetMyMine(chosen.Area)?.Page ?? 1);

    /// <summary>From where the last press leads, though that page may still be on its way.</summary>
    private void OnPage(int step)
    {
        var page = Math.Clamp(chosen.Page + step, 1, Mines.GetAreaPageCount(chosen.Area));
        if (page != chosen.Page)
            RequestMine(chosen.Area, page);
    }

    private void OnFirstPage() => OnPage(-LongStep);

    private void OnLastPage() => OnPage(-1);

    private void OnNextPage() => OnPage(1);

    private void OnFinalPage() => OnPage(LongStep);

    private void OnEmbattle() => TeamEmbattleController.Create(PvpPlayId.Mine);

    // Whoever has left the mines by the time of the answer wants neither list.
    private void OnEnemy() => enemyBtn.SendOnce(() => Mines.LoadMineEnemy(Guard(MineEnemyPanelCtrl.Create)));

    private void OnSociety() => societyBtn.SendOnce(() => Mines.LoadSocietyMine(Guard(SocietyMinePanelCtrl.Create)));

    private void OnNews() => MineNewsPanel.Create();
}
