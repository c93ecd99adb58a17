/*
 * Checks the controls that hold a value: toggles, sliders, popup lists and text fields. Each test
 * shows a control from markup, works it with taps and keys, and compares its value with what its
 * change events told. The events go into one shared list, so a missing, repeated or misplaced
 * message shows up as a difference. Text fields need a tap before they get any typing, because
 * keys go to the field with the focus.
 */
namespace Sixways.Engine.Tests.Controls;

public class ValueTests : ControlTest
{
    private const string Tabs = """
        <Panel>
          <Toggle name='a' group='1' startsOn='true' touch='90,40'/>
          <Toggle name='b' group='1' at='100,0' touch='90,40' onLook='@lit'><Object id='lit'/></Toggle>
        </Panel>
        """;

    private readonly List<string> told = [];

    private Input Field(string settings = "", int y = 0) =>
        Show($"<Widget at='0,{y}' size='200,40' touch='true'><input {settings}/><Label size='180,40' text='Hint'/></Widget>").Get<Input>()!;

    /// <summary>Words with a capital are keys, "^" before them is Control and "+" Shift; others are typed.</summary>
    private void Type(string script)
    {
        // The words are fed one after another and a single frame follows, so the field has to
        // handle a whole queue of keys in order.
        foreach (var word in script.Split(' '))
        {
            var name = word.TrimStart('^', '+');
            Keys.Feed(char.IsUpper(name[0])
                ? new(null, Enum.Parse<Key>(name), word.Contains('^'), word.Contains('+'))
                : new(word.Replace('_', ' ')));
        }
        App.Step();
    }

    [Fact]
    public void TogglesOfAGroupTellInTurnAndLeaveOtherScreensAlone()
    {
        var below = Show(Tabs);
        // The second copy uses the same group number, which would switch toggles of the first
        // screen if groups reached across screens.
        var screen = Make(Tabs, Interface.Root);
        foreach (var toggle in screen.All<Toggle>())
            toggle.Changed += on => told.Add($"{toggle.Object.Name} {on}");
        App.Step();
        Tap(100, 0);
        Tap(100, 0);
        // The starting state is told in the first frame. In a change the toggle that goes off
        // speaks before the one that comes on, and the second tap on b tells nothing.
        Assert.Equal(["a True", "a False", "b True"], told);
        Assert.True(screen.All<Toggle>()[1].OnLook!.Active);
        Assert.Equal([true, false], below.All<Toggle>().Select(toggle => toggle.On));
    }

    [Fact]
    public void ASliderStepsUnderThePointerAndKeepsItsBarWhole()
    {
        var slider = Show("""
            <Slider touch='200,30' steps='5' bar='@bar' thumb='@thumb'><Sprite id='bar' size='200,10'/><Object id='thumb'/></Slider>
            """).Get<Slider>()!;
        slider.Changed += () => told.Add($"{slider.Value}");
        // On a width of 200 the point 55 is (55+100)/200 = 0.775. Five steps allow 0, 0.25, 0.5,
        // 0.75 and 1, so the value becomes 0.75 and the thumb stands at -100 + 150 = 50.
        Tap(55, 0);
        // The bar shows the value by its Fill and keeps its width of 200.
        Assert.Equal((.75f, 200, 50), (((Sprite)slider.Bar!).Fill, slider.Bar.Width, PlaceOf(slider.Thumb!).X));
        // 0.76 snaps to the value already held and tells nothing, while NaN becomes 0.
        slider.Value = .76f;
        slider.Value = float.NaN;
        Assert.Equal(["0.75", "0"], told);
    }

    [Fact]
    public void APopupListTakesTheSameChoiceAgainOnlyAfterAClear()
    {
        var popup = Show("<PopupList touch='200,40' entries='one,two'><Label/></PopupList>").Get<PopupList>()!;
        popup.Changed += () => told.Add(popup.Value);
        for (var round = 0; round < 3; round++)
        {
            Tap(0, 0);
            Tap(0, -95);
            // The second round picks "two" again and is not told. Only after the clearing and
            // refilling that follow does the third round count as a new choice.
            if (round != 1)
                continue;
            popup.Clear();
            popup.Entries.AddRange(["one", "two"]);
        }
        Assert.Equal(["two", "two"], told);
        Assert.Equal(("two", false), (popup.Object.Below<Label>()!.Text, popup.IsOpen));
    }

    /// <summary>
    /// The less obvious rows: an emoji is two chars but is deleted whole and counts once towards
    /// the limit; a pasted line break becomes one space in a single-line field; a password is not
    /// copied, so the paste brings the old clipboard text; and Up keeps the column, which puts c
    /// behind a.
    /// </summary>
    [Theory]
    [InlineData("", "ac Left b End d Home Delete", "bcd")]
    [InlineData("", "a😀 Backspace", "a")]
    [InlineData("", "one_two ^Backspace three", "one three")]
    [InlineData("", "ab +Left ^X Home ^V", "ba")]
    [InlineData("", "old ^A new", "new")]
    [InlineData("", "^V", "pasted 12")]
    [InlineData("limit='3'", "😀😀 ^V", "😀😀p")]
    [InlineData("digits='true'", "a7 ^V", "712")]
    [InlineData("password='true'", "secret ^A ^C ^V", "pasted 12")]
    [InlineData("multiLine='true'", "a +Enter b Up c", "ac\nb")]
    public void AFieldIsEdited(string settings, string script, string text)
    {
        var field = Field(settings);
        Clipboard.Text = "pasted\r\n12";
        Tap(0, 0);
        Type(script);
        Assert.Equal(text, field.Text);
    }

    [Fact]
    public void AFieldShowsItsHintHidesAPasswordAndHandsTheFocusOn()
    {
        var (name, password) = (Field(), Field("password='true'", y: -60));
        password.Submitted += () => told.Add(password.Text);
        Assert.Equal("Hint", name.Label!.Shown);
        Tap(0, 0);
        // The brackets would be colour markup in a label, but typed text has to appear as it is.
        // Tab moves the focus to the password field, and Enter submits that one.
        Type("[ff0000]x Tab abc Enter");
        Assert.Equal(("[ff0000]x", "•••"), (name.Label.Shown, password.Label!.Shown));
        Assert.Equal(["abc"], told);
        Tap(300, 300);
        Assert.False(name.Focused || password.Focused);
    }

    [Fact]
    public void AFieldThatCorrectsItselfComesToRestAndKeepsItsCaretInSight()
    {
        var field = Field();
        // The handler sets the text from within its own change event. It ends because upper case
        // stays the same when converted again.
        field.Changed += () => field.Text = field.Text.ToUpperInvariant();
        Tap(0, 0);
        Type(new string('w', 40));
        Assert.Equal(new string('W', 40), field.Text);
        // Forty letters are wider than the label's 180 units, so the text shifts until the caret
        // stands at the right edge, 180 / 2 = 90.
        Assert.Equal(90, Caret.PointOf(field.Label!, 40).X, tolerance: .1);
    }

    /// <summary>A suggested name makes room for the player's own, but one of his own he mends.</summary>
    [Fact]
    public void TheFirstClickOnASuggestionSelectsAllOfIt()
    {
        var field = Field();
        // Text set by code counts as the suggestion; the tap selects it, so typing replaces it.
        field.Text = "Cobyth";
        Tap(0, 0);
        Type("cleo");
        Assert.Equal("cleo", field.Text);
        Tap(300, 300);
        // Now the text is the player's own. The tap near the right end only places the caret, and
        // the typing is appended.
        Tap(80, 0);
        Type("patra");
        Assert.Equal("cleopatra", field.Text);
    }
}
