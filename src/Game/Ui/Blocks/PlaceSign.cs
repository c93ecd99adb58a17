namespace Sixways.Game.Ui;

/// <summary>The name of a place on a scenery, as wide as its name. While it is shut it stands back, with the level that opens it.</summary>
public sealed class PlaceSign : Pressable
{
    private const int SignHeight = 38, SideRoom = 22, ShutHeight = 28, ShutSideRoom = 14;

    public PlaceSign() => Sound = "main_btn";

    public string Countdown { get; set => Set(ref field, value); } = "";

    /// <summary>What opens a shut place, such as "Lv. 30"; empty for an open one.</summary>
    public string Lock { get; set => Set(ref field, value); } = "";

    protected override void ComposeBody()
    {
        var isShut = Lock != "";
        var ground = Cover("ground", "ground_tip");
        var name = isShut ? Write("shut", $"{Text}  {Lock}", Lettering.Strong(15).In(Palette.Mist), 0, 0)
            : Write("caption", Text, Lettering.Heading(20), 0, 0);
        ground.Size = Size = isShut ? new(name.Width + 2 * ShutSideRoom, ShutHeight) : new(name.Width + 2 * SideRoom, SignHeight);
        TakeTouches();
        if (Countdown != "")
            Write("countdown", Countdown, Lettering.Count(16).In(Palette.Honey), 0, Bottom - 13);
    }
}
