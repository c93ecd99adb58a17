using System.Globalization;
using System.Text.RegularExpressions;

namespace Sixways.Game.Ui;

/// <summary>
/// Text with faces in it: "[12]" shows the sprite of that name behind <see cref="Emoticons"/>. Lines are as wide as its box and run
/// down from its top; a colour goes on across faces and lines.
/// </summary>
public sealed partial class UIMixLabel : CaptionedBlock
{
    private const int LineHeight = 30, ImgPadding = 5, LinePadding = 5, FaceSide = 28;
    private const string EndOfColour = "[-]";

    private int pieces, line;
    private float used;
    private string openColour = "";

    /// <summary>What the names of the faces' sprites begin with.</summary>
    public string Emoticons { get; set => Set(ref field, value); } = "phiz_";

    /// <summary>Without it only the first line is shown.</summary>
    public bool IsAllowMultiLine { get; set => Set(ref field, value); } = true;

    /// <summary>The text is a player's: faces show, all other brackets stand for themselves.</summary>
    public bool IsTyped { get; set => Set(ref field, value); }

    public Colour Ink { get; set => Set(ref field, value); } = Palette.Ivory;

    private int Lines => pieces == 0 ? 0 : line + 1;

    public int GetTotalHeight() => Lines * (LineHeight + LinePadding) - LinePadding;

    public int GetFirstLineHeight() => Lines == 0 ? 0 : LineHeight;

    public int GetMaxWidth() => Lines > 1 ? Width : (int)MathF.Ceiling(used);

    protected override void Compose()
    {
        (pieces, line, used, openColour) = (0, 0, 0, "");
        var words = "";
        foreach (var token in Tokens().Split(Text.Replace("$", "").ReplaceLineEndings(" ")))
        {
            if (token is ['[', .. var name, ']'] && SpriteIndex.Has(Emoticons + name))
            {
                LayWords(words);
                LayFace(Emoticons + name);
                words = "";
            }
            else
            {
                words += token;
            }
        }
        LayWords(words);
    }

    [GeneratedRegex(@"(\[[^\[\]]*\])")]
    private static partial Regex Tokens();

    [GeneratedRegex(@"\[(?:[0-9a-fA-F]{8}|[0-9a-fA-F]{6}|-)\]")]
    private static partial Regex ColourCodes();

    private float Middle => Top - LineHeight / 2f - line * (LineHeight + LinePadding);

    private bool IsFull => line > 0 && !IsAllowMultiLine;

    private void LayFace(string sprite)
    {
        var gap = used > 0 ? ImgPadding : 0;
        if (used > 0 && used + gap + FaceSide > Width)
            (line, used, gap) = (line + 1, 0, 0);
        if (IsFull)
            return;
        DrawSquare($"face{pieces++}", sprite, Left + used + gap + FaceSide / 2f, Middle, FaceSide);
        used += gap + FaceSide + ImgPadding;
    }

    private void LayWords(string words)
    {
        while (words != "" && !IsFull)
        {
            var label = Write($"words{pieces++}", "", Lettering.Body(18).In(Ink).FromLeft, Left + used, Middle);
            var head = words[..LongestStart(label, words)];
            label.Text = IsTyped ? Label.Plain(head) : openColour + head;
            if (!IsTyped && ColourCodes().Matches(head) is [.., var last])
                openColour = last.Value == EndOfColour ? "" : last.Value;
            words = words[head.Length..];
            (line, used) = words == "" ? (line, used + label.Width) : (line + 1, 0);
        }
    }

    /// <summary>How much of the text fits the rest of the line: at least one letter on a fresh one, and whole words where it can.</summary>
    private int LongestStart(Label label, string words)
    {
        var cuts = Cuts(words);
        var (fits, tooWide) = (used == 0 ? 0 : -1, cuts.Count);
        while (tooWide - fits > 1)
        {
            var middle = (fits + tooWide) / 2;
            var start = words[..cuts[middle]];
            (fits, tooWide) = label.Measure(IsTyped ? Label.Plain(start) : start).X <= Width - used ? (middle, tooWide) : (fits, middle);
        }
        var length = fits < 0 ? 0 : cuts[fits];
        return length < words.Length && words.LastIndexOf(' ', length) is >= 0 and var blank ? blank + 1 : length;
    }

    /// <summary>The places behind which the text may be cut: never inside a letter or a colour code.</summary>
    private List<int> Cuts(string words)
    {
        List<int> cuts = [];
        for (var place = 0; place < words.Length; cuts.Add(place))
        {
            var isCode = !IsTyped && words[place] == '['
                && ColourCodes().Match(words, place) is { Success: true } code && code.Index == place;
            place = isCode ? words.IndexOf(']', place) + 1 : place + StringInfo.GetNextTextElementLength(words, place);
        }
        return cuts;
    }
}
