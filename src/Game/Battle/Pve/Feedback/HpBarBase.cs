namespace Sixways.Game.Battle;

/// <summary>A bar of hit points. Its agent's controller holds it until it releases it.</summary>
public abstract class HpBarBase : Component
{
    public abstract void Init(Agents agent);

    public abstract void UpdateHpBar();

    public abstract void Release();
}
