namespace Sixways.Game.Ui;

/// <summary>
/// The pages of a window, along its top from the left. They grow narrower when there are many, and wider when some of those are hidden.
/// </summary>
public sealed class SubTabs : TabRow
{
    private const float WidestStep = 150, Gap = 8;

    protected override Tab NewTab(SceneObject on) => on.Add<SubTab>();

    protected override void Arrange(List<Tab> shown)
    {
        var room = Width + Gap;
        var fillsRow = shown.Count > 1 && Tabs.Count * WidestStep >= room;
        var step = MathF.Floor(Math.Min(fillsRow ? room : WidestStep, room / Math.Max(1, shown.Count)));
        foreach (var (place, tab) in shown.Index())
        {
            tab.Size = new(step - Gap, Height);
            tab.Transform.LocalPosition = new(Left + place * step + (step - Gap) / 2, 0, 0);
        }
    }
}
