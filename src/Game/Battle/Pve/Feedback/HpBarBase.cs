namespace Sixways.Game.Battle;

/// <summary>A bar of hit points. Its agent's controller holds it until it releases it.</summary>
public abstract class HpBarBase : Component
{
    public abstract void Init(Agents agent);

    public abstract void UpdateHpBar();

    /// <summary>Whether the agent is about to do or to suffer great harm, and should be seen before all others.</summary>
    public virtual void Alarm(bool isOn) { }

    public abstract void Release();
}
