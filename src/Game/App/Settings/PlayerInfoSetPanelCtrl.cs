namespace Sixways.Game.App;

/// <summary>The player's name, picture and settings, and the way back to the login, with the server's notices on a second page.</summary>
public sealed class PlayerInfoSetPanelCtrl : UIComponent
{
    private const string PREFAB_PATH = "PlayerInfoSetPanel";

    private SceneObject[] pages = [];
    private Switch musicCtrl = null!, soundCtrl = null!, pushMsgCtrl = null!;
    private PlayerHeadCtrl headIcon = null!;
    private Button changeHeadBtn = null!;
    private Label nameLab = null!;
    private Fact accountID = null!, serverLab = null!;
    private SceneObject userCenterBtn = null!, bindAccountBtn = null!;

    private static SessionManager Session => SessionManager.GetInstance();

    [Function(WndType.PlayerInfo)]
    public static void Create() => Create<PlayerInfoSetPanelCtrl>(PREFAB_PATH).RefreshGameSet();

    public override void OnResume()
    {
        base.OnResume();
        RefreshGameSet();
    }

    private void RefreshGameSet()
    {
        var player = PlayerInfo.Instance;
        headIcon.Init(player.Icon, player.HeadFrame, level: 0);
        changeHeadBtn.Red = ChangeHeadCtrl.HasNewHead();
        nameLab.Text = Label.Plain(player.Name);
        accountID.Value = player.GpId;
        serverLab.Value = Label.Plain(Session.GetCurrentServerName());
        (musicCtrl.On, soundCtrl.On, pushMsgCtrl.On) = (Session.IsMusicOn(), Session.IsSoundOn(), Session.IsPushMsg());
        bindAccountBtn.Active = userCenterBtn.Active = !Session.IsForQA && GlobalConfig.Instance.sorveloSocialSwitch == 1;
    }

    private void SwitchPage(int page)
    {
        foreach (var (number, part) in pages.Index())
            part.Active = number == page;
    }

    private void OnClickChangeName() => ChangeNamePanelCtrl.Create();

    private void OnClickChangeHead() => ChangeHeadCtrl.Create();

    private void OnMusic(bool isOn)
    {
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

    private void OnBindAccount() => BindRewardCtrl.Create();

    private void OnBackLogin() => SVSceneManager.GetInstance().Logout();

    private void OnQuit() => MobileSDK.ConfirmExit(1);
}
