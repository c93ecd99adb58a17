using System.Text.Json;
using System.Text.Json.Serialization;

namespace Sixways.Game.Framework;

/// <summary>The build settings, packaged from content/settings. The values here hold for what that file leaves out.</summary>
public sealed class PlatformMetaData
{
    private const string AssetName = "PlatformMetaData";
    private const int LoginPort = 2234;

    private static readonly JsonSerializerOptions FileForm = new()
    {
        IncludeFields = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    private static PlatformMetaData? instance;

    /// <summary>Local files are plain and end in ".json", and developer buttons show.</summary>
    public bool isDebugMode;

    /// <summary>When not empty, the session's login id is always this.</summary>
    public string loginId = "";

    /// <summary>A reduced build: no version label, no hints while loading.</summary>
    public bool isCopy;
    public bool isUseEngineSplash = true;

    /// <summary>The gate is a still picture, without its flickering torches.</summary>
    public bool isUseStaticLoginBg;

    public bool isUseByteConfig = true;
    public int versionCode = 22;
    public int language = LanguageManager.ChineseCode;
    public bool isSimpleChinese = true;
    public bool isFixedLanguage = true;
    public BuildConfig buildConfig = new();
    public PlatformType platformType;
    public bool isThirdSDK = true;
    public int SdkType;
    public bool isErrorTip;
    public bool isEnableLog = true;
    public string slbHost = "127.0.0.1";
    public int slbPort = LoginPort;
    public bool isUseLocalServer;
    public string slbLocalHost = "127.0.0.1";
    public int slbLocalPort = LoginPort;
    public bool isUseLocalData;

    /// <summary>Where pictures to share are saved; when empty, where this desktop keeps its pictures.</summary>
    public string sharePictureFolder = "";

    /// <summary>The DES key and vector of local files, eight ASCII characters each.</summary>
    public string cryptKey = "", cryptIv = "";

    /// <summary>The key that signs commands; the server holds the same.</summary>
    public string cryptSign = "";

    /// <summary>The key of <see cref="AESHelper"/>: 16, 24 or 32 bytes in UTF-8.</summary>
    public string EncryptKey = "";

    static PlatformMetaData() => RunState.OnReset(() => instance = null);

    public static PlatformMetaData Instance => instance ??= Load();

    /// <summary>The login server.</summary>
    public string Host => isUseLocalServer ? slbLocalHost : slbHost;

    public int Port => isUseLocalServer ? slbLocalPort : slbPort;

    public static PlatformMetaData Parse(string json) => JsonSerializer.Deserialize<PlatformMetaData>(json, FileForm) ?? new();

    public bool IsThirdSDK() => isThirdSDK;

    public bool IsErrorTip() => isDebugMode && isErrorTip;

    /// <summary>The language code of the build, or of the device when the build fixes none.</summary>
    public int GetLanguage() => isFixedLanguage ? language : LanguageManager.CodeOf(Application.Language);

    private static PlatformMetaData Load()
    {
        try
        {
            return Resources.Load<TextAsset>(AssetName) is { } asset ? Parse(asset.Text) : new();
        }
        catch (JsonException fault)
        {
            Log.Warn("[PlatformMetaData] The build settings are damaged: " + fault.Message);
            return new();
        }
    }

    /// <summary>The build's channel.</summary>
    public sealed class BuildConfig
    {
        public string channelName = "kolvar";

        /// <summary>The build accepts a channel name from the platform.</summary>
        public bool isSpecialChannel;
    }
}
