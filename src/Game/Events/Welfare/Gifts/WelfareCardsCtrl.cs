namespace Sixways.Game.Events;

/// <summary>The month card and the life card, as the shop sells them.</summary>
[ActivityPage("WelfareCardsObj", WelfareEvent.Cards)]
public sealed class WelfareCardsCtrl : ComAct
{
    private MonthCardCtrl cards = null!;

    public override void Refresh() => cards.Refresh();

    /// <summary>Prices and offers may have changed since the login.</summary>
    protected override void OnStarted() => ShopManager.Instance.SendRecharge(ShopManager.Instance.ServerSuccess);
}
