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
}
