/*
 * Lists sample commands for the account, profile, bag and purchases. Each entry joins a protocol
 * code with its fields, in single quotes for double ones, and where needed with console commands
 * or an Arrange step that prepare the player.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Account
{
    private static readonly HonestCommand[] Commands =
    [
        new(HEART) { Repeats = true },
        new(ON_TIME_RESET) { Repeats = true },
        new(GET_USER_INFO) { Repeats = true },
        new(ON_SYN_KNAPSACK_INFO) { Repeats = true },
        new(ON_GET_PLAYERINFOBYGPID) { Repeats = true },
        new(CONSOLE_OPERATION, "'module':'help'") { Repeats = true },
        new(CHANGE_USER_NAME, "'name':'Rowan'") { Repeats = true, Free = ["name"] },
        new(CHANGE_USER_HEAD, "'icon':1,'iconFrame':80000") { Repeats = true },
        new(REDPOIONT_RECORD, "'pointType':25") { Repeats = true },
        new(GET_GIFT, "'code':'spring'", "code spring 10001 5"),
        new(BING_ACCOUNT_GET_REWARD, "'type':3"),
        new(ON_PAY_GOOGLE_PLAY, "'orderNo':'a1'") { Arrange = PlaceOrder, Repeats = true },
        new(BUY_COIN) { Repeats = true },
        new(ON_KNAPSACK_BUY_PP, "'buyCount':1") { Repeats = true },
    ];

    /// <summary>
    /// The order number must be the 'a1' that ON_PAY_GOOGLE_PLAY sends, and the order must still be
    /// undelivered.
    /// </summary>
    private static void PlaceOrder(LocalServer.Player player) =>
        player[new Section("orders", "[]")].Add(new JsonValue { ["orderNo"] = "a1", ["goodId"] = 1, ["delivered"] = false });
}
