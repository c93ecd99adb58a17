/*
 * Fills its settings at construction by looking up their property names; ResetSwitches can put
 * pandoraBoxSwitch back to 1.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public int barTaskInitCount { get; } = values.Int(5);
    public int barTaskRefreshMoneyCost { get; } = values.Int(100);
    public List<CostInfo> useMoneyRefreshBarTask { get; } = values.Costs();
    public int pandoraBoxSwitch { get; private set; } = values.Int(1);
}
