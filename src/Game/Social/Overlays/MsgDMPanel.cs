/*
 * Lets a player write a line and send it through DanmakuManager, for a price and with a pause
 * between lines. Create checks the player's level before it opens the screen, which then redraws
 * once a second so that the send button counts the pause down. The switch is kept in
 * DanmakuManager, where MsgDMCtrl reads it too.
 */
namespace Sixways.Game.Social;

/// <summary>Writes a line that flies over everybody's screen, for a few diamonds.</summary>
public sealed class MsgDMPanel : UIComponent
{
    private const string GUI_PATH = "MsgDMPanel";

    private Field input = null!;
    private Switch msgOpenBtn = null!;
    private PriceButton sendBtn = null!;
    private PhizPicker phizPart = null!;

    private static DanmakuManager Sky => DanmakuManager.Instance;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    /// <summary>
    /// What is left until the player may speak again: 30 when the next time is 130 and the clock
    /// stands at 100, and 0 once that time has passed.
    /// </summary>
    private static long Pause => Math.Max(0, Sky.nextDanmuChatSpeakTime - ServerClock.Now);

    /// <summary>Opens for players who have come far enough; others are told how far that is.</summary>
    public static MsgDMPanel? Create()
    {
        if (PlayerInfo.Instance.Level >= Settings.danmuLevelLimit)
            return Create<MsgDMPanel>(GUI_PATH);
        WeakTipCtrl.CreateTip("dm_level_limit_dialog", Settings.danmuLevelLimit);
        return null;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        input.MostWidth = Settings.chatContentMaxCount;
        phizPart.Line = input;
        Repeat(1, 1, Stale);
    }

    protected override void DrawState()
    {
        msgOpenBtn.On = Sky.IsOpenMsgDM;
        if (Settings.msgDMCost.At(0) is { } cost)
            sendBtn.Show(cost.Type, cost.Num);
        (sendBtn.Grey, sendBtn.Text) = (Pause > 0, Pause > 0 ? $"{Pause}" : LanguageTool.GetText(LanguageConstant.CHAT_SEND));
    }

    private void OnOpen(bool isOn) => Sky.IsOpenMsgDM = isOn;

    private void OnEnjoy() => phizPart.Object.Active = !phizPart.Object.Active;

    private void OnHistory() => Create<MsgDMHistoryPanel>(MsgDMHistoryPanel.GUI_PATH);

    private void OnSend()
    {
        // The price comes last, so it is not checked while the text is blank or the pause still
        // runs.
        if (!string.IsNullOrWhiteSpace(input.Value) && Pause == 0
            && Settings.msgDMCost.TrueForAll(cost => KnapsackManager.Instance.IsItemEnoughWithTip(cost.Type, cost.Num)))
            sendBtn.SendOnce(() => Sky.SendDanmaku(input.Send(), input.Sent));
    }
}
