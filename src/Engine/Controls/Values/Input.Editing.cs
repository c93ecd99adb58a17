/*
 * Turns pointer presses and key strokes into caret moves and text edits. Presses set the focus and
 * the caret; drags move the caret and leave its anchor behind, which makes the selection. Type
 * hands the strokes of a frame to the focused field, where Take picks one action for each. Typing,
 * pasting, cutting and erasing all end in Insert, which replaces the selection, while plain moves
 * end in MoveCaret.
 */
using System.Text;

namespace Sixways.Engine;

// What pointer and keyboard do in a field.
public sealed partial class Input
{
    private const float DoubleClickSeconds = .35f;

    [NotCopied] private (double Time, int Place)? lastPress;

    /// <summary>The text is a suggestion that was not typed yet, so a click selects all of it.</summary>
    private bool isOffered;

    private string Selected => string.Concat(letters[caret.Start..caret.End]);

    private int PlaceAtPointer =>
        Label == null ? 0 : Caret.PlaceAt(Label, Label.Transform.ToLocal(new(Interface.PointerPoint, 0)).AsVector2());

    internal override void Pressed(PointerPress press, bool down)
    {
        if (!down)
            return;
        // Read before Focused is set, since gaining focus puts the caret at the end and shows the
        // text anew. The same goes for replaces, which needs the old focus.
        var place = PlaceAtPointer;
        var twice = lastPress is var (time, before) && before == place && Clock.SinceStart - time < DoubleClickSeconds;
        lastPress = (Clock.SinceStart, place);
        var replaces = isOffered && !Focused && !MultiLine;
        Focused = true;
        // A second press at the same place selects a word: in "one two" a press at 5 goes back to
        // 4, then selects up to 7.
        MoveCaret(twice ? WordEdge(place, -1) : place, select: false);
        if (replaces)
            TakeShortcut(Key.A);
        else if (twice)
            MoveCaret(WordEdge(caret.Place, 1), select: true);
    }

    internal override void DragBegan(PointerPress press)
    {
        press.Taken = true;
        // When the press has selected everything, the drag starts a new selection at the pressed
        // place instead of shrinking the whole one.
        if (caret.End - caret.Start == letters.Count && lastPress is var (_, place))
            caret.Anchor = place;
    }

    internal override void Dragged(Vector2 by) => MoveCaret(PlaceAtPointer, select: true);

    internal override void Clicked(bool byCode, string? data) => Focused = true;

    [StageWork(Stage.Input, order: 1)]
    private static void Type()
    {
        // The focus is read again for each stroke because Tab or Escape may change it halfway;
        // what follows goes to the new field.
        foreach (var stroke in Keys.Strokes)
            (Keys.Focus as Input)?.Take(stroke);
        (Keys.Focus as Input)?.Blink();
    }

    private void Take(Stroke stroke)
    {
        isOffered = false;
        // The order decides: text wins over keys, and Shift with Enter must be tested before the
        // Enter that submits.
        if (stroke.Text != null)
            Insert(stroke.Text);
        else if (PlaceAfter(stroke) is { } place)
            MoveCaret(place, stroke.Shift);
        else if (stroke.Key is Key.Backspace or Key.Delete)
            Erase(stroke.Key == Key.Delete ? 1 : -1, stroke.Control);
        else if (stroke.Key is Key.Enter or Key.KeypadEnter && MultiLine && stroke.Shift)
            Insert("\n");
        else if (stroke.Key is Key.Enter or Key.KeypadEnter && !stroke.Repeated)
            Submitted.Call();
        else if (stroke.Key == Key.Tab)
            FocusNext(stroke.Shift ? -1 : 1);
        else if (stroke.Key == Key.Escape)
            StopTyping();
        else if (stroke.Control)
            TakeShortcut(stroke.Key);
    }

    /// <summary>An empty field has nothing to give up, so the key goes on to its screen.</summary>
    private void StopTyping()
    {
        Focused = false;
        if (letters.Count == 0)
            Keys.EndTyping();
    }

    private int? PlaceAfter(Stroke stroke)
    {
        // With 2 to 5 selected, Left goes to 2 and Right to 5 instead of one letter on.
        var leavesSelection = caret.Start != caret.End && !stroke.Shift;
        return stroke.Key switch
        {
            Key.Left => leavesSelection ? caret.Start : Neighbour(-1, stroke.Control),
            Key.Right => leavesSelection ? caret.End : Neighbour(1, stroke.Control),
            Key.Up or Key.Down when MultiLine && Label is { } label => Caret.PlaceAt(label,
                Caret.PointOf(label, caret.Place) + Vector2.UnitY * label.ShownSize * label.LineHeight * (stroke.Key == Key.Up ? 1 : -1)),
            Key.Home => 0,
            Key.End => letters.Count,
            _ => null,
        };
    }

    private void TakeShortcut(Key key)
    {
        switch (key)
        {
            case Key.A:
                caret.Anchor = 0;
                MoveCaret(letters.Count, select: true);
                break;
            case Key.V:
                Insert(Clipboard.Text);
                break;
            case Key.C or Key.X when !Password && caret.Start != caret.End:
                Clipboard.Text = Selected;
                if (key == Key.X)
                    Insert("");
                break;
        }
    }

    private void Erase(int way, bool word)
    {
        // With nothing selected, the stretch to the neighbour becomes the selection. At the text's
        // edge it stays empty and nothing is erased.
        if (caret.Start == caret.End)
            caret.Anchor = Neighbour(way, word);
        Insert("");
    }

    private int Neighbour(int way, bool word) => word ? WordEdge(caret.Place, way) : Math.Clamp(caret.Place + way, 0, letters.Count);

    /// <summary>Passes spaces, then a word. A password is one word, so that its spaces stay secret.</summary>
    private int WordEdge(int place, int way)
    {
        // The label may show a hint longer than the typed text, so a pointer's place can lie
        // beyond the letters.
        place = Math.Min(place, letters.Count);
        foreach (var spaces in (ReadOnlySpan<bool>)[true, false])
        {
            while ((way < 0 ? place - 1 : place) is var next && next >= 0 && next < letters.Count
                && (Password || Rune.IsWhiteSpace(letters[next]) == spaces))
                place += way;
        }
        return place;
    }

    private void MoveCaret(int place, bool select)
    {
        caret.Place = Math.Min(place, letters.Count);
        if (!select)
            caret.Anchor = caret.Place;
        ShowText();
    }

    /// <summary>Goes round the fields that a click could reach, in the order of the tree.</summary>
    private void FocusNext(int way)
    {
        var fields = (Interface.Root ?? Object).All<Input>().Where(field => field == this || field.CanBeReached()).ToList();
        if (fields.Count < 2)
            return;
        // Adding the count keeps the index from going negative: from field 0 of 3, one step back
        // gives 2.
        var next = fields[(fields.IndexOf(this) + way + fields.Count) % fields.Count];
        next.Focused = true;
        next.TakeShortcut(Key.A);
    }

    /// <summary>
    /// A field counts only if the interface finds it at its box's centre, so one covered there is
    /// passed over.
    /// </summary>
    private bool CanBeReached() =>
        Enabled && Object.Get<HitBox>() is { } box && Interface.At(Interface.ToScreen(Transform.ToWorld(box.Centre).AsVector2())) == Object;
}
