namespace Sixways.Game.Hero;

// The camps' hallows and their red dots.
public sealed partial class HeroManager
{
    private readonly Dictionary<int, HolyDeviceInfo> hallows = [];
    private readonly HashSet<int> pyxTips = [];

    /// <summary>Some hallow can be unlocked, raised or purified.</summary>
    [Lights(WndType.Pyx, SceneEvent.ON_KNAPSACK_CHANGE)]
    public bool IsPyxRed() => GotoFucManager.Instance.IsLevelFull(WndType.Pyx) && (pyxTips.Count > 0 || CanBaptizePyx());

    /// <summary>Takes the hallows of the login data.</summary>
    [Reads("holyDeviceInfo")]
    public void LoadPyxs(JsonValue json)
    {
        foreach (var record in json)
            UpdatePyx(record);
        UpdataPyxRed();
    }

    /// <summary>Null while the camp's hallow is locked.</summary>
    public HolyDeviceInfo? GetHolyDeviceInfo(int camp) => hallows.GetValueOrDefault(camp);

    public HolyDeviceEntity? GetHolyDeviceEntityByCamp(int camp) => hallowRows.GetValueOrDefault(camp);

    public IReadOnlyDictionary<int, HolyDeviceEntity> GetHolyDeviceEntityDic() => hallowRows;

    public IReadOnlyDictionary<int, HolyDeviceLevelEntity> GetHolyDeviceLevelEntityDic(int camp) =>
        hallowLevels.GetValueOrDefault(camp) ?? [];

    public HolyDeviceLevelEntity? GetHolyDeviceLevelEntity(int camp, int level) =>
        GetHolyDeviceLevelEntityDic(camp).GetValueOrDefault(level);

    public HolyDeviceLevelEntity? GetMaxHolyDevice(int camp) => GetHolyDeviceLevelEntityDic(camp).Values.MaxBy(row => row.Level);

    /// <summary>The camp's hallow can be unlocked or raised.</summary>
    public bool CanUpgradePyx(int camp) => pyxTips.Contains(camp);

    public bool CanBaptizePyx() => hallowRows.Values.Any(CanBaptizePyx);

    public bool CanBaptizePyx(HolyDeviceEntity config) => GetHolyDeviceInfo(config.Camp) is { } hallow
        && !HallowGrowth.IsFull(config, hallow.GetAttrDic())
        && ((hallow.purifyCount < GlobalConfig.Instance.dailyPurifyCount && Bag.IsCostEnough(config.DailyPurifyCost, false))
            || Bag.IsCostEnough(config.HighPurifyCost, false));

    /// <summary>Finds out anew which hallows can be unlocked or raised.</summary>
    public void UpdataPyxRed()
    {
        var campStars = CampHeroStars();
        pyxTips.Clear();
        pyxTips.UnionWith(hallowRows.Keys.Where(camp => GetHolyDeviceInfo(camp) is { } hallow
            ? campStars.GetValueOrDefault(camp) >= GetHolyDeviceLevelEntity(camp, hallow.Level + 1)?.HeroStars
            : GetHeroNumber(camp) >= hallowRows[camp].UnlockHeroCount));
        RedDots.Instance.Touch(WndType.Pyx);
    }

    [Push(NetCall.UPDATE_PYX)]
    private void UpdatePyx(JsonValue item)
    {
        var record = NetReceiveManager.DataOf(item);
        var camp = record.GetInt("camp");
        hallows.TryAdd(camp, new());
        hallows[camp].Init(record);
        UpdataPyxRed();
    }
}
