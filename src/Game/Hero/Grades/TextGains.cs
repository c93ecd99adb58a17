namespace Sixways.Game.Hero;

/// <summary>Shows at a glance what a skill's next level changes.</summary>
internal static class TextGains
{
    /// <summary>The later text, with the words that differ in the colour of gain. Texts that are built differently stay plain.</summary>
    public static string Marked(string before, string after)
    {
        var (old, words) = (before.Split(' '), after.Split(' '));
        return old.Length != words.Length
            ? after
            : string.Join(' ', words.Zip(old, (word, was) => word == was ? word : WidgetUtility.GetTextWithColor(Palette.Good, word)));
    }

    /// <summary>Only the sentences that change, each with its old numbers, and without what the skill looks like.</summary>
    public static string Told(string before, string after)
    {
        var (old, sentences) = (before.Split(". "), after.Split(". "));
        var changed = old.Zip(sentences).Where(static pair => pair.First != pair.Second);
        return old.Length != sentences.Length ? after
            : string.Join(". ", changed.Select(static pair => Compared(pair.First, pair.Second)));
    }

    private static string Compared(string before, string after)
    {
        var (old, words) = (before.Split(' '), after.Split(' '));
        var told = old.Length != words.Length ? after : string.Join(' ', words.Zip(old, static (word, was) => word == was ? word
            : $"{was} → {WidgetUtility.GetTextWithColor(Palette.Good, word)}"));
        return told[(told.IndexOf(": ", StringComparison.Ordinal) is >= 0 and var colon ? colon + 2 : 0)..];
    }
}
