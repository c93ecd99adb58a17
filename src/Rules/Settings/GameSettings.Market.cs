/*
 * Holds the shop's tab order, price units, coin lists and recharge settings, read once from
 * `values` during construction. Each kind of shop has a coin list of its own.
 */
namespace Sixways.Rules;

public partial class GameSettings
{
    public List<int> storeTabSort { get; } = values.Ints();
    public string priceUnitChina { get; } = values.Text();
    public string priceUnitNormal { get; } = values.Text();
    public int openRecharge { get; } = values.Int();
    public List<int> storeNormalCoin { get; } = values.Ints();
    public List<int> storeTowerCoin { get; } = values.Ints();
    public List<int> storeSocietyCoin { get; } = values.Ints();
    public List<int> storePerstigeCoin { get; } = values.Ints();
    public List<int> storeArenaCoin { get; } = values.Ints();
    public List<int> storeReincarnationCoin { get; } = values.Ints();
    public List<int> storePeakCoin { get; } = values.Ints();
    public List<int> storeStarCoin { get; } = values.Ints();
    public int rechageShowLevel { get; } = values.Int(8);
    /// <summary>
    /// Starts from the value of an earlier settings object, or from 15 when there is none.
    /// </summary>
    public int packShopCdTime { get; } = values.Int(before?.packShopCdTime ?? 15);
    /// <summary>
    /// Zero and negative settings are replaced by 2, so the result is always at least 1 and can
    /// serve as a divisor: 0 and -5 give 2, while 1 and 10 stay.
    /// </summary>
    public int currencyToVip { get; } = values.Int() is > 0 and var divisor ? divisor : 2;
}
