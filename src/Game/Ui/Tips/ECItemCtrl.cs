/*
 * Draws one emblem through a KnapsackItemCtr and reports a tap on it to whoever supplied the
 * entity. SetData fills it, and a change of the knapsack composes it again, so that the count
 * shown keeps up. The tap does not select anything here: the callback's owner has to answer with
 * SetSelected.
 */
namespace Sixways.Game.Ui;

/// <summary>An emblem to choose, with how many are owned and needed. One that is short cannot be chosen.</summary>
public sealed class ECItemCtrl : Block
{
    private EmblemEntity? curEntity;
    private Action<EmblemEntity>? mCallback;
    private bool isSelected;

    public ECItemCtrl() => Size = new(88);

    /// <summary>The caller marks the chosen one by <see cref="SetSelected"/>.</summary>
    public void SetData(EmblemEntity entity, Action<EmblemEntity>? callback)
    {
        (curEntity, mCallback, isSelected) = (entity, callback, false);
        // The fields were assigned directly, so the redraw has to be asked for.
        Refresh();
    }

    public void SetSelected(bool isSelect) => Set(ref isSelected, isSelect);

    protected override void OnStarted()
    {
        ClickListener.Of(Object).SetClick(_ => OnClickSelected());
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_KNAPSACK_CHANGE, OnNumChange);
    }

    protected override void Compose()
    {
        TakeTouches();
        // Before SetData there is nothing to draw.
        if (curEntity == null)
            return;
        var icon = Part<KnapsackItemCtr>("icon", 0, 0, Width, Height);
        icon.HideCollider();
        icon.InitWithFormat(curEntity.Id, curEntity.CostNum, showIsEnough: true);
        icon.SetNameLab();
        icon.SetSelectState(isSelected);
    }

    private void OnNumChange(object[] arguments) => Refresh();

    private void OnClickSelected()
    {
        // The order matters: a tap on the chosen emblem ends at the first test, before the stock
        // is checked.
        if (!isSelected && curEntity != null && KnapsackManager.Instance.IsItemEnoughWithTip(curEntity.Id, curEntity.CostNum))
            mCallback.Call(curEntity);
    }
}
