namespace Sixways.Game.Player;

public sealed partial class PlayerInfo
{
    /// <summary>False, too, while the settings name no price.</summary>
    public bool IsHaveBuyCoinCount() => GetBuyCoinResidueCount() > 0 && GlobalConfig.Instance.buyGoldCost.Count > 0;

    public int GetBuyCoinResidueCount() => Manager.GetBuyCoinCount() - buyCoinCount;

    public int GetBuyCoinCostDiamond() => CoinPurchase.Price(GlobalConfig.Instance, buyCoinCount);

    public int GetBuyCoinGetCoinNum() => CoinPurchase.Coins(GlobalConfig.Instance, Level, buyCoinCount);

    public void SendBuyCoinMsg(Action<JsonValue>? onSuccess = null, Action<JsonValue>? onFail = null) =>
        new SocketIOCommand(NetProtocol.BUY_COIN, onSuccess, onFail).Send();

    /// <summary>A name that is too short or too long is refused with a toast.</summary>
    /// <param name="isChangeName">False where the panel puts a fixed part before what the player typed.</param>
    public void SendChangeNameMsg(string name, Action<JsonValue>? onSuccess = null, bool isChangeName = true)
    {
        name = TypedText.AsName(name);
        if (!PlayerName.HasFittingLength(name, GlobalConfig.Instance))
            WeakTipCtrl.CreateTip(isChangeName ? "dialog_input_name_tip_notify" : "dialog_input_name_tip_notify_1");
        else
            new SocketIOCommand(NetProtocol.CHANGE_USER_NAME, onSuccess) { ["name"] = JsonValue.Text(name) }.Send();
    }

    public void SendChangeHeadMsg(int icon, int iconFrame, Action<JsonValue>? onSuccess = null, Action<JsonValue>? onFail = null) =>
        new SocketIOCommand(NetProtocol.CHANGE_USER_HEAD, onSuccess, onFail) { ["icon"] = icon, ["iconFrame"] = iconFrame }.Send();

    public void SendGiftMsg(string code, Action<JsonValue>? onSuccess = null, Action<JsonValue>? onFail = null) =>
        new SocketIOCommand(NetProtocol.GET_GIFT, onSuccess, onFail) { ["code"] = JsonValue.Text(code.Trim()) }.Send();
}
