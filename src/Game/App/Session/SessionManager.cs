namespace Sixways.Game.App;

/// <summary>
/// What the client remembers between runs about account and device, and what the login server told it of servers and notices.
/// Setters do not save: callers call <see cref="Save"/> after a change.
/// </summary>
public sealed partial class SessionManager
{
    public const string DATA_FILE = "VeskSession";

    private VeskSessionEntity session = NewRecord();

    /// <summary>A review build, in which sharing and social functions are hidden.</summary>
    public bool IsForQA { get; set; }

    public string UpgradeUrl { get; set; } = "";

    /// <summary>The day on which a team battle's tip was last shown.</summary>
    public long SocietyBattleTipTime
    {
        get => session.SocietyBattleTipTime;
        set => session.SocietyBattleTipTime = value;
    }

    private static VeskDataManager Files => VeskDataManager.GetInstance();

    public static SessionManager GetInstance() => Singleton<SessionManager>.Instance;

    /// <summary>Loads the session and the notice flags, or starts them afresh, and applies the sound switches.</summary>
    public void Init()
    {
        var stored = Files.LoadExteralData(DATA_FILE, VeskSessionEntity.Parser, VeskDataManager.DATA_LOG_FORMAT);
        session = stored ?? NewRecord();
        if (stored is null)
            Save();
        LoadNoticeFlags();
        ApplySwitches();
        SetLoginId(session.LoginId);
    }

    public void Save() => Files.KeepData(DATA_FILE, session, VeskDataManager.DATA_LOG_FORMAT);

    /// <summary>Begins a new session, which keeps nothing but the last server.</summary>
    public void ClearSession()
    {
        WQDebug.Log("[SessionManager] ClearSession");
        session = NewRecord();
        session.LastAreaId = GetCurrentServerId();
        ApplySwitches();
    }

    public string GetLoginId() => session.LoginId;

    public bool HasLoginId() => session.LoginId.Length > 0;

    /// <summary>A build with a fixed login id stores that instead.</summary>
    public void SetLoginId(string id) => session.LoginId = PlatformMetaData.Instance.loginId is { Length: > 0 } fixedId ? fixedId : id;

    public string GetLoginName() => session.AccountName;

    public void SetAccountName(string name) => session.AccountName = name;

    public string GetThirdId() => session.ThirdId;

    public void SetThirdId(string id) => session.ThirdId = id;

    public bool HasThirdId() => !string.IsNullOrWhiteSpace(session.ThirdId);

    public int GetAccountType() => session.AccountType;

    public void SetAccountType(int type) => session.AccountType = type;

    /// <summary>Takes the accounts by type from a login reply, if it lists them.</summary>
    public void SetUserAccount(JsonValue reply)
    {
        var accounts = reply["loginAccounts"];
        if (accounts.IsNull())
            return;
        session.LoginAccounts.Clear();
        foreach (var account in accounts)
            AddLoginAccount(account.GetString("account"), account.GetInt("accountType"));
    }

    public string GetLoginAccount(int type) => session.LoginAccounts.GetValueOrDefault(type, "");

    public bool HasLoginAccount(string account, int type) => GetLoginAccount(type) == account;

    public void AddLoginAccount(string account, int type) => session.LoginAccounts[type] = account;

    public bool HasLoginAccountType(int type) => session.LoginAccounts.ContainsKey(type);

    public int GetLoginAccountNumber() => session.LoginAccounts.Count;

    /// <summary>The device id of every envelope.</summary>
    public string GetMacAddr() =>
        session.MacAddress.Length > 0 ? session.MacAddress : session.MacAddress = ApplicationManager.GetInstance().GetUniqueId();

    public int GetLastAreaId() => session.LastAreaId;

    public void SetLastAreaId(int id) => session.LastAreaId = id;

    public bool HasLastAreaId() => session.LastAreaId > 0;

    public bool IsMusicOn() => session.IsMusicOn;

    public void SetMusicOn(bool isOn) => session.IsMusicOn = isOn;

    public bool IsSoundOn() => session.IsSoundOn;

    public void SetSoundOn(bool isOn) => session.IsSoundOn = isOn;

    public bool IsPushMsg() => session.IsPushMsg;

    public void SetPushMsg(bool isOn) => session.IsPushMsg = isOn;

    public bool IsOpenDM() => session.IsOpenDM;

    public void SetOpenDM(bool isOn) => session.IsOpenDM = isOn;

    /// <summary>Up to when lines have been seen; a moment that is still to come was a wrong clock's.</summary>
    public long GetMarqueeTime() => Math.Min(session.MarqueeTime, ServerClock.Now);

    public void SetMarqueeTime(long time) => session.MarqueeTime = time;

    public int GetLastLoginDay() => session.LastLoginDay;

    public void SetLastLoginDay(int day) => session.LastLoginDay = day;

    public int GetConfigVersion() => session.ConfigVersion;

    public void SetConfigVersion(int version) => session.ConfigVersion = version;

    public int GetD2Dot(string gpId) => session.D2Dot.GetValueOrDefault(gpId);

    public int GetD7Dot(string gpId) => session.D7Dot.GetValueOrDefault(gpId);

    /// <summary>Saves at once, so that the day is never reported twice.</summary>
    public void SetD2Dot(string gpId, int value)
    {
        session.D2Dot[gpId] = value;
        Save();
    }

    /// <inheritdoc cref="SetD2Dot"/>
    public void SetD7Dot(string gpId, int value)
    {
        session.D7Dot[gpId] = value;
        Save();
    }

    private void ApplySwitches()
    {
        AudioManager.Instance.SetMusicMute(!session.IsMusicOn);
        AudioManager.Instance.SetSoundIsMute(!session.IsSoundOn);
    }

    private static VeskSessionEntity NewRecord() => new() { IsMusicOn = true, IsSoundOn = true, IsPushMsg = true, IsOpenDM = true };
}
