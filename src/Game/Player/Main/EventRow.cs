namespace Sixways.Game.Player;

/// <summary>
/// The upper corner of the town: the fair, the gifts, and a tray for all that comes and goes. So the town looks alike on a quiet day and on
/// a busy one; the tray's dot tells of what waits there.
/// </summary>
public sealed class EventRow : Component
{
    private static readonly Func<EventIcon?>[] Sources =
    [
        .. Catalogue.Marked<ShowsIconAttribute>().OrderBy(found => found.Mark.Order)
            .Select(found => found.Method.CreateDelegate<Func<EventIcon?>>()),
    ];

    private const int MostPerLine = 8;
    private const float TrayRim = 20, CaptionRoom = 14, RightOfRow = 54;

    private static readonly Vector2 Cell = new(104, 100);

    private readonly List<MainMenuActivityShowCtrl> icons = [];
    private SceneObject pattern = null!, fair = null!, gifts = null!;
    private FoldingGroup more = null!;

    public MainMenuActivityShowCtrl Add(Func<EventIcon?> source)
    {
        var icon = pattern.Copy(Object).Get<MainMenuActivityShowCtrl>()!;
        // Or all icons would have one path, and whoever looks for one by it would find the first.
        icon.Object.Name = source.Method.DeclaringType!.Name;
        icon.Init(source);
        icons.Add(icon);
        return icon;
    }

    public void Redraw()
    {
        icons.ForEach(icon => icon.Redraw());
        List<SceneObject> running = [.. icons.Select(icon => icon.Object).Where(icon => icon.Active)];
        // A tray for a single one would hide it behind a button of the same size.
        more.Object.Active = running.Count > 1;
        SceneObject[] row = [fair, gifts, more.Object, .. running.Take(running.Count == 1 ? 1 : 0)];
        foreach (var (place, member) in row.Where(member => member.Active).Index())
            Put(member, Object, new(-Cell.X * place, 0));
        if (running.Count > 1)
            FillTray(running);
        more.DrawDot();
    }

    private static void Put(SceneObject icon, SceneObject parent, Vector2 place)
    {
        if (icon.Parent != parent)
            icon.SetParent(parent, Keep.Local);
        icon.Transform.LocalPosition = new(place, 0);
    }

    /// <summary>The tray hangs below the row, ends at its right, and grows down with what it holds.</summary>
    private void FillTray(List<SceneObject> running)
    {
        var lines = (running.Count + MostPerLine - 1) / MostPerLine;
        var perLine = (running.Count + lines - 1) / lines;
        var size = Cell * new Vector2(perLine, lines) + new Vector2(TrayRim);
        var button = more.Object.Transform.LocalPosition.X;
        var middle = Math.Min(button, RightOfRow - size.X / 2);
        more.Tray.Size = size;
        more.Tray.Transform.LocalPosition = new(middle - button, -(Cell.Y + size.Y) / 2, 0);
        var first = new Vector2(Cell.X + TrayRim - size.X, size.Y - Cell.Y - TrayRim) / 2 + new Vector2(0, CaptionRoom);
        foreach (var (place, icon) in running.Index())
            Put(icon, more.Tray.Object, first + Cell * new Vector2(place % perLine, -(place / perLine)));
    }

    protected override void OnCreated()
    {
        foreach (var source in Sources)
            Add(source);
        Repeat(1, 1, Redraw);
    }
}
