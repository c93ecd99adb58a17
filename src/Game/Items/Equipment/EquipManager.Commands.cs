/*
 * Sends the player's gear actions to the server as socket commands, without changing a piece
 * locally. Strengthen, FeedStars and Devour differ only in their fields and share Raise, which
 * hands the callback the state before and the piece after. The new state arrives through the push
 * handlers of EquipManager, which update the stored pieces.
 */
namespace Sixways.Game.Items;

// What the player does with a piece. The reply's pushes have changed it by the time of the callback; a method of a component that is
// gone is not called.
public sealed partial class EquipManager
{
    public void WearEquip(int heroId, string uuid, Action<JsonValue>? worn = null) =>
        new SocketIOCommand(NetProtocol.ON_DRESS_EQUIP, worn) { ["heroId"] = heroId, ["equipId"] = uuid }.Send();

    /// <summary>
    /// The hero is read from the piece itself, so the piece must be worn; EquipInfoCtrl checks this
    /// before calling.
    /// </summary>
    public void TakeOff(EquipInfo piece) =>
        new SocketIOCommand(NetProtocol.ON_UNDRESS_EQUIP) { ["heroId"] = piece.userId, ["equipId"] = piece.uuid }.Send();

    /// <summary>
    /// The uuid travels as "id" here, but as "equipId" when feeding stars or devouring.
    /// </summary>
    public void Strengthen(EquipInfo piece, int levels, PieceRaised done) =>
        Raise(NetProtocol.ON_EQUIP_STRENGTH, piece, done, "id", ("count", levels));

    public void FeedStars(EquipInfo piece, IEnumerable<(int Material, int Count)> materials, PieceRaised done)
    {
        var entries = materials.Select(entry => new JsonValue { ["type"] = entry.Material, ["num"] = entry.Count });
        Raise(NetProtocol.ON_UPGRADE_EQUIP, piece, done, "equipId", ("costInfo", JsonValue.Array(entries)));
    }

    public void Devour(EquipInfo piece, IEnumerable<int> fragments, PieceRaised done) =>
        Raise(NetProtocol.ON_EQUIP_DEVOUR, piece, done, "equipId", ("costItems", JsonValue.Array(fragments.Select(id => (JsonValue)id))));

    public void Decompose(IEnumerable<ItemBase> pieces, Action done) =>
        new SocketIOCommand(done.Target as Component, NetProtocol.ON_DECOMPOSE_EQUIP, _ => done())
        {
            ["ids"] = JsonValue.Array(pieces.Select(piece => (JsonValue)piece.GetUuid())),
        }.Send();

    private static void Raise(int code, EquipInfo piece, PieceRaised done, string uuidField, (string Name, JsonValue Value) field)
    {
        // Taken before sending, because UpdateEquipInfo writes new values into the same EquipInfo
        // object and the old ones would be lost.
        var before = piece.Snapshot();
        new SocketIOCommand(done.Target as Component, code, _ => done(before, piece))
        {
            [uuidField] = piece.uuid,
            [field.Name] = field.Value,
        }.Send();
    }
}
