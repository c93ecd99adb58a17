namespace Sixways.Game.Market;

/// <summary>The stores of the market, and what is sold for money.</summary>
public sealed partial class ShopManager : FeatureManager<ShopManager>
{
    public override void Init()
    {
        Clear();
        Rows = new(Tables.Source);
    }

    public override void Clear()
    {
        ClearStores();
        ClearCards();
        products = [];
        clicks.Forget();
        unshown.Clear();
        knownDeliveries.Clear();
    }
}
