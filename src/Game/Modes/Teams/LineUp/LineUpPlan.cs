namespace Sixways.Game.Modes;

/// <summary>The places of a line-up as they lie on the field.</summary>
public sealed class LineUpPlan : Component
{
    public TeamEmbattlePitCtrl[] pits = [];

    private SceneObject[] roads = [];

    /// <summary>Opens these places, counted from 1, and shuts all others. A road without any is not drawn.</summary>
    public void Open(IReadOnlyList<int> open)
    {
        foreach (var pit in pits)
            pit.SetPitStatus(open.Contains(pit.sort));
        foreach (var (road, ground) in roads.Index())
            ground.Active = open.Any(pit => (pit - 1) / PvpBattleCampPlayerInfo.SlotsOnARoad == road);
    }
}
