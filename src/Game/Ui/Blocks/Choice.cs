namespace Sixways.Game.Ui;

/// <summary>Something that a click switches on and off. Its caption stands right of its mark, inside its box.</summary>
public abstract class Choice : Pressable
{
    /// <summary>Raised by clicks only.</summary>
    public event Action<bool>? Changed;

    public bool On { get; set => Set(ref field, value); }

    /// <summary>Composes the mark at the left end and says how wide it is.</summary>
    protected abstract float ComposeMark();

    protected sealed override void ComposeBody()
    {
        var start = Left + ComposeMark() + 10;
        if (Text != "")
            Write("caption", Text, Lettering.Body(17).In(Palette.Ivory).FromLeft, start, 0, Math.Max(0, Right - start));
    }

    protected override void OnClicked()
    {
        base.OnClicked();
        On = !On;
        Changed.Call(On);
    }
}

/// <summary>On or off, at once.</summary>
public sealed class Switch : Choice
{
    private const float TrackWidth = 62, TrackHeight = 26, KnobSide = 30;

    protected override float ComposeMark()
    {
        var track = Part<Progress>("track", Left + TrackWidth / 2, 0, TrackWidth, TrackHeight);
        (track.Hue, track.Value) = (Hue.Amber, On ? 1 : 0);
        DrawSquare("knob", On ? "knob_on" : "knob_off", Left + (On ? TrackWidth - TrackHeight / 2 : TrackHeight / 2), 0, KnobSide);
        return TrackWidth;
    }
}

/// <summary>Agreement before going on, or one of several things picked.</summary>
public sealed class CheckBox : Choice
{
    private const float Side = 30;

    protected override float ComposeMark()
    {
        DrawSquare("ground", "ground_tip", Left + Side / 2, 0, Side);
        if (On)
            DrawSquare("check", "sign_check", Left + Side / 2, 0, Side + 4);
        return Side;
    }
}
