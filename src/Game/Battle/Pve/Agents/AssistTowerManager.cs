/*
 * Keeps the assist tower rows in a dictionary by id. Init must have filled it before a lookup can
 * succeed, and an unknown id gives null.
 */
namespace Sixways.Game.Battle;

/// <summary>The table of assist towers.</summary>
public sealed class AssistTowerManager : FeatureManager<AssistTowerManager>
{
    private OrderedDictionary<int, AssistTowerEntity> assistTowerDic = [];

    public override void Init() => assistTowerDic = Tables.Load<GameConfigAssistTower>().Root.LastWins(row => row.Id);

    public override void Clear() => assistTowerDic.Clear();

    public AssistTowerEntity? GetAssistTowetEntityBuyId(int id) => assistTowerDic.GetValueOrDefault(id);
}
