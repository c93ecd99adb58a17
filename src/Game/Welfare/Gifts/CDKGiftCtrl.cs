namespace Sixways.Game.Welfare;

/// <summary>A letter box that takes gift codes.</summary>
[ActivityPage("CDKGiftObj", EventKind.GiftCode)]
public sealed class CDKGiftCtrl : ComAct
{
    private Field giftInput = null!;
    private Button button = null!;

    /// <summary>Nothing here follows from the player's state.</summary>
    public override void Refresh() { }

    private void OnRedeem()
    {
        if (giftInput.Value.Trim() == "")
            WeakTipCtrl.CreateTip("content_not_null");
        else
            button.SendOnce(() => PlayerInfo.Instance.SendGiftMsg(giftInput.Send(), OnRedeemed, giftInput.Sent));
    }

    private void OnRedeemed(JsonValue reply)
    {
        giftInput.Sent(reply);
        WeakTipCtrl.CreateTip("gift_succed");
    }
}
