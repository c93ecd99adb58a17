namespace Sixways.Game.Tests.Net;

public sealed class PurchaseTests
{
    [Fact]
    public void A_delivered_purchase_is_shown_once_and_waits_until_its_product_is_known()
    {
        using var game = new TestGame().Enter();
        void Deliver(int doubled) => game.Change(player => player.Tell(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(
            new JsonValue { ["type"] = (int)SyncMessageType.PurchaseCompleted, ["orderNo"] = "7", ["goodId"] = 1, ["fpd"] = doubled })));

        Deliver(doubled: 1);
        Assert.Null(UIManager.Find<RewardTip>());
        MainScene.Load();
        game.AwaitScene();
        game.Settle();
        Assert.Equal("120", UIManager.Find<RewardTip>()!.Object.Below<KnapsackItemCtr>()!.Count);
        game.CloseDownTo<MainCtrl>();
        NetCmdManager.Instance.ShowShopReward();
        Assert.Null(UIManager.Find<RewardTip>());

        Deliver(doubled: 0);
        game.Settle();
        Assert.Equal("60", UIManager.Find<RewardTip>()!.Object.Below<KnapsackItemCtr>()!.Count);
        Assert.Equal(2, game.Server.Faults.Heard(NetProtocol.ON_GET_PLAYERINFOBYGPID).Count);
    }
}
