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
        {
            WeakTipCtrl.CreateTip("content_not_null");
            return;
        }
        button.SendOnce(() => PlayerInfo.Instance.SendGiftMsg(giftInput.Value, _ => End("gift_succed"), _ => End(null)));

        void End(string? tip)
        {
            giftInput.Value = "";
            if (tip != null)
                WeakTipCtrl.CreateTip(tip);
        }
    }
}
