namespace Sixways.Game.Ui;

/// <summary>Chooses a number between a least and a most. It can be typed, and a step button that is held steps ever faster.</summary>
public sealed class Stepper : Block
{
    private const float FirstRepeat = .4f, RepeatEvery = .08f;
    private const int RepeatsPerDoubling = 12, MostDoublings = 10, MostDigits = 9;

    /// <summary>All that asks for the number, if that is more than the stepper. Where only one is possible, nobody is asked.</summary>
    public SceneObject? choice;

    private Input? typed;
    private int chosen = 1;
    private int heldWay;
    private int repeats;
    private bool isAsking = true;

    /// <summary>The player has chosen another number.</summary>
    public event Action<int>? Changed;

    public int Least
    {
        get;
        set
        {
            Set(ref field, value);
            ShowChoice();
        }
    } = 1;

    public int Most
    {
        get;
        set
        {
            Set(ref field, value);
            ShowChoice();
        }
    } = 1;

    /// <summary>Always within the limits; the least one holds when they cross.</summary>
    public int Value { get => Within(chosen); set => Set(ref chosen, value); }

    /// <summary>Whether the number reads "3/12" or "3".</summary>
    public bool ShowsMost { get; set => Set(ref field, value); } = true;

    /// <summary>Chooses the most, as the player's own steps would.</summary>
    public void StepToMost() => Step(Most - Value);

    protected override void Compose()
    {
        Draw("ground", "ground_well", 0, 0, Width - 4, Height - 4);
        ComposeStep("less", "icon_minus", -1, Value <= Least);
        ComposeStep("more", "icon_plus", 1, Value >= Most);
        var room = Math.Max(0, Width - 2 * Height - 8);
        if (!ComposeTyping(room).Focused)
            Write("number", ShowsMost ? $"{Value:N0}/{Most:N0}" : $"{Value:N0}", Lettering.Strong(20), 0, 0, room);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Cancel(StepAgain);
    }

    /// <summary>It only undoes what it has done itself: a screen may have hidden it for a reason of its own.</summary>
    private void ShowChoice()
    {
        if (isAsking != ((Least, Most) != (1, 1)))
            (choice ?? Object).Active = isAsking = !isAsking;
    }

    private Input ComposeTyping(float room)
    {
        var zone = Part<Widget>("typed", 0, 0, room, Height).Object;
        zone.GetOrAdd<HitBox>().Size = new(room, Height, 0);
        if (typed == null)
        {
            typed = zone.GetOrAdd<Input>();
            (typed.Digits, typed.Limit) = (true, MostDigits);
            typed.Changed += OnTyped;
            typed.FocusChanged += OnFocus;
        }
        if (!typed.Focused)
            return typed;
        typed.Label = Part<Label>("digits", 0, 0, fresh => fresh.Style = LabelStyle.Strong);
        (typed.Label.FontSize, typed.Label.Overflow, typed.Label.Size) = (20, Overflow.Clamp, new(room, Height));
        return typed;
    }

    /// <summary>The field starts empty, with the present number as its hint: what is typed replaces it.</summary>
    private void OnFocus(bool focused)
    {
        Refresh();
        typed!.Text = "";
        if (focused)
            typed.Placeholder = $"{Value}";
    }

    private void OnTyped()
    {
        if (!typed!.Focused || !int.TryParse(typed.Text, out var number))
            return;
        Step(number - Value);
        // A nought would stand there while one is bought.
        if (number > Value || (number == 0 && Value > 0))
            typed.Text = $"{Value}";
    }

    private void ComposeStep(string name, string icon, int way, bool atEnd)
    {
        var button = Part<IconButton>(name, way * (Right - Height / 2f), 0, Height, Height);
        (button.Icon, button.Grey, button.Ends) = (icon, atEnd, Ends);
        button.SetClick(() => OnStepClicked(way));
        ClickListener.Of(button.Object).SetPress((_, down) => OnStepPressed(way, down));
    }

    private void OnStepPressed(int way, bool down)
    {
        Cancel(StepAgain);
        if (!down || IsOver)
            return;
        (heldWay, repeats) = (way, 0);
        Repeat(FirstRepeat, RepeatEvery, StepAgain);
    }

    /// <summary>The release that ends a long hold is no further step.</summary>
    private void OnStepClicked(int way)
    {
        if (repeats == 0)
            Step(way);
        repeats = 0;
    }

    private void StepAgain() => Step(heldWay << Math.Min(repeats++ / RepeatsPerDoubling, MostDoublings));

    private void Step(int by)
    {
        var next = Within((long)Value + by);
        if (next == Value)
            return;
        Value = next;
        Changed.Call(next);
    }

    private int Within(long number) => (int)Math.Max(Least, Math.Min(Most, number));
}
