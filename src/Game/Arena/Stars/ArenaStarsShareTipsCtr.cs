namespace Sixways.Game.Arena;

/// <summary>A star that a friend offers in the chat.</summary>
public sealed class ArenaStarsShareTipsCtr : UIComponent
{
    private PlayerHeadCtrl playerHead = null!;
    private Label p_name = null!, battleVal = null!, todayTaskTarget = null!, shareRewardAdd = null!;
    private RewardRow rewardGrid = null!;
    private Stars stars = null!;
    private Button acceptBtn = null!;
    private StarsBuffInfo curInfo = null!;

    /// <summary>Opens an offer, unless it is the player's own, of another day, or too late.</summary>
    public static void Create(ChatInfoHyperLink offer)
    {
        if (offer.IsMe)
            return;
        if (offer.Time < ServerClock.Calendar.Today)
            WeakTipCtrl.CreateTip(LanguageConstant.STARS_TASK_SHARE_OUT_TIME);
        else if (ArenaManager.Instance.IsStarsShare())
            WeakTipCtrl.CreateTip(LanguageConstant.STARS_TASK_SHARE_HAS);
        else if (ArenaManager.Instance.starsBuffInfo is { isFinish: true })
            WeakTipCtrl.Refuse(Refused.StarFinished);
        else
            Create(new StarsBuffInfo(offer.jsonInfo));
    }

    public static void Create(StarsBuffInfo star) => Create<ArenaStarsShareTipsCtr>("ArenaStarsShareTipsPanel").Show(star);

    protected override void OnCreated()
    {
        base.OnCreated();
        RedrawOn(() => EndWith(LanguageConstant.STARS_TASK_SHARE_OUT_TIME), SceneEvent.NEW_DAY_UPDATE);
        RedrawOn(OnStarsUpdate, SceneEvent.STARS_UPDATE);
    }

    private void Show(StarsBuffInfo star)
    {
        curInfo = star;
        var friend = star.creator;
        playerHead.Init(friend.Icon, friend.Frame, friend.Level);
        (p_name.Text, battleVal.Text) = (Label.Plain(friend.PLayerName), $"{friend.BattleSword:N0}");
        (todayTaskTarget.Text, stars.Lit) = (star.GetTaskTarget, star.quality);
        rewardGrid.Show(star.GetReward);
        shareRewardAdd.Text = LanguageTool.GetText("arena_star_offer", $"{GlobalConfig.Instance.shareStarBuffExtraReward * 100:0.#}");
    }

    /// <summary>The player may share the own one while this stands open. What has just been accepted here is told by its answer.</summary>
    private void OnStarsUpdate()
    {
        if (ArenaManager.Instance.IsStarsShare() && NetReceiveManager.Answered != NetProtocol.ON_STARS_TASK_SHARE_ACCEPT)
            EndWith(LanguageConstant.STARS_TASK_SHARE_HAS);
    }

    private void OnAccept()
    {
        if (FriendManager.Instance.IsFriend(curInfo.creator.GpId))
            acceptBtn.SendOnce(() => ArenaManager.Instance.AcceptStar(curInfo, _ => OnAccepted(), _ => End()));
        else
            EndWith(LanguageConstant.FRIEND_IS_NO_FRIEND);
    }

    /// <summary>Some friends share at once; others are asked whom they want to share with.</summary>
    private void OnAccepted() => EndWith(
        ArenaManager.Instance.IsStarsShare() ? LanguageConstant.STARS_TASK_SHARE_ACCEPT : LanguageConstant.STARS_TASK_SHARE_APPLY);

    private void EndWith(string tip)
    {
        WeakTipCtrl.CreateTip(tip);
        End();
    }
}
