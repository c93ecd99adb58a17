namespace Sixways.Game.Market;

/// <summary>The play money that the player still has. It stands in the bar of every window that names a price in it.</summary>
public sealed class Purse : Stock
{
    private long? shown;

    public Purse() => Size = new(160, 34);

    protected override string Picture => "sign_purse";

    protected override void OnFrame()
    {
        var cents = ShopManager.Instance.InPurse;
        if (cents == shown)
            return;
        shown = cents;
        Amount = GamePlatform.GetInstance().GetDefaultPrice(cents / 100f);
    }
}
