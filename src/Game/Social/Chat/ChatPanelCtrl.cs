/*
 * Runs the chat window: SwitchPage picks the page, and DrawState fills it from ChatManager and the
 * team state. World, guild and team lines share one ChatList, while private talks are handed to
 * ChatPrivateCtrl. The partner of the open talk lives in ChatManager, so it must be set before
 * SwitchPage(PrivateIn) is called. A sent line goes out on the channel of the current page, and
 * its reply comes back to OnSent. Creation slides the content in, OnClose slides it out before
 * ending.
 */
namespace Sixways.Game.Social;

/// <summary>The chat, which slides in from the left: what the world, the guild and the team say, and the player's private talks.</summary>
public sealed class ChatPanelCtrl : UIComponent
{
    public enum PageType { None = -1, World, Society, PrivateOut, PrivateIn, Team }

    private const string GUI_PATH = "ChatPanel";
    private const float SlideSeconds = .2f;

    private static readonly Vector3 Outside = new(-700, 0, 0);

    /// <summary>In the order of the tabs; private talks begin with the list of partners.</summary>
    private static readonly PageType[] Tabs = [PageType.World, PageType.Society, PageType.Team, PageType.PrivateOut];

    private SceneObject ContentPartGo = null!, writing = null!;
    private SubTabs pages = null!;
    private RedDot unread = null!;
    private Switch lockBtn = null!;
    private ChatList worldSocietyRoot = null!;
    private ChatPrivateCtrl privatePart = null!;
    private Label noneMsgLab = null!;
    private Field inputCtr = null!;
    private Button sendBtn = null!;
    private PhizPicker phizPart = null!;
    private PageType curPageType = PageType.None;
    /// <summary>
    /// The page and, in an open talk, the partner for whom the text in the input is meant.
    /// SwitchPage compares the whole pair, so moving from one partner to another counts as a change
    /// although the page stays PrivateIn.
    /// </summary>
    private (PageType Page, string Partner) writesTo;

    private static ChatManager Chat => ChatManager.Instance;

    /// <summary>
    /// Both private pages write to the Private channel; None falls to World.
    /// </summary>
    private ChatType Channel => curPageType switch
    {
        PageType.Society => ChatType.Society,
        PageType.Team => ChatType.Team,
        PageType.PrivateOut or PageType.PrivateIn => ChatType.Private,
        _ => ChatType.World,
    };

    [Function(WndType.Chat)]
    public static ChatPanelCtrl Create() => UIManager.FindSeen<ChatPanelCtrl>() ?? Create<ChatPanelCtrl>(GUI_PATH);

    public void SwitchPage(PageType type)
    {
        // Without a guild the player stays on the present page, or lands on World if no page was
        // open yet. This must come before the readers are worked out, because it changes the type.
        if (type == PageType.Society && !SocietyManager.Instance.HasGuild)
        {
            WeakTipCtrl.CreateTip("no_coiety");
            type = curPageType == PageType.None ? PageType.World : curPageType;
        }
        // The partner counts for PrivateIn alone. Choosing the same partner again therefore keeps
        // the half written text and the scroll position.
        var readers = (type, type == PageType.PrivateIn ? Chat.CurPrivateChatPlayerGpid : "");
        if (readers != writesTo)
        {
            // What is half written is meant for them alone.
            inputCtr.Value = "";
            ToEnd();
        }
        (curPageType, writesTo) = (type, readers);
        // An open talk has no tab of its own and lights that of the partner list, index 3. Tab
        // order is not enum order: Team is tab 2 but has the enum value 4.
        pages.Index = Tabs.IndexOf(type == PageType.PrivateIn ? PageType.PrivateOut : type);
        phizPart.Object.Active = false;
        Stale();
    }

    /// <summary>Another chat may have been opened over this one since, for a talk with somebody else.</summary>
    public override void OnResume()
    {
        base.OnResume();
        if (curPageType == PageType.PrivateIn)
            Chat.CurPrivateChatPlayerGpid = writesTo.Partner;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        inputCtr.MostWidth = GlobalConfig.Instance.chatContentMaxCount;
        phizPart.Line = inputCtr;
        // Opens on the page that OnDestroyed left in ChatManager, or one that other code has set
        // there since.
        SwitchPage(Chat.OpenChatType);
        if (GlobalConfig.Instance.chatHeartBeatsFaster is > 0 and var pause)
            Repeat(0, pause, NetHeartBeatManager.Instance.SendHeartBeat);
        Repeat(1, 1, UpdateTime);
        // The resting place is read before the content is shifted 700 to the left, since it is the
        // target of the slide back.
        var home = ContentPartGo.Transform.LocalPosition;
        ContentPartGo.Transform.LocalPosition = home + Outside;
        Motion.Move(ContentPartGo, home, SlideSeconds);
    }

    protected override void DrawState()
    {
        var isInTeam = TeamChapterManager.Instance.GetMyTeamInfo() != null;
        pages.Show(Tabs.IndexOf(PageType.Team), isInTeam);
        // Whoever loses the team while reading its page is moved to World. It has to happen before
        // the lines below read curPageType, or they would draw the team page once more.
        if (curPageType == PageType.Team && !isInTeam)
            SwitchPage(PageType.World);
        lockBtn.On = Chat.IsLockChannel;
        var (isPrivate, lines) = (Channel == ChatType.Private, LinesOf(curPageType));
        (worldSocietyRoot.Object.Active, privatePart.Object.Active, writing.Active) =
            (!isPrivate, isPrivate, curPageType != PageType.PrivateOut);
        worldSocietyRoot.Covered = phizPart.Covers;
        if (isPrivate)
            privatePart.Show(curPageType, phizPart.Covers);
        else
            worldSocietyRoot.Show(lines);
        // An open talk has been read by now.
        (unread.Count, unread.Object.Active) = (Chat.ChatInfoRedCounts, Chat.ChatInfoRedCounts > 0);
        // IsEmpty answers for the talk or for the partner list depending on what Show was last
        // given, so it may be asked only after Show above.
        noneMsgLab.Object.Active = isPrivate ? privatePart.IsEmpty : lines.Count == 0;
        // An open talk without lines fails the PrivateOut condition and gets the general text.
        noneMsgLab.Text = LanguageTool.GetText(Channel switch
        {
            ChatType.Society => "cur_none_society_msg",
            ChatType.Private when curPageType == PageType.PrivateOut => "cur_none_private_msg",
            ChatType.Team => "cur_none_team_msg",
            _ => "cur_none_msg",
        });
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Without the lock the next opening starts on World. With it the page is kept, but an open
        // talk is remembered as the partner list: PrivateIn becomes PrivateOut.
        Chat.OpenChatType = !Chat.IsLockChannel ? PageType.World : curPageType == PageType.PrivateIn ? PageType.PrivateOut : curPageType;
    }

    private static List<BaseChatInfo> LinesOf(PageType page) => page switch
    {
        PageType.World => Chat.GetWorldChatInfoList(),
        PageType.Society => Chat.GetSocietyChatInfoList(),
        PageType.Team => Chat.GetTeamChatInfoList(),
        _ => [],
    };

    private void OnPage(int tab) => SwitchPage(Tabs[tab]);

    /// <summary>From an open talk back to the list of partners.</summary>
    private void OnSamePage()
    {
        if (curPageType == PageType.PrivateIn)
            SwitchPage(PageType.PrivateOut);
    }

    private void OnLock(bool isOn) => Chat.IsLockChannel = isOn;

    private void OnPhiz() => ShowPhiz(!phizPart.Object.Active);

    private void ShowPhiz(bool isShown)
    {
        phizPart.Object.Active = isShown;
        Stale();
    }

    private void OnSend()
    {
        // Spaces alone count as empty: a tip appears and nothing is sent.
        if (string.IsNullOrWhiteSpace(inputCtr.Value))
        {
            WeakTipCtrl.CreateTip("content_not_null");
            return;
        }
        ShowPhiz(false);
        inputCtr.Input.Focused = true;
        // Channel, text and partner are read when the action runs. The partner is passed for
        // private lines alone, other channels get an empty one.
        sendBtn.SendOnce(() =>
            Chat.SendChatMsg(Channel, inputCtr.Send(), OnSent, Channel == ChatType.Private ? Chat.CurPrivateChatPlayerGpid : ""));
    }

    private void OnSent(JsonValue reply)
    {
        inputCtr.Sent(reply);
        ToEnd();
    }

    private void ToEnd()
    {
        worldSocietyRoot.ToEnd();
        privatePart.ToEnd();
    }

    private void UpdateTime()
    {
        foreach (var unit in worldSocietyRoot.Shown)
            unit.UpdateTime();
        privatePart.UpdateTime();
    }

    private void OnClose()
    {
        // The slide and the wait before End use the same 0.2 seconds, so the window ends as the
        // content arrives outside; touch is disabled first so that nothing is pressed on the way.
        Motion.Move(ContentPartGo, ContentPartGo.Transform.LocalPosition + Outside, SlideSeconds);
        DisableTouch();
        After(SlideSeconds, End);
    }
}
