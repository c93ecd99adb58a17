/*
 * Gathers the tiles of the skin page from the lists of other classes, from the quality looks and
 * from two recipe files, icons and words. Tiles builds the whole list at once, while most of the
 * drawing waits in the painters that the tiles carry. Cast is the exception: it shapes its letters
 * right away, because their width decides that of the tile. StandsApart then tells by name which
 * tiles leave the common page.
 */
using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>
/// The sprites of the controls, all on one page: grounds, bodies, quality frames, signs and metal letters. The first screen has a small
/// page of its own, which loads at once.
/// </summary>
internal sealed class SkinSprites() : SpriteStep("skins", $"{Code}/Skins", $"{Recipes}/skins")
{
    private static readonly int[] IconSides = [20, 32, 56];
    private static readonly int[] LetterSizes = [32, 56];

    /// <summary>
    /// Looked up on the first use by Cast and then shared. The family is sought among the fonts
    /// installed on the machine that builds.
    /// </summary>
    private static readonly Lazy<SKTypeface> StoryFace = new(() =>
        SKTypeface.FromFamilyName("Vollkorn", SKFontStyleWeight.ExtraBold, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright));

    /// <summary>
    /// The glow is on both pages: Tiles adds a copy of it under this prefix, and StandsApart goes
    /// by the prefix.
    /// </summary>
    private const string Beginning = "splash_";

    protected override bool StandsApart(Tile tile) => tile.Name.StartsWith(Beginning);

    protected override int PageHeight => 4096;

    protected override IEnumerable<Tile> Tiles(string root)
    {
        var materials = new Materials(root);
        // Icons have the columns name, glyph and, if wanted, material; words have name, material,
        // size and text.
        IEnumerable<RecipeLine> Lines(string file) => RecipeLine.ByName(RecipeLine.Read(root, $"skins/{file}.txt", columns: 4)).Values;
        return
        [
            .. Grounds.Tiles,
            .. Grounds.Tiles.Where(tile => tile.Name == "glow").Select(glow => glow with { Name = Beginning + glow.Name }),
            .. Bodies.Tiles,
            .. Ornaments.Tiles,
            .. QualityLook.All.SelectMany(OfQuality),
            .. Tile.Squares("selected", Frames.Sides, .16f, Selected),
            .. Lines("icons").SelectMany(line =>
                Tile.Squares(line.Name, IconSides, .12f, (canvas, box) => Icon(canvas, box, line, materials))),
            .. Lines("words").Select(line => line.Follow(() => Cast(line.Name, line[3], RecipeLine.Number(line[2]), materials[line[1]]))),
        ];
    }

    private static IEnumerable<Tile> OfQuality(QualityLook look)
    {
        Shades metal = look.Frame;
        IEnumerable<Tile> Shaped(bool piece) =>
        [
            .. Tile.Squares(look.RimSprite(piece), Frames.Sides, Frames.Margin, (canvas, cell) => Frames.Rim(canvas, cell, look, piece)),
            .. Tile.Squares(look.FrameSprite(piece), Frames.Sides, Frames.Margin, (canvas, cell) =>
            {
                // The opening is taken 1 larger than the cell's own, so that the ground reaches
                // under the rim, which is painted after it, and no gap shows between them.
                using var opening = Frames.Opening(cell.Grow(1), piece);
                Frames.Ground(canvas, cell, opening, metal.Body.Mix(metal.Shade, .55f));
                Frames.Rim(canvas, cell, look, piece);
            }),
        ];
        // Both sizes go by the same name. The fixed width, 64 for size 32 and 112 for size 56,
        // makes the tiles of all qualities equally wide, however long their letters are.
        var letters = look.Letters == "" ? [] : LetterSizes.Select(size => Cast(look.LettersSprite, look.Letters, size, metal, 2 * size));
        return [.. Shaped(piece: false), .. Shaped(piece: true), .. letters, .. Daises.Of(look)];
    }

    private static void Selected(SKCanvas canvas, SKRect cell)
    {
        using var ring = Brush.Box(cell.Grow(3), cell.Width * .17f);
        canvas.Stroke(ring, width: 10, Inks.Honey.Fade(.35f));
        // Lies over the fainter line of 10, which still shows 3 wide on both sides as a glow.
        canvas.Stroke(ring, width: 4, Inks.Ivory, Inks.Honey);
    }

    private static void Icon(SKCanvas canvas, SKRect square, RecipeLine line, Materials materials) => line.Follow(() =>
    {
        using var glyph = Brush.Glyph(line[1], square);
        // Two words are a name and a glyph without a material: such an icon is plain ivory, and
        // its outline stays 3 wide at any size.
        if (line.Words.Length == 2)
        {
            canvas.Stroke(glyph, width: 3, Inks.Line.Fade(.6f));
            canvas.Fill(glyph, Inks.Ivory);
            return;
        }
        // Widths are given for a square of 64 and scale with it: in a square of 32 the unit is .5
        // and the outline 2.5 wide.
        var (unit, metal) = (square.Width / 64, materials[line[2]]);
        canvas.Soft(glyph, 3 * unit, Inks.Line.Fade(.7f), 4 * unit);
        canvas.Stroke(glyph, 5 * unit, metal.Shade.Mix(Inks.Line, .6f));
        canvas.Relief(glyph, metal, 2 * unit);
    });

    /// <summary>Metal letters in the middle of a tile, which is as high as they are and as wide as given or as they are.</summary>
    private static Tile Cast(string name, string text, float size, Shades metal, int? width = null)
    {
        using var font = new SKFont(StoryFace.Value, size);
        var advance = font.MeasureText(text);
        // The letters are centred on x = 0, with the baseline .35 of the size below y = 0, so that
        // moving the canvas to the middle of the box centres them there.
        var letters = font.GetTextPath(text, new SKPoint(-advance / 2, size * .35f));
        return new(name, width ?? (int)advance, (int)size, (int)(size * .3f), (canvas, box) =>
        {
            canvas.Translate(box.MidX, box.MidY);
            canvas.Soft(letters, size * .06f, Inks.Line.Fade(.8f), size * .06f);
            canvas.Stroke(letters, size * .15f, Inks.Line);
            canvas.Relief(letters, metal, soft: size * .035f, shine: .9f);
            // The path outlives Cast and belongs to this painter, which may therefore run just
            // once.
            letters.Dispose();
        });
    }
}
