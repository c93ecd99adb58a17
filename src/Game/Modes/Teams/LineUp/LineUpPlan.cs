namespace Sixways.Game.Modes;

/// <summary>The places of a line-up as they lie on the field.</summary>
public sealed class LineUpPlan : Component
{
    public TeamEmbattlePitCtrl[] pits = [];

    /// <summary>Opens these places, counted from 1, and shuts all others.</summary>
    public void Open(IReadOnlyList<int> open)
    {
        foreach (var pit in pits)
            pit.SetPitStatus(open.Contains(pit.sort));
    }
}
