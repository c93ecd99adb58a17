namespace Sixways.Game.Ui;

/// <summary>A framed picture that opens what it shows. Its name stands on the shade at its foot, a line of small print below.</summary>
public sealed class PictureCard : Pressable
{
    private const float Rim = 3, LockSide = 44, MostShade = 150, SideRoom = 10;

    /// <summary>A picture's name; the card shows as much of it as has its own shape.</summary>
    [PictureName]
    public string Picture { get; set => Set(ref field, value); } = "";

    /// <summary>What of the picture stands in the middle, from 0,0 at its lower left to 1,1.</summary>
    public Vector2 Focus { get; set => Set(ref field, value); } = new(.5f);

    /// <summary>1 shows the picture's whole height or width.</summary>
    public float Zoom { get; set => Set(ref field, value); } = 1;

    /// <summary>The small print: how often, how far, until when.</summary>
    public string Note { get; set => Set(ref field, value); } = "";

    /// <summary>What opens a locked card, such as "Lv. 30".</summary>
    public string Lock { get; set => Set(ref field, value); } = "";

    public bool Chosen { get; set => Set(ref field, value); }

    protected override void ComposeBody()
    {
        var picture = Part<Picture>("picture", 0, 0, Width - 2 * Rim, Height - 2 * Rim);
        if (picture.Load(Picture))
            (picture.Cut, picture.Focus, picture.Zoom, picture.Grey) = (true, Focus, Zoom, Lock != "");
        var shade = Math.Min(Height * .44f, MostShade);
        if (Text != "")
            Draw("shade", "shade", 0, Bottom + Rim + shade / 2, Width - 2 * Rim, shade);
        Cover("frame", Chosen ? "frame_chosen" : "frame");
        if (Lock != "")
        {
            DrawSquare("lock", "sign_lock", 0, Height * .08f, LockSide);
            var level = Part<Badge>("level", 0, Height * .08f - LockSide * .75f);
            (level.Hue, level.Text) = (Hue.Ash, Lock);
        }
        if (Note != "")
            Write("note", Note, Lettering.Count(15).In(Palette.Honey), 0, Bottom + 20, Width - 2 * SideRoom);
        if (Text != "")
            Write("caption", Text, Lettering.Heading(Math.Clamp(Width * .11f, 18, 26)), 0,
                Bottom + (Note == "" ? 32 : 44), Width - 2 * SideRoom);
    }
}
