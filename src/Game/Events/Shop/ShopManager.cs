/*
 * Holds the recharge products by id, as the server last listed them. SendRecharge only asks; the
 * list changes when the caller's handler passes the reply to ServerSuccess, as the cards page
 * does. Until then GetGoodItem gives null, as it does for an unknown id.
 */
namespace Sixways.Game.Events;

/// <summary>The stores and recharge products.</summary>
public sealed partial class ShopManager : FeatureManager<ShopManager>
{
    private OrderedDictionary<int, StoreProduct> products = [];

    /// <summary>False until the list has come from the server.</summary>
    public bool HasProducts => products.Count > 0;

    public override void Clear()
    {
        products = [];
        ClearCards();
    }

    public StoreProduct? GetGoodItem(int id) => products.GetValueOrDefault(id);

    /// <summary>Asks for the list of products.</summary>
    public void SendRecharge(Action<JsonValue> success) => new SocketPinponCommand(NetProtocol.ON_GET_GOODS, success)
    {
        IsAddGID = false,
        BlockType = BlockType.NoBlock,
        ["storeId"] = GamePlatform.GetInstance().GetStoreId(),
    }.SendToLoginServer();

    public void ServerSuccess(JsonValue reply)
    {
        // Starts from an empty list, so products missing from the reply disappear; a repeated id
        // keeps its last entry.
        products = [];
        foreach (var good in reply[NetStatus.GOODS])
        {
            products[good.GetInt("id")] =
                new(good.GetString("iapId"), good["name"].GetText(), good.GetFloat("price"), good.GetInt("type"), good.GetInt("money"));
        }
    }
}
