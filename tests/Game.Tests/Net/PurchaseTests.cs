/*
 * Feeds a test game two purchase messages through the sync-message call, closes the reward popups
 * that result, and sends one of the orders again. Repeats are told apart by order number, since
 * both orders name the same product.
 */
namespace Sixways.Game.Tests.Net;

public sealed class PurchaseTests
{
    /// <summary>
    /// The server repeats its news until it has an answer, and several may come before anything is known of the products.
    /// </summary>
    [Fact]
    public void EachDeliveredPurchaseIsShownOnceAsSoonAsItsProductIsKnown()
    {
        using var game = new TestGame().Enter();
        JsonValue Delivery(int order, int doubled) => new()
        {
            ["type"] = (int)SyncMessageType.PurchaseCompleted, ["orderNo"] = $"{order}", ["goodId"] = 1, ["fpd"] = doubled,
        };
        void Deliver(params JsonValue[] deliveries)
        {
            game.Change(player => player.Tell(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(deliveries)));
            game.AwaitReplies();
            game.Settle();
        }

        Deliver(Delivery(7, doubled: 1), Delivery(8, doubled: 0));
        List<string> shown = [];
        for (; UIManager.Find<RewardTip>() is { } popup; game.Settle())
        {
            shown.Add(popup.Object.Below<KnapsackItemCtr>()!.Count);
            popup.CloseImmediately();
        }
        // The popups may come in either order: sorting as text gives "120", "60", and reversing
        // that gives the expected list.
        Assert.Equal(["60", "120"], shown.Order().Reverse());

        Deliver(Delivery(7, doubled: 1));
        Assert.Null(UIManager.Find<RewardTip>());
        Assert.NotEmpty(game.Server.Faults.Heard(NetProtocol.ON_GET_PLAYERINFOBYGPID));
    }
}
