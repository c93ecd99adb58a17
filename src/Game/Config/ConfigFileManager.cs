namespace Sixways.Game.Config;

/// <summary>Brings the client's tables up to date with a game server's list, one file after the other.</summary>
public sealed class ConfigFileManager : Component
{
    public const int DOWNLOAD_CONFIG_RETRY_COUNT = 3;
    public const string CONFIG_FILE_EXPAND_NAME = ".json";
    public const string CONFIG_FILE_EXPAND_FLODER = "json/";

    private const string JsonType = "application/json; charset=UTF-8";

    private static readonly Dictionary<string, string> Headers = new() { ["accept"] = JsonType, ["content-type"] = JsonType };
    private static ConfigFileManager? instance;

    private readonly byte[] downBuffer = new byte[1024];
    private readonly Dictionary<string, string> listedDigests = [];
    private string mDownloadUrl = "";
    private bool mIsError;

    private static VeskDataConfigManager Registry => VeskDataConfigManager.GetInstance();

    public static ConfigFileManager GetInstance() => Lasting<ConfigFileManager>.Instance;

    /// <summary>After a failed sync or a failed load: deletes all downloaded copies, so that the packaged tables count again.</summary>
    public static void DiscardDownloads()
    {
        VeskDataManager.GetInstance().RemoveConfigs();
        Registry.Init();
    }

    public bool IsError() => mIsError;

    public void ClearError() => mIsError = false;

    /// <summary>
    /// The whole sync for a reply to the list request: downloads, registers and saves. <see cref="IsError"/> tells how it went.
    /// </summary>
    /// <param name="progress">Gets the share of the files, up to 1, as each download begins.</param>
    public IEnumerator<Wait> Sync(JsonValue reply, Action<float>? progress = null)
    {
        var files = GetDownloadList(reply);
        foreach (var (index, file) in files.Index())
        {
            progress?.Invoke((index + 1f) / files.Count);
            using var download = DownLoadConfigFile(file.ConfigId);
            while (download.MoveNext())
                yield return download.Current;
            if (mIsError)
                break;
            Registry.AddConfig(file);
        }
        if (!mIsError)
            Registry.Save();
    }

    /// <summary>The listed files that the client lacks. A reply that holds no list gives none, and sets <see cref="IsError"/>.</summary>
    public List<ConfigFileEntity> GetDownloadList(JsonValue reply)
    {
        var item = reply[NetStatus.NOTIFY_LIST].FirstOrDefault(item => item[NetStatus.RES_CMD].Equals(NetCall.GET_CONFIG_DOWN_LIST));
        var data = item?[NetStatus.DATA] ?? JsonValue.Object();
        mDownloadUrl = data.GetString("downloadUrl");
        mIsError = !data["configs"].IsArray();
        var files = data["configs"]
            .Select(file => new ConfigFileEntity { ConfigId = file.GetString("configId"), ConfigMD5 = file.GetString("configMD5") })
            .Where(file => IsUsable(file.ConfigId) && Registry.GetConfig(file.ConfigId)?.ConfigMD5 != file.ConfigMD5)
            .ToList();
        listedDigests.Clear();
        files.ForEach(file => listedDigests[file.ConfigId] = file.ConfigMD5);
        return files;
    }

    /// <summary>Downloads one file of the last list, in up to three tries. The copy that was there stays unless a try succeeds.</summary>
    public IEnumerator<Wait> DownLoadConfigFile(string configFileName)
    {
        mIsError = false;
        var folder = PlatformMetaData.Instance.isUseByteConfig ? "" : CONFIG_FILE_EXPAND_FLODER;
        var address = mDownloadUrl + folder + configFileName + CONFIG_FILE_EXPAND_NAME;
        for (var tries = 0; tries < DOWNLOAD_CONFIG_RETRY_COUNT && IsUsable(configFileName); tries++)
        {
            WQDebug.LogCG($"[ConfigFileManager]: Http download file {address}");
            using var handler = OpenHandler(configFileName);
            if (handler == null)
                continue;
            var request = WebRequest.Get(address, Headers, handler);
            yield return Wait.For(request);
            WQDebug.Log($"code   :{request.Code}    httpError:{request.HttpError}");
            if (handler.IsStored)
                yield break;
            LogFailure(handler.Problem ?? request.Error);
        }
        mIsError = true;
    }

    protected override void OnCreated()
    {
        if (instance.Alive())
            WQDebug.LogError("Constructor twice!!!");
        Lasting<ConfigFileManager>.Adopt(instance = this);
    }

    // A listed name becomes part of a path and of an address. The registry is written by the client alone.
    private static bool IsUsable(string name)
    {
        if (!PackagedTables.IsPlainName(name) || name.Equals(VeskDataConfigManager.CONFIG_FILE_NAME, StringComparison.OrdinalIgnoreCase))
        {
            WQDebug.LogWarning($"[ConfigFileManager] Refused the listed name {JsonValue.Text(name).ToJson()}");
            return false;
        }
        const string texts = LanguageManager.CONFIG_FILE_NAME_PREFIX;
        return !name.Contains(texts) || name.Contains(texts + LanguageManager.GetInstance().GetLanguageSuffix());
    }

    private ConfigFileDownloadHandler? OpenHandler(string name)
    {
        try
        {
            return new ConfigFileDownloadHandler(downBuffer, name, listedDigests.GetValueOrDefault(name, ""));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LogFailure(failure.Message);
            return null;
        }
    }

    private static void LogFailure(string reason) => WQDebug.LogCG($"[ConfigFileManager] Http Download File Error:{reason}");
}
