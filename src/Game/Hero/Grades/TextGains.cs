using System.Text.RegularExpressions;

namespace Sixways.Game.Hero;

/// <summary>Shows at a glance what a skill's next level changes.</summary>
public static partial class TextGains
{
    /// <summary>The later text, with the words that differ in the colour of gain. Texts that are built differently stay plain.</summary>
    public static string Marked(string before, string after)
    {
        var (old, words) = (before.Split(' '), after.Split(' '));
        return old.Length != words.Length
            ? after
            : string.Join(' ', words.Zip(old, (word, was) => word == was ? word : WidgetUtility.GetTextWithColor(Palette.Good, word)));
    }

    /// <summary>What a skill does, without what it looks like and without limits.</summary>
    public static string Briefly(string description) =>
        string.Join(". ", Limits().Replace(description, "").TrimEnd('.').Split(". ").Select(WithoutLook)) + ".";

    [GeneratedRegex(@" \([^)]*\)")]
    private static partial Regex Limits();

    private static string WithoutLook(string sentence) =>
        sentence[(sentence.IndexOf(": ", StringComparison.Ordinal) is >= 0 and var colon ? colon + 2 : 0)..];
}
