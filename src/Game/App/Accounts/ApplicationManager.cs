/*
 * Loads the stored record on creation and takes Application.DeviceId only when the record has no
 * id, so an id once stored outlives a change of the device's own. VeskAccountManager builds the
 * guest's account from that id. Where the platform data asks for error tips, it also listens to
 * the log until it is destroyed.
 */
namespace Sixways.Game.App;

/// <summary>Owns the installation record: the device id, made once, and the chosen language.</summary>
public sealed class ApplicationManager : Component
{
    private const string RecordName = "VeskApplication";
    private const string ClientErrorMark = "[911]";

    private VeskApplicationEntity record = new();
    private bool isTipping;

    public static ApplicationManager GetInstance() => Lasting<ApplicationManager>.Instance;

    public string GetUniqueId() => record.UniqueId;

    public string GetLanguage() => record.Language;

    /// <summary>
    /// Changes only the record in memory; the next Save writes it.
    /// </summary>
    public void SetLanguage(string suffix) => record.Language = suffix;

    public void Save() => VeskDataManager.GetInstance().KeepData(RecordName, record, VeskDataManager.DATA_LOG_FORMAT);

    protected override void OnCreated()
    {
        Lasting<ApplicationManager>.Adopt(this);
        record = VeskDataManager.GetInstance().LoadExteralData(RecordName, VeskApplicationEntity.Parser, VeskDataManager.DATA_LOG_FORMAT)
            ?? new VeskApplicationEntity();
        if (!string.IsNullOrWhiteSpace(record.UniqueId))
            return;
        record.UniqueId = Application.DeviceId;
        Save();
    }

    protected override void OnStarted()
    {
        if (PlatformMetaData.Instance.IsErrorTip())
            Log.Written += TipOfError;
    }

    /// <summary>
    /// Removing a handler that was not added does nothing, so IsErrorTip need not be asked again.
    /// </summary>
    protected override void OnDestroyed() => Log.Written -= TipOfError;

    /// <summary>A developer's build shows its errors, one at a time, so that an error of the tip itself ends there.</summary>
    private void TipOfError(LogLine line)
    {
        if (line.Level != LogLevel.Error && !line.Text.StartsWith(ClientErrorMark))
            return;
        Loom.QueueOnMainThread(() =>
        {
            // While one tip is up, further lines are dropped, not kept for later.
            if (isTipping || !UIManager.HasInstance() || UIManager.Find<LightTipCtrl>() != null)
                return;
            isTipping = true;
            BasicWidgetFactory.Instance.CreateLightTip(Label.Plain("LogString:" + line.Text));
            isTipping = false;
        });
    }
}
