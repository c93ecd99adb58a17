using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Sixways.Game.Data;

/// <summary>
/// The one door to local records and tables. A file is named by a name and a path form. Writable files are Base64 of DES and end in
/// ".wqs"; in debug builds they are plain and end in ".json". Packaged copies are always plain.
/// </summary>
public sealed partial class VeskDataManager
{
    public const string CONFIG_FOLDER = "Config/", CONFIG_FILE_FORMAT = "Config/{0}";
    public const string DEBUG_CONFIG_FOLDER = "DebugConfig/", DEBUG_CONFIG_FILE_FORMAT = "DebugConfig/{0}";
    public const string DATA_LOG_FOLDER = "DataLog/", DATA_LOG_FORMAT = "DataLog/{0}";
    public const string CLIENT_FOLDER = "ClientConfig/", CLIENT_CONFIG_FILE_FORMAT = "ClientConfig/{0}";
    public const string SETTING_FOLDER = "Setting/", SETTING_FILE_FORMAT = "Setting/{0}";
    public const string BATTLE_LOG_FOLDER = "BattleLog/", BATTLE_LOG_FORMAT = "BattleLog/{0}";
    public const string NORMAL_EXT_FORMAT = "{0}.json", CRYPT_EXT_FORMAT = "{0}.wqs";

    private const string LogPrefix = "[VeskUtility] ";

    private static readonly JsonSerializerOptions JsonForm = new() { IncludeFields = true };

    private DES? cipher;

    private static bool IsPlain => PlatformMetaData.Instance.isDebugMode;

    public static VeskDataManager GetInstance() => Singleton<VeskDataManager>.Instance;

    /// <summary>The cipher of writable files, with the key and vector of the build settings.</summary>
    public DES GetCryptic() => cipher ??= CryptUtility.CreateCipher(PlatformMetaData.Instance.cryptKey, PlatformMetaData.Instance.cryptIv);

    /// <summary>Replaces the record's file whole. False when nothing was written; the old record then stays.</summary>
    public bool WriteData(string filename, object? data, string path, VeskDataType dataType = VeskDataType.Protobuf)
    {
        Action<Stream>? write = dataType switch
        {
            VeskDataType.Protobuf when data is IMessage message => message.WriteTo,
            VeskDataType.JSON => stream => JsonSerializer.Serialize(stream, data, JsonForm),
            VeskDataType.Text => stream => stream.Write(Encoding.UTF8.GetBytes(data as string ?? "")),
            _ => null,
        };
        if (write is null || FileOf(filename, path) is not { } file)
            return false;
        try
        {
            WriteWrapped(file, write);
            return true;
        }
        catch (Exception failure)
        {
            Log.Error($"{LogPrefix}Write file fail: {file}");
            Log.Error($"{LogPrefix}Write file Error:{failure}");
            return false;
        }
    }

    /// <summary>
    /// Keeps a record as it is now. It is written beside the game, so its last moment can be lost with the machine; what must not be is a
    /// matter for <see cref="WriteData"/>.
    /// </summary>
    public void KeepData(string filename, IMessage record, string path)
    {
        if (FileOf(filename, path) is not { } file)
            return;
        using var content = new MemoryStream();
        WriteWrapped(content, record.WriteTo);
        WholeFile.ReplaceSoon(file, content.ToArray(), failure => Log.Error($"{LogPrefix}Write file fail: {file}: {failure}"));
    }

    /// <summary>Writes a message to exactly this file; a failure reaches the caller.</summary>
    public void WriteDataProtobuf(string finalFilePath, object? data)
    {
        if (data is IMessage message)
            WriteWrapped(finalFilePath, message.WriteTo);
    }

    /// <summary>Replaces the file whole by what <paramref name="write"/> writes, wrapped in the build's form.</summary>
    public void WriteWrapped(string finalFilePath, Action<Stream> write) =>
        WholeFile.Replace(finalFilePath, file => WriteWrapped(file, write));

    /// <summary>
    /// The stream that puts a payload into the file in the build's form. A cipher stream must be closed; the file stays open.
    /// </summary>
    public Stream Wrap(Stream file) => IsPlain
        ? file
        : new CryptoStream(
            new CryptoStream(file, new ToBase64Transform(), CryptoStreamMode.Write, leaveOpen: true),
            GetCryptic().CreateEncryptor(),
            CryptoStreamMode.Write);

    /// <summary>The full path below the writable root; null, with a log line, for a name that would leave it.</summary>
    public string? GetWritablePath(string fileName)
    {
        var root = string.IsNullOrWhiteSpace(Application.DataPath) ? WQAndroidFileUtility.persistentDataPath : Application.DataPath;
        if (!string.IsNullOrWhiteSpace(root) && RelativePath.StaysInside(fileName))
            return root + "/" + fileName;
        Log.Warn($"{LogPrefix}Refused a file outside the writable folder: {fileName}");
        return null;
    }

    /// <summary>Where the downloaded copy of a table lies, its folder made; null for a name that would leave the folder.</summary>
    public string? GetConfigWritablePath(string configName)
    {
        var file = FileOf(configName, PlatformMetaData.Instance.isUseByteConfig ? CONFIG_FILE_FORMAT : DEBUG_CONFIG_FILE_FORMAT);
        if (file is not null)
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        return file;
    }

    /// <summary>Deletes all downloaded tables, so that the packaged ones count again.</summary>
    public void RemoveConfigs() => RemoveDirectory(CONFIG_FOLDER);

    public void RemoveDirectory(string folder)
    {
        if (GetWritablePath(folder) is { } path && Directory.Exists(path))
            Directory.Delete(path, recursive: true);
    }

    public void RemoveFile(string configName, string path)
    {
        try
        {
            if (FileOf(configName, path) is { } file)
                File.Delete(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            WQDebug.Log($"{LogPrefix}RemoveFile: fail to remove the file {string.Format(path, configName)}");
        }
    }

    /// <summary>Base64 without the cipher; empty for anything but a message.</summary>
    public string ProtobufToBase64String(object? data) => data is IMessage message ? Convert.ToBase64String(message.ToByteArray()) : "";

    public T? Base64StringToProtobuf<T>(string? content, MessageParser<T> parser) where T : class, IMessage<T>
    {
        try
        {
            return string.IsNullOrEmpty(content) ? null : Current(parser).ParseFrom(Convert.FromBase64String(content));
        }
        catch (Exception failure) when (failure is FormatException or InvalidProtocolBufferException)
        {
            WQDebug.Log($"{LogPrefix}Base64StringToProtobuf Error:{failure}");
            return null;
        }
    }

    public string GetPlatformFolder() => WQUtility.GetPlatformFolder();

    private void WriteWrapped(Stream file, Action<Stream> write)
    {
        var payload = Wrap(file);
        using var cipherEnd = payload as CryptoStream;
        write(payload);
    }

    private string? FileOf(string filename, string path) =>
        GetWritablePath(string.Format(IsPlain ? NORMAL_EXT_FORMAT : CRYPT_EXT_FORMAT, string.Format(path, filename)));
}
