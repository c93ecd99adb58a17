namespace Sixways.Game.Ui;

/// <summary>
/// The toast: a line that stretches in at the middle of the screen, holds and fades. One text is shown once at a time; a newer one lies
/// over the older.
/// </summary>
public sealed class WeakTipCtrl : Component
{
    private const string GUI_PATH = "WeakTipPanel";
    private const float StretchSeconds = 0.2f, SettleSeconds = 0.1f, HoldSeconds = 0.5f, FadeSeconds = 0.5f, Overshoot = 1.1f;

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

    protected override void OnDestroyed()
    {
        if (Shown.GetValueOrDefault(band.Text) == this)
            Shown.Remove(band.Text);
    }

    private void Init(string content)
    {
        band.Text = content;
        UIManager.GetInstance().CreateTopLayer(Object);
        band.Transform.LocalScale = new(0, 1, 1);
        AudioManager.Instance.PlaySound("smallTip");
        Motion.Sequence(
            Motion.Scale(band.Object, new(Overshoot, 1, 1), StretchSeconds),
            Motion.Scale(band.Object, Vector3.One, SettleSeconds),
            Motion.Pause(HoldSeconds),
            Motion.Fade(band.Object, 0, FadeSeconds)).Then(Object.Destroy);
    }
}
