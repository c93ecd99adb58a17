/*
 * Holds the arena's limits, times and prices, each read once from `values` while the object is
 * built and get-only afterwards. The two lists are given no start value, whereas limits such as
 * the daily battles start from the number written beside them.
 */
namespace Sixways.Rules;

public partial class GameSettings
{
    public int numberOfArenaTeam { get; } = values.Int(22);
    public int arenaRewardTime { get; } = values.Int(22);
    public float shareStarBuffExtraReward { get; } = values.Float();
    public int starBuffShareCdTime { get; } = values.Int();
    public int maxBattleCountOfArena { get; } = values.Int(5);
    public int buyArenaCount { get; } = values.Int(1);
    public int arenaEnemyRefreshTime { get; } = values.Int(2);
    public int intarenaLogsShowCount { get; } = values.Int(20);
    public int buyArenaCountMax { get; } = values.Int(20);
    public List<int> buyArenaCountMoney { get; } = values.Ints();
    public List<int> rankingList { get; } = values.Ints();
}
