namespace Sixways.Game.Battle;

/// <summary>
/// A plate of the fight that hides nobody. Every road runs elsewhere, so it moves as little as that takes, but only along the edges of the
/// screen.
/// </summary>
public sealed class BesideRoads : Component
{
    private const float Step = 10, Margin = 20, Hat = 12;

    /// <summary>On the lower edge stand what a skill has done, and a boss's words.</summary>
    private const float LowerRoom = 100;

    /// <summary>Between two places on a road for which there has to be room, in units of the map.</summary>
    private const float Stride = 0.5f;

    /// <summary>So far it moves rather than hide another square pixel of somebody.</summary>
    private const float WayForAPixel = 20;

    /// <summary>Strays may walk behind it, as they are seen through the glass. The lord and his heroes would stay there.</summary>
    public bool IsAboveRoads { get; set; }

    protected override void OnStarted()
    {
        if (GameMgr.Instance?.Field is not { } field)
            return;
        var own = Object.Below<GlassPane>()!;
        var others = Object.Above<FightWnd>()!.Object.All<GlassPane>().Where(pane => pane != own && pane.Object.ActiveInTree);
        var (standing, walking) = (WhoStands(field.Paths, field.Bases), IsAboveRoads ? [] : WhoWalks(field.Paths));
        Transform.LocalPosition += new Vector3(WayOut(own.Place, standing, walking, [.. others.Select(pane => pane.Place)]), 0);
    }

    /// <summary>What heroes, with their hats, and the lord take up on the screen.</summary>
    public static List<Box> WhoStands(IEnumerable<IReadOnlyList<Vector3>> roads, IEnumerable<Vector3> milestones) =>
    [
        .. roads.Select(static road => road[^1]).Concat(milestones).Select(MapManger.FigureOf)
            .Select(static figure => figure with { Height = figure.Height + Hat }),
        .. milestones.Select(MapManger.StoneAt),
    ];

    /// <summary>What strays take up wherever they come.</summary>
    public static List<Box> WhoWalks(IEnumerable<IReadOnlyList<Vector3>> roads) =>
        [.. roads.SelectMany(Along).Select(MapManger.FigureOf)];

    /// <summary>Strays only pass by, and are seen through the glass. So nobody who stands is hidden for their sake.</summary>
    public static Vector2 WayOut(Box plate, List<Box> standing, List<Box> walking, List<Box> others)
    {
        var room = Box.Around(default, Screen.Size).Grown(new(-Margin));
        var across = Steps(room.Left, room.Right - plate.Width).Select(x => new Vector2(x, plate.Y));
        var down = from y in Steps(room.Bottom + LowerRoom, plate.Y)
                   from x in new[] { room.Left, room.Right - plate.Width }
                   select new Vector2(x, y);
        return across.Concat(down).Select(place => place - plate.Min).Prepend(default)
            .Where(way => !others.Exists(plate.Moved(way).Overlaps))
            .MinBy(way => (Hidden(standing, way), way.Length() + WayForAPixel * Hidden(walking, way)));

        float Hidden(List<Box> figures, Vector2 way) => figures.Sum(figure => figure.Intersect(plate.Moved(way)).Area);
    }

    private static IEnumerable<float> Steps(float from, float to)
    {
        for (var at = from; at <= to; at += Step)
            yield return at;
    }

    private static IEnumerable<Vector3> Along(IReadOnlyList<Vector3> road) =>
        from part in road.Zip(road.Skip(1))
        let steps = (int)MathF.Ceiling(Vector3.Distance(part.First, part.Second) / Stride)
        from step in Enumerable.Range(0, steps + 1)
        select Vector3.Lerp(part.First, part.Second, (float)step / Math.Max(1, steps));
}
