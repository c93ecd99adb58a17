namespace Sixways.Game.Framework.Quil;

/// <summary>Runs one action at a time out of a table that the derived class fills.</summary>
public abstract class StateMachine
{
    private const int NoState = -99;

    public bool banStateChange;

    protected readonly Dictionary<int, StateAction> stateAction = [];

    public int mLastState { get; set; }

    /// <summary>Setting it switches without ending or resetting anything.</summary>
    public int mCurrentState { get; set; } = NoState;

    private StateAction? Current => stateAction.GetValueOrDefault(mCurrentState);

    public virtual void Update(float deltaTime) => Current?.Update(deltaTime);

    public virtual void FrameUpdate() => Current?.FrameUpdate();

    public abstract void StateActionInit();

    public void UpdateState(int newState, params object[] param)
    {
        if (banStateChange || !stateAction.TryGetValue(newState, out var next))
            return;
        Current?.Terminate();
        mLastState = mCurrentState;
        next.Reset(param);
        mCurrentState = newState;
    }
}
