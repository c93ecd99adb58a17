/*
 * Draws the marks on an item icon out of one record, marks. The setters each pass a copy with one
 * value changed to Set, while Compose and ComposeMarks only read the record and add a part for
 * each mark that is on. Clear empties the record and Init fills it anew from MarksOf, so a setter
 * has to be called after Init, or its mark is lost.
 */
namespace Sixways.Game.Items;

// What lies on and around the picture.
public sealed partial class KnapsackItemCtr
{
    private const float StarShare = .17f, MarkShare = .3f, NameRoom = 1.45f, MostNameHeight = 42, GlowShare = 1.9f, MaskAlpha = .55f;

    private Marks marks;

    /// <summary>The item's name below the icon, in the colour of its quality.</summary>
    public void SetNameLab() => Set(ref marks, marks with { Named = true });

    public void SetRecommendState(bool shown) => Set(ref marks, marks with { BadgeKey = shown ? "item_recommended" : null });

    public void SetMaskStatus(bool shown) => Set(ref marks, marks with { Masked = shown });

    /// <summary>The light behind a rare prize.</summary>
    public void SetQualityEffect(bool shown) => Set(ref marks, marks with { Glows = shown });

    /// <summary>The mark of something that is missing and can be found.</summary>
    public void SetMaybeEff(bool shown) => Set(ref marks, marks with { CanBeFound = shown });

    /// <summary>
    /// Init with an owned piece, or SetEquip, brings the stars back through ShowGrowth.
    /// </summary>
    public void HideStar() => Set(ref marks, marks with { Stars = 0 });

    protected override void Compose()
    {
        // HideCollider turns this off, so that a later drawing does not take the touches back.
        if (takesTouches)
        {
            TakeTouches();
            Object.GetOrAdd<HoverTip>().Text = _ItemConfig is null ? "" : GameUtil.GetItemHint(itemType);
        }
        if (marks.Glows)
            Part<Burst>("glow", 0, 0, Width * GlowShare, Width * GlowShare).Quality = Quality;
        base.Compose();
    }

    protected override void ComposeMarks()
    {
        // With a width of 100 the side is 30, and the camp mark sits 18 right of Left and 18 below
        // Top.
        var side = Width * MarkShare;
        if (marks.Masked)
            Cover("mask", QualityLook.Of(Quality).FrameSprite(Piece)).Colour = Colour.Black with { A = MaskAlpha };
        if (marks.Stars > 0)
            Part<HeroStars>("stars", 0, Top - Width * StarShare * .8f, Width, Width * StarShare).Level = marks.Stars;
        if (marks.Camp != 0)
            DrawSquare("camp", GameUtil.GetCampSpriteName(marks.Camp), Left + side * .6f, Top - side * .6f, side);
        if (marks.CanBeFound)
            DrawSquare("find", "sign_find", Left + side * .6f, Bottom + side * .6f, side);
        if (marks.BadgeKey != null)
            Part<Badge>("badge", 0, Top - 2).Text = LanguageTool.GetText(marks.BadgeKey);
        if (marks.Named)
            WriteName();
    }

    /// <summary>A long name takes a second line, so that those of neighbours stay apart.</summary>
    private void WriteName()
    {
        var label = Part<Label>("name", 0, Bottom - 4, fresh =>
        {
            (fresh.Style, fresh.Pivot) = (Lettering.Strong(15).Style, Pivot.Top);
            (fresh.LineHeight, fresh.Overflow) = (1.15f, Overflow.Shrink);
        });
        // At size 15 a line takes 15 × 1.15 = 17.25, so 42 has room for two lines and not for
        // three.
        label.Size = new(Width * NameRoom, MostNameHeight);
        label.FontSize = 15;
        label.Colour = QualityLook.Of(Quality).Text.Readable();
        label.Text = GameUtil.GetItemNameById(itemType);
    }

    /// <summary>
    /// A null row falls through to the default, without marks, which is why row! holds in the arms
    /// above it. An icon frame gets its badge only when it has an expiry time.
    /// </summary>
    private static Marks MarksOf(ItemEntity? row) => (BagType?)row?.Type switch
    {
        BagType.Package or BagType.Box => new() { Camp = row!.SpecialParam },
        BagType.IconFrame when PlayerManager.Instance.GetIconFrameEntity(row!.Id)?.ExpireTime > 0 => new() { BadgeKey = "limit_lab" },
        _ => default,
    };

    private readonly record struct Marks(int Stars, int Camp, string? BadgeKey, bool Named, bool Masked, bool Glows, bool CanBeFound);
}
