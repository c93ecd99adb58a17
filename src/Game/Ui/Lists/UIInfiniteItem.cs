namespace Sixways.Game.Ui;

/// <summary>An item of a <see cref="UIInfiniteScroller"/>, which destroys itself once it is scrolled out of range.</summary>
public sealed class UIInfiniteItem : Component
{
    private UIInfiniteScroller? scroller;

    public int index { get; private set; }

    internal void Join(UIInfiniteScroller owner, int seq) => (scroller, index) = (owner, seq);

    protected override void OnFrame()
    {
        if (scroller == null || scroller.Keeps(index))
            return;
        Object.Destroy();
        scroller.onDragDelItemEventHandler?.Invoke(Object, index);
    }
}
