namespace Sixways.Game.Battle;

/// <summary>The ways to grow stronger that every defeat offers. Each battle is left in its own way.</summary>
public sealed class WaysToGrow : Component
{
    private Grid ways = null!;

    /// <summary>The player wants to go there.</summary>
    public event Action<WndType>? Chosen;

    public void Init()
    {
        foreach (var way in ways.Object.All<WayToGrow>(hidden: true))
        {
            way.Init();
            way.Object.Active = !way.IsFinished;
        }
        ways.Arrange();
    }

    /// <summary>A way that is still closed says why, and the result stays.</summary>
    private void OnGrow(SceneObject card)
    {
        var function = card.Get<WayToGrow>()!.Function;
        if (GotoFucManager.Instance.IsLevelFull(function, tip: true))
            Chosen.Call(function);
    }
}
