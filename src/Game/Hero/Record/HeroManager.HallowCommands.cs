using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>What a deep purification would change, which the player can take or leave.</summary>
public delegate void HallowOffered(IReadOnlyDictionary<AttributeType, float> changes);

// What the player does with hallows. The record has changed by the time of the callback; a method of a component that is gone is not called.
public sealed partial class HeroManager
{
    public void WakeHallow(int camp, Action done) => Send(NetProtocol.HOLY_DEVICE_SEAL_REMOVE, camp, done).Send();

    public void RaiseHallow(HolyDeviceInfo hallow, Action done)
    {
        var command = Send(NetProtocol.HOLY_DEVICE_ADD_LEVEL, hallow.Camp, done);
        command["level"] = hallow.Level + 1;
        command.Send();
    }

    public void Purify(int camp, Action done) => Send(NetProtocol.HOLY_DEVICE_NOR_TRANS, camp, done).Send();

    public void PurifyDeeply(int camp, HallowOffered done) => Offer(NetProtocol.HOLY_DEVICE_SUPER_TRANS, camp, done).Send();

    /// <param name="target">What shall rise; 0 for the hallow's power.</param>
    public void PurifyOften(int camp, AttributeType target, int count, HallowOffered done)
    {
        var command = Offer(NetProtocol.HOLY_DEVICE_BATCH_CLEAR, camp, done);
        (command["targetProp"], command["count"]) = ((int)target, count);
        command.Send();
    }

    public void TakeOffer(int camp, Action done) => Send(NetProtocol.HOLY_DEVICE_SAVE_RESULT, camp, done).Send();

    private static SocketIOCommand Send(int code, int camp, Action done) =>
        new(done.Target as Component, code, _ => done()) { ["camp"] = camp };

    private static SocketIOCommand Offer(int code, int camp, HallowOffered done) =>
        new(done.Target as Component, code, reply => done(ChangesIn(reply))) { ["camp"] = camp };

    private static Dictionary<AttributeType, float> ChangesIn(JsonValue reply) =>
        NetReceiveManager.ExtractCommand(NetCall.TRANS_PYX, reply)?[NetStatus.DATA]
            .ToDictionary(entry => (AttributeType)entry.GetInt("attr"), entry => entry.GetFloat("value")) ?? [];
}
