/*
 * Fills its settings at construction under their property names; a missing key gives 0 or an empty
 * list, and misshapen list text throws.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public int sevenDayRankActivityPeriod { get; } = values.Int();
    public int sevenDayRankRemainDay { get; } = values.Int();
    public List<int> achieveWeekSendHero { get; } = values.Ints();
    public List<int> achieveWeekTabIcons { get; } = values.Ints();
    public List<string> achieveWeekTabName { get; } = values.Texts();
    public List<CostInfo> weekSupplementCost { get; } = values.Costs();
    public int hideFirstDayOnlineTab { get; } = values.Int();
}
