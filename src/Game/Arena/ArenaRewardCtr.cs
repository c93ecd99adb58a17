/*
 * Draws the four reward pages on one shared set of controls, with ArenaManager as the source of
 * all progress. DrawState runs through everything for the page in pages.Index: red marks on the
 * tabs, the climbing prize, the texts, the step counter and the rows. Rows turns each kind of
 * reward into ArenaReward, which ArenaRewardItem displays. Climbing is paid through this panel's
 * own button, while fights and best rank are paid through the buttons of their rows.
 */
namespace Sixways.Game.Arena;

/// <summary>
/// Everything that the arena pays, on four pages: for climbing, for today's fights, for the best rank, and for each evening's rank.
/// </summary>
public sealed class ArenaRewardCtr : UIComponent
{
    private const string PATH = "ArenaRewardPanel";
    /// <summary>
    /// The first three are tab indexes and must match the order of the tabs and of titles. The
    /// evening's page, index 3, has no constant and falls to the default cases. NoRank is the
    /// lowest number that no longer counts as a rank.
    /// </summary>
    private const int Climbing = 0, FightsOfTheDay = 1, BestRank = 2, NoRank = 9999;

    /// <summary>What the rows of each page are for.</summary>
    private static readonly string[] titles =
    [
        "arena_reward_panel_sprint_rank_number", "arena_reward_panel_page_battle_count_reward", "arena_reward_panel_battle_rank_top_reward",
        "arena_reward_panel_sprint_rank_number",
    ];

    private SubTabs pages = null!;
    private Label about = null!, standing = null!, claimed = null!, title = null!, rewardTitle = null!;
    private RewardRow climbed = null!;
    private Progress steps = null!;
    private Button getBtn = null!;
    private UIEndlessList endLess = null!;

    private static ArenaManager Arena => ArenaManager.Instance;

    public static ArenaRewardCtr Create() => Create<ArenaRewardCtr>(PATH);

    protected override void OnCreated()
    {
        base.OnCreated();
        // A new day can change today's fights and what is taken while the panel is open.
        RedrawOn(Stale, SceneEvent.NEW_DAY_UPDATE);
    }

    protected override void DrawState()
    {
        foreach (var (page, tab) in pages.Tabs.Index())
            tab.Red = HasPrizes(page);
        DrawClimb();
        (about.Text, standing.Text) = Describe();
        title.Text = LanguageTool.GetText(titles[pages.Index]);
        rewardTitle.Object.Active = pages.Index != FightsOfTheDay;
        steps.Object.Active = pages.Index == FightsOfTheDay;
        // Counts the gifts already taken, not those reached: with 5 gifts, 3 reached and 2 taken,
        // it shows 2 of 5.
        steps.Show(Arena.FightGifts.Count(gift => Arena.IsRecivBattleReward(gift.Gear)), Arena.FightGifts.Count);
        // Puts the caption before the text that steps already holds, so it has to follow Show.
        steps.Text = $"{LanguageTool.GetText("arena_reward_panel_battle_count_get_step")} {steps.Text}";
        endLess.Show([.. Rows()], (ArenaRewardItem item, ArenaReward reward) => item.SetInfo(reward));
    }

    /// <summary>
    /// The evening's page is never marked, since its rows carry no prize to take.
    /// </summary>
    private static bool HasPrizes(int page) => page switch
    {
        Climbing => Arena.HasSprintReward(),
        FightsOfTheDay => Arena.HasRecivBattleReward(),
        BestRank => Arena.HasRecivTopRankReward(),
        _ => false,
    };

    /// <summary>What waits for whoever has climbed, or else what has been paid for it.</summary>
    private void DrawClimb()
    {
        // One row of rewards serves both states: what waits, with the button, or what was paid,
        // with the claimed label. Other pages get an empty row and neither of the two.
        var (climbs, waits) = (pages.Index == Climbing, Arena.HasSprintReward());
        climbed.Show(!climbs ? [] : waits ? Arena.sprintRankRewarList : Arena.recvRewardInfoList);
        getBtn.Object.Active = climbs && waits;
        claimed.Object.Active = climbs && !waits && Arena.recvRewardInfoList.Count > 0;
    }

    /// <summary>
    /// Zero, negative numbers and 9999 upwards read as no rank; 9998 is the last one shown as a
    /// number.
    /// </summary>
    private static string RankText(int rank) => rank is > 0 and < NoRank ? $"{rank:N0}" : LanguageTool.GetText("none_rank");

    /// <summary>What is not taken comes first, and of that what can be.</summary>
    private static IEnumerable<ArenaReward> InOrder(IEnumerable<ArenaReward> rewards) =>
        rewards.OrderBy(reward => reward.IsTaken).ThenByDescending(reward => reward.IsReached);

    /// <summary>
    /// Smaller ranks are better, so last minus top is the number of places gained: from 300 to 250
    /// gives 50. Describe calls this only when last is greater, which keeps the number positive.
    /// </summary>
    private static string Climb()
    {
        var (last, top) = (Arena.myArenaLastTop, Arena.myArenaTopRank);
        return $"{LanguageTool.GetText("arena_reward_panel_sprint_rank_top_rank")}: "
            + $"{LanguageTool.GetText("arena_reward_panel_sprint_rank_up_to", $"{last:N0}", $"{top:N0}")}. "
            + LanguageTool.GetText("arena_reward_panel_sprint_rank_up", $"{last - top:N0}");
    }

    private (string About, string Standing) Describe() => pages.Index switch
    {
        // The prize and its button stand where other pages tell the own standing.
        Climbing when Arena.myArenaLastTop > Arena.myArenaTopRank => ($"{LanguageTool.GetText("arena_climb_about")}\n{Climb()}", ""),
        Climbing => (LanguageTool.GetText("arena_climb_about"), ""),
        FightsOfTheDay => (
            LanguageTool.GetText("arena_reward_panel_battle_count_get_reset"),
            LanguageTool.GetText("arena_reward_panel_battle_count_today_count", Arena.todayBattleCout)),
        BestRank => (
            LanguageTool.GetText("arena_best_about"),
            $"{LanguageTool.GetText("arena_reward_panel_battle_rank_my_top_reward")}: {RankText(Arena.myArenaTopRank)}"),
        _ =>
            (LanguageTool.GetText("arena_reward_panel_rank_desc"), $"{LanguageTool.GetText("my_rank_lab")}: {RankText(Arena.myArenaRank)}"),
    };

    /// <summary>
    /// Only the two pages whose rows have a prize are sorted by InOrder; the others keep the
    /// manager's order. A climbing row counts as taken once the best rank is at or above its
    /// target: a best rank of 480 covers a target of 500.
    /// </summary>
    private IEnumerable<ArenaReward> Rows() => pages.Index switch
    {
        Climbing => Arena.ArenaHistoryRushRankList.Select(row => new ArenaReward(
            $"{row.Start:N0}-{row.End:N0}\n{LanguageTool.GetText("arena_history_rush_rank_desc", $"{row.Target:N0}")}", row.RewardInfo)
        {
            IsTaken = Arena.myArenaTopRank <= row.Target,
        }),
        FightsOfTheDay => InOrder(Arena.FightGifts.Select(gift => new ArenaReward(
            gift.Target == 1
                ? LanguageTool.GetText("arena_fight_once")
                : LanguageTool.GetText("arena_reward_panel_battle_count_item_count", gift.Target),
            gift.RewardInfo,
            ArenaPrize.ForFights(gift))
        {
            IsTaken = Arena.IsRecivBattleReward(gift.Gear), IsReached = Arena.todayBattleCout >= gift.Target,
        })),
        BestRank => InOrder(Arena.GetRankRewardListByType(RankType.historyTopRank).Select(band => new ArenaReward(
            RankBand.NameOf(band), band.RewardInfo, ArenaPrize.ForRank(band))
        {
            Band = band, IsTaken = Arena.IsRecivTopRankReward(band.Id), IsReached = Arena.CanGetRankReward(band),
        })),
        _ => Arena.GetRankRewardListByType(RankType.ArenaRank).Select(band => new ArenaReward(RankBand.NameOf(band), band.RewardInfo)
        {
            Band = band, IsOwn = band.Holds(Arena.myArenaRank),
        }),
    };

    /// <summary>
    /// All pages share one list, so it returns to the start lest the new page open at the old one's
    /// scroll position. The argument isn't needed, as drawing reads pages.Index.
    /// </summary>
    private void OnPage(int page)
    {
        endLess.ToStart();
        Stale();
    }

    private void OnGet() => getBtn.SendOnce(() => Arena.TakePrize(ArenaPrize.ForClimbing));
}
