/*
 * Draws the guild's street from what SocietyManager and its neighbours hold, and sends each click
 * on to the window of that function. Open is the way in: it decides between the list of guilds,
 * the street, and loading the guild first. OnCreated registers the messages that close or redraw
 * the page, and DrawState then reads everything afresh, keeping no copy of the guild's data.
 */
namespace Sixways.Game.Guild;

/// <summary>The guild's street. Its houses are the guild's functions, and open with the guild's level.</summary>
public sealed class SocietyMainCtrl : UIRootComponent
{
    private const string GUI_PATH = "SocietyMainPanel";

    private Label nameLab = null!, memberLab = null!;
    private Badge levelLab = null!;
    private SocietyIconCtrl societyIcon = null!;
    private PlaceSign hallBtn = null!, shopBtn = null!, technologyBtn = null!, storyBtn = null!, signInBtn = null!;
    private MenuButton giftBtn = null!, skyBtn = null!;
    private RedDot unread = null!;
    private Button warBtn = null!;

    public override string Music => "BGMgonghui";

    private static SocietyManager Guild => SocietyManager.Instance;

    private static GuildStoryManager Story => GuildStoryManager.Instance;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    /// <summary>
    /// Hands back the street that is already seen, so that opening it twice does not stack a second
    /// one.
    /// </summary>
    public static SocietyMainCtrl Create() => UIManager.FindSeen<SocietyMainCtrl>() ?? Create<SocietyMainCtrl>(GUI_PATH);

    protected override void OnCreated()
    {
        base.OnCreated();
        // SocietyManager fires this after it has forgotten the guild, when there is nothing left
        // to draw.
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
        RedrawOn(Stale, SceneEvent.ON_CHAT_INFO_ADD, SceneEvent.LIVE_CHAT_SWITCHED);
    }

    protected override void DrawState()
    {
        // The info is null without a guild and until it has been loaded; the page then keeps what
        // it shows.
        if (Guild.Info is not { } info)
            return;
        (nameLab.Text, levelLab.Text) = (Label.Plain(info.Name), $"Lv.{info.Level}");
        memberLab.Text =
            $"{LanguageTool.GetText(LanguageConstant.SOCIETY_LSIT_ITEM_MEMBERNUM)}: {info.Members.Count}/{info.GetMaxNumberNum()}";
        (societyIcon.Badge, societyIcon.CanClick) = (info.Badge, Guild.IsOfficer);
        // The sign's lock text is empty once the guild's level reaches the setting. With a setting
        // of 3, a guild of level 2 gets the text with 3, one of level 3 gets none. No toast may
        // come from here, since drawing is not a click.
        DrawSign(shopBtn, Settings.societyShopOpenLevel);
        DrawSign(technologyBtn, Settings.societyTechnologyOpenLevel);
        DrawSign(signInBtn, Settings.societySignInOpenLevel);
        (signInBtn.Red, hallBtn.Red, giftBtn.Red, storyBtn.Red) =
            (Guild.SignInPanelShowRed(), Guild.HasSocietyApply(), Guild.HasGift(), Story.IsRed());
        DrawWar();
        unread.Count = ChatManager.Instance.ChatInfoRedCounts;
        unread.Object.Active = unread.Count > 0;
        skyBtn.Picture = DanmakuManager.Instance.SwitchPicture;
    }

    /// <summary>
    /// Until the war is open, its button is not the one that calls, and says from which level on: the player's first, then the guild's.
    /// </summary>
    private void DrawWar()
    {
        var (ofPlayer, ofGuild) = (Settings.societyWarOpenPlayerLevel, Settings.societyWarOpenLevel);
        // Only the first unmet condition is named. With settings of 30 and 5, a player of level 29
        // reads 30 whatever the guild's level; at level 30 in a guild of level 4 he reads 5.
        var missing = PlayerInfo.Instance.Level < ofPlayer ? LanguageTool.GetText("society_function_open", ofPlayer)
            : !Guild.IsOpenAt(ofGuild, tip: false) ? LanguageTool.GetText("society_war_open_guild", ofGuild)
            : "";
        // The empty text doubles as the sign that both conditions are met.
        warBtn.Kind = missing == "" ? ButtonKind.Main : ButtonKind.Plain;
        warBtn.Text = LanguageTool.GetText("society_match") + missing;
    }

    /// <summary>With a guild its street opens, without one the list of all guilds.</summary>
    [Function(WndType.Guild)]
    private static void Open()
    {
        // An id without info means that the guild is known but not loaded; the street then waits
        // for the reply, because DrawState would find nothing to draw before it.
        if (!Guild.HasGuild)
            SocietyListWnd.Create();
        else if (Guild.Info != null)
            Create();
        else
            Guild.LoadSociety(_ => Create());
    }

    /// <param name="level">The guild's level that opens the house.</param>
    private static void DrawSign(PlaceSign sign, int level) =>
        sign.Lock = Guild.IsOpenAt(level, tip: false) ? "" : LanguageTool.GetText(LanguageConstant.SOCIETY_LEVEL_TEXT, level);

    private void OnHall() => SocietyHallPanelCtrl.Create();

    private void OnShop()
    {
        // The lock on the sign only shows the state; this check is what stops the click, and its
        // toast tells why.
        if (Guild.IsOpenSocietyShop(tip: true))
            GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyStore);
    }

    private void OnTechnology() => SocietyTechnologyController.Create();

    private void OnSignIn() => SocietySignInController.Create();

    private void OnWareHouse() => GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyHouse);

    private void OnStory() => GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyStory);

    private void OnWar() => GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyWar);

    private void OnGift() => SocietyGiftController.Create();

    private void OnChat() => GotoFucManager.Instance.GotoFunctionOfId(WndType.Chat);

    private void OnSky() => MsgDMPanel.Create();

    private void OnBadge() => SocietyCreateWnd.CreateBadge();
}
