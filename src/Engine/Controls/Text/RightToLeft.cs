using System.Text;

namespace Sixways.Engine;

/// <summary>Hebrew and Arabic, as players type them in chat: they run from right to left, and Arabic letters are joined.</summary>
internal static class RightToLeft
{
    private const int FirstArabic = 0x0621, Lam = 0x0644, Stretch = 0x0640, FirstForm = 0xFE80, FirstLigature = 0xFEF5;
    private const int Alone = 0, Last = 1, First = 2, Middle = 3;

    /// <summary>
    /// How many forms each letter from <see cref="FirstArabic"/> on has. They follow each other from <see cref="FirstForm"/> on.
    /// </summary>
    private const string Forms = "122224242444442222444444440000004444444224";

    private const string Openings = "([{<\u00AB", Closings = ")]}>\u00BB";

    /// <summary>The alefs that melt into a lam before them.</summary>
    private static readonly int[] Alefs = [0x0622, 0x0623, 0x0625, 0x0627];

    /// <summary>The further letters of Persian and its neighbours: the form that stands alone, and the number of forms.</summary>
    private static readonly Dictionary<int, (int Form, int Count)> Further = new()
    {
        [0x067E] = (0xFB56, 4), [0x0686] = (0xFB7A, 4), [0x0698] = (0xFB8A, 2), [0x06A9] = (0xFB8E, 4),
        [0x06AF] = (0xFB92, 4), [0x06CC] = (0xFBFC, 4),
    };

    public static bool Turns(Letter letter) =>
        letter.Code is (>= 0x0590 and <= 0x08FF or >= 0xFB1D and <= 0xFDFF or >= 0xFE70 and <= 0xFEFC) && !IsDigit(letter);

    /// <summary>Joins the Arabic letters of a text. False when nothing in it is written from right to left.</summary>
    public static bool Join(List<Mark> marks, Face face)
    {
        if (!marks.Exists(mark => Turns(mark.Letter)))
            return false;
        var joined = marks.FindAll(mark => !IsVowel(mark.Letter.Code)).ConvertAll(mark => (mark.Letter.Code, mark.Index));
        for (var (place, at) = (0, 0); place < marks.Count; place++)
        {
            if (at >= joined.Count || joined[at].Index != marks[place].Index)
                continue;
            var (before, code, after) = (joined.ElementAtOrDefault(at - 1).Code, joined[at].Code, joined.ElementAtOrDefault(at + 1).Code);
            at++;
            var (form, count) = FormsOf(code);
            if (count == 0)
                continue;
            var (isLed, leads) = (count > 1 && Leads(before), count > Middle && (FormsOf(after).Count > 1 || after == Stretch));
            form += (isLed, leads) switch { (true, true) => Middle, (true, false) => Last, (false, true) => First, _ => Alone };
            if (code == Lam && Array.IndexOf(Alefs, after) is >= 0 and var alef)
                form = FirstLigature + 2 * alef + (isLed ? 1 : 0);
            else if (before == Lam && Alefs.Contains(code))
                form = 0;
            Show(marks, place, face, form);
        }
        return true;
    }

    /// <summary>The places of a line's letters as they stand from left to right. Brackets open towards what they hold.</summary>
    public static int[] Order(Span<Mark> line, Face face)
    {
        var length = line.Length;
        while (length > 0 && (line[length - 1].Letter.IsSpace || line[length - 1].Letter.IsBreak))
            length--;
        var levels = Levels(line[..length]);
        for (var place = 0; place < length; place++)
        {
            if (levels[place] % 2 == 1 && Mirrored(line[place].Letter.Code) is { } other)
                line[place].Letter = Typefaces.Of(face, new(other)) with { Code = line[place].Letter.Code };
        }

        int[] order = [.. Enumerable.Range(0, line.Length)];
        for (var level = levels.DefaultIfEmpty().Max(); level > 0; level--)
        {
            for (int start = 0, end; start < length; start = end + 1)
            {
                for (end = start; end < length && levels[end] >= level; end++) { }
                Array.Reverse(order, start, end - start);
            }
        }
        return order;
    }

    /// <summary>
    /// Odd levels run to the left. Characters other than letters and digits go with their neighbours, or else with the line.
    /// </summary>
    private static int[] Levels(ReadOnlySpan<Mark> line)
    {
        var levels = new int[line.Length];
        var directions = Directions(line);
        var whole = Array.Find(directions, direction => direction != null) == true ? 1 : 0;
        PairBrackets(line, directions, isLeftwards: whole == 1);
        var (before, open) = (whole, 0);
        for (var place = 0; place < line.Length; place++)
        {
            var letter = line[place].Letter;
            if (directions[place] == null && !IsDigit(letter))
                continue;
            var turns = directions[place] ?? before == 1;
            // "12:30" stays together.
            var isNumber = IsDigit(letter) && open == place - 1 && open > 0 && IsDigit(line[open - 1].Letter);
            levels[place] = directions[place] == true ? 1 : turns || whole == 1 ? 2 : 0;
            levels.AsSpan(open..place).Fill(isNumber ? levels[place] : turns == (before == 1) ? turns ? 1 : 2 * whole : whole);
            (before, open) = (turns ? 1 : 0, place + 1);
        }
        levels.AsSpan(open).Fill(whole);
        return levels;
    }

    /// <summary>True for letters that run to the left, false for other letters, and null for all other characters.</summary>
    private static bool?[] Directions(ReadOnlySpan<Mark> line)
    {
        var directions = new bool?[line.Length];
        for (var place = 0; place < line.Length; place++)
            directions[place] = Turns(line[place].Letter) ? true : IsLetter(line[place].Letter) ? false : null;
        return directions;
    }

    /// <summary>Both brackets of a pair run with the line if they hold a letter that does, or else with the letter before them.</summary>
    private static void PairBrackets(ReadOnlySpan<Mark> line, bool?[] directions, bool isLeftwards)
    {
        var before = isLeftwards;
        for (var place = 0; place < line.Length; place++)
        {
            if (directions[place] == null && ClosingOf(line, place) is { } closing)
                directions[place] = directions[closing] = Array.IndexOf(directions, isLeftwards, place, closing - place) >= 0
                    ? isLeftwards
                    : before;
            before = directions[place] ?? before;
        }
    }

    /// <summary>Where the bracket that opens at a place is closed. Null for any other sign, and for half a pair.</summary>
    private static int? ClosingOf(ReadOnlySpan<Mark> line, int opening)
    {
        var kind = Openings.IndexOf((char)line[opening].Letter.Code);
        for (var (place, depth) = (opening, 0); kind >= 0 && place < line.Length; place++)
        {
            var code = line[place].Letter.Code;
            depth += code == Openings[kind] ? 1 : code == Closings[kind] ? -1 : 0;
            if (depth == 0)
                return place;
        }
        return null;
    }

    private static void Show(List<Mark> marks, int place, Face face, int form)
    {
        var letter = Typefaces.Of(face, new(form));
        // A face may know the letter and not its forms.
        if (form == 0 || letter.Glyph != 0)
            marks[place] = marks[place] with { Letter = letter with { Code = marks[place].Letter.Code } };
    }

    private static (int Form, int Count) FormsOf(int code)
    {
        if (code is < FirstArabic || code >= FirstArabic + Forms.Length)
            return Further.GetValueOrDefault(code);
        return (FirstForm + Forms[..(code - FirstArabic)].Sum(count => count - '0'), Forms[code - FirstArabic] - '0');
    }

    private static bool Leads(int code) => code == Stretch || FormsOf(code).Count > Middle;

    private static bool IsVowel(int code) => code is >= 0x064B and <= 0x065F or 0x0670;

    private static bool IsLetter(Letter letter) => Rune.IsValid(letter.Code) && Rune.IsLetter(new(letter.Code));

    private static bool IsDigit(Letter letter) => Rune.IsValid(letter.Code) && Rune.IsDigit(new(letter.Code));

    private static char? Mirrored(int code) =>
        Openings.IndexOf((char)code) is >= 0 and var opening ? Closings[opening]
            : Closings.IndexOf((char)code) is >= 0 and var closing ? Openings[closing]
            : null;
}
