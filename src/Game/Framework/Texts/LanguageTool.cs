namespace Sixways.Game.Framework;

/// <summary>Texts for the player by key, in any letter case. A missing key shows itself, in lower case.</summary>
public static class LanguageTool
{
    public static string GetText(string? basicKey)
    {
        if (!string.IsNullOrEmpty(basicKey))
            return LanguageManager.GetInstance().GetText(basicKey.ToLowerInvariant());
        WQDebug.LogCR("Missing LanguageKey:" + basicKey);
        return "";
    }

    public static string GetText(Enum value) => GetText(value.ToString());

    /// <summary>The text with its placeholders filled; unfilled when it asks for more than is given.</summary>
    public static string GetText(string? basicKey, params ReadOnlySpan<object?> args)
    {
        var text = GetText(basicKey);
        return WQUtility.Format(GroupedNumbers.Instance, text, args) ?? text;
    }

    public static string GetText(Enum value, params ReadOnlySpan<object?> args) => GetText(value.ToString(), args);

    /// <summary>The text of one member of a family of keys: "hero_camp_{0}" and 3 give the text of "hero_camp_3".</summary>
    public static string GetTextOf(string keyPattern, object member) => GetText(string.Format(keyPattern, member));

    public static bool CheckNull(string? basicKey) => string.IsNullOrEmpty(basicKey);
}
