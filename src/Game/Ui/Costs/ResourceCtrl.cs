namespace Sixways.Game.Ui;

/// <summary>A price that follows the bag by itself: it is red exactly while the player cannot pay it.</summary>
public sealed class ResourceCtrl : PriceUnit
{
    private long mTargetNum;
    private int followed;

    public void SetTargetNum(int type, long targetNum)
    {
        mTargetNum = targetNum;
        Follow(type);
        Show(type, targetNum);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Follow(0);
    }

    // By the item's own message: the bag's general one is not fired for coins and diamonds.
    private void Follow(int item)
    {
        WQMsgDispatcher.RemoveMsg(KnapsackManager.ChangeOf(followed), OnChange);
        followed = item;
        if (item > 0)
            WQMsgDispatcher.RegisterMsg(KnapsackManager.ChangeOf(item), OnChange);
    }

    private void OnChange(object[] arguments) => Show(followed, mTargetNum);
}
