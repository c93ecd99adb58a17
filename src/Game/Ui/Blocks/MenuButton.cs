namespace Sixways.Game.Ui;

/// <summary>A picture with its name below, as the main screen opens its functions. Its box is the picture's.</summary>
public sealed class MenuButton : Pressable
{
    private const float PressedShare = .92f, CaptionRoom = 100;

    public MenuButton() => (Sound, Size) = ("main_btn", new(50));

    [SpriteName]
    public string Picture { get; set => Set(ref field, value); } = "";

    public bool Locked { get; set => Set(ref field, value); }

    /// <summary>The level that opens it, such as "Lv.30", in the padlock's place.</summary>
    public string Lock { get; set => Set(ref field, value); } = "";

    protected override Vector2 RedCorner => new(Height * .44f, Height * .4f);

    protected override void ComposeBody()
    {
        DrawSquare("picture", Picture, 0, 0, Held ? Height * PressedShare : Height, Locked);
        ReachDownTo(Bottom - 22);
        if (Lock != "")
            DrawLevel();
        else if (Locked)
            DrawSquare("lock", "sign_lock", Height * .34f, -Height * .3f, Height * .44f);
        var lettering = Lettering.Count(15).In(Locked ? Palette.Silver.Body : Palette.Ivory);
        Write("caption", Text, lettering, 0, Bottom - 12, Math.Max(Width, CaptionRoom));
    }

    private void DrawLevel()
    {
        var badge = Part<Badge>("level", 0, -Height * .28f);
        (badge.Hue, badge.Text) = (Hue.Ash, Lock);
    }
}
