/*
 * Opens with the gift's name and giver, then asks the server who has taken it and lists them when
 * the reply comes.
 */
namespace Sixways.Game.Guild;

/// <summary>Who has taken a gift, and how long ago.</summary>
public sealed class SocietyGiftLogCtrl : UIComponent
{
    private const string GUI_PATH = "SocietyGiftLogPanel";

    private Label giftLab = null!;
    private UIEndlessList list = null!;

    public static SocietyGiftLogCtrl Create(SocietyGiftInfo gift)
    {
        var window = Create<SocietyGiftLogCtrl>(GUI_PATH);
        window.giftLab.Text = $"{GameUtil.GetItemNameHasColor(gift.giftId)}  {gift.From}";
        // The window must exist by now, since the command is tied to it and its SetInfo receives
        // the reply.
        new SocketIOCommand(window, NetProtocol.ON_SOCIETY_GIFE_LOG, window.SetInfo) { ["id"] = gift.id }.Send();
        return window;
    }

    private void SetInfo(JsonValue reply)
    {
        // A reply without data or without takers becomes an empty list.
        var log = GameUtil.GetServerJsonToData(reply, NetCall.ON_SOCIETY_TECHNOLOGY_GIFT_LOG)?["receivedGamers"];
        list.Show([.. log ?? JsonValue.Array()], (SocietyGiftLogItem row, JsonValue taker) => row.SetInfo(taker));
    }
}
