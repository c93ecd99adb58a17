namespace Sixways.Game.Welfare;

/// <summary>The month card and the life card, as the shop sells them.</summary>
[ActivityPage("WelfareCardsObj", EventKind.Cards)]
public sealed class WelfareCardsCtrl : SellingPage
{
    private MonthCardCtrl cards = null!;

    public override void Refresh() => cards.Refresh();
}
