/*
 * Loads records and tables from the writable copy first and from the packaged one when that yields
 * null. The overloads with a parser serve Protobuf, those without one JSON and text; both hand a
 * parsing function down to ReadWritable or ReadPackaged. ReadWritable turns a failed opening or
 * parsing into null, and the fallback rests on that, whereas ReadPackaged lets a parsing failure
 * go on. Outside debug builds Decipher undoes the two layers that Wrap puts around a writable
 * file.
 */
using System.Security.Cryptography;
using System.Text.Json;

namespace Sixways.Game.Data;

public sealed partial class VeskDataManager
{
    /// <summary>The writable copy; when that is missing or unreadable, the packaged one.</summary>
    public T? LoadData<T>(string filename, MessageParser<T> parser, string path) where T : class, IMessage<T> =>
        LoadExteralData(filename, parser, path) ?? LoadAssetsData(filename, parser, path);

    public T? LoadData<T>(string filename, string path, VeskDataType dataType) where T : class =>
        LoadExteralData<T>(filename, path, dataType) ?? LoadAssetsData<T>(filename, path, dataType);

    public T? LoadData<T>(string filename, MessageParser<T> parser, string path, VeskDataType dataType) where T : class, IMessage<T> =>
        dataType == VeskDataType.Protobuf ? LoadData(filename, parser, path) : LoadData<T>(filename, path, dataType);

    /// <summary>The writable copy only.</summary>
    public T? LoadExteralData<T>(string filename, MessageParser<T> parser, string path) where T : class, IMessage<T> =>
        ReadWritable(filename, path, Current(parser).ParseFrom);

    public T? LoadExteralData<T>(string filename, string path, VeskDataType dataType) where T : class =>
        ReadWritable(filename, path, payload => FromText<T>(new StreamReader(payload).ReadToEnd(), dataType));

    /// <summary>The packaged copy only. A malformed one is a fault of the build and reaches the caller.</summary>
    public T? LoadAssetsData<T>(string filename, MessageParser<T> parser, string path) where T : class, IMessage<T> =>
        ReadPackaged(filename, path, asset => Current(parser).ParseFrom(asset.Bytes));

    public T? LoadAssetsData<T>(string filename, string path, VeskDataType dataType) where T : class =>
        ReadPackaged(filename, path, asset => FromText<T>(asset.Text, dataType));

    // Fields that this version doesn't know are dropped, so that they don't come back with the next writing.
    private static MessageParser<T> Current<T>(MessageParser<T> parser) where T : class, IMessage<T> =>
        parser.WithDiscardUnknownFields(true);

    /// <summary>
    /// Text gives null unless a string can be cast to T, and Protobuf gives null because it needs a
    /// parser. JSON that holds just null also ends as null, so LoadData then turns to the packaged
    /// copy.
    /// </summary>
    private static T? FromText<T>(string text, VeskDataType dataType) where T : class => dataType switch
    {
        VeskDataType.Text => text as T,
        VeskDataType.JSON => JsonSerializer.Deserialize<T>(text, JsonForm),
        _ => null,
    };

    private static bool HoldsABlock(FileStream file)
    {
        // A DES block has 8 bytes, and Base64 makes 4 characters of each started group of 3 bytes:
        // 3 groups, so 12 characters.
        const int CharactersOfABlock = 12;
        var found = 0;
        // The end of the file reads as -1 and stops the loop. White space isn't counted, as the
        // Base64 decoder skips it too: 11 characters and a line break make 11, which is too few.
        while (found < CharactersOfABlock && file.ReadByte() is >= 0 and var next)
            found += char.IsWhiteSpace((char)next) ? 0 : 1;
        file.Position = 0;
        return found == CharactersOfABlock;
    }

    private static T? ReadPackaged<T>(string filename, string path, Func<TextAsset, T?> parse) where T : class
    {
        // The packaged name gets no ending, unlike the one from FileOf: "Config/{0}" with "skill"
        // gives "Config/skill".
        var name = string.Format(path, filename);
        if (!RelativePath.StaysInside(name) || Resources.Load<TextAsset>(name) is not { } asset)
        {
            WQDebug.Log($"{LogPrefix}could not read the asset data {name}");
            return null;
        }
        var record = parse(asset);
        if (record is null)
            WQDebug.Log($"{LogPrefix}could not parse the asset data {name}");
        return record;
    }

    private T? ReadWritable<T>(string filename, string path, Func<Stream, T?> parse) where T : class
    {
        WholeFile.Settle();
        if (FileOf(filename, path) is not { } fullPath || !File.Exists(fullPath))
            return null;
        try
        {
            using var file = File.OpenRead(fullPath);
            return IsPlain ? parse(file) : Decipher(file, parse);
        }
        catch (Exception failure)
        {
            WQDebug.Log($"{LogPrefix}Load external data {string.Format(path, filename)} fail");
            WQDebug.Log($"{LogPrefix}Load external data Error:{failure}");
            return null;
        }
    }

    private T Decipher<T>(FileStream file, Func<Stream, T> parse)
    {
        // The decoder would take a blank file or a stump for an empty record, but even that has its block of padding.
        if (!HoldsABlock(file))
            throw new InvalidDataException("The file holds no record.");
        // The layers come off in the reverse order of Wrap: Base64 to cipher bytes, then those to
        // the payload. All streams close on return, so parse must have read what it needs by then.
        using var base64 = new FromBase64Transform();
        using var decryptor = GetCryptic().CreateDecryptor();
        using var cipherText = new CryptoStream(file, base64, CryptoStreamMode.Read);
        using var payload = new CryptoStream(cipherText, decryptor, CryptoStreamMode.Read);
        return parse(payload);
    }
}
