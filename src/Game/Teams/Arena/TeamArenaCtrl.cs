/*
 * Lets the player pick a team size and leads on to rooms, line-up, ranking, rewards and shop. Each
 * TeamArenaItem reports a click through OnSelectItem, which stores the choice in curPlayId and
 * asks for a redraw; DrawState then hands it back to the items and sets the buttons. Rank and
 * score come separately, by AskForRank, whose reply writes straight into the two values.
 */
namespace Sixways.Game.Teams;

/// <summary>The team arena: the player chooses how many stand together, and makes a room or looks for one.</summary>
public sealed class TeamArenaCtrl : UIComponent
{
    private const int Unranked = 9999;

    private TeamArenaItem[] items = [];
    private SceneObject roomBtns = null!;
    private Button creatTeamBtn = null!;
    private Fact rankValue = null!, scoreValue = null!;
    /// <summary>
    /// Both use 0 for nothing: no size chosen yet, and no rank.
    /// </summary>
    private int curPlayId, mRank;

    private static TeamChapterManager Teams => TeamChapterManager.Instance;

    [Function(WndType.TeamArena)]
    public static TeamArenaCtrl Create() => Create<TeamArenaCtrl>("TeamArenaPanel");

    internal void OnSelectItem(int playId)
    {
        curPlayId = playId;
        Stale();
    }

    /// <summary>Back from a fight, the score has changed.</summary>
    public override void RecoveryUI()
    {
        base.RecoveryUI();
        AskForRank();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        AskForRank();
        RedrawOn(AskForRank, SceneEvent.NEW_DAY_UPDATE);
    }

    /// <summary>The gates open and close by the clock.</summary>
    protected override void OnStarted() => Repeat(1, 1, Stale);

    protected override void DrawState()
    {
        foreach (var item in items)
            item.Show(curPlayId);
        roomBtns.Active = curPlayId != 0;
        // Asked without tips, since this runs every second; the click in OnCreateTeam goes through
        // MayFight instead.
        creatTeamBtn.Grey = !Teams.IsTeamArenaTime(curPlayId, tip: false) || !Teams.HasCount(curPlayId, tip: false);
    }

    private void AskForRank() => RankManager.Instance.RequestComRankInfos(RankType.TeamArenaRank, page: 1, pageNum: 1, reply =>
    {
        // The reply may come after the screen has closed, or without usable data; both leave the
        // old values standing.
        if (!this.Alive() || GameUtil.GetServerJsonToData(reply, NetCall.RANK_) is not { } board)
            return;
        // Only ranks from 1 to 9998 count. Rank 57 stays 57, while 0 and 9999 both become 0 and
        // show as unranked. OnReward passes on the same number.
        mRank = board.GetInt("myRank") is > 0 and < Unranked and var rank ? rank : 0;
        rankValue.Value = mRank > 0 ? $"{mRank}" : LanguageTool.GetText("none_rank");
        scoreValue.Value = $"{board.GetInt("myScore"):N0}";
    });

    private void OnRank() => TeamArenaRankCtrl.Create(RankType.TeamArenaRank);

    private void OnReward() => RankingReward.CreateByType(RankType.TeamArenaRank, mRank, highRank: 1, isShowHigh: false);

    private void OnStore() => StoreCtrl.Create(StoreTabId.ReputationShop);

    private void OnCreateTeam()
    {
        // The server call takes 1 for five against five and 0 for any other size.
        if (Teams.MayFight(curPlayId))
            creatTeamBtn.SendOnce(() => Teams.CreatePVPTeam(curPlayId == PvpPlayId.TeamArena5V5 ? 1 : 0));
    }

    private void OnTeamList() => TeamListController.Create(curPlayId);

    private void OnEmabattle() => TeamEmbattleController.Create(curPlayId);
}
