/*
 * Shows one exchange good with its price and remaining count, and sends the request to exchange
 * it. Init must run before a click, since OnExchange reads the hunt and good stored there.
 */
namespace Sixways.Game.Events;

/// <summary>Something to be had for points.</summary>
public sealed class HuntTreasureExchangeItem : Component
{
    private RewardRow rewardGrid = null!;
    private Label nameLab = null!, scoreLab = null!;
    private Button exchangeBtn = null!;
    private TreasureHunt hunt = null!;
    private TreasurehuntExchangeEntity _entity = null!;

    public void Init(TreasureHunt current, TreasurehuntExchangeEntity row)
    {
        (hunt, _entity) = (current, row);
        rewardGrid.Show(row.Item);
        nameLab.Text = string.Join(", ", row.Item.Select(item => GameUtil.GetItemNameById(item.Type)));
        var price = LanguageTool.GetText("score_color_format", row.Integral);
        // GetRemaining is null for an unlimited good, so only the price shows. A limit of 5 with 2
        // taken reads 3/5.
        scoreLab.Text = hunt.GetRemaining(row) is { } left
            ? $"{price}   {LanguageTool.GetText("remain_count")} {left}/{row.RemainingTimes}"
            : price;
        exchangeBtn.Grey = !hunt.IsCanExchange(row);
    }

    private void OnExchange()
    {
        // The limit is tested first, so a used-up good says so even when the score is short too.
        // Null is not equal to 0, so an unlimited good goes on to the score test.
        if (hunt.GetRemaining(_entity) == 0)
            WeakTipCtrl.CreateTip("exchange_count_limit");
        else if (hunt.Score < _entity.Integral)
            WeakTipCtrl.CreateTip("item_not_enough", LanguageTool.GetText("hunt_treasure_score"), $"{_entity.Integral - hunt.Score:N0}");
        else
            exchangeBtn.SendOnce(() => hunt.Exchange(_entity));
    }
}
