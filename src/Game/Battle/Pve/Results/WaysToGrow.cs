namespace Sixways.Game.Battle;

/// <summary>The ways to grow stronger that every defeat offers, the most useful first. Each battle is left in its own way.</summary>
public sealed class WaysToGrow : Component
{
    /// <summary>The cards of four ways fill the row. If there are more, all are narrower.</summary>
    private const int Usual = 4, RowWidth = 800, Gap = 10;

    private Grid ways = null!;

    /// <summary>The player wants to go there.</summary>
    public event Action<WndType>? Chosen;

    /// <summary>Only what helps now is offered. Whoever can do nothing sees at his heroes what they still need.</summary>
    /// <param name="fought">The heroes of the lost battle.</param>
    /// <param name="isStruck">Somebody has struck them. Otherwise only what they do to others would have helped.</param>
    public void Init(IReadOnlyCollection<int> fought, bool isStruck)
    {
        var all = ways.Object.All<WayToGrow>(hidden: true).ToList();
        foreach (var way in all)
        {
            way.Init(fought, isStruck);
            way.Object.Active = WayToGrow.HelpsNow(way.Function, fought, isStruck);
        }
        if (!all.Exists(static way => way.Object.Active))
            all.Find(static way => way.Function == WndType.HeroList)?.Object.Active = true;
        var width = RowWidth / Math.Max(Usual, all.Count(way => way.Object.Active));
        ways.CellWidth = width;
        all.ForEach(way => way.Object.Get<Card>()!.Width = width - Gap);
        ways.Arrange();
    }

    private void OnGrow(SceneObject card) => Chosen.Call(card.Get<WayToGrow>()!.Function);
}
