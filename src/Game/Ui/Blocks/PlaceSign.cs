namespace Sixways.Game.Ui;

/// <summary>The name of a place on a scenery, as wide as its name, with a countdown or the level that opens it below.</summary>
public sealed class PlaceSign : Pressable
{
    private const int SignHeight = 38, SideRoom = 22, PadlockSide = 22;

    public PlaceSign() => Sound = "main_btn";

    public string Countdown { get; set => Set(ref field, value); } = "";

    /// <summary>What opens a locked place, such as "Lv. 30"; empty for an open one.</summary>
    public string Lock { get; set => Set(ref field, value); } = "";

    /// <summary>A padlock before the name: the place is shut, also where no level would open it.</summary>
    public bool Shut { get; set => Set(ref field, value); }

    protected override void ComposeBody()
    {
        var indent = Shut ? PadlockSide - 2 : 0;
        var ground = Cover("ground", "ground_tip");
        var name = Write("caption", Text, Lettering.Heading(20).In(Lock == "" && !Shut ? Palette.Ivory : Palette.Mist), indent / 2f, 0);
        ground.Size = Size = new(name.Width + 2 * SideRoom + indent, SignHeight);
        if (Shut)
            DrawSquare("padlock", "sign_lock", Left + PadlockSide + 2, 0, PadlockSide);
        TakeTouches();
        if (Countdown != "")
            Write("countdown", Countdown, Lettering.Count(16).In(Palette.Honey), 0, Bottom - 13);
        if (Lock == "")
            return;
        var badge = Part<Badge>("lock", 0, Bottom - 12);
        (badge.Hue, badge.Text) = (Hue.Ash, Lock);
    }
}
