using System.Text;
using System.Text.RegularExpressions;

namespace Sixways.Game.Framework;

/// <summary>Helpers for texts, numbers and scene objects that every room uses.</summary>
public static partial class WQUtility
{
    private const string CopySuffix = "(Clone)";

    private static readonly UTF8Encoding StrictUtf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    /// <summary>Formats like <see cref="string.Format(string, object?[])"/>, but a malformed format gives null.</summary>
    public static string? Format(string? format, params ReadOnlySpan<object?> args) => Format((IFormatProvider?)null, format, args);

    public static string? Format(IFormatProvider? provider, string? format, params ReadOnlySpan<object?> args)
    {
        try
        {
            return string.Format(provider, format!, args);
        }
        catch (Exception failure) when (failure is FormatException or ArgumentNullException)
        {
            WQDebug.LogCR("Error:" + format);
            return null;
        }
    }

    public static string? DialogFormat(string text, string replaceTxt) => Format(text, replaceTxt);

    public static string? DailogFormat(string text, params ReadOnlySpan<object?> replaceTxts) => Format(text, replaceTxts);

    /// <summary>The body of a mail, trimmed: "[x:key]" becomes the text of the key, other groups lose their brackets.</summary>
    public static string CutString(string str) => BracketedGroup().Replace(str, GetCutLanguage).Trim();

    /// <summary>Trims, and turns straight double quotes into typographic ones.</summary>
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(val))]
    public static string? EscapeSpecialString(string? val) => val?.Replace('"', '“').Trim();

    /// <summary>Escapes every byte, letters and digits too.</summary>
    public static string UrlEncode(string str) => string.Concat(Encoding.UTF8.GetBytes(str).Select(unit => $"%{unit:x2}"));

    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(dataTxt))]
    public static string? EncodeBase64(string? dataTxt) => dataTxt is null ? null : Convert.ToBase64String(Encoding.UTF8.GetBytes(dataTxt));

    /// <summary>A text that is no Base64 comes back as it is, and so does a plain word that only looks like it.</summary>
    public static string DecodeBase64(string dataTxt)
    {
        try
        {
            return StrictUtf8.GetString(Convert.FromBase64String(dataTxt));
        }
        catch (Exception failure) when (failure is FormatException or DecoderFallbackException)
        {
            WQDebug.Log(failure.Message);
            return dataTxt;
        }
    }

    /// <summary>"Button(2)" gives "Button"; the suffix of a copy stays.</summary>
    public static string GetPathWithoutParam(string path)
    {
        var bracket = path.LastIndexOf('(');
        return bracket < 1 || path.AsSpan(bracket).StartsWith(CopySuffix) ? path : path[..bracket];
    }

    public static string WithoutCopySuffix(string name) => name.Replace(CopySuffix, "");

    public static string GetLogPath(string logContent, long curTime) => Md5Sum.Encode(logContent) + curTime;

    public static string GetPlatformFolder() => "Android/";

    public static int GetStatusCode(JsonValue jsonData) => jsonData.Get("sc").GetInt();

    private static string GetCutLanguage(Match group)
    {
        var inner = group.Groups[1].Value;
        WQDebug.Log("result:" + group.Value);
        return inner.Split(':') is [_, var key, ..] ? LanguageTool.GetText(key) : inner;
    }

    [GeneratedRegex(@"\[([^\[\]]*)\]")]
    private static partial Regex BracketedGroup();
}
