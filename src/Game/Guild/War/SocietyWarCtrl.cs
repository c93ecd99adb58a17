namespace Sixways.Game.Guild;

/// <summary>
/// The land that the guilds fight for. One clock looks every second whether the war has begun or ended, and asks for news while it is on.
/// </summary>
public sealed class SocietyWarCtrl : UIRootComponent
{
    private const string GUI_PATH = "SocietyWarPanel";

    private SocietyWarPointItem[] pointItems = [];
    private RankRow[] societyItemLis = [];
    private RankRow myRankCtrl = null!;
    private Countdown timeValue = null!;
    private UIEndlessList logTable = null!;
    private MenuButton msgDMBtn = null!;
    private RedDot unread = null!;
    private Fact curActiveValue = null!;
    private SceneObject attacks = null!;
    private Button teamBtn = null!, roomBtn = null!, prepareBtn = null!, addActBtn = null!;
    private long nextChange;
    private int seconds;
    private bool mustTell;

    private static SocietyManager Guild => SocietyManager.Instance;

    private static GuildWarManager War => GuildWarManager.Instance;

    /// <summary>The player's room is about a point of the war.</summary>
    private static bool HasRoom => TeamChapterManager.Instance.GetMyTeamInfo() is { PlayId: PvpPlayId.SocietyWar };

    [Function(WndType.SocietyWar)]
    public static SocietyWarCtrl? Create() =>
        Guild.IsOpenAt(GlobalConfig.Instance.societyWarOpenLevel, tip: true) ? Create<SocietyWarCtrl>(GUI_PATH) : null;

    public override void OnResume()
    {
        base.OnResume();
        War.Load();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
        Listen(SceneEvent.SOCIETY_WAR_POINT_REFRESH, _ => War.LoadPoints());
        RedrawOn(Stale, SceneEvent.TEAM_INFO_UPDATE, SceneEvent.ON_CHAT_INFO_ADD);
        (nextChange, mustTell) = (War.Hours.NextChange, !War.Hours.IsOpen);
        War.Load();
        TellOfTheLastWar();
        Repeat(1, 1, Tick);
    }

    protected override void DrawState()
    {
        var war = War.Hours;
        (timeValue.Text, timeValue.End) = (LanguageTool.GetText(war.IsOpen ? "society_war_time" : "society_war_open_time"), war.NextChange);
        foreach (var point in pointItems)
            point.Draw();
        DrawBoard();
        logTable.Show(War.GetWarLogList(), (SocietyWarLogItemctrl row, SocietyWarLogInfo line) => row.Init(line));
        unread.Count = ChatManager.Instance.ChatInfoRedCounts;
        unread.Object.Active = unread.Count > 0;
        msgDMBtn.Picture = DanmakuManager.Instance.SwitchPicture;
        (attacks.Active, prepareBtn.Object.Active) = (war.IsOpen, !war.IsOpen);
        curActiveValue.Value = $"{War.AttacksLeft}";
        addActBtn.Grey = War.PurchasesLeft < 1;
        (teamBtn.Object.Active, roomBtn.Object.Active) = (war.IsOpen && !HasRoom, war.IsOpen && HasRoom);
    }

    /// <summary>A machine may sleep through a whole war: then only the next one's hours are others.</summary>
    private void Tick()
    {
        var (settings, war) = (GlobalConfig.Instance, War.Hours);
        if (nextChange != war.NextChange)
        {
            (nextChange, seconds, mustTell) = (war.NextChange, 0, !war.IsOpen);
            War.Load();
        }
        else if (war.IsOpen)
        {
            seconds++;
            if (seconds % Math.Max(1, settings.warPointRefreshTime) == 0)
                War.LoadPoints();
            if (seconds % Math.Max(1, settings.warRankRefreshTime) == 0)
                War.LoadBoard();
        }
        TellOfTheLastWar();
        DrawBoard();
    }

    /// <summary>
    /// To whoever comes in peace, and when a war ends: the last fights go on then, and he may be in one. Whoever looks at the standings
    /// already sees them there.
    /// </summary>
    private void TellOfTheLastWar()
    {
        var isTold = UIManager.Find<SocietyWarLastHurtCtrl>() is { IsClosed: false };
        if (!mustTell || !(isTold || (IsOnTop && !SVSceneManager.GetInstance().IsLoadingScene())))
            return;
        mustTell = false;
        if (!isTold)
            SocietyWarLastHurtCtrl.Create();
    }

    /// <summary>The first ones, and below them the player's guild if it is none of them.</summary>
    private void DrawBoard()
    {
        var board = War.Board;
        foreach (var (place, row) in societyItemLis.Index())
        {
            row.Object.Active = place < board.Count;
            if (place >= board.Count)
                continue;
            board[place].Show(row);
            row.Note = SpeedOf(board[place]);
        }
        myRankCtrl.Object.Active = War.OwnStanding is not { } own || own.Rank > societyItemLis.Length;
        WarSocirtyInfo.ShowOwn(myRankCtrl);
        myRankCtrl.Note = SpeedOf(War.OwnStanding);
    }

    private static string SpeedOf(WarSocirtyInfo? guild) => guild != null && War.Hours.IsOpen ? $"{guild.Productivity}/S" : "";

    private void OnReward() => SocietyWarRewardCtrl.Create();

    private void OnActState()
    {
        if (War.IsOpenWar(tip: true))
            SocietyWarMemberCtrl.Create(isInRoom: false);
    }

    private void OnLog() => SocietyWarLogCtrl.Create();

    private void OnChat() => GotoFucManager.Instance.GotoFunctionOfId(WndType.Chat);

    private void OnMsgDM() => MsgDMPanel.Create();

    private void OnAddAct(SceneObject button) => War.BuyAttack(button);

    private void OnEmbattle() => TeamEmbattleController.Create(PvpPlayId.SocietyWar);

    private void OnTeam()
    {
        if (War.IsOpenWar(tip: true))
            TeamListController.Create(PvpPlayId.SocietyWar);
    }

    private void OnRoom() => MyTeamController.Create();
}
