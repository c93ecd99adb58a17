/*
 * Passes questions about hallows straight to HallowsManager, keyed mostly by camp, and keeps no
 * hallow state of its own. The red dot is the exception: UpdataPyxRed touches it directly, and
 * HeroInfo.Refresh calls that last, after the record is applied and onChange has run.
 */
namespace Sixways.Game.Hero;

// What other rooms ask about the hallows.
public sealed partial class HeroManager
{
    /// <summary>
    /// Looked up anew at each call, so no reference to the manager is held here.
    /// </summary>
    private static HallowsManager Hallows => HallowsManager.Instance;

    public bool IsPyxRed() => Hallows.IsPyxRed();

    public void LoadPyxs(JsonValue json) => Hallows.LoadPyxs(json);

    /// <summary>
    /// Can be null, so callers must check before they read the level or camp.
    /// </summary>
    public HolyDeviceInfo? GetHolyDeviceInfo(int camp) => Hallows.GetHolyDeviceInfo(camp);

    public HolyDeviceEntity? GetHolyDeviceEntityByCamp(int camp) => Hallows.GetHolyDeviceEntityByCamp(camp);

    public IReadOnlyDictionary<int, HolyDeviceEntity> GetHolyDeviceEntityDic() => Hallows.GetHolyDeviceEntityDic();

    public IReadOnlyDictionary<int, HolyDeviceLevelEntity> GetHolyDeviceLevelEntityDic(int camp) =>
        Hallows.GetHolyDeviceLevelEntityDic(camp);

    public HolyDeviceLevelEntity? GetHolyDeviceLevelEntity(int camp, int level) => Hallows.GetHolyDeviceLevelEntity(camp, level);

    public HolyDeviceLevelEntity? GetMaxHolyDevice(int camp) => Hallows.GetMaxHolyDevice(camp);

    public bool CanUpgradePyx(int camp) => Hallows.CanUpgradePyx(camp);

    public bool CanBaptizePyx() => Hallows.CanBaptizePyx();

    public bool CanBaptizePyx(HolyDeviceEntity config) => Hallows.CanBaptizePyx(config);

    /// <summary>The heroes of a camp have changed, and with them what its hallow can do.</summary>
    public void UpdataPyxRed() => RedDots.Instance.Touch(WndType.Pyx);
}
