namespace Sixways.Game.Ui;

/// <summary>What a screen plays as it opens or closes. The plain one only waits.</summary>
public class UIAniAction : Component
{
    public float delayTime;

    private bool isFinish = true;

    public virtual bool IsFinish() => isFinish;

    /// <summary>Right after the screen was pushed.</summary>
    public virtual void OnPanelStart() { }

    public IEnumerator<Wait> Execute()
    {
        isFinish = false;
        yield return Wait.Seconds(delayTime);
        yield return Wait.For(Run(ExecuteImpl()));
        isFinish = true;
    }

    protected virtual IEnumerator<Wait> ExecuteImpl()
    {
        yield return Wait.Frame;
    }
}
