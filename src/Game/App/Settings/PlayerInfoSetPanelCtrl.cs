/*
 * Shows the player's own data, settings, notices and rating reward as four tabbed pages. DrawState
 * fills the widgets from PlayerInfo, SessionManager and the other managers, while SwitchPage only
 * decides which parts are visible and asks for the ranks. The switches write to the session and
 * save it at once. The rating button depends on two states kept in OtherSDKMgr, whether the reward
 * was taken and whether it may be claimed, so its handler and DrawState must read them alike.
 */
namespace Sixways.Game.App;

/// <summary>
/// Who the player is and where they stand, the settings with the way back to the login, the server's notices, and a reward for rating the
/// game.
/// </summary>
public sealed class PlayerInfoSetPanelCtrl : UIComponent
{
    /// <summary>
    /// The values serve as tab numbers, as indices into pages and as the number that Open receives,
    /// so their order must match the tabs.
    /// </summary>
    public enum PageType { PersonInfo, GameSet, Notice, Review }

    private const string PREFAB_PATH = "PlayerInfoSetPanel";

    private SubTabs tabs = null!;
    private SceneObject[] pages = [];
    private SceneObject noticePart = null!, reviewPart = null!;
    private Switch musicCtrl = null!, soundCtrl = null!, pushMsgCtrl = null!;
    private PlayerHeadCtrl headIcon = null!;
    private Badge vipLab = null!;
    private Button changeHeadBtn = null!, reviewBtn = null!;
    private Label nameLab = null!;
    private Fact accountID = null!, serverLab = null!;

    /// <summary>Level, experience, heroes, power, guild and invite code.</summary>
    private Fact[] properties = [];
    private UIEndlessList rankGrid = null!;
    private RewardRow reviewRewardGrid = null!;
    private SceneObject userCenterBtn = null!, bindAccountBtn = null!;

    private static SessionManager Session => SessionManager.GetInstance();

    private static PlayerInfo Me => PlayerInfo.Instance;

    private static OtherSDKMgr Rewards => OtherSDKMgr.Instance;

    /// <summary>
    /// Governs the review tab and the user centre button; a review build hides both even when the
    /// configuration switch is 1.
    /// </summary>
    private static bool IsSocial => !Session.IsForQA && GlobalConfig.Instance.sorveloSocialSwitch == 1;

    /// <summary>Only this machine knows who a guest is, until he has an account.</summary>
    private static bool IsGuest => Session.GetAccountType() == SdkType.QuickGame && !Session.HasLoginAccountType(SdkType.Kolvar);

    public static void Create(PageType type) => Create<PlayerInfoSetPanelCtrl>(PREFAB_PATH).tabs.Open((int)type);

    /// <summary>A guest may have an account now.</summary>
    public override void OnResume()
    {
        base.OnResume();
        Stale();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        tabs.Show((int)PageType.Review, IsSocial);
        reviewRewardGrid.Show(GlobalConfig.Instance.accountReward_3);
        SwitchPage(tabs.Index);
    }

    protected override void DrawState()
    {
        ShowPerson();
        accountID.Value = Me.GpId;
        serverLab.Value = Label.Plain(Session.GetCurrentServerName());
        (musicCtrl.On, soundCtrl.On, pushMsgCtrl.On) = (Session.IsMusicOn(), Session.IsSoundOn(), Session.IsPushMsg());
        (userCenterBtn.Active, bindAccountBtn.Active) = (IsSocial, IsSocial || IsGuest);
        // Grey stands for a reward already taken and is set first, because the text below reads
        // it: "received" wins over "get_reward", and that over the plain label.
        reviewBtn.Grey = Rewards.IsAccountReward(OtherSDKMgr.Rated);
        reviewBtn.Text = LanguageTool.GetText(reviewBtn.Grey ? "received" : Rewards.CanGetReviewReward ? "get_reward" : "review_btn_lab");
    }

    /// <summary>
    /// An empty list gives 0, which opens PersonInfo.
    /// </summary>
    [Function(WndType.PlayerInfo)]
    private static void Open(IReadOnlyList<int> values) => Create((PageType)values.FirstOrDefault());

    /// <summary>
    /// Progress within the present level, from total experience: if the level starts at 1,000 and
    /// the next at 1,500, a total of 1,200 shows as 200/500. When the next level's threshold is not
    /// higher, there is nothing left to gain and the full-level text appears.
    /// </summary>
    private static string Experience()
    {
        var (start, next) = (ExpAt(Me.Level), ExpAt(Me.Level + 1));
        return next > start ? $"{Me.Exp - start:N0}/{next - start:N0}" : LanguageTool.GetText("full_level_text");

        static long ExpAt(int level) => PlayerManager.Instance.GetExpByLevelAnd(level, PlayerLevelType.PlayerExp);
    }

    private void ShowPerson()
    {
        headIcon.Init(Me.Icon, Me.HeadFrame, level: 0);
        changeHeadBtn.Red = ChangeHeadCtrl.HasNewHead();
        (nameLab.Text, vipLab.Text) = (Me.ShownName, $"VIP {Me.VipLevel}");
        var heroes = HeroManager.Instance;
        // The order must match that of properties, as Zip pairs them by position and stops at the
        // shorter of the two.
        string[] values =
        [
            $"{Me.Level}", Experience(), $"{heroes.GetHeroInfoList().Count}/{heroes.GetHeroConfig().Count}", $"{Me.battleSword:N0}",
            GameUtil.GetSocietyName(Label.Plain(SocietyManager.Instance.Info?.Name ?? "")),
            Me.inviteCode,
        ];
        foreach (var (property, value) in properties.Zip(values))
            property.Value = value;
        rankGrid.Show([.. RankManager.Instance.MyRanks], (RankRow row, MyRank rank) =>
            (row.Rank, row.Text) = (rank.Rank, LanguageTool.GetTextOf("rank_type_{0}", rank.Type)));
    }

    private void SwitchPage(int page)
    {
        // The ranks are requested on each switch to this page; ShowPerson draws those that
        // RankManager holds at the time.
        if (page == (int)PageType.PersonInfo)
            RankManager.Instance.RequestMyRankInfos();
        foreach (var (number, part) in pages.Index())
            part.Active = number == page;
        (noticePart.Active, reviewPart.Active) = (page == (int)PageType.Notice, page == (int)PageType.Review);
    }

    private void OnClickChangeName() => ChangeNamePanelCtrl.Create();

    private void OnClickChangeHead() => ChangeHeadCtrl.Create();

    private void OnMusic(bool isOn)
    {
        // The session setter only changes the record, so Save must follow or the choice is lost at
        // the next start. The audio call takes the opposite value, as it asks for mute.
        Session.SetMusicOn(isOn);
        Session.Save();
        AudioManager.Instance.SetMusicMute(!isOn);
    }

    private void OnSound(bool isOn)
    {
        Session.SetSoundOn(isOn);
        Session.Save();
        AudioManager.Instance.SetSoundIsMute(!isOn);
    }

    private void OnPushMsg(bool isOn)
    {
        Session.SetPushMsg(isOn);
        Session.Save();
    }

    private void OnUserCenter() => MobileSDK.InvokeSDKMethod(SdkType.OpenUserCenter, "");

    /// <summary>
    /// A guest is sent to sign up for an account first; others get the panel for binding rewards.
    /// </summary>
    private void OnBindAccount()
    {
        if (IsGuest)
            KolvarSignUpBindingController.Create();
        else
            BindRewardCtrl.Create();
    }

    /// <summary>The first press leads to the store's page, the next one claims the reward.</summary>
    private void OnReivew()
    {
        if (Rewards.IsAccountReward(OtherSDKMgr.Rated))
            return;
        // Read before it is set below, so the press that opens the store cannot claim as well.
        if (Rewards.CanGetReviewReward)
            reviewBtn.SendOnce(() => new SocketIOCommand(NetProtocol.BING_ACCOUNT_GET_REWARD) { ["type"] = OtherSDKMgr.Rated }.Send());
        else
            GamePlatform.GetInstance().RateApp();
        // Kept in OtherSDKMgr rather than in this panel, and set on either path; the next draw
        // then offers "get_reward" unless the reward has been taken.
        Rewards.CanGetReviewReward = true;
        Stale();
    }

    private void OnBackLogin() => SVSceneManager.GetInstance().Logout();

    private void OnQuit() => MobileSDK.ConfirmExit(1);
}
