using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>
/// The map of a battle. It is painted in the first frame that shows it, and again only after a change, so set everything behind the
/// loading screen. Each active <see cref="Milestone"/> adds a base.
/// </summary>
public sealed class Battlefield : Drawable
{
    private const float AimDarkness = 0.55f, DimSeconds = 0.15f;

    [NotCopied] private readonly StillCamera still = new();
    [NotCopied] private readonly List<Vector3> stonesPainted = [], stonesNow = [];
    [NotCopied] private BattleMap? map;
    [NotCopied] private bool laidOut;
    private float dim;

    /// <summary>A theme of maps.txt.</summary>
    public string Theme
    {
        get;
        set => (field, laidOut) = (value, false);
    } = "meadow";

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

    /// <summary>Darkens the map and the figures on the layer Default, in real time; figures on other layers stay bright.</summary>
    public bool Dimmed { get; set; }

    protected override void OnMotion() => dim = Math.Clamp(dim + (Dimmed ? 1 : -1) * Clock.RealStep / DimSeconds, 0, 1);

    /// <summary>False when there is no such theme.</summary>
    internal bool Draw(StagePainter painter, StageContents contents, Camera camera, IReadOnlyList<Drawable> seen, in StageTarget target)
    {
        stonesNow.Clear();
        for (var i = 0; i < seen.Count; i++)
        {
            if (seen[i] is Milestone stone)
                stonesNow.Add(stone.Transform.Position);
        }
        // Stones that are only hidden stay in the picture: painting it anew would hold up the battle.
        if (!laidOut || !stonesNow.TrueForAll(stonesPainted.Contains))
            LayOut();
        if (map == null)
            return false;

        var (view, shift) = still.Follow(camera);
        painter.DrawField(contents, map, view, PictureCrop.Of(camera, shift), camera.Beside, dim * AimDarkness, target);
        return true;
    }

    private void LayOut()
    {
        stonesPainted.Clear();
        stonesPainted.AddRange(stonesNow);
        map = PackagedRecipes.Map(Theme, MapLayout.Of(Paths, Bases.Concat(stonesPainted), Landmarks));
        laidOut = true;
    }
}
