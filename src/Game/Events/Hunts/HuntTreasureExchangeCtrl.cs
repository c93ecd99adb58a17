/*
 * Fills the exchange page from one TreasureHunt: score and period go into labels, and each
 * exchange entity gets a HuntTreasureExchangeItem row bound to that same hunt.
 */
namespace Sixways.Game.Events;

/// <summary>What the points of a hunt buy.</summary>
public sealed class HuntTreasureExchangeCtrl : Component
{
    private UIEndlessList grid = null!;
    private Fact changeLab = null!;
    private Label timeLab = null!;

    public void Init(TreasureHunt hunt)
    {
        (changeLab.Value, timeLab.Text) = ($"{hunt.Score:N0}", hunt.Period);
        grid.Show(hunt.GetExchangeList(), (HuntTreasureExchangeItem row, TreasurehuntExchangeEntity good) => row.Init(hunt, good));
    }
}
