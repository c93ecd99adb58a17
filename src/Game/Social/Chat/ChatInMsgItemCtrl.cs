/*
 * Fills one entry of the partner row: SetData keeps the id and callback and paints head, name,
 * online word and unread dot, and OnSelectPlayer later hands that same id back.
 */
namespace Sixways.Game.Social;

/// <summary>One of the partners above an open talk.</summary>
public sealed class ChatInMsgItemCtrl : Component
{
    private Card card = null!;
    private PlayerHeadCtrl headCtrl = null!;
    private Label nameLab = null!, onlineLab = null!;
    private RedDot red = null!;
    private string gpId = "";
    private Action<string>? mCallback;

    /// <param name="isOnline">Null while nobody knows.</param>
    public void SetData(ArenaRankData player, bool isSelected, bool? isOnline, Action<string> callback)
    {
        (gpId, mCallback, card.Chosen) = (player.GpId, callback, isSelected);
        headCtrl.Init(player.Icon, player.Frame, player.Level);
        nameLab.Text = Label.Plain(player.PLayerName);
        onlineLab.Text = isOnline switch
        {
            true => LanguageTool.GetText(LanguageConstant.ONLINE),
            false => LanguageTool.GetText(LanguageConstant.OFFLINE),
            _ => "",
        };
        // Null is not true, so an unknown state is as pale as offline, but without a word.
        onlineLab.Colour = isOnline == true ? Palette.Jade.Light : Palette.Mist;
        // Asking begins an empty talk where there is none; Exists is then false and the dot stays
        // off.
        red.Object.Active = ChatManager.Instance.GetPrivateChatInfoListByGpid(player.GpId).Exists(line => !line.IsRead);
    }

    private void OnSelectPlayer() => mCallback.Call(gpId);
}
