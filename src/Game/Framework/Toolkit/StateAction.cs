namespace Sixways.Game.Framework.Quil;

/// <summary>One state of a <see cref="StateMachine"/>. It is activated at its first timed update after a reset.</summary>
public class StateAction
{
    public bool isActivate;

    public void Update(float deltaTime)
    {
        if (!isActivate)
        {
            Activate();
            isActivate = true;
        }
        Process(deltaTime);
    }

    public void FrameUpdate() => UpdateProcess();

    public void Terminate()
    {
        if (isActivate)
            End();
    }

    public void Reset(params object[] param)
    {
        isActivate = false;
        ResetData(param);
    }

    protected virtual void ResetData(object[] param) { }

    protected virtual void Activate() { }

    protected virtual void Process(float deltaTime) { }

    protected virtual void UpdateProcess() { }

    protected virtual void End() { }
}
