namespace Sixways.Game.Lord;

/// <summary>The charging station, which stores stamina: its level, what it holds, and the table of its levels.</summary>
public sealed class PlayerPowerRepManager : FeatureManager<PlayerPowerRepManager>
{
    private const int PercentOfARate = 10;

    private OrderedDictionary<int, ChargingStationLevelEntity> chargingStationLevelDic = [];

    public int CurPowerPerLevel { get; set; }

    public int CurPowerMemory { get; set; }

    /// <summary>Null at the highest level.</summary>
    public ChargingStationLevelEntity? NextLevel => GetPowerInfoByLevel(CurPowerPerLevel + 1);

    /// <summary>The share of stamina that a level saves, in per cent.</summary>
    public static int PercentOf(ChargingStationLevelEntity? row) => (row?.TransformRate ?? 0) * PercentOfARate;

    public override void Init() => chargingStationLevelDic = Tables.Load<GameConfigChargingStationLevel>().Root.LastWins(row => row.Level);

    public override void Clear() => (chargingStationLevelDic, CurPowerPerLevel, CurPowerMemory) = ([], 0, 0);

    [Reads("chargingStation")]
    public void UpdatePowerInfo(JsonValue json)
    {
        CurPowerPerLevel = json.GetInt("level", CurPowerPerLevel);
        CurPowerMemory = json.GetInt("power", CurPowerMemory);
        WQMsgDispatcher.FireMsg(SceneEvent.UPDATE_PLAYER_POWER_INFO);
    }

    public ChargingStationLevelEntity? GetPowerInfoByLevel(int level) => chargingStationLevelDic.GetValueOrDefault(level);

    /// <summary>Lets a button name the price of the next level, or say that there is none.</summary>
    public void ShowPrice(PriceButton button)
    {
        button.Text = LanguageTool.GetText(NextLevel == null ? "power_repertory_level_up_power_full" : "upgrade");
        button.Grey = NextLevel == null;
        button.Show(NextLevel?.CostInfo ?? []);
    }
}
