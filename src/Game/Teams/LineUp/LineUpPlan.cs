namespace Sixways.Game.Teams;

/// <summary>The places of a line-up as they lie on the field.</summary>
public sealed class LineUpPlan : Component
{
    private const float Rim = 66;

    public TeamEmbattlePitCtrl[] pits = [];

    private Sprite[] roads = [];

    /// <summary>Where the longest road begins.</summary>
    public float Left =>
        roads.Where(road => road.Object.Active).Select(road => road.Transform.LocalPosition.X - road.Size.X / 2).DefaultIfEmpty().Min();

    /// <summary>
    /// Opens these places, counted from 1, and shuts all others. A road is as long as its places, and without any it is not drawn.
    /// </summary>
    public void Open(IReadOnlyList<int> open)
    {
        foreach (var pit in pits)
            pit.SetPitStatus(open.Contains(pit.sort));
        foreach (var (road, ground) in roads.Index())
        {
            var places = pits.Where(pit => open.Contains(pit.sort) && (pit.sort - 1) / PvpBattleCampPlayerInfo.SlotsOnARoad == road)
                .Select(pit => pit.Transform.LocalPosition.X).ToList();
            ground.Object.Active = places.Count > 0;
            if (places.Count == 0)
                continue;
            ground.Size = new(places.Max() - places.Min() + 2 * Rim, ground.Size.Y);
            ground.Transform.LocalPosition = ground.Transform.LocalPosition with { X = (places.Max() + places.Min()) / 2 };
        }
    }
}
