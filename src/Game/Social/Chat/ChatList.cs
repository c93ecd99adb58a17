namespace Sixways.Game.Social;

/// <summary>
/// Lines of unequal height, the newest at the bottom. However many there are, a few views show them: one that leaves at the top or the
/// bottom is filled anew and comes in at the other end. Its box is what it shows; its first child is the pattern of a view.
/// </summary>
public sealed class ChatList : Widget
{
    public const int MostViews = 8;

    private const float SoftEdge = 8;

    private readonly List<ChatUnitCtrl> views = [];
    private Dictionary<BaseChatInfo, float> heights = [];
    private List<(BaseChatInfo Line, float Top)> places = [];
    private ScrollView? scrollView;
    private Widget extent = null!;
    private ChatUnitCtrl pattern = null!;

    public IEnumerable<ChatUnitCtrl> Shown => views.Where(view => view.Object.Active);

    /// <summary>So much of the foot is hidden by something else. The newest line stands above that.</summary>
    public int Covered { get; set; }

    private float Scrolled => View.Panel.ClipOffset.Y;

    private ScrollView View => scrollView ??= Build();

    /// <summary>Shows these lines, the newest first. Whoever reads older ones keeps them before their eyes.</summary>
    public void Show(IReadOnlyList<BaseChatInfo> lines)
    {
        var (anchor, wasAtEnd) = (places.Find(place => place.Top >= Scrolled), Scrolled <= SoftEdge);
        // Only what is new is measured.
        heights = lines.Distinct().ToDictionary(
            line => line, line => heights.TryGetValue(line, out var known) ? known : pattern.HeightOf(line));
        var top = 0f;
        places = [.. lines.Select(line => (line, top += heights[line]))];
        // A few lines begin at the top of the view, not at its foot.
        var slack = Math.Max(Covered, Height - top);
        places = places.ConvertAll(place => (place.Line, place.Top + slack));
        var length = top + slack;
        extent.Size = new(1, length);
        extent.Transform.LocalPosition = new(LocalRect.Centre.X, LocalRect.Bottom + length / 2, 0);
        View.UpdateBounds();
        var moved = places.Find(place => place.Line == anchor.Line).Top - anchor.Top;
        ScrollTo(wasAtEnd || anchor.Line == null ? 0 : Math.Clamp(Scrolled + moved, 0, length - Height));
        Place();
    }

    public void ToEnd()
    {
        // One that was never shown is at its end, and can't measure anything yet.
        if (scrollView != null)
            ScrollTo(0);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _ = View;
    }

    private void ScrollTo(float way)
    {
        View.Halt();
        View.MoveBy(new Vector3(0, Scrolled - way, 0));
    }

    /// <summary>Gives the lines in sight to the views; one that shows its line already is left as it is.</summary>
    private void Place()
    {
        var bottom = Scrolled;
        var seen = places.SkipWhile(place => place.Top <= bottom).TakeWhile(place => place.Top - heights[place.Line] < bottom + Height)
            .Take(MostViews).ToList();
        var free = new Queue<ChatUnitCtrl>(views.Where(view => !seen.Exists(place => place.Line == view.Line)));
        foreach (var (line, top) in seen)
        {
            var view = views.Find(view => view.Line == line) ?? (free.TryDequeue(out var old) ? old : NewView());
            view.Object.Active = true;
            view.SetInfo(line);
            view.Transform.LocalPosition = new(LocalRect.Centre.X, LocalRect.Bottom + top - view.Height / 2, 0);
        }
        foreach (var view in free)
            view.Clear();
    }

    private ChatUnitCtrl NewView()
    {
        var view = pattern.Object.Copy(View.Object);
        view.Name = views.Count.ToString();
        views.Add(view.Get<ChatUnitCtrl>()!);
        return views[^1];
    }

    private ScrollView Build()
    {
        pattern = Object.Children[0].Get<ChatUnitCtrl>()!;
        pattern.Object.Active = false;
        var view = SceneObject.Create("view", Object);
        var panel = view.Add<Panel>();
        panel.Depth = (Object.Above<Panel>()?.Depth ?? 0) + 1;
        panel.Clip = new(LocalRect.Centre.X, LocalRect.Centre.Y, Width, Height);
        panel.Soft = new(0, SoftEdge);
        panel.ClipMoved += _ => Place();
        extent = SceneObject.Create("extent", view).Add<Widget>();
        return view.Add<ScrollView>();
    }
}
