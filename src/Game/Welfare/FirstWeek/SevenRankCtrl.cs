/*
 * Shows the races of the first week on tabs, with the leader, the player's place and the reward
 * bands of the chosen one. Create starts with no tab chosen and asks the server for the races; the
 * reply fills SevenRankManager, from which DrawState reads everything. DrawTabs runs first there,
 * because it adds missing tabs and may choose the first race. Each band is drawn by a
 * SevenRanItemCtrl, which also claims the reward. SevenDayRankingCtr is opened from here for the
 * full list.
 */
namespace Sixways.Game.Welfare;

/// <summary>The races of the server's first week, one a day: who leads, where the player stands, and what the places bring.</summary>
public sealed class SevenRankCtrl : UIComponent, IEnds
{
    private TabRail tabs = null!;
    private PlayerHeadCtrl topHead = null!;
    private Label topName = null!, desc = null!;
    private Countdown endTime = null!;
    private Fact myRank = null!;
    private UIEndlessList items = null!;
    private SceneObject top = null!;

    /// <summary>Then the rewards that wait go out by letter.</summary>
    public long EndTime => SevenRankManager.EndOfSevenRank;

    /// <summary>Each race has a day of its own.</summary>
    public long CountsUntil => Race?.EndTime ?? 0;

    private static SevenRankManager Manager => SevenRankManager.Instance;

    /// <summary>In the order of their days, as the server tells them.</summary>
    private static IReadOnlyList<SevenRankData> Races => [.. Manager.GetSevenRankDatas().Values];

    /// <summary>
    /// Null while no tab is chosen or no races have come, since ElementAtOrDefault accepts -1 and
    /// places past the end.
    /// </summary>
    private SevenRankData? Race => Races.ElementAtOrDefault(tabs.Index);

    public static SevenRankCtrl Create()
    {
        var screen = Create<SevenRankCtrl>("SevenDayRankPanel");
        // Marks that nothing is chosen yet. DrawTabs looks for a negative index to choose the
        // first race once the data is there.
        screen.tabs.Index = -1;
        screen.RedrawOn(screen.Load, SceneEvent.NEW_DAY_UPDATE);
        screen.Load();
        return screen;
    }

    protected override void DrawState()
    {
        DrawTabs();
        if (Race is not { } race)
            return;
        desc.Text = LanguageTool.GetText($"rank_act_{race.RankType}_desc");
        endTime.Count();
        endTime.Text = endTime.HasEnded ? "" : LanguageTool.GetText("seven_achieve_title_2");
        myRank.Value = race.IsRanked ? $"{race.MyRank:N0}" : LanguageTool.GetText(LanguageConstant.OPERATE_NOT_RANK);
        // TopGpId is empty while nobody leads, and then the whole block is hidden, whatever the
        // lines below write into it.
        top.Active = race.TopGpId != "";
        topName.Text = Label.Plain(race.TopName);
        (topHead.Head, topHead.Frame) = (GameUtil.GetIconString(race.TopIcon), $"item_{race.TopIconFrame}");
        // A reward that waits stands first.
        var bands = SevenRankManager.SevenRankRewards(race.RankType).OrderBy(band => race.IsWaiting(band) ? 0 : 1).ToList();
        // The sort is stable, so the other bands keep their order: if the third one waits, the
        // list runs third, first, second, fourth.
        items.Show(bands, (SevenRanItemCtrl item, RankRewardEntity band) => item.Show(race, band));
    }

    private void DrawTabs()
    {
        var races = Races;
        // Only the missing tabs are added, and tabs and races are matched by place. That works
        // because the manager updates a known race where it stands and puts a new one at the end.
        for (var place = tabs.Tabs.Count; place < races.Count; place++)
            tabs.Add($"{place + 1}. {LanguageTool.GetText($"seven_rank_{races[place].RankType}")}", $"rank_{races[place].RankType}");
        foreach (var (place, race) in races.Index())
        {
            (tabs[place].Locked, tabs[place].Red) = (race.Status == SevenRankData.LOCK_STATUS, Manager.GetTabRed(race.RankType));
            tabs[place].Note = LanguageTool.GetText(race.Status switch
            {
                SevenRankData.END_STATUS => "rank_act_end",
                SevenRankData.DOING_STATUS => "rank_act_doing",
                _ => "rank_act_lock",
            });
        }
        // An empty list or a locked first race does not match, so the index stays at -1 and the
        // next drawing tries again.
        if (tabs.Index < 0 && races is [{ Status: not SevenRankData.LOCK_STATUS }, ..])
            Look(0);
    }

    [Function(WndType.SevenDayRank)]
    private static JumpResult Open()
    {
        if (IsOn([], tip: true))
            Create();
        return JumpResult.Made;
    }

    [FunctionCheck(WndType.SevenDayRank)]
    private static bool IsOn(IReadOnlyList<int> values, bool tip) =>
        WeakTipCtrl.Unless(Manager.IsOpenSevenRankAct(), LanguageConstant.ACTIVITY_END, tip);

    [ShowsIcon(2)]
    private static EventIcon? ShowIcon() =>
        !GotoFucManager.Instance.IsLevelFull(WndType.SevenDayRank) || !Manager.IsOpenSevenRankAct() ? null
            : new("menu_item_54", LanguageTool.GetText("function_name_54"), () => Create())
            { IsRed = RedDots.Instance.IsLit(WndType.SevenDayRank) };

    /// <summary>
    /// The races arrive by a push to SevenRankManager, so only a refusal is handled here, and it
    /// closes the screen.
    /// </summary>
    private void Load() => SevenRankManager.LoadSevenRank(refused: _ => End());

    private void OnTab(int place)
    {
        Look(place);
        items.ToStart();
        Stale();
    }

    private void OnLockedTab(int place) => WeakTipCtrl.CreateTip("opens_on_day", place + 1);

    /// <summary>
    /// Place must be one of Races, or the indexer throws. SetClick puts out the daily light of a
    /// running race, but a reward that waits keeps its tab red.
    /// </summary>
    private void Look(int place)
    {
        tabs.Index = place;
        Manager.SetClick(Races[place].RankType);
    }

    private void OnBoard()
    {
        if (Race is { } race)
            SevenDayRankingCtr.Create(race);
    }
}

/// <summary>What a band of places brings, and the button that takes it once the race is over.</summary>
public sealed class SevenRanItemCtrl : Component
{
    private RankingRewardItem band = null!;
    private Button getBtn = null!, noBtn = null!;
    private SceneObject getedObj = null!;
    private int rankType;

    /// <summary>
    /// Until the race ends, each band shows the button that says it is not reached. Afterwards the
    /// player's own band shows either the claim button or the taken mark, and the other bands show
    /// neither.
    /// </summary>
    public void Show(SevenRankData race, RankRewardEntity row)
    {
        rankType = race.RankType;
        band.SetInfo(row, race.MyRank);
        noBtn.Object.Active = race.Status != SevenRankData.END_STATUS;
        noBtn.Text = LanguageTool.GetText(LanguageConstant.NO_REACH);
        getBtn.Object.Active = race.IsWaiting(row);
        getedObj.Active = race.Received && race.IsIn(row);
    }

    private void OnNoReach() => WeakTipCtrl.CreateTip("act_no_end");

    /// <summary>
    /// The message names the race and not the band. Once the server reports it as received,
    /// IsWaiting turns false and the button goes at the next drawing.
    /// </summary>
    private void OnGet() => getBtn.SendOnce(() => SevenRankManager.GetSevenRankReward(rankType));
}
