namespace Sixways.Game.Welfare;

/// <summary>A page that sells something for money. Prices and offers may have changed since the login, so it asks for them.</summary>
public abstract class SellingPage : ComAct
{
    protected override void OnStarted() => ShopManager.Instance.SendRecharge(ShowPrices);

    private void ShowPrices(JsonValue reply)
    {
        ShopManager.Instance.ServerSuccess(reply);
        Refresh();
    }
}
