namespace Sixways.Game.App;

/// <summary>Owns the installation record: the device id, made once, and the chosen language.</summary>
public sealed class ApplicationManager : Component
{
    private const string RecordName = "VeskApplication";

    private VeskApplicationEntity record = new();

    public static ApplicationManager GetInstance() => Lasting<ApplicationManager>.Instance;

    public string GetUniqueId() => record.UniqueId;

    public string GetLanguage() => record.Language;

    public void SetLanguage(string suffix) => record.Language = suffix;

    public void Save() => VeskDataManager.GetInstance().WriteData(RecordName, record, VeskDataManager.DATA_LOG_FORMAT);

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
}
