/*
 * Holds the tables of hallows and their levels beside the player's own records, all keyed by camp,
 * and turns the player's wishes into commands. Init empties the records too, so the login data has
 * to be loaded after it. Login and push both end in UpdatePyx, the only method that fills a
 * record; the commands themselves change nothing here. Send reports plain success, while Offer
 * passes on the changes of a deep purification without storing them, until TakeOffer asks the
 * server to keep them.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>What a deep purification would change, which the player can take or leave.</summary>
public delegate void HallowOffered(IReadOnlyDictionary<AttributeType, float> changes);

/// <summary>
/// The lands' hallows, and what the player does with them. By the time of a command's callback the record has changed; a method of a
/// component that is gone is not called.
/// </summary>
public sealed class HallowsManager : FeatureManager<HallowsManager>
{
    /// <summary>
    /// Holds only hallows that are awake: a missing camp is what the other methods take for a
    /// sleeping one.
    /// </summary>
    private readonly Dictionary<int, HolyDeviceInfo> hallows = [];
    private OrderedDictionary<int, HolyDeviceEntity> rows = [];
    private OrderedDictionary<int, OrderedDictionary<int, HolyDeviceLevelEntity>> levels = [];

    private static HeroManager Heroes => HeroManager.Instance;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    public override void Init()
    {
        Clear();
        rows = Tables.Load<GameConfigHolyDevice>().Root.LastWins(row => row.Camp);
        // Found by camp first, then by level.
        levels = Tables.Load<GameConfigHolyDeviceLevel>().Root.Nested(row => row.Camp, row => row.Level);
    }

    public override void Clear()
    {
        hallows.Clear();
        (rows, levels) = ([], []);
    }

    /// <summary>Some hallow can be unlocked, raised or purified.</summary>
    [Lights(WndType.Pyx, SceneEvent.ON_KNAPSACK_CHANGE)]
    public bool IsPyxRed() => GotoFucManager.Instance.IsLevelFull(WndType.Pyx) && (rows.Keys.Any(CanUpgradePyx) || CanBaptizePyx());

    /// <summary>Takes the hallows of the login data.</summary>
    [Reads("holyDeviceInfo")]
    public void LoadPyxs(JsonValue json)
    {
        foreach (var record in json)
            UpdatePyx(record);
    }

    /// <summary>Null while the camp's hallow is locked.</summary>
    public HolyDeviceInfo? GetHolyDeviceInfo(int camp) => hallows.GetValueOrDefault(camp);

    public HolyDeviceEntity? GetHolyDeviceEntityByCamp(int camp) => rows.GetValueOrDefault(camp);

    public IReadOnlyDictionary<int, HolyDeviceEntity> GetHolyDeviceEntityDic() => rows;

    /// <summary>
    /// A camp without levels gives an empty dictionary, so callers can search it without a null
    /// check.
    /// </summary>
    public IReadOnlyDictionary<int, HolyDeviceLevelEntity> GetHolyDeviceLevelEntityDic(int camp) => levels.GetValueOrDefault(camp) ?? [];

    /// <summary>
    /// Null past the last level. CanUpgradePyx builds on that: a comparison with null is false, so
    /// a hallow at its highest level cannot be raised.
    /// </summary>
    public HolyDeviceLevelEntity? GetHolyDeviceLevelEntity(int camp, int level) =>
        GetHolyDeviceLevelEntityDic(camp).GetValueOrDefault(level);

    public HolyDeviceLevelEntity? GetMaxHolyDevice(int camp) => GetHolyDeviceLevelEntityDic(camp).Values.MaxBy(row => row.Level);

    /// <summary>The camp's hallow can be unlocked or raised.</summary>
    public bool CanUpgradePyx(int camp) => GetHolyDeviceInfo(camp) is { } hallow
        ? Heroes.CampHeroStars().GetValueOrDefault(camp) >= GetHolyDeviceLevelEntity(camp, hallow.Level + 1)?.HeroStars
        : Heroes.GetHeroNumber(camp) >= GetHolyDeviceEntityByCamp(camp)?.UnlockHeroCount;

    public bool CanBaptizePyx() => rows.Values.Any(CanBaptizePyx);

    /// <summary>
    /// Either way of purifying is enough: one paid for daily while tries are left, or a deep one
    /// that the bag can pay. A sleeping or full hallow is out before any cost is looked at.
    /// </summary>
    public bool CanBaptizePyx(HolyDeviceEntity config) => GetHolyDeviceInfo(config.Camp) is { } hallow
        && !HallowGrowth.IsFull(config, hallow.GetAttrDic())
        && (IsPurifyingDue(config, hallow) || Bag.IsCostEnough(config.HighPurifyCost, false));

    /// <summary>The hallow can be purified for coins once more today.</summary>
    public static bool IsPurifyingDue(HolyDeviceEntity config, HolyDeviceInfo hallow) =>
        hallow.purifyCount < GlobalConfig.Instance.dailyPurifyCount && Bag.IsCostEnough(config.DailyPurifyCost, false);

    public void Wake(int camp, Action done) => Send(NetProtocol.HOLY_DEVICE_SEAL_REMOVE, camp, done).Send();

    public void Raise(HolyDeviceInfo hallow, Action done)
    {
        var command = Send(NetProtocol.HOLY_DEVICE_ADD_LEVEL, hallow.Camp, done);
        // The command names the level wanted, not the present one: from level 4 it sends 5.
        command["level"] = hallow.Level + 1;
        command.Send();
    }

    public void Purify(int camp, Action done) => Send(NetProtocol.HOLY_DEVICE_NOR_TRANS, camp, done).Send();

    /// <summary>
    /// The reply only tells what would change; TakeOffer has to follow for the changes to be kept.
    /// </summary>
    public void PurifyDeeply(int camp, HallowOffered done) => Offer(NetProtocol.HOLY_DEVICE_SUPER_TRANS, camp, done).Send();

    /// <param name="target">What shall rise; 0 for the hallow's power.</param>
    public void PurifyOften(int camp, AttributeType target, int count, HallowOffered done)
    {
        var command = Offer(NetProtocol.HOLY_DEVICE_BATCH_CLEAR, camp, done);
        (command["targetProp"], command["count"]) = ((int)target, count);
        command.Send();
    }

    public void TakeOffer(int camp, Action done) => Send(NetProtocol.HOLY_DEVICE_SAVE_RESULT, camp, done).Send();

    [Push(NetCall.UPDATE_PYX)]
    private void UpdatePyx(JsonValue item)
    {
        var record = NetReceiveManager.DataOf(item);
        var camp = record.GetInt("camp");
        // A camp's first record wakes its hallow. Later ones refill the same object, so whoever
        // holds it sees the new values.
        hallows.TryAdd(camp, new());
        hallows[camp].Init(record);
        // New records can change what IsPyxRed answers, so its mark has to be looked at again.
        RedDots.Instance.Touch(WndType.Pyx);
    }

    /// <summary>
    /// The command belongs to the component whose method done is. A lambda that captures local
    /// variables has another target, the cast gives null, and the command then has no owner.
    /// </summary>
    private static SocketIOCommand Send(int code, int camp, Action done) =>
        new(done.Target as Component, code, _ => done()) { ["camp"] = camp };

    /// <summary>
    /// As in Send, the owner is read from the callback, here before it is wrapped to receive the
    /// changes.
    /// </summary>
    private static SocketIOCommand Offer(int code, int camp, HallowOffered done) =>
        new(done.Target as Component, code, reply => done(ChangesIn(reply))) { ["camp"] = camp };

    /// <summary>
    /// A reply without changes gives an empty dictionary, not null, so the screen still treats it
    /// as an offer. An attribute listed twice would throw.
    /// </summary>
    private static Dictionary<AttributeType, float> ChangesIn(JsonValue reply) =>
        GameUtil.GetServerJsonToData(reply, NetCall.TRANS_PYX)
            ?.ToDictionary(entry => (AttributeType)entry.GetInt("attr"), entry => entry.GetFloat("value")) ?? [];
}
