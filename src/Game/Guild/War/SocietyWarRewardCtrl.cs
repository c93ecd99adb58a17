/*
 * Draws the war's reward screen, whose three pages share one DrawState that fills every list and
 * lets the page index decide only what is visible. Ranks and pending rewards come from
 * GuildWarManager, the reward bands from ArenaManager and the point rewards from a table. Two
 * SocietyWarClaim parts show the rank reward and the fighting reward, and each sends its own
 * command when its button is pressed.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Guild;

/// <summary>
/// What the war pays: the guilds by rank, what each rank brings to all members and to those who fight, and what the points pay at the end.
/// </summary>
public sealed class SocietyWarRewardCtrl : UIComponent
{
    private const string GUI_PATH = "SocietyWarRewardPanel";
    private const int Ranking = 0, Rewards = 1, Points = 2;
    /// <summary>
    /// Keys by which ArenaManager tells the two sets of rank rewards apart.
    /// </summary>
    private const int ForRank = 8, ForFighting = 9;

    private SubTabs pages = null!;
    private UIEndlessList rankList = null!, rewardList = null!, occupyGrid = null!;
    private Label about = null!;
    private Fact rankVal = null!;
    private SocietyWarClaim rankClaim = null!, joinClaim = null!;
    private SceneObject own = null!, bandHeads = null!, pointHeads = null!;

    private static GuildWarManager War => GuildWarManager.Instance;

    public static SocietyWarRewardCtrl Create()
    {
        War.LoadBoard();
        War.LoadRanking();
        return Create<SocietyWarRewardCtrl>(GUI_PATH);
    }

    protected override void DrawState()
    {
        (rankList.Object.Active, rewardList.Object.Active, occupyGrid.Object.Active) =
            (pages.Index == Ranking, pages.Index == Rewards, pages.Index == Points);
        (about.Object.Active, bandHeads.Active) = (pages.Index != Rewards, pages.Index == Rewards);
        about.Text = LanguageTool.GetText(pages.Index == Ranking ? "society_info" : "society_occupy_content");
        (own.Active, pointHeads.Active) = (pages.Index != Points, pages.Index == Points);
        // A guild without a standing counts as rank 0, which shows as unranked and is also the
        // rank passed to the claims and bands below.
        var rank = War.OwnStanding?.Rank ?? 0;
        rankVal.Value = rank > 0 ? $"{rank}" : LanguageTool.GetText("operate_not_rank");
        // A waiting reward is looked up by the place of the last war, not by the present rank.
        // With last place 3 and rank 7, the row shows the reward for 3 while it can be fetched,
        // and that for 7 with a grey button otherwise.
        rankClaim.Show(RewardOf(ForRank, War.HasRankReward ? War.LastPlace : rank), War.HasRankReward,
            NetProtocol.SOCIETY_BATTLE_RANK_REWARD);
        joinClaim.Show(RewardOf(ForFighting, War.HasJoinReward ? War.LastPlace : rank), War.HasJoinReward,
            NetProtocol.JOIN_SOCIETY_BATTL_EREWARD);
        rankList.Show(War.Board, (RankRow row, WarSocirtyInfo guild) => guild.Show(row));
        var forFighting = ArenaManager.Instance.GetRankRewardListByType(ForFighting);
        var forRank = ArenaManager.Instance.GetRankRewardListByType(ForRank);
        // Bands are paired by position, not by their ranks, so both lists must run in the same
        // order. The ranking list sets the number of rows.
        rewardList.Show(
            [.. forRank.Select((band, place) => (band, forFighting.At(place)))],
            (SocietyWarRewardItem row, (RankRewardEntity Rank, RankRewardEntity? Fighting) bands) =>
                row.InitItem(bands.Rank, bands.Fighting, rank));
        occupyGrid.Show(
            [.. Tables.Load<GameConfigSocietyWarPointReward>().Root.LastWins(row => row.Level).Values.Reverse()],
            (SocietyWarOccupyItem row, SocietyWarPointRewardEntity reward) => row.Init(reward));
    }

    private static IReadOnlyList<RewardInfo> RewardOf(int type, int rank) => ArenaManager.Instance.GetRankReward(type, rank);
}

/// <summary>A reward of the last war that the player can fetch, or what the present rank would bring.</summary>
public sealed class SocietyWarClaim : Component
{
    private RewardRow rewards = null!;
    private Button getBtn = null!;
    private int code;

    /// <summary>
    /// Keeps the command for OnGet, and the button's grey state doubles as the flag that OnGet
    /// checks, so Show has to run before a press means anything.
    /// </summary>
    internal void Show(IReadOnlyList<RewardInfo> list, bool isReady, int command)
    {
        code = command;
        rewards.Show(list);
        getBtn.Grey = !isReady;
    }

    private void OnGet()
    {
        if (!getBtn.Grey)
            getBtn.SendOnce(() => new SocketIOCommand(code).Send());
    }
}
