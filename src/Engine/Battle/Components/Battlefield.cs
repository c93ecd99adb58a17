using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>
/// The map of a battle. It is painted before the first frame that shows it, and again after each change. So set everything behind the
/// loading screen, and keep that until <see cref="Painted"/> is 1. Each active <see cref="Milestone"/> adds a base.
/// </summary>
public sealed class Battlefield : Drawable
{
    private const float AimDarkness = 0.55f, DimSeconds = 0.15f;

    [NotCopied] private readonly StillCamera still = new();
    [NotCopied] private readonly List<Vector3> stonesPainted = [], stonesNow = [];
    [NotCopied] private MapLayout? layout;
    [NotCopied] private BattleMap? map;
    [NotCopied] private bool laidOut;
    [NotCopied] private float painted;
    private float dim;

    /// <summary>A theme of maps.txt.</summary>
    public string Theme
    {
        get;
        set => (field, laidOut) = (value, false);
    } = "meadow";

    /// <summary>An hour of maps.txt, whose light falls on the theme; empty for the theme's own.</summary>
    public string Hour
    {
        get;
        set => (field, laidOut) = (value, false);
    } = "";

    /// <summary>Each from the point where monsters enter to where the lord stands.</summary>
    public IReadOnlyList<Vector3[]> Paths
    {
        get;
        set => (field, laidOut) = ([.. value], false);
    } = [];

    public IReadOnlyList<Vector3> Bases
    {
        get;
        set => (field, laidOut) = ([.. value], false);
    } = [];

    /// <summary>Without any, a gate stands where paths begin and a keep, a lookout or a stone where they end.</summary>
    public IReadOnlyList<Landmark> Landmarks
    {
        get;
        set => (field, laidOut) = ([.. value], false);
    } = [];

    /// <summary>Large things beside the roads that show where this is.</summary>
    public IReadOnlyList<Landmark> Sights
    {
        get;
        set => (field, laidOut) = ([.. value], false);
    } = [];

    /// <summary>Darkens the map and the figures on the layer Default, in real time; figures on other layers stay bright.</summary>
    public bool Dimmed { get; set; }

    /// <summary>The share of the map's picture that is painted. Without a window it is always 1.</summary>
    public float Painted => !Application.IsWatched ? 1 : laidOut ? painted : 0;

    protected override void OnMotion() => dim = Math.Clamp(dim + (Dimmed ? 1 : -1) * Clock.RealStep / DimSeconds, 0, 1);

    /// <summary>Paints its map for a moment, whether or not it is to be seen in this frame. False while something is missing.</summary>
    internal bool Prepare(StagePainter painter, Camera camera, IReadOnlyList<Drawable> seen, Pixels area)
    {
        LayOut(seen);
        if (map == null && PackagedRecipes.LayOut(Theme, Hour, layout!) is { IsCompleted: false })
            return false;
        map ??= PackagedRecipes.Map(Theme, Hour, layout!);
        painted = map == null ? 1 : painter.Prepare(map, still.Follow(camera).View, camera.Beside, area);
        return painted >= 1;
    }

    /// <summary>False when there is no such theme.</summary>
    internal bool Draw(StagePainter painter, StageContents contents, Camera camera, IReadOnlyList<Drawable> seen, in StageTarget target)
    {
        LayOut(seen);
        map ??= PackagedRecipes.Map(Theme, Hour, layout!);
        if (map == null)
            return false;

        var (view, shift) = still.Follow(camera);
        painter.DrawField(contents, map, view, PictureCrop.Of(camera, shift), camera.Beside, dim * AimDarkness, target);
        painted = 1;
        return true;
    }

    private void LayOut(IReadOnlyList<Drawable> seen)
    {
        stonesNow.Clear();
        for (var i = 0; i < seen.Count; i++)
        {
            if (seen[i] is Milestone stone)
                stonesNow.Add(stone.Transform.Position);
        }
        // Hidden stones stay in the picture: painting the map again would hold up the battle.
        if (laidOut && stonesNow.TrueForAll(stonesPainted.Contains))
            return;
        stonesPainted.Clear();
        stonesPainted.AddRange(stonesNow);
        (map, laidOut, painted) = (null, true, 0);
        still.Forget();
        layout = MapLayout.Of(Paths, Bases.Concat(stonesPainted), Landmarks, Sights);
    }
}
