namespace Sixways.Game.Social;

/// <summary>A traveller's pass: who somebody is, the heroes who go along, and what one can do together.</summary>
public class PlayerInfoPanelController : UIComponent
{
    private const string PATH = "OtherPlayerInfoPanel";

    private PlayerHeadCtrl headCtrl = null!;
    private Badge level = null!, vipLevel = null!;
    private Label playerName = null!, society = null!, inviteCode = null!, battleSword = null!;
    private Label? noneLineup = null;
    private UIEndlessList? team = null;
    private Grid btnGrid = null!;
    private Button friendBtn = null!, chatBtn = null!, battleBtn = null!;
    private ArenaRankData player = null!;

    /// <summary>One can fight the player for the fun of it.</summary>
    protected virtual bool MaySpar => TeamChapterManager.Instance.GetMyTeamInfo() == null;

    private bool IsFriend => FriendManager.Instance.IsFriend(player.GpId);

    /// <summary>Shows a player of whom all is known.</summary>
    public static PlayerInfoPanelController Create(ArenaRankData data)
    {
        var card = Create<PlayerInfoPanelController>(PATH);
        card.Init(data);
        return card;
    }

    /// <summary>Asks the server who this is, and then opens the card.</summary>
    /// <param name="power">What a fight or a board has shown of the player, who may own more; 0 for all of it.</param>
    /// <param name="team">Those who fight there; null for the player's strongest.</param>
    public static void CreateByGpId(string targetGpId, long power = 0, IEnumerable<IconData>? team = null) =>
        RequestData(targetGpId, player =>
        {
            player.BattleSword = power > 0 ? power : player.BattleSword;
            player.team = team?.ToList() ?? player.team;
            Create(player);
        });

    /// <summary>
    /// The card belongs over the page on which somebody was pressed. A second press before the answer opens no second card, and whoever has
    /// gone on by then sees none.
    /// </summary>
    protected static void RequestData(string targetGpId, Action<ArenaRankData> known)
    {
        var page = UIManager.GetInstance().PeakUIComponent();
        new SocketIOCommand(NetProtocol.PLAYER_INFO_DET, reply =>
        {
            if (UIManager.GetInstance().PeakUIComponent() == page
                && GameUtil.GetServerJsonToData(reply, NetCall.PLAYER_INFO_DES) is { } data)
                known(ArenaRankData.Read(data));
        }) { ["targetGpId"] = targetGpId, ["module"] = 1 }.Send();
    }

    protected override void DrawState()
    {
        if (player != null)
            ShowButtons();
    }

    protected void Init(ArenaRankData data)
    {
        player = data;
        headCtrl.Init(player.Icon, player.Frame, level: 0);
        (level.Text, vipLevel.Text) = ($"Lv.{player.Level}", GameUtil.GetVipMark(player.VipLevel));
        playerName.Text = Label.Plain(player.PLayerName);
        society.Text = GameUtil.GetSocietyName(Label.Plain(player.Society));
        if (player.Society == "")
            society.Colour = Palette.Ink;
        inviteCode.Text = player.inviteCode == "" ? "" : $"{LanguageTool.GetText("invite_code")} {player.inviteCode}";
        battleSword.Text = $"{player.BattleSword:N0}";
        var heroes = player.team.FindAll(hero => hero.Id != 0);
        team?.Show(heroes, (PlayerIconCtr icon, IconData hero) => icon.RefreshIconData(hero));
        noneLineup?.Object.Active = heroes.Count == 0;
        ShowButtons();
    }

    private void ShowButtons()
    {
        var isMe = player.GpId == PlayerInfo.Instance.GpId;
        // Lords whom only the arena knows have no code by which one could find them.
        friendBtn.Object.Active = chatBtn.Object.Active = !isMe && player.inviteCode != "";
        battleBtn.Object.Active = !isMe && MaySpar;
        friendBtn.Text = LanguageTool.GetText(IsFriend ? LanguageConstant.DEL_FRIEND : LanguageConstant.ADD_FRIEND);
        btnGrid.Arrange();
    }

    private void OnFriend()
    {
        if (!IsFriend)
        {
            friendBtn.SendOnce(() => FriendManager.Instance.onFriendAdd([player.GpId]));
            return;
        }
        var question = LanguageTool.GetText(LanguageConstant.DO_YOU_DEL_FRIEND, Label.Plain(player.PLayerName));
        ConfirmDlg.CreateWarning(Delete, LanguageTool.GetText(LanguageConstant.FRIEND_DEL), question);

        void Delete()
        {
            friendBtn.SendOnce(() => FriendManager.Instance.onFriendDel([player.GpId]));
            End();
        }
    }

    private void OnChat() => EndThen(() => ChatManager.Instance.GotoPrivateChat(player));

    private void OnBattle() => battleBtn.SendOnce(() => new SocketIOCommand(NetProtocol.ON_FRIEND_BATTLE)
    {
        BlockType = BlockType.BlockAndMask, ["targetGpId"] = player.GpId,
    }.Send());
}
