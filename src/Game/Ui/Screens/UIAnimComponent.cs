namespace Sixways.Game.Ui;

/// <summary>A screen whose own animation begins a frame after its start.</summary>
public abstract class UIAnimComponent : UIComponent
{
    protected abstract void OnUIAnimStart();

    protected override void OnStarted() => Run(StartAnimation());

    private IEnumerator<Wait> StartAnimation()
    {
        yield return Wait.Frame;
        OnUIAnimStart();
    }
}
