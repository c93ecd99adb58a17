/*
 * Shows what ArenaManager knows and turns clicks into its requests or into further windows.
 * DrawState copies the manager's state into the widgets and keeps none of it, so a change becomes
 * visible only with a redraw; OnCreated ties redraws to the events that announce one. A challenge
 * runs through Challenge to the line-up window, whose saving calls Arena.Fight. The one rule kept
 * here is lockTime, which spaces out the player's own requests for new opponents.
 */
namespace Sixways.Game.Arena;

/// <summary>
/// The arena: four lords higher up on the ladder, and the player's own place. Whoever is beaten changes places with the player.
/// </summary>
public sealed class ArenaController : UIRootComponent
{
    private const string PATH = "ArenaPanel";
    private const float SwollenRank = 1.7f, RankSettles = .5f;

    private ArenaModeItemCtr[] items = [];
    private Label rankVal = null!, noReward = null!;
    private RewardRow rewards = null!, starRewards = null!;
    private Tip starTask = null!;
    private Label starTarget = null!;
    private Stars stars = null!;
    private Fact battleCombatValue = null!, remainValue = null!, starProgress = null!;
    private IconButton addCountBtn = null!;
    private Button refreshBtn = null!;
    private MenuButton recordBtn = null!, rankBtn = null!, rewardBtn = null!, starBtn = null!;
    /// <summary>
    /// The server time until which OnRefresh refuses. It starts at 0 in each new window, so the
    /// first refresh is free.
    /// </summary>
    private long lockTime;

    private static ArenaManager Arena => ArenaManager.Instance;

    private static HeroManager Heroes => HeroManager.Instance;

    private static TeamChapterManager Teams => TeamChapterManager.Instance;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    [Function(WndType.KingdomWar)]
    public static ArenaController Create() => Create<ArenaController>(PATH);

    /// <summary>The line-up can be changed before each fight; the fight begins when it is saved.</summary>
    internal static void Challenge(string gpId)
    {
        // The count includes bought fights: with 5 free, 2 bought and 6 fought, 1 is left.
        if (Arena.BattleTimes <= 0)
            WeakTipCtrl.Refuse(Refused.NoFightsLeft);
        else
            TeamEmbattleController.Create(PvpPlayId.Arena, saveBack: () => Arena.Fight(gpId));
    }

    /// <summary>Back from a battle, others stand here.</summary>
    public override void RecoveryUI()
    {
        base.RecoveryUI();
        Stale();
        Arena.RequestData();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // A new day or a changed fall mark asks the server again, since opponents and fights left
        // may be outdated. A star update needs only the redraw, because the manager already holds
        // the new star when it fires the event. RequestData ignores calls while an answer is
        // pending, so events close together cost one request.
        RedrawOn(Arena.RequestData, SceneEvent.NEW_DAY_UPDATE, SceneEvent.ARENA_RANK_BATTLE_RED);
        RedrawOn(Stale, SceneEvent.STARS_UPDATE);
        // The countdown on the refresh button runs on time alone, without any event, and so needs
        // its own tick.
        Repeat(1, 1, ShowPause);
        Arena.RequestData();
    }

    protected override void DrawState()
    {
        // During a fight nobody would see it change.
        if (!IsMoveOut())
            ShowRank();
        // This is the power of the defending line-up, the one others meet.
        battleCombatValue.Value = $"{Heroes.PowerOf(Teams.GetDefendBattleFormationInfo(PvpPlayId.Arena), PvpPlayId.Arena):N0}";
        remainValue.Value = $"{Arena.BattleTimes}/{Settings.maxBattleCountOfArena}";
        // Grey when the day's purchases are used up or a full set of fights is left. With 5 free
        // fights, none bought and none fought, 5 are left and it is grey; after one fight 4 are
        // left and it opens. Buying one brings it back to 5, so that one must be fought first.
        addCountBtn.Grey = Arena.HasBuyTimes >= Settings.buyArenaCountMax || Arena.BattleTimes >= Settings.maxBattleCountOfArena;
        (rewardBtn.Red, recordBtn.Red, starBtn.Red) = (Arena.IsRewardRed(), Arena.HasFallen, Arena.IsStarRed());
        DrawStar();
        foreach (var (place, item) in items.Index())
        {
            // Cards without an opponent are hidden, which covers the empty list before the first
            // answer.
            item.Object.Active = place < Arena.Enemies.Count;
            if (item.Object.Active)
                item.Refresh(Arena.Enemies[place]);
        }
    }

    private void DrawStar()
    {
        starBtn.Object.Active = starTask.Object.Active = Arena.starsBuffInfo != null;
        if (Arena.starsBuffInfo is not { } star)
            return;
        (starBtn.Picture, stars.Lit) = (GameUtil.GetCampSpriteName(star.camp), star.quality);
        (starTarget.Text, starProgress.Text, starProgress.Value) = (star.GetTaskTarget, star.GetTaskType, star.GetWinCout);
        starRewards.Show(star.GetReward);
    }

    private void ShowRank()
    {
        // Rank 0 means that no place is known yet.
        var rank = Arena.myArenaRank > 0 ? $"{Arena.myArenaRank:N0}" : "-";
        // Redraws come for many reasons; only a rank that differs from the shown one may swell.
        if (rankVal.Text != "" && rankVal.Text != rank)
        {
            rankVal.Transform.LocalScale = new(SwollenRank, SwollenRank, 1);
            Motion.Scale(rankVal.Object, Vector3.One, RankSettles);
        }
        rankVal.Text = rank;
        var reward = Arena.GetRankReward(RankType.ArenaRank, Arena.myArenaRank);
        rewards.Show(reward);
        // The text names the last rank that still earns something, the largest RankEnd of the
        // bands. Max needs at least one arena band in the table.
        noReward.Text = reward.Count > 0 ? ""
            : LanguageTool.GetText("arena_no_rank_reward",
                $"{Arena.GetRankRewardListByType(RankType.ArenaRank).Max(band => band.RankEnd):N0}");
    }

    /// <summary>
    /// No saveBack is passed, so saving this line-up starts no fight, unlike in Challenge.
    /// </summary>
    private void OnEmbattle() => TeamEmbattleController.Create(PvpPlayId.Arena, camp: true);

    private void OnRefresh()
    {
        if (lockTime > ServerClock.Now)
            return;
        refreshBtn.SendOnce(() =>
        {
            lockTime = ServerClock.Now + Settings.arenaEnemyRefreshTime;
            Arena.RequestData();
        });
        ShowPause();
    }

    private void ShowPause() => refreshBtn.Pause("change_enemy", lockTime - ServerClock.Now);

    private void OnAddCount()
    {
        // Until the first answer nobody knows how many fights are left.
        if (Arena.Enemies.Count == 0)
            return;
        // The order decides which refusal is shown: a player with too few diamonds and a full set
        // of fights hears of the diamonds. The button's grey state covers the first and third
        // check, but not the diamonds.
        if (Arena.HasBuyTimes >= Settings.buyArenaCountMax)
            WeakTipCtrl.CreateTip("buy_count_limit");
        else if (KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond) < Arena.PriceOfAFight())
            WeakTipCtrl.CreateTip("not_enough_10000");
        else if (Arena.BattleTimes >= Settings.maxBattleCountOfArena)
            WeakTipCtrl.Refuse(Refused.FreeFightsFirst);
        else
            CostConfirmDlg.Create(KnapsackType.Diamond, Arena.PriceOfAFight(), () => addCountBtn.SendOnce(Arena.BuyCount),
                context: LanguageTool.GetText(LanguageConstant.BUY_ARENA_COUNT));
    }

    private void OnRecord() => ArenaRecordCtr.Create();

    private void OnRank()
    {
        var command = new SocketIOCommand(this, NetProtocol.ON_GET_RANK_DATA, _ => RankPanelCtrl.Create(RankType.ArenaRank))
        {
            ["num"] = RankBoard.MostRows,
        };
        rankBtn.SendOnce(command.Send);
    }

    private void OnReward() => ArenaRewardCtr.Create();

    private void OnStar() => ArenaStarsPanel.Create();

    private void OnStore() => StoreCtrl.Create(StoreTabId.ArenaStore);
}
