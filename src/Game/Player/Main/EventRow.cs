namespace Sixways.Game.Player;

/// <summary>
/// The row of events and offers: icons come and go with their events, and the row closes up. What is always there stands before what ends
/// soon. What neither ends nor has anything to give when the player comes into town waits in a tray at the end of the row, with whatever
/// finds no room. Nobody in the row changes places, also after a battle: the player may be aiming, and knows where he has seen it.
/// </summary>
public sealed class EventRow : Component
{
    private static readonly Func<EventIcon?>[] Sources =
    [
        .. Catalogue.Marked<ShowsIconAttribute>().OrderBy(found => found.Mark.Order)
            .Select(found => found.Method.CreateDelegate<Func<EventIcon?>>()),
    ];

    private const int FirstLine = 5, SecondLine = 6, Places = FirstLine + SecondLine, PerTrayLine = 8;
    private const float TrayRim = 20, CaptionRoom = 14, TimeRoom = 16, LeftOfRow = 850, RightOfRow = 54;

    private static readonly Vector2 Cell = new(-104, -100), TrayCell = new(-104, -94);

    /// <summary>Who stood in the player's row when he left the town, from the right.</summary>
    private static (string Player, string[] Names) remembered = ("", []);

    private readonly List<MainMenuActivityShowCtrl> icons = [];
    private readonly List<SceneObject> members = [];

    /// <summary>Those in the row, from the right.</summary>
    private readonly List<SceneObject> row = [];
    private SceneObject pattern = null!, fair = null!, gifts = null!;
    private FoldingGroup more = null!;

    static EventRow() => RunState.OnReset(() => remembered = ("", []));

    public MainMenuActivityShowCtrl Add(Func<EventIcon?> source)
    {
        var icon = pattern.Copy(Object).Get<MainMenuActivityShowCtrl>()!;
        // Or all icons would have one path, and whoever looks for one by it would find the first.
        icon.Object.Name = source.Method.DeclaringType!.Name;
        icon.Init(source);
        icons.Add(icon);
        members.Add(icon.Object);
        return icon;
    }

    public void Redraw()
    {
        icons.ForEach(icon => icon.Redraw());
        fair.Active = ActivityBasePanelCtrl.IsOpen && GotoFucManager.Instance.IsLevelFull(WndType.ActivityCenter);
        gifts.Active = GotoFucManager.Instance.IsLevelFull(WndType.Welfare);
        row.RemoveAll(member => !member.Active);
        List<SceneObject> waiting = [.. members.Where(member => member.Active).Except(row).OrderBy(PriorityOf).ThenBy(EndOf)];
        foreach (var member in waiting.FindAll(Calls).Take(Places - 1 - row.Count))
            Move(member, waiting, row);
        // A tray for a single one would hide it behind a button of the same size.
        if (waiting.Count == 1 && row.Count < Places)
            Move(waiting[0], waiting, row);
        else if (waiting.Count > 0 && row.Count == Places)
            Move(row[^1], row, waiting);
        more.Object.Active = waiting.Count > 0;
        more.Object.Transform.LocalPosition = new(PlaceInRow(row.Count), 0);
        foreach (var (place, member) in row.Index())
            Put(member, Object, PlaceInRow(place));
        foreach (var (place, member) in waiting.Index())
            Put(member, more.Tray.Object, PlaceInTray(place, waiting.Count));
        more.DrawDot();
        remembered = (PlayerInfo.Instance.GpId, [.. row.Select(member => member.Name)]);
    }

    /// <summary>It is always in the row, its time runs, or there is something to be had.</summary>
    private static bool Calls(SceneObject member) =>
        member.Get<MainMenuActivityShowCtrl>() is not { EndsSoon: false } || member.Get<MenuButton>()!.Red;

    private static int PriorityOf(SceneObject member) => member.Get<MainMenuActivityShowCtrl>() is not { } icon ? 0 : icon.EndsSoon ? 1 : 2;

    private static long EndOf(SceneObject member) => member.Get<MainMenuActivityShowCtrl>()?.EndTime ?? 0;

    private static Vector2 PlaceInRow(int place) =>
        place < FirstLine ? Cell * new Vector2(place, 0) : Cell * new Vector2(place - FirstLine, 1);

    private static void Move(SceneObject member, List<SceneObject> from, List<SceneObject> to)
    {
        from.Remove(member);
        to.Add(member);
    }

    private static void Put(SceneObject icon, SceneObject parent, Vector2 place)
    {
        if (icon.Parent != parent)
            icon.SetParent(parent, Keep.Local);
        icon.Transform.LocalPosition = new(place, 0);
    }

    /// <summary>The tray grows with what it holds, down from the times below the row, and keeps clear of the quest on the left.</summary>
    private Vector2 PlaceInTray(int place, int count)
    {
        var size = Vector2.Abs(TrayCell) * new Vector2(Math.Min(count, PerTrayLine), (count + PerTrayLine - 1) / PerTrayLine)
            + new Vector2(TrayRim);
        var button = more.Object.Transform.LocalPosition.X;
        var middle = Math.Min(Math.Max(button, size.X / 2 - LeftOfRow), RightOfRow - size.X / 2);
        more.Tray.Size = size;
        more.Tray.Transform.LocalPosition = new(middle - button, Cell.Y / 2 - TimeRoom - size.Y / 2, 0);
        var corner = (size + TrayCell - new Vector2(TrayRim)) / 2 + new Vector2(0, CaptionRoom);
        return corner + TrayCell * new Vector2(place % PerTrayLine, place / PerTrayLine);
    }

    protected override void OnCreated()
    {
        members.AddRange(Object.Children.Where(child => child != pattern && child != more.Object));
        foreach (var source in Sources)
            Add(source);
        if (remembered.Player == PlayerInfo.Instance.GpId)
            row.AddRange(remembered.Names.Select(name => members.Find(member => member.Name == name)).OfType<SceneObject>());
        Repeat(1, 1, LookRound);
    }

    /// <summary>What the player is about to click must not make room for something else.</summary>
    private void LookRound()
    {
        if (Interface.At(Pointer.Position)?.Above<EventRow>() != this)
            Redraw();
    }
}
