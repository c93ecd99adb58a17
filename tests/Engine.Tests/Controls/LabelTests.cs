/*
 * Checks how a Label turns its text into letters: markup, line breaks, writing direction, fitting
 * into a box, styles, links and copies. The tests build a label from XML, set its properties and
 * read Shown for the text without markup, or Laid.Marks for the letters with their line, place,
 * colour and picture. Sizes and marks are read straight after a change with no frame between, so a
 * label has to lay itself out on demand.
 */
namespace Sixways.Engine.Tests.Controls;

public class LabelTests : ControlTest
{
    /// <summary>
    /// The attributes go into the tag as they are, so their values need quotes and XML escapes,
    /// such as &amp;#10; for a line break.
    /// </summary>
    private Label NewLabel(string attributes = "") => Show($"<Label {attributes}/>").Get<Label>()!;

    /// <summary>
    /// A [-] too many vanishes, while brackets that form no known tag stay. Five picture symbols in
    /// a row each read as one star, but the bar in "a|b" is left alone.
    /// </summary>
    [Theory]
    [InlineData("[ff0000]a[00FF0080]b[-]c[-][-]d", "abcd")]
    [InlineData("[ff0000]unclosed", "unclosed")]
    [InlineData("[smile] [12345] [ff0000", "[smile] [12345] [ff0000")]
    [InlineData("[url=7]Bram[/url] waves", "Bram waves")]
    [InlineData("yredxx|redxx|hxx|xx|dbxx|a|b", "★★★★★a|b")]
    [InlineData("勇者😀\r\n", "勇者😀\n")]
    public void MarkupIsReadAndPlainTextIsLeftAlone(string text, string shown)
    {
        var label = NewLabel();
        label.Text = text;
        Assert.Equal(shown, label.Shown);
        // Plain must protect whatever looks like markup, so the typed text comes back whole,
        // except for carriage returns.
        label.Text = Label.Plain(text);
        Assert.Equal(text.Replace("\r", ""), label.Shown);
    }

    [Fact]
    public void ColoursNestAndTheLongestSymbolWins()
    {
        var label = NewLabel("text='[ff0000]a[00ff00]b[-]c[-]dyredxx|hxx|'");
        var marks = label.Laid.Marks.ToArray();
        // [-] returns to the colour before: a is red, b green, c red again, and d has no colour of
        // its own.
        Assert.Equal([Colour.Red, Colour.Green, Colour.Red, null], marks[..4].Select(mark => mark.Colour));
        // "yredxx|" also ends in the shorter symbols "redxx|" and "xx|", yet must give a single
        // picture.
        Assert.Equal(["star4", "star1"], marks[4..].Select(mark => mark.Letter.Picture));
    }

    [Fact]
    public void SizesAreRightInTheNextLine()
    {
        var label = NewLabel("style='Body'");
        label.Text = "word";
        var word = label.Size;
        label.Text = "word word word";
        // Three words and two blanks are wider than three words, but the blanks together are
        // narrower than a fourth.
        Assert.InRange(label.Width, 3 * word.X, 4 * word.X);
        // The colour tag must take no room, and Measure must agree with the size of the text that
        // is set.
        Assert.Equal(label.Size, label.Measure("[ff0000]word word word"));

        (label.Overflow, label.Width) = (Overflow.Tall, (int)word.X + 2);
        // The width has room for one word, so three lines of 18 × 1.4 make 75.6.
        Assert.Equal(3 * 18 * 1.4, label.Height, tolerance: 1);
        label.Width = 40;
        label.Text = "勇者之塔。";
        // Two letters of 18 fit into 40, but the full stop may not begin a line, so it takes the
        // letter before it along and the middle line keeps only one.
        Assert.Equal([0, 0, 1, 2, 2], label.Laid.Marks.ToArray().Select(mark => mark.Line));
    }

    [Theory]
    [InlineData("one two six ten", "one two|six ten")]
    [InlineData("one two six ten two", "one two six|ten two")]
    [InlineData("one two six ten\none two six", "one two|six ten|one two six")]
    [InlineData("onetwo six seven", "onetwo six|seven")]
    [InlineData("one two six onetwosixt", "one two six|onetwosixt")]
    public void TheLastWordDoesNotStandAlone(string text, string lines)
    {
        var label = NewLabel();
        // Gives a width that holds "one two six" but not "one two six ten". There "six" moves down
        // to join "ten", whereas "seven" stays alone, since taking "six" from its line would leave
        // "onetwo" by itself.
        label.Text = "one two six m";
        (label.Overflow, label.Width) = (Overflow.Tall, label.Width);
        label.Text = text;
        var seen = label.Laid.Marks.ToArray().GroupBy(mark => mark.Line)
            .Select(line => string.Concat(line.Select(mark => (char)mark.Letter.Code)).Trim());
        Assert.Equal(lines, string.Join("|", seen));
    }

    /// <summary>Brackets stand in their places, and are painted the other way round.</summary>
    [Theory]
    [InlineData("ab \u05d0\u05d1\u05d2! cd", "ab \u05d2\u05d1\u05d0! cd")]
    [InlineData("\u05d0\u05d1 12:30, x (\u05d2)", ")\u05d2( x ,12:30 \u05d1\u05d0")]
    [InlineData("Bram: \u0633\u0644\u0645 7", "Bram: 7 \u0645\u0644\u0633")]
    [InlineData("x \u05d0\u05d1 (\u05d2) y", "x )\u05d2( \u05d1\u05d0 y")]
    [InlineData("x \u05d0\u05d1 (\u05d2 y) z", "x \u05d1\u05d0 (\u05d2 y) z")]
    [InlineData("\u05d0 (x [7]) y \u05d1 :)", "): \u05d1 y )x [7]( \u05d0")]
    public void HebrewAndArabicRunToTheLeft(string typed, string seen)
    {
        var label = NewLabel();
        label.Text = typed;
        // Sorting by X reads the letters as the eye meets them from the left. A line that begins
        // with Hebrew runs leftwards as a whole, yet 12:30 keeps its own order; after a Latin
        // beginning only the Hebrew or Arabic stretch turns round.
        Assert.Equal(seen, string.Concat(label.Laid.Marks.ToArray().OrderBy(mark => mark.X).Select(mark => (char)mark.Letter.Code)));
        Assert.Equal(typed, label.Shown);
    }

    [Theory]
    [InlineData("", "Short", 20, false)]
    [InlineData("", "A longer caption", 13, false)]
    [InlineData("", "A caption that no size of letters can save", 11, true)]
    [InlineData("overflow='Clamp'", "Averyverylongname", 20, true)]
    public void ABoxHoldsItsText(string overflow, string text, int size, bool cut)
    {
        var label = NewLabel($"box='0,0,100,22' fontSize='20' {overflow} text='{text}'");
        Assert.Equal(new Vector2(100, 22), label.Size);
        // The letters shrink from 20 to about 13 to fit, and stop near 11, where the text is cut
        // instead. With Clamp they keep their size and are cut at once.
        Assert.Equal(size, label.ShownSize, tolerance: 1);
        Assert.Equal(cut, label.IsCut);
        // WidthOf counts in units of the letter size. The lower bound makes sure that cutting
        // leaves something to read.
        Assert.InRange(label.Laid.WidthOf(0) * label.ShownSize, 30, 100.1);
    }

    [Fact]
    public void ATemplatesOwnValuesBeatItsStyleButAStyleSetByCodeResets()
    {
        var label = NewLabel("fontSize='18' colour='Honey' box='0,0,200,40' style='Title'");
        // The style is the last attribute, yet size and colour keep the template's values; only
        // face and effect come from Title.
        Assert.Equal((18, Palette.Honey, Face.Story, Effect.Edge), (label.FontSize, label.Colour, label.Face, label.Effect));
        label.Gradient = (Colour.Red, Colour.Blue);
        label.Style = LabelStyle.Gold;
        Assert.Equal((18, "FFFEC8", Effect.Outline8, Overflow.Free), (label.FontSize, label.Colour.Hex, label.Effect, label.Overflow));
        Assert.Null(label.Gradient);
    }

    [Fact]
    public void ALinkIsFoundWhereItIsShown()
    {
        var label = NewLabel("pivot='TopLeft' at='100,50' text='first&#10;[url=bram]Bram[/url] and more'");
        // The top left corner is at (100, 50) and Y grows upwards, so 12 lies in the second line
        // and 38 in the first. At 190 the link has already ended.
        Assert.Equal("bram", label.LinkAt(new(110, 12, 0)));
        Assert.Equal("", label.LinkAt(new(110, 38, 0)));
        Assert.Equal("", label.LinkAt(new(190, 12, 0)));
    }

    [Fact]
    public void ACopyKeepsItsTextAndANewPivotLeavesItInPlace()
    {
        var label = NewLabel("text='Bram' at='10,20'");
        var corners = label.Corners;
        var copy = label.Object.Copy(Interface.Root).Get<Label>()!;
        copy.Pivot = Pivot.TopLeft;
        Assert.Equal(corners, copy.Corners);
        // The corners stay, so the position itself has to move to the new pivot, the top left
        // corner.
        Assert.Equal(corners[1], copy.Transform.Position);
        Assert.Equal(4, copy.Laid.Marks.Length);
    }
}
