namespace Sixways.Game.Player;

/// <summary>
/// The row of events and offers: icons come and go with their events, and the row closes up. What ends soon stands before what is always
/// there, and what has no room in the two lines waits in a tray at their end.
/// </summary>
public sealed class EventRow : Component
{
    private static readonly Func<EventIcon?>[] Sources =
    [
        .. Catalogue.Marked<ShowsIconAttribute>().OrderBy(found => found.Mark.Order)
            .Select(found => found.Method.CreateDelegate<Func<EventIcon?>>()),
    ];

    private const int FirstLine = 5, SecondLine = 6, Places = FirstLine + SecondLine, PerTrayLine = 8;
    private const float TrayRim = 20, CaptionRoom = 14, TimeRoom = 16, RoomToTheLeft = 330;

    private static readonly Vector2 Cell = new(-104, -100), TrayCell = new(-104, -94);

    private readonly List<MainMenuActivityShowCtrl> icons = [];
    private readonly List<SceneObject> members = [];
    private SceneObject pattern = null!, fair = null!;
    private FoldingGroup more = null!;

    public MainMenuActivityShowCtrl Add(Func<EventIcon?> source)
    {
        var icon = pattern.Copy(Object).Get<MainMenuActivityShowCtrl>()!;
        icon.Init(source);
        icons.Add(icon);
        members.Add(icon.Object);
        return icon;
    }

    public void Redraw()
    {
        icons.ForEach(icon => icon.Redraw());
        fair.Active = ActivityBasePanelCtrl.IsOpen;
        List<SceneObject> shown = [.. members.Where(member => member.Active).OrderBy(PriorityOf)];
        var inRow = shown.Count > Places ? Places - 1 : shown.Count;
        foreach (var (place, member) in shown.Index())
        {
            if (place < inRow)
                Put(member, Object, PlaceInRow(place));
            else
                Put(member, more.Tray.Object, PlaceInTray(place - inRow, shown.Count - inRow));
        }
        more.Object.Active = shown.Count > Places;
        more.Object.Transform.LocalPosition = new(PlaceInRow(Places - 1), 0);
        more.DrawDot();
    }

    private static int PriorityOf(SceneObject member) => member.Get<MainMenuActivityShowCtrl>() is not { } icon ? 0 : icon.EndsSoon ? 1 : 2;

    private static Vector2 PlaceInRow(int place) =>
        place < FirstLine ? Cell * new Vector2(place, 0) : Cell * new Vector2(place - FirstLine, 1);

    private static void Put(SceneObject icon, SceneObject parent, Vector2 place)
    {
        if (icon.Parent != parent)
            icon.SetParent(parent, Keep.Local);
        icon.Transform.LocalPosition = new(place, 0);
    }

    /// <summary>The tray grows with what it holds, down from the times below the row, and keeps clear of the quest on the left.</summary>
    private Vector2 PlaceInTray(int place, int count)
    {
        var size = Vector2.Abs(TrayCell) * new Vector2(Math.Min(count, PerTrayLine), (count + PerTrayLine - 1) / PerTrayLine) + new Vector2(TrayRim);
        more.Tray.Size = size;
        more.Tray.Transform.LocalPosition = new(Math.Max(0, size.X / 2 - RoomToTheLeft), Cell.Y / 2 - TimeRoom - size.Y / 2, 0);
        var corner = (size + TrayCell - new Vector2(TrayRim)) / 2 + new Vector2(0, CaptionRoom);
        return corner + TrayCell * new Vector2(place % PerTrayLine, place / PerTrayLine);
    }

    protected override void OnCreated()
    {
        members.AddRange(Object.Children.Where(child => child != pattern && child != more.Object));
        foreach (var source in Sources)
            Add(source);
        Repeat(1, 1, Redraw);
    }
}
