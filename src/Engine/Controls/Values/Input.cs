using System.Text;

namespace Sixways.Engine;

/// <summary>A field to type in. It shows its text in a label with a box: its own, the first below it, or the one named.</summary>
public sealed partial class Input : Touchable
{
    private const float BlinkSeconds = .5f;
    private const float HintAlpha = .6f;
    private const char Hidden = '•';

    private readonly Caret caret = new();
    private List<Rune> letters = [];
    private string text = "";
    private Colour? ink;
    [NotCopied] private double blinkStart;

    public event Action? Changed;

    /// <summary>Raised by Enter; a field of several lines takes Shift and Enter as a new line.</summary>
    public event Action? Submitted;

    public event Action<bool>? FocusChanged;

    /// <summary>Characters that are not accepted or exceed the limit are left out. Setting an equal text raises no event.</summary>
    public string Text
    {
        get => text;
        set
        {
            if (value == text)
                return;
            isOffered = !Focused;
            Replace(0, letters.Count, value ?? "");
        }
    }

    /// <summary>The hint in an empty field. Without one, it is the text that the template gives the label.</summary>
    public string Placeholder { get; set => Reshow(ref field, value); } = "";

    /// <summary>The most letters it holds, or the most that they take together; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>What a letter takes of the limit.</summary>
    public Func<Rune, int> WidthOf { get; set; } = static _ => 1;

    public Func<char, bool>? Accept { get; set; }

    /// <summary>Accepts only the figures 0 to 9.</summary>
    public bool Digits { get; set; }

    public bool Password { get; set => Reshow(ref field, value); }
    public bool MultiLine { get; set => Reshow(ref field, value); }
    public Label? Label { get; set; }

    public bool Focused
    {
        get => Keys.Focus == this;
        set
        {
            if (value == Focused || (value && !ActiveAndEnabled))
                return;
            if (value)
                (Keys.Focus as Input)?.Focused = false;
            Keys.Focus = value ? this : null;
            caret.Place = caret.Anchor = letters.Count;
            ShowText();
            FocusChanged.Call(value);
        }
    }

    /// <summary>Puts text at the caret, in place of what is selected.</summary>
    public void Insert(string typed) => Replace(caret.Start, caret.End, typed);

    protected internal override void OnCopied(Component original) => caret.Place = caret.Anchor = letters.Count;

    protected override void OnActivated() => ShowText();

    protected override void OnDeactivated() => Focused = false;

    private void Replace(int start, int end, string typed)
    {
        letters.RemoveRange(start, end - start);
        var room = Limit > 0 ? Limit - letters.Sum(WidthOf) : int.MaxValue;
        var taken = typed.ReplaceLineEndings(MultiLine ? "\n" : " ").EnumerateRunes().Where(Accepts)
            .TakeWhile(letter => (room -= WidthOf(letter)) >= 0).ToList();
        letters.InsertRange(start, taken);
        caret.Place = caret.Anchor = start + taken.Count;
        var before = text;
        text = string.Concat(letters);
        ShowText();
        if (text != before)
            Changed.Call();
    }

    private bool Accepts(Rune letter) =>
        Markup.IsShown(letter) && (letter.Value == '\n' || !Rune.IsControl(letter))
        && (!Digits || letter.Value is >= '0' and <= '9') && (Accept == null || letter.ToString().All(Accept));

    private void Reshow<T>(ref T held, T value)
    {
        held = value;
        ShowText();
    }

    private void ShowText()
    {
        if (Object.IsBeingBuilt || (Label ??= Object.Below<Label>(hidden: true)) is not { } label)
            return;
        if (ink == null)
        {
            ink = label.Colour;
            Placeholder = Placeholder == "" ? label.Text : Placeholder;
        }
        if (caret.MultiLine != MultiLine)
            label.Caret = null;
        caret.MultiLine = MultiLine;
        caret.Lit = Focused;
        blinkStart = Clock.SinceStart;
        label.ReadsMarkup = false;
        label.Caret = caret;
        label.Text = text == "" ? Placeholder : Password ? new string(Hidden, letters.Count) : text;
        label.Colour = text == "" ? ink.Value.WithAlpha(HintAlpha) * Palette.Mist : ink.Value;
        caret.Reveal(label, Focused ? caret.Place : 0);
    }

    private void Blink()
    {
        var lit = (Clock.SinceStart - blinkStart) % (2 * BlinkSeconds) < BlinkSeconds;
        if (lit != caret.Lit)
            Label?.Repaint();
        caret.Lit = lit;
    }
}
