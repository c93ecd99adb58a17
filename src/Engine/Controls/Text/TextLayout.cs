using System.Runtime.InteropServices;

namespace Sixways.Engine;

/// <summary>A text broken into lines. All lengths are those at font size 1, so that one reading serves every size.</summary>
internal sealed class TextLayout
{
    private const float Slack = 1e-3f;

    private readonly List<Mark> marks = [];
    private readonly List<float> lineWidths = [];
    private Face face;
    private bool turns;

    public Span<Mark> Marks => CollectionsMarshal.AsSpan(marks);
    public int Lines => lineWidths.Count;
    public float Width { get; private set; }

    /// <summary>Whether the last wrapping had to break a line inside a word.</summary>
    public bool SplitsWord { get; private set; }

    public bool IsCut { get; private set; }

    public float WidthOf(int line) => lineWidths[line];

    public void Read(string text, Face face, bool withCodes)
    {
        Markup.Read(text, face, withCodes, marks);
        (this.face, turns) = (face, RightToLeft.Join(marks, face));
    }

    /// <summary>Breaks between words and between eastern letters; inside a word only when it is longer than a line.</summary>
    /// <param name="isBeingTyped">While typing, a word stays on its line even if the next one would fit better otherwise.</param>
    public void Wrap(float width, bool isBeingTyped = false)
    {
        lineWidths.Clear();
        Width = 0;
        SplitsWord = IsCut = false;
        var all = Marks;
        var start = 0;
        do
        {
            var end = EndOfLine(start, width);
            if (!isBeingTyped)
                end = WithCompany(start, end, width);
            Place(all[start..end]);
            start = end;
        }
        while (start < all.Length);

        if (all.Length > 0 && all[^1].Letter.IsBreak)
            lineWidths.Add(0);
    }

    /// <summary>Keeps only so many lines and ends the last one with an ellipsis.</summary>
    public void Cut(int lines, float width, Letter ellipsis)
    {
        IsCut = Lines > lines;
        if (!IsCut)
            return;

        // The last line takes letters of the word that did not fit, so that a single long word is not lost whole.
        var start = marks.FindIndex(mark => mark.Line == lines - 1);
        var end = start;
        for (var x = ellipsis.Advance; end < marks.Count && !marks[end].Letter.IsBreak; end++)
        {
            x += marks[end].Letter.Advance;
            if (x > width + Slack)
                break;
        }
        while (end > start && marks[end - 1].Letter.IsSpace)
            end--;

        var last = marks[Math.Max(start, end - 1)];
        marks.RemoveRange(end, marks.Count - end);
        marks.Add(last with { Letter = ellipsis });
        lineWidths.RemoveRange(lines - 1, Lines - lines + 1);
        Place(Marks[start..]);
    }

    private int EndOfLine(int start, float width)
    {
        var all = Marks;
        var lastChance = start;
        var x = 0f;
        for (var i = start; i < all.Length; i++)
        {
            var letter = all[i].Letter;
            if (letter.IsBreak)
                return i + 1;
            if (i > start && MayBreak(all[i - 1].Letter, letter))
                lastChance = i;
            x += letter.Advance;
            if (x <= width + Slack || letter.IsSpace || i == start)
                continue;
            SplitsWord |= lastChance == start;
            return lastChance == start ? i : lastChance;
        }
        return all.Length;
    }

    /// <summary>Where the last word of a paragraph would stand alone, the one before it comes along, if two or more stay behind.</summary>
    private int WithCompany(int start, int end, float width)
    {
        var all = Marks;
        if (end == all.Length || !all[end - 1].Letter.IsSpace)
            return end;

        var x = 0f;
        for (var i = end; i < all.Length && !all[i].Letter.IsBreak; i++)
        {
            if (i > end && MayBreak(all[i - 1].Letter, all[i].Letter))
                return end;
            x += all[i].Letter.Advance;
        }
        var companion = WordBefore(end);
        foreach (var mark in all[companion..end])
            x += mark.Letter.Advance;
        return companion > start && WordBefore(companion) > start && x <= width + Slack ? companion : end;

        int WordBefore(int place)
        {
            for (place--; place > start && !MayBreak(Marks[place - 1].Letter, Marks[place].Letter); place--)
                ;
            return place;
        }
    }

    private static bool MayBreak(Letter before, Letter after) =>
        !after.IsSpace && !after.Clings && (before.IsSpace || before.IsEastern || after.IsEastern);

    /// <summary>Spaces at which a line was broken take no room; those that end the text do, for what is put behind it.</summary>
    private void Place(Span<Mark> line)
    {
        float x = 0, inked = 0;
        var order = turns ? RightToLeft.Order(line, face) : null;
        for (var place = 0; place < line.Length; place++)
        {
            ref var mark = ref line[order?[place] ?? place];
            mark.X = x;
            mark.Line = lineWidths.Count;
            x += mark.Letter.Advance;
            if (!mark.Letter.IsSpace)
                inked = x;
        }
        var endsText = line.Length > 0 && line[^1].Index == marks[^1].Index;
        lineWidths.Add(endsText ? x : inked);
        Width = Math.Max(Width, lineWidths[^1]);
    }
}
