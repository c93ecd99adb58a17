namespace Sixways.Game.Net;

/// <summary>How a command holds up the ones after it.</summary>
public enum BlockType
{
    BlockAndMask = 0,
    BlockNoMask = 1,
    NoBlock = 2,
}

/// <summary>
/// A numbered request with named fields, for either kind of connection. An object is sent once, and draws its own operation id.
/// With an owner, its callbacks are dropped when that is gone; a callback that is a method of a dead component never runs.
/// </summary>
public abstract class NetCommand(Component? owner, int code, Action<JsonValue>? success, Action<JsonValue>? failure)
{
    private WaitingButton? button;
    private bool isSent;
    private bool isHolding;

    public string OpId { get; } = PlatformUtility.GenerateGUID();

    /// <summary>The envelope's "root".</summary>
    public JsonValue FieldMap { get; init; } = new();

    public BlockType BlockType { get; set; }

    /// <summary>Whether the reply's status also goes to the global table, which tells the player of refusals.</summary>
    public bool DoGlobalHandle { get; set; } = true;

    /// <summary>Whether the envelope names the player.</summary>
    public bool IsAddGID { get; set; } = true;

    /// <summary>Whether the envelope names the device.</summary>
    public bool IsAddMac { get; set; } = true;

    /// <summary>A field. What a player typed goes in as <see cref="JsonValue.Text"/>.</summary>
    public JsonValue this[string key]
    {
        get => FieldMap[key];
        set => FieldMap[key] = value;
    }

    /// <summary>It has its answer, or nobody waits for one any more.</summary>
    internal bool HasEnded { get; private set; }

    public int GetCode() => code;

    public void AddField(string key, JsonValue? value) => FieldMap.Add(key, value);

    /// <summary>True when the command was made for an owner that is gone.</summary>
    public bool IsInvalid() => owner is not null && !owner.Alive();

    /// <summary>Returns at once; the callbacks run on the main thread, in a later frame.</summary>
    public abstract void Send();

    /// <summary>The command is on its way: the button that sends it, if any, is dead until <see cref="End"/>.</summary>
    internal void Begin()
    {
        if (isSent)
            throw new InvalidOperationException($"Command {code} was sent already; each sending needs a new command.");
        isSent = true;
        button = WaitingButton.Sender;
        HoldButton();
    }

    /// <summary>Comes before the reply is handled, so that what the handlers do to the button stays.</summary>
    internal void End()
    {
        if (isHolding)
            button?.Release();
        isHolding = false;
        if (!HasEnded)
            Ended();
        HasEnded = true;
    }

    /// <summary>The reply that the client makes itself when no server gave one.</summary>
    internal static JsonValue NoAnswer() =>
        new() { [NetStatus.ON_ERROR_MSG] = ErrorStatus.ON_TIMEOUT, [NetStatus.SC] = StatusCode.NoAnswer };

    protected virtual void Ended() { }

    protected void HoldButton()
    {
        isHolding = true;
        button?.Hold();
    }

    /// <summary>What the callback sends belongs to the same order, and holds the button until that has its answer, too.</summary>
    protected void RunCallback(int status, JsonValue reply) =>
        WaitingButton.SendFor(button, () => (status == StatusCode.Success ? success : failure).Call(reply));

    protected JsonValue BakeEnvelope(bool withChannel, bool withVersion)
    {
        var platform = GamePlatform.GetInstance();
        var sender = new JsonValue();
        if (IsAddGID)
            sender[NetStatus.GAME_PROFILE_ID] = PlayerInfo.Instance.GpId;
        if (IsAddMac)
            sender[NetStatus.MAC_ADDRESS] = SessionManager.GetInstance().GetMacAddr();
        sender[NetStatus.PLATFORM_ID] = platform.GetStoreValue();
        sender[NetStatus.LANGUAGE] = LanguageManager.GetInstance().GetLanguage();
        if (withChannel)
            sender[NetStatus.CHANNEL] = platform.GetChannelName();
        if (withVersion)
            sender[NetStatus.VERSION] = PlatformMetaData.Instance.versionCode;
        return Envelope.Seal(sender, code, FieldMap, OpId, SeekletManager.GetCryptSign());
    }
}
