namespace Sixways.Game.Events;

/// <summary>
/// The head of an event's page: its picture, three lines about it, what counts, the time that is left, and how far the player is.
/// </summary>
public sealed class ActTitle : Component
{
    private const float AtTheEdge = -374, BesideTheTime = -100;

    private Picture titleTexture = null!;
    private Label title1 = null!, title2 = null!, title3 = null!, descLab = null!;
    private SceneObject value = null!, dates = null!;
    private Fact curValueLab = null!, period = null!;
    private Countdown time = null!;

    /// <param name="name">Stands above it in place of its usual name, unless it is empty.</param>
    public void Show(int eventId, string name = "")
    {
        var manager = ActivityManager.Instance;
        titleTexture.Load($"act_texture_{eventId}");
        foreach (var (line, label) in ((Label[])[title1, title2, title3, descLab]).Index())
            label.Text = LanguageTool.GetText($"act_{eventId}_des_{line + 1}");
        if (name != "")
            title1.Text = name;
        var page = Object.Above<ComAct>()!;
        dates.Active = page.BeginTime > 0;
        period.Value = dates.Active ? page.Period : "";
        var count = manager.ProgressIn(eventId);
        value.Active = count != "";
        time.Count();
        value.Transform.LocalPosition = value.Transform.LocalPosition with { X = time.Value == "" ? AtTheEdge : BesideTheTime };
        (curValueLab.Text, curValueLab.Value) = (LanguageTool.GetText($"activity_cur_{eventId}"), count);
    }
}
