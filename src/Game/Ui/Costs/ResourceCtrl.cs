namespace Sixways.Game.Ui;

/// <summary>A price that follows the bag by itself: it is red exactly while the player cannot pay it.</summary>
public sealed class ResourceCtrl : PriceUnit
{
    private long mTargetNum;

    public void SetTargetNum(int type, long targetNum)
    {
        mTargetNum = targetNum;
        Show(type, targetNum);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_KNAPSACK_CHANGE, OnChange);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        WQMsgDispatcher.RemoveMsg(SceneEvent.ON_KNAPSACK_CHANGE, OnChange);
    }

    private void OnChange(object[] arguments)
    {
        if (Item > 0)
            Show(Item, mTargetNum);
    }
}
