/*
 * Draws one player of the friend window and offers the buttons that fit the page: gifts for
 * friends, a request for strangers, yes or no for applicants, or a tick box in delete mode.
 * SetInfo fills the row and remembers the player, and the button handlers act on that player
 * through FriendManager. Ticks go back to the screen by the callback, which owns the selection.
 */
namespace Sixways.Game.Social;

/// <summary>Somebody at the fence: who it is, and what one can do for each other.</summary>
public sealed class FriendItem : Widget
{
    /// <summary>
    /// The page numbers that FriendController passes as type; both sides must agree on them.
    /// </summary>
    private const int Friends = 0, Add = 1, Applicants = 2;

    private PlayerHeadCtrl playerHead = null!;
    private Badge p_level = null!;
    private Label p_name = null!, lineStatus = null!, swordValue = null!;
    private Fact societyName = null!;
    private SceneObject myFriendBtns = null!, lookForFriendBtns = null!, applyFriendBtns = null!;
    private Button receiveBtn = null!, giveBtn = null!, addBtn = null!, okBtn = null!, noBtn = null!;
    private CheckBox delSelectBtn = null!;
    /// <summary>
    /// Whoever was set last. The handlers read it at the press, so SetInfo must have run before.
    /// </summary>
    private FriendData player = null!;
    private Action<string>? backFun;

    private static FriendManager Manager => FriendManager.Instance;

    public void SetInfo(FriendData data, int type, bool isDel, bool isShowGou, Action<string> fun)
    {
        (player, backFun) = (data, fun);
        playerHead.Init(data.icon, data.frame, level: 0, isClick: true);
        (p_level.Text, p_name.Text, swordValue.Text) = ($"Lv.{data.lv}", Label.Plain(data.name), $"{data.battleSword:N0}");
        (societyName.Value, societyName.Object.Active) = (Label.Plain(data.societyName), data.societyName != "");
        // An offline player shows the time since updateAt, both ends in server time, so the
        // device's clock plays no part.
        lineStatus.Text = data.IsOnline
            ? LanguageTool.GetText(LanguageConstant.CURR_ONLINE_ON)
            : TimeUtility.GetTimeInfoTextOffLine(data.updateAt, ServerClock.Now);
        lineStatus.Colour = data.IsOnline ? Palette.Jade.Light : Palette.Mist;
        (myFriendBtns.Active, delSelectBtn.Object.Active) = (type == Friends && !isDel, type == Friends && isDel);
        (lookForFriendBtns.Active, applyFriendBtns.Active) = (type == Add, type == Applicants);
        // Needs a waiting gift and some of the day's allowance; once GiftsLeft is 0 the button
        // disappears even if a gift waits.
        receiveBtn.Object.Active = data.CanRecv && Manager.GiftsLeft > 0;
        giveBtn.Grey = data.HasSent;
        delSelectBtn.On = isShowGou;
    }

    private void OnReceive() => receiveBtn.SendOnce(() => Manager.ReceiveStrength(player.gpid));

    private void OnGive()
    {
        if (!player.HasSent)
            giveBtn.SendOnce(() => Manager.GiveStrength(player.gpid));
    }

    private void OnAdd()
    {
        // The manager drops ids that are friends already and would then send nothing, without a
        // word, so the player is told here.
        if (Manager.IsFriend(player.gpid))
            WeakTipCtrl.CreateTip("friend_is_friend");
        else
            addBtn.SendOnce(() => Manager.onFriendAdd([player.gpid]));
    }

    private void OnOk() => okBtn.SendOnce(() => Manager.onFriendAccept([player.gpid]));

    /// <summary>
    /// Declining uses the same request as deleting a friend; the manager lets the id pass because
    /// it is among the applicants.
    /// </summary>
    private void OnNo() => noBtn.SendOnce(() => Manager.onFriendDel([player.gpid]));

    /// <summary>
    /// The new state is not passed on: the callback toggles the id, and the tick returns through
    /// isShowGou at the next draw.
    /// </summary>
    private void OnSelect(bool isOn) => backFun.Call(player.gpid);

    private void OnShowInfo() => PlayerInfoPanelController.CreateByGpId(player.gpid);
}
