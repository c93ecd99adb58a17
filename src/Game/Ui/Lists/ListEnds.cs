namespace Sixways.Game.Ui;

/// <summary>Tells that a list goes on beyond what it shows: its rows sink into the dark there, behind a small arrow.</summary>
internal sealed class ListEnds : Component
{
    /// <summary>How much of the list they cover at each end.</summary>
    public const float Length = 40;

    /// <summary>Rows may have panels of their own.</summary>
    private const int AboveRows = 8;

    /// <summary>Above that begin the veil and the dialogs over the screen.</summary>
    private const int HighestInScreen = 8;

    private const float ArrowSide = 38, Within = 6, BeyondOnPaper = 5;

    /// <summary>How far the golden stud in a window's corner reaches, along both edges together.</summary>
    private const float StudReach = 32;

    private readonly List<SceneObject> marks = [];

    private bool isOnPaper;

    /// <param name="holder">Stands still while the view scrolls.</param>
    public static ListEnds Of(SceneObject holder, ScrollView view)
    {
        var (ends, panel) = (SceneObject.Create("ends", holder).Add<ListEnds>(), view.Panel);
        var highest = holder.Above<UIComponent>()?.Object.Get<Panel>() is { } screen ? screen.Depth + HighestInScreen : int.MaxValue;
        ends.Object.Add<Panel>().Depth = Math.Max(panel.Depth + 1, Math.Min(panel.Depth + AboveRows, highest));
        ends.Transform.LocalPosition = view.Transform.LocalPosition + new Vector3(panel.ClipOffset + panel.Clip.Min, 0);
        ends.isOnPaper = Ground.IsBehind<Paper>(ends.Object);
        var size = panel.Size;
        if (view.Movement == Movement.Horizontal)
        {
            ends.Add("before", "icon_left", new(Within - size.X / 2, 0));
            ends.Add("after", "icon_right", new(size.X / 2 - Within, 0));
            return ends;
        }
        // Nothing sinks away on paper, so that an arrow on the last line would lie on its words.
        var end = size.Y / 2 + (ends.isOnPaper ? BeyondOnPaper : -Within);
        ends.Add("before", "icon_up", new(0, end));
        ends.Add("after", "icon_down", new(0, -end));
        // The dark belongs to the windows; on paper or on a scenery it would be a stain.
        if (ends.isOnPaper || !(Ground.IsBehind<Ground>(ends.Object) || Ground.IsBehind<DialogFrame>(ends.Object)))
            return ends;
        var width = size.X - 2 * RoomForStuds(ends, size);
        Darken(ends.marks[0], width, -1);
        Darken(ends.marks[1], width, 1);
        return ends;
    }

    public void Show(bool isMoreBefore, bool isMoreAfter) => (marks[0].Active, marks[1].Active) = (isMoreBefore, isMoreAfter);

    /// <param name="inwards">1 when the list lies above the arrow, -1 when it lies below.</param>
    private static void Darken(SceneObject mark, float width, int inwards)
    {
        var shade = SceneObject.Create("shade", mark).Add<Sprite>();
        (shade.SpriteName, shade.Size, shade.Depth) = ("shade", new(width, Length), -1);
        shade.Transform.LocalPosition = new(0, inwards * (Length / 2 - Within), 0);
        shade.Transform.LocalEuler = new(0, 0, inwards > 0 ? 0 : 180);
    }

    /// <summary>How much narrower than the list its dark must be, at both sides, so that it covers no stud.</summary>
    private static float RoomForStuds(ListEnds ends, Vector2 size)
    {
        var (low, high) = (ends.Transform.Position - new Vector3(size / 2, 0), ends.Transform.Position + new Vector3(size / 2, 0));
        return Ground.Behind<Window>(ends.Object).Concat<Block>(Ground.Behind<DialogFrame>(ends.Object)).Select(Room).Append(0).Max();

        float Room(Block frame)
        {
            var side = Math.Min(low.X - frame.Corners[0].X, frame.Corners[2].X - high.X);
            var end = Math.Min(low.Y - frame.Corners[0].Y, frame.Corners[2].Y - high.Y);
            // Rows may be windows, too.
            return side < 0 || end < 0 ? 0 : StudReach - side - end;
        }
    }

    private void Add(string name, string sprite, Vector2 place)
    {
        var arrow = SceneObject.Create(name, Object).Add<Sprite>();
        (arrow.SpriteName, arrow.Size, arrow.Colour) = (sprite, new(ArrowSide), isOnPaper ? Palette.Ink : Palette.Honey);
        arrow.Transform.LocalPosition = new(place, 0);
        marks.Add(arrow.Object);
    }
}

/// <summary>Gives a bare <see cref="ScrollView"/> what a list has by itself.</summary>
public sealed class ScrollEnds : Component
{
    private const float LookSeconds = 0.2f;

    private ScrollView view = null!;
    private ListEnds? ends;

    protected override void OnStarted()
    {
        view = Object.Get<ScrollView>()!;
        Repeat(0, LookSeconds, Look);
    }

    private void Look()
    {
        var (before, after) = view.Hidden;
        if (before || after)
            ends ??= ListEnds.Of(Object.Parent!, view);
        ends?.Show(before, after);
    }
}
