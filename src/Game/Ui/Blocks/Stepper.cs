namespace Sixways.Game.Ui;

/// <summary>Chooses a number between a least and a most. A step button that is held keeps stepping, ever faster.</summary>
public sealed class Stepper : Block
{
    private const float FirstRepeat = .4f, RepeatEvery = .08f;
    private const int RepeatsPerDoubling = 12, MostDoublings = 10;

    private int chosen = 1;
    private int heldWay;
    private int repeats;

    /// <summary>The player has chosen another number.</summary>
    public event Action<int>? Changed;

    public int Least { get; set => Set(ref field, value); } = 1;

    public int Most { get; set => Set(ref field, value); } = 1;

    /// <summary>Always within the limits; the least one holds when they cross.</summary>
    public int Value { get => Within(chosen); set => Set(ref chosen, value); }

    /// <summary>Whether the number reads "3/12" or "3".</summary>
    public bool ShowsMost { get; set => Set(ref field, value); } = true;

    protected override void Compose()
    {
        Draw("ground", "ground_well", 0, 0, Width - 4, Height - 4);
        ComposeStep("less", "icon_minus", -1, Value <= Least);
        ComposeStep("more", "icon_plus", 1, Value >= Most);
        Write("number", ShowsMost ? $"{Value:N0}/{Most:N0}" : $"{Value:N0}", Lettering.Strong(20), 0, 0, Width - 2 * Height - 8);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Cancel(StepAgain);
    }

    private void ComposeStep(string name, string icon, int way, bool atEnd)
    {
        var button = Part<IconButton>(name, way * (Right - Height / 2f), 0, Height, Height);
        (button.Icon, button.Grey) = (icon, atEnd);
        button.SetClick(() => OnStepClicked(way));
        ClickListener.Of(button.Object).SetPress((_, down) => OnStepPressed(way, down));
    }

    private void OnStepPressed(int way, bool down)
    {
        Cancel(StepAgain);
        if (!down)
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
