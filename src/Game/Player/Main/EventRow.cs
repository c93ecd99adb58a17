using System.Reflection;

namespace Sixways.Game.Player;

/// <summary>The row of events and offers: icons come and go with their events, and the row closes up.</summary>
public sealed class EventRow : Component
{
    private static readonly Func<EventIcon?>[] Sources =
    [
        .. from type in typeof(EventRow).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           let mark = method.GetCustomAttribute<ShowsIconAttribute>()
           where mark is not null
           orderby mark.Order
           select method.CreateDelegate<Func<EventIcon?>>(),
    ];

    private const int PerLine = 7;

    private static readonly Vector2 Cell = new(-104, -100);

    private readonly List<MainMenuActivityShowCtrl> icons = [];
    private SceneObject pattern = null!;

    public MainMenuActivityShowCtrl Add(Func<EventIcon?> source)
    {
        var icon = pattern.Copy(Object).Get<MainMenuActivityShowCtrl>()!;
        icon.Init(source);
        icons.Add(icon);
        return icon;
    }

    public void Redraw()
    {
        icons.ForEach(icon => icon.Redraw());
        var place = 0;
        foreach (var child in Object.Children.Where(child => child.Active))
        {
            child.Transform.LocalPosition = new(Cell * new Vector2(place % PerLine, place / PerLine), 0);
            place++;
        }
    }

    protected override void OnCreated()
    {
        foreach (var source in Sources)
            Add(source);
        Repeat(1, 1, Redraw);
    }
}
