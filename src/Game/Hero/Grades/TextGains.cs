using System.Text.RegularExpressions;

namespace Sixways.Game.Hero;

/// <summary>Shows at a glance what a skill's next level changes.</summary>
public static partial class TextGains
{
    private const string Arrow = "→";

    /// <summary>What follows these words is no longer about the number before them.</summary>
    private static readonly string[] joints = ["to", "for", "and", "with", "while", "when", "until", "on", "from"];

    /// <summary>The later text, with the words that differ in the colour of gain. Texts that are built differently stay plain.</summary>
    public static string Marked(string before, string after) =>
        Compare(before, after, static (_, word) => Gain(word)) is { } sentences ? Text(sentences.Select(static pair => pair.Now)) : after;

    /// <summary>Only the sentences that change, each with its old numbers, and without what the skill looks like.</summary>
    public static string Told(string before, string after) =>
        Compare(before, after, static (was, word) => $"{was.TrimEnd(',')} {Arrow} {Gain(word)}") is { } sentences
            ? Text(sentences.Where(static pair => pair.Was != pair.Now).Select(static pair => WithoutLook(pair.Now)))
            : after;

    /// <summary>What a skill does, without what it looks like and without limits.</summary>
    public static string Briefly(string description) => Text(SentencesOf(Limits().Replace(description, "")).Select(WithoutLook));

    /// <summary>What a higher level of a skill changes, in a line.</summary>
    public static string Between(int skillId, int level, int higher) => Told(DescriptionAt(skillId, level), DescriptionAt(skillId, higher));

    /// <summary>The same for a narrow place: of the first sentence only what is said of its numbers.</summary>
    public static string InShort(int skillId, int level, int higher)
    {
        var words = WordsOf(SentencesOf(Between(skillId, level, higher))[0]);
        var (first, last) = (Array.IndexOf(words, Arrow), Array.LastIndexOf(words, Arrow));
        var (start, end) = (0, words.Length);
        if (first > 0)
        {
            start = Array.FindLastIndex(words, first - 1, static word => word == "and" || word.EndsWith(',')) + 1;
            end = Array.FindIndex(words, last + 2, word => joints.Contains(word) || word.StartsWith('('));
        }
        var text = string.Join(' ', words[start..(end < 0 ? words.Length : end)]).TrimEnd(',');
        return char.ToUpperInvariant(text[0]) + text[1..];
    }

    /// <summary>
    /// Both texts sentence by sentence, the later one with each new word written anew. What it adds at its end is all gain. Null for texts
    /// that are built differently.
    /// </summary>
    private static List<(string Was, string Now)>? Compare(string before, string after, Func<string, string, string> write)
    {
        var (old, sentences) = (SentencesOf(before), SentencesOf(after));
        if (old.Length > sentences.Length || !old.Select(CountWords).SequenceEqual(sentences.Take(old.Length).Select(CountWords)))
            return null;
        return
        [
            .. old.Zip(sentences, (was, now) => (was, string.Join(' ', WordsOf(was).Zip(WordsOf(now), Compared)))),
            .. sentences.Skip(old.Length).Select(static added => ("", Gain(added))),
        ];

        string Compared(string was, string word) => word == was ? word : write(was, word);
    }

    [GeneratedRegex(@" \([^)]*\)")]
    private static partial Regex Limits();

    private static string[] WordsOf(string sentence) => sentence.Split(' ');

    private static int CountWords(string sentence) => WordsOf(sentence).Length;

    private static string[] SentencesOf(string text) => text.TrimEnd('.').Split(". ");

    private static string Text(IEnumerable<string> sentences) => string.Join(". ", sentences) + ".";

    private static string WithoutLook(string sentence) =>
        sentence[(sentence.IndexOf(": ", StringComparison.Ordinal) is >= 0 and var colon ? colon + 2 : 0)..];

    private static string Gain(string text) => WidgetUtility.GetTextWithColor(Palette.Good, text);

    private static string DescriptionAt(int skillId, int level) =>
        LanguageTool.GetText(SkillManager.Instance.GetSkillLevelConfig(skillId, level)?.Desc ?? "");
}
