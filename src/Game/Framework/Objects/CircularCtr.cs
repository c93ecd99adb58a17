namespace Sixways.Game.Framework;

/// <summary>Cuts the sprite of its object to a circle, whatever it comes to show.</summary>
public sealed class CircularCtr : Component
{
    public void Set() => Object.Get<Sprite>()?.Round = true;

    protected override void OnCreated() => Set();
}
