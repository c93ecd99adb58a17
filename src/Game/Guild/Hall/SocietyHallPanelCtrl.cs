namespace Sixways.Game.Guild;

/// <summary>The guild's hall: what it is, who is in it, what has happened, and whom to let in.</summary>
public sealed class SocietyHallPanelCtrl : UIRootComponent
{
    private const string GUI_PATH = "SocietyHallPanel";
    private const int Management = 3, SecondsToAskAgain = 20;

    private SubTabs tabs = null!;
    private SocietyInformationCtrl information = null!;
    private SocietyMemberController members = null!;
    private SocietyOperationLogController log = null!;
    private SocietyAdministration administration = null!;
    private bool isOutdated;

    /// <summary>Members come and go and grow without a word from the server, so the guild is asked for anew.</summary>
    public static SocietyHallPanelCtrl Create()
    {
        SocietyManager.Instance.LoadSociety();
        GuildLogManager.Instance.LoadSocietyLog();
        return Create<SocietyHallPanelCtrl>(GUI_PATH);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SetTitle(LanguageTool.GetText(LanguageConstant.SOCIETY_INFO_LAB));
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
        Listen(SceneEvent.ON_SOCIETY_MEMBER_CHANGE, _ => isOutdated = true);
        Repeat(SecondsToAskAgain, SecondsToAskAgain, () => isOutdated = true);
    }

    /// <summary>The guild's rank comes only with the whole guild. However many join at once, it is asked for once.</summary>
    protected override void OnLateFrame()
    {
        if (!isOutdated || IsClosed)
            return;
        isOutdated = false;
        SocietyManager.Instance.LoadSociety();
    }

    protected override void DrawState()
    {
        if (SocietyManager.Instance.Info is not { } info)
            return;
        tabs.Show(Management, SocietyManager.Instance.IsOfficer);
        tabs[Management].Red = SocietyManager.Instance.HasSocietyApply();
        if (tabs.Index == Management && !SocietyManager.Instance.IsOfficer)
            tabs.Index = 0;
        (information.Object.Active, members.Object.Active) = (tabs.Index == 0, tabs.Index == 1);
        (log.Object.Active, administration.Object.Active) = (tabs.Index == 2, tabs.Index == Management);
        switch (tabs.Index)
        {
            case 0:
                information.Draw(info);
                break;
            case 1:
                members.Draw(info);
                break;
            case 2:
                log.Draw();
                break;
            default:
                administration.Draw(info);
                break;
        }
    }

    private void OnTab(int tab)
    {
        administration.Forget();
        Stale();
    }
}
