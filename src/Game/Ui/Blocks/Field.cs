namespace Sixways.Game.Ui;

/// <summary>
/// A well that is typed into. Its caption is the hint that stands in it while it is empty. Above one of several lines stands how many
/// letters it has.
/// </summary>
public sealed class Field : CaptionedBlock
{
    private const int SideRoom = 16, EdgeRoom = 8, CountSize = 15, CountLift = 15;

    private string sending = "";

    public event Action? Changed { add => Input.Changed += value; remove => Input.Changed -= value; }

    public event Action? Submitted { add => Input.Submitted += value; remove => Input.Submitted -= value; }

    public Input Input => Object.GetOrAdd<Input>();

    /// <summary>What was typed.</summary>
    public string Value { get => Input.Text; set => (Input.Text, sending) = (value, ""); }

    public int Limit
    {
        get => Input.Limit;
        set
        {
            Input.Limit = value;
            Refresh();
        }
    }

    /// <summary>The limit of names and chat lines, in which a wide letter counts twice.</summary>
    public int MostWidth
    {
        get => Input.Limit;
        set => (Input.WidthOf, Input.Limit) = (static letter => TypedText.Width(letter.ToString()), value);
    }

    public bool Password { get => Input.Password; set => Input.Password = value; }

    public bool MultiLine { get => Input.MultiLine; set => Input.MultiLine = value; }

    /// <summary>What was typed, for a command whose success is <see cref="Sent"/>.</summary>
    public string Send() => sending = Value;

    /// <summary>The line has arrived and leaves the field. What was typed since then stays.</summary>
    public void Sent(JsonValue reply)
    {
        if (Value.StartsWith(sending, StringComparison.Ordinal))
            Value = Value[sending.Length..];
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Input.Changed += Refresh;
        Input.FocusChanged += _ => Refresh();
    }

    protected override void Compose()
    {
        Cover("ground", Input.Focused ? "ground_typed" : "ground_well");
        TakeTouches();
        var label = Part<Label>("text", Left + SideRoom, MultiLine ? Top - EdgeRoom : 0, fresh =>
        {
            (fresh.Style, fresh.Colour, fresh.Overflow) = (LabelStyle.Body, Palette.Ivory, Overflow.Clamp);
            fresh.Pivot = MultiLine ? Pivot.TopLeft : Pivot.Left;
        });
        label.Size = new(Width - 2 * SideRoom, Height - (MultiLine ? 2 * EdgeRoom : 0));
        if (MultiLine && Limit > 0)
            Write("count", $"{Value.EnumerateRunes().Count()}/{Limit}", Lettering.Body(CountSize).FromRight, Right, Top + CountLift);
        Input.Label = label;
        Input.Placeholder = Text;
    }
}
