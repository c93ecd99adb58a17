namespace Sixways.Game.Framework.Quil;

/// <summary>What happens in one numbered logic frame of a <see cref="Lockstep"/>.</summary>
public abstract class BaseStepMessage
{
    protected BaseStepMessage(string code) => ProtocalParse(code);

    public abstract int frame { get; }

    protected abstract void ProtocalParse(string code);
}

/// <summary>What a <see cref="Lockstep"/> steps.</summary>
public interface IStepDriver
{
    void StepUpdate(float deltaTime);

    void DoOperation(BaseStepMessage message);
}
