/*
 * One row of the exchange list: it shows the price and remaining count for a hero's fragments and
 * starts the purchase. SetInfo must come first, because the price, the limit and the press all
 * derive from the hero it stores. OnExchange repeats the button's conditions with a tip for each,
 * then Choose asks for a number and sends the exchange.
 */
namespace Sixways.Game.Hero;

/// <summary>A hero's fragments with their price, and how many may still be had.</summary>
public sealed class HeroExchangeItem : Component
{
    private KnapsackItemCtr itemCtr = null!;
    private Label itemName = null!, limitLab = null!;
    private PriceButton button = null!;
    private HeroEntity heroConfig = null!;

    private HeroExchangeEntity Rates => HeroManager.Instance.GetHeroExchangeEntity((int)heroConfig.Quality)!;

    /// <summary>
    /// The limit comes from the hero's quality, but what has been used up is counted per fragment.
    /// </summary>
    private int Left => Rates.CountLimit - CallAltarManager.Instance.GetExchangeCount(heroConfig.DebrisId);

    public void SetInfo(HeroEntity config)
    {
        heroConfig = config;
        itemCtr.Init(config.DebrisId);
        (itemName.Text, itemName.Colour) = (LanguageTool.GetText(config.Name), QualityLook.Of((int)config.Quality).Text.Readable());
        button.Show(Rates.BuyInfo, 1);
        button.Grey = !HeroManager.Instance.IsOwnHero(config.Id) || Left < 1 || !KnapsackManager.Instance.IsCostEnough(Rates.BuyInfo);
        limitLab.Text = LanguageTool.GetText("left_exchange_count", Left);
    }

    private void OnExchange()
    {
        if (!HeroManager.Instance.IsOwnHero(heroConfig.Id))
            WeakTipCtrl.CreateTip("hero_fragment_exchange_not_own_hero");
        else if (Left < 1)
            WeakTipCtrl.CreateTip("not_enough_for_left_exchange_count");
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(Rates.BuyInfo))
            Choose(heroConfig.DebrisId);
    }

    /// <summary>The list may be sorted anew while the player decides, and this row show another hero.</summary>
    private void Choose(int fragment) => BuyTipCtrl.Create(
        fragment, Rates.BuyInfo[0], count => button.SendOnce(() => HeroManager.Instance.ExchangeFragments(fragment, count)),
        Math.Min(Left, Payable()));

    /// <summary>
    /// The scarcest item decides: 100 and 50 held against prices of 30 and 20 allow 3 and 2, so 2.
    /// Max keeps a price of 0 from dividing by zero. Min needs at least one cost, which the list
    /// ensures by offering only heroes with a price.
    /// </summary>
    private int Payable() => Rates.BuyInfo.Min(cost => KnapsackManager.Instance.GetItemNum(cost.Type) / Math.Max(1, cost.Num));
}
