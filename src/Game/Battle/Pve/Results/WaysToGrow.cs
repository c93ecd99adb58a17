namespace Sixways.Game.Battle;

/// <summary>The ways to grow stronger that every defeat offers. Each battle is left in its own way.</summary>
public sealed class WaysToGrow : Component
{
    /// <summary>The cards of four ways fill the row. If there are more, all are narrower.</summary>
    private const int Usual = 4, RowWidth = 800, Gap = 10;

    private Grid ways = null!;

    /// <summary>The player wants to go there.</summary>
    public event Action<WndType>? Chosen;

    public void Init()
    {
        var all = ways.Object.All<WayToGrow>(hidden: true).ToList();
        foreach (var way in all)
        {
            way.Init();
            way.Object.Active = !way.IsFinished;
        }
        var width = RowWidth / Math.Max(Usual, all.Count(way => way.Object.Active));
        ways.CellWidth = width;
        all.ForEach(way => way.Object.Get<Card>()!.Width = width - Gap);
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
