/*
 * Draws the items of the open page over the battlefield and turns pointer input into changes of
 * those items. Show updates marks, road line and steps at once, whereas the costly battlefield is
 * redone by Paint, directly or through PaintSoon. OnFrame picks a mark on a press, drags it while
 * the button is held and drops it on release; the wheel turns a mark or else zooms. After a change
 * made here, Moved lets the owner refresh its rows. Show must run before input is handled, since
 * the input code reads the items it stores.
 */
namespace Sixways.Game.Tools;

/// <summary>
/// The map in its window: the marks of the open page, which can be dragged, and below them the map as the battle will paint it.
/// </summary>
public sealed class MapBoard : Component
{
    private const float Reach = 1.2f, SecondsUntilPainted = 1, GrassHeight = 0.45f, LineWidth = 0.16f;
    private const float LeastView = 6.2f, MostView = 9.2f, ViewStep = 0.2f, TurnStep = 5, StepSize = 0.14f;

    private static readonly Colour[] RoadColours =
    [
        Palette.Honey, Palette.Sky, Palette.Good, Palette.Bad, Palette.Ivory, Palette.Amber.Body
    ];

    /// <summary>
    /// A pool that only grows: surplus marks are hidden and used again, and the index in the list
    /// is the index of the item.
    /// </summary>
    private readonly List<MapObjectCtrl> marks = [];
    private readonly List<GroundMark> steps = [];
    private Battlefield field = null!;
    private Camera camera = null!;
    private LineRenderer line = null!;
    private MapEditorMgr maps = null!;
    private MapItems items = null!;
    /// <summary>
    /// Index of the mark being dragged, or -1 for none.
    /// </summary>
    private int dragged = -1;

    /// <summary>A mark has been dragged.</summary>
    public event Action? Moved;

    public static MapBoard Create(MapEditorMgr maps, Box window)
    {
        var board = Resources.Load<Template>("Stage/BattleStage")!.Create().Add<MapBoard>();
        (board.maps, board.field, board.camera) = (maps, board.Object.Get<Battlefield>()!, board.Object.Below<Camera>()!);
        board.camera.Viewport = window;
        board.line = SceneObject.Create(nameof(line), board.Object).Add<LineRenderer>();
        board.line.Width = LineWidth;
        return board;
    }

    public void Show(MapItems shown)
    {
        items = shown;
        // Roads take turns with the six colours: road 8 gets index 8 % 6 = 2. Items that are no
        // road use the first.
        var colour = RoadColours[(items.IsRoad ? maps.PathId : 0) % RoadColours.Length];
        // Items without a place on the map count as none, which hides the marks left by the page
        // before.
        var count = items.IsOnMap ? items.Count() : 0;
        while (marks.Count < count)
            marks.Add(MapObjectCtrl.Create(Object));
        foreach (var (index, mark) in marks.Index())
        {
            if (index < count)
                mark.Show(index, items.PlaceOf(index), items.TurnOf(index), colour);
            else
                mark.Object.Active = false;
        }
        // An empty list removes the line of a road shown earlier.
        line.Points = items.IsRoad ? [.. Enumerable.Range(0, count).Select(index => AboveGrass(items.PlaceOf(index)))] : [];
        (line.From, line.To) = (colour, colour);
        // The empty list matters here too: it hides the steps when the shown items are no road
        // between camps.
        ShowSteps(items.IsRoad && maps.Wave.IsBetweenCamps ? maps.LaneOf(maps.PathId, PathType.Middle) : []);
    }

    /// <summary>Paints the map anew, once nothing has changed for a moment: it takes about a second.</summary>
    public void PaintSoon()
    {
        // Every call starts the wait again, so a quick series of edits ends in one painting.
        Cancel(Paint);
        After(SecondsUntilPainted, Paint);
    }

    public void Paint()
    {
        var wave = maps.Wave;
        field.Theme = maps.Theme;
        field.Landmarks = wave.IsBetweenCamps ? PvpScheduler.CampsOf(MapEditorMgr.CampField) : [];
        // Between camps the roads are a fixed set; elsewhere they come from the battle's map and
        // its rounds.
        var roads = wave.IsBetweenCamps ? maps.PathsHere : GameMgr.RoadsOf(wave.MapName, [.. wave.Waves]);
        // Roads still to be drawn come back from LaneOf as empty lists and are left out, since a
        // lane needs two points.
        field.Paths = [.. roads.Select(path => maps.LaneOf(path, PathType.Middle).ToArray()).Where(road => road.Length > 1)];
        field.Sights = maps.Map is { } map ? GameMgr.SightsOf(map, roads) : [];
        field.Bases = [.. wave.Tower.Select(tower => GameUtil.GetVector3(tower).OnGround())];
    }

    /// <summary>Nearer to the eye, so that it is seen in its place.</summary>
    private Vector3 AboveGrass(Vector3 place) => place + Vector3.Normalize(camera.Transform.Position - place) * GrassHeight;

    /// <summary>Where fighters between camps stand from one moment to the next.</summary>
    private void ShowSteps(List<Vector3> places)
    {
        // Pooled like the marks: made when short, hidden when not needed.
        while (steps.Count < places.Count)
        {
            var step = SceneObject.Create("step", Object).Add<GroundMark>();
            (step.Shape, step.Transform.LocalEuler, step.Transform.LocalScale) = (MarkShape.Ring, MapObjectCtrl.Lying, new(StepSize));
            step.Material.Set(Material.CutRate, 1);
            steps.Add(step);
        }
        foreach (var (index, step) in steps.Index())
        {
            step.Object.Active = index < places.Count;
            if (index < places.Count)
                step.Transform.LocalPosition = places[index];
        }
    }

    protected override void OnFrame()
    {
        // Turn is tried first and zooming is its fallback, so the wheel zooms wherever no turnable
        // mark is near. A positive wheel narrows the view by 0.2, within 6.2 to 9.2.
        if (Pointer.Wheel != 0 && camera.Viewport.Contains(Pointer.Position) && !Turn(MathF.Sign(Pointer.Wheel)))
            camera.FieldOfView = Math.Clamp(camera.FieldOfView - MathF.Sign(Pointer.Wheel) * ViewStep, LeastView, MostView);
        // The order matters: release ends a drag, a press picks anew, and only then can movement
        // drag. A press away from the marks gives -1, so moving on does nothing.
        if (!Pointer.Held)
            Drop();
        else if (Pointer.Pressed && !Pointer.OverInterface && items.IsOnMap)
            dragged = NearestTo(Ground());
        else if (dragged >= 0 && Pointer.Moved != default)
            Drag();
    }

    /// <returns>False where nothing below the pointer faces anywhere.</returns>
    private bool Turn(int way)
    {
        if (!items.IsOnMap || NearestTo(Ground()) is not (>= 0 and var index) || items.TurnOf(index) is not { } turn)
            return false;
        items.TurnTo(index, turn + way * TurnStep);
        Show(items);
        Moved.Call();
        PaintSoon();
        return true;
    }

    private void Drag()
    {
        // Marks and rows follow at once, but painting waits for Drop because it is too slow to
        // repeat while dragging.
        items.Move(dragged, Ground());
        Show(items);
        Moved.Call();
    }

    private void Drop()
    {
        // OnFrame calls this in every frame without a held button. Without the check, each would
        // restart the wait of PaintSoon and the map would never be painted.
        if (dragged >= 0)
            PaintSoon();
        dragged = -1;
    }

    private int NearestTo(Vector3 place)
    {
        // What was added last lies on top.
        var near = Enumerable.Range(0, items.Count()).Reverse()
            .Select(index => (index, Way: Vector3.Distance(items.PlaceOf(index).OnGround(), place)))
            .Where(mark => mark.Way < Reach).ToList();
        // MinBy keeps the first of equal distances, so with the reversed order the highest index
        // wins a tie. -1 means that no mark lies within Reach.
        return near.Count == 0 ? -1 : near.MinBy(mark => mark.Way).index;
    }

    /// <summary>The point of the ground below the pointer.</summary>
    private Vector3 Ground()
    {
        var ray = camera.Ray(Pointer.Position);
        // Finds where the ray meets height 0: from height 10 with a direction Y of -0.5, that is
        // 10 / 0.5 = 20 along it. This needs a camera that looks down.
        return ray.At(ray.Origin.Y / -ray.Direction.Y).OnGround();
    }
}
