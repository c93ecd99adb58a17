namespace Sixways.Game.Ui;

/// <summary>
/// An item, hero, lord or stray in the frame of its quality; pieces stand in a diamond, and without a picture it is an empty slot.
/// It takes no touches by itself.
/// </summary>
public class ItemPicture : Block
{
    private const float ItemShare = .76f, PieceShare = .54f, RimShare = .06f, ShadeShare = .36f, ShadeAlpha = .75f;

    public ItemPicture() => Size = new(88);

    [SpriteName]
    public string Picture { get; set => Set(ref field, value); } = "";

    public int Quality { get; set => Set(ref field, value); }

    /// <summary>What stands at the lower right: a count or a level.</summary>
    public string Count { get; set => Set(ref field, value); } = "";

    public bool Piece { get; set => Set(ref field, value); }

    public bool Grey { get; set => Set(ref field, value); }

    public bool Selected { get; set => Set(ref field, value); }

    public bool Red { get; set => Set(ref field, value); }

    /// <summary>Darkens a face at its foot, so that what stands there can be read on a white coat, too.</summary>
    public bool Shaded { get; set => Set(ref field, value); }

    public void Show(string picture, int quality, string count = "", bool piece = false)
    {
        using (Together())
            (Picture, Quality, Count, Piece) = (picture, quality, count, piece);
    }

    protected override void Compose()
    {
        var look = QualityLook.Of(Quality);
        if (Picture == "")
        {
            Cover("back", "ground_well");
        }
        else if (QualityLook.Face(Picture, Piece) is var face && SpriteIndex.Has(face))
        {
            Cover("back", face, Grey);
            if (Shaded)
                ComposeShade();
            Cover("front", look.RimSprite(Piece), Grey);
        }
        else
        {
            Cover("back", look.FrameSprite(Piece), Grey);
            DrawSquare("front", Picture, 0, 0, Width * (Piece ? PieceShare : ItemShare), Grey);
        }
        ComposeMarks();
        if (Selected)
            Cover("selected", "selected");
        var size = Math.Max(Lettering.LeastSize, Width * .18f);
        if (Count != "")
            Write("count", Count, Lettering.Count(size).FromRight, Right - size * .5f, Bottom + size * .85f, Width - size);
        if (Red)
            Part<RedDot>("red", Right - 4, Top - 4);
    }

    private void ComposeShade()
    {
        var (rim, high) = (Width * RimShare, Width * ShadeShare);
        Draw("shade", "shade", 0, Bottom + rim + high / 2, Width - 2 * rim, high).Alpha = ShadeAlpha;
    }

    /// <summary>What lies on the picture, below the selection, the count and the red dot.</summary>
    protected virtual void ComposeMarks() { }
}
