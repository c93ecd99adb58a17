namespace Sixways.Game.Ui;

/// <summary>The pages of a screen, at its left edge unless it has a box. Tabs that do not fit are reached by scrolling.</summary>
public sealed class TabRail : TabRow
{
    private const int TabHeight = 60, Step = 69, ShadowRoom = 6;
    private const string ScrollerName = "scroller";

    private static readonly Vector2 UsualSize = new(180, 616);
    private static readonly Vector3 UsualPlace = new(-526, -32, 0);

    private (int Tab, int Of) revealed;

    public TabRail() => Size = UsualSize;

    protected override SceneObject Holder => Object.Child(ScrollerName) ?? Object;

    protected override void OnCreated()
    {
        if (Transform.LocalPosition == Vector3.Zero && Size == UsualSize)
            Transform.LocalPosition = UsualPlace;
        base.OnCreated();
    }

    protected override Tab NewTab(SceneObject on) => on.Add<Tab>();

    protected override void Arrange(List<Tab> shown)
    {
        if (Holder == Object && (shown.Count - 1) * Step + TabHeight > Height)
            BeginScrolling();
        foreach (var (place, tab) in shown.Index())
        {
            tab.Size = new(Width, TabHeight);
            tab.Transform.LocalPosition = new(0, Top - TabHeight / 2f - place * Step, 0);
        }
        if (Holder.Get<ScrollView>() is not { } view)
            return;
        view.UpdateBounds();
        Reveal(shown.FindIndex(tab => tab.Chosen), shown.Count, view);
    }

    /// <summary>A screen may open at a tab that lies beyond the edge. Afterwards the player scrolls as he likes.</summary>
    private void Reveal(int place, int count, ScrollView view)
    {
        if (place < 0 || revealed == (place, count))
            return;
        revealed = (place, count);
        // As far as that tab needs, so that whole tabs are seen.
        var (scrolled, mostScrolled) = (view.Transform.LocalPosition.Y, (count - 1) * Step + TabHeight - Height);
        var (least, most) = (place * Step + TabHeight - Height, place * Step);
        if (scrolled < least || scrolled > most)
            view.SetAmount(0, (scrolled < least ? least : most) / (float)mostScrolled);
    }

    private void BeginScrolling()
    {
        var scroller = SceneObject.Create(ScrollerName, Object);
        var panel = scroller.Add<Panel>();
        panel.Depth = (Object.Above<Panel>()?.Depth ?? 0) + 1;
        panel.Clip = new(0, 0, Width + 2 * ShadowRoom, Height + 2 * ShadowRoom);
        panel.Soft = new(0, ShadowRoom);
        scroller.Add<ScrollView>().Movement = Movement.Vertical;
        scroller.Add<ScrollEnds>();
        foreach (var tab in Tabs)
            tab.Object.SetParent(scroller, Keep.Local);
    }
}
