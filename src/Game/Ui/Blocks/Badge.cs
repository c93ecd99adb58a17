namespace Sixways.Game.Ui;

/// <summary>A short word on a picture's edge: new, a level, a price cut. It is as wide as its word, and unseen without one.</summary>
public sealed class Badge : CaptionedBlock
{
    private const int BadgeHeight = 24, SideRoom = 10;

    private static readonly string[] Grounds = ["badge_azure", "badge_jade", "badge_amber", "badge_ruby", "badge_ash"];

    public Hue Hue { get; set => Set(ref field, value); } = Hue.Ruby;

    /// <summary>How wide the word has made it.</summary>
    public int UsedWidth { get; private set; }

    protected override void Compose()
    {
        UsedWidth = 0;
        if (Text == "")
            return;
        var ground = Cover("ground", Grounds[(int)Hue]);
        UsedWidth = Write("caption", Text, Lettering.Count(14), 0, 0).Width + 2 * SideRoom;
        ground.Size = new(UsedWidth, BadgeHeight);
    }
}
