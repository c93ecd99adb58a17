namespace Sixways.Game.Market;

/// <summary>The play money that the player still has. It stands in the bar of every window that names a price in it.</summary>
public sealed class Purse : Stock
{
    public Purse() => Size = new(176, 34);

    protected override string Picture => "sign_purse";

    protected override void OnCreated()
    {
        base.OnCreated();
        Repeat(0, 1, Count);
    }

    private void Count() => Amount = LanguageTool.GetText("price_in_play_money", ShopManager.Instance.PurseText);
}
