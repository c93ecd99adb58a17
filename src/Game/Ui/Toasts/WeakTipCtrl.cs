namespace Sixways.Game.Ui;

/// <summary>
/// The toast: a line that stretches in below what the player has just clicked, since what a click is about stands above it. It holds as
/// long as it takes to read, and fades. What nobody has clicked for is said about the middle of the screen. One text is shown once at a
/// time.
/// </summary>
public sealed class WeakTipCtrl : Component
{
    private const string GUI_PATH = "WeakTipPanel";
    private const float StretchSeconds = 0.2f, SettleSeconds = 0.1f, FadeSeconds = 0.5f, LeaveSeconds = 0.1f, Overshoot = 1.1f;
    private const float ShortestHold = 0.5f, LongestHold = 3, SecondsPerLetter = 0.08f;
    private const int AtAGlance = 16;

    private static readonly int[] LongestLines = [560, 400, 280];
    private static readonly Dictionary<string, WeakTipCtrl> Shown = [];

    private ToastBand band = null!;

    /// <summary>Null when the text is empty or stands on the screen already.</summary>
    public static WeakTipCtrl? Create(string? content)
    {
        if (string.IsNullOrEmpty(content) || Shown.GetValueOrDefault(content).Alive())
            return null;
        var toast = Shown[content] = UIComponent.Create<WeakTipCtrl>(GUI_PATH);
        toast.Init(content);
        return toast;
    }

    public static WeakTipCtrl? CreateTip(string lanKey, params ReadOnlySpan<object?> args) => Create(LanguageTool.GetText(lanKey, args));

    /// <summary>For checks that say why not only when somebody was sent there: gives <paramref name="isSo"/>.</summary>
    public static bool Unless(bool isSo, string lanKey, bool tip)
    {
        if (tip && !isSo)
            CreateTip(lanKey);
        return isSo;
    }

    /// <summary>Says what the server would say: the text of a <see cref="Refused"/>.</summary>
    public static WeakTipCtrl? Refuse(int refusal) => Create(ErrorStatus.GetText(refusal));

    /// <summary>Forgets which texts are shown; the toasts stay.</summary>
    public static void Clear() => Shown.Clear();

    protected override void OnDestroyed() => Forget();

    private void Forget()
    {
        if (Shown.GetValueOrDefault(band.Text) == this)
            Shown.Remove(band.Text);
    }

    private PassingMessage Stand(int longestLine)
    {
        band.LongestLine = longestLine;
        return UIManager.GetInstance().PeakUIComponent() is { ToastHeight: not 0 } screen
            ? PassingMessage.Begin(Object, band.Transform, band.Size, [new(0, screen.ToastHeight)], Leave, FreePlace.NearBy)
            : PassingMessage.Begin(
                Object, band.Transform, band.Size, PassingMessage.BesideTheClick(band.Size, below: true), Leave);
    }

    private void Init(string content)
    {
        band.Text = content;
        UIManager.GetInstance().CreateTopLayer(Object);
        PassingMessage.Fit(LongestLines, Stand);
        band.Transform.LocalScale = new(0, 1, 1);
        AudioManager.Instance.PlaySound("smallTip");
        Motion.Sequence(
            Motion.Scale(band.Object, new(Overshoot, 1, 1), StretchSeconds),
            Motion.Scale(band.Object, Vector3.One, SettleSeconds),
            Motion.Pause(Math.Clamp(ShortestHold + (content.Length - AtAGlance) * SecondsPerLetter, ShortestHold, LongestHold)),
            Motion.Fade(band.Object, 0, FadeSeconds)).Then(Object.Destroy);
    }

    /// <summary>Whoever sends it away by asking again is told again.</summary>
    private void Leave()
    {
        Forget();
        band.Object.StopMotions();
        Motion.Fade(band.Object, 0, LeaveSeconds).Then(Object.Destroy);
    }
}
