/*
 * Paints an outline in the way that one word names. Shade is the entry: it does plain fills,
 * strokes and lights itself and hands stones, boards, planks, tiles, leaves and puffs to private
 * painters. Those for walls and roofs first colour the whole surface, then gather pieces and
 * joints in a Pieces and lay them over it together. Leaves and Puffs scatter dabs or balls instead
 * and keep those whose centre is inside the outline. These painters seed their dice with a side of
 * the outline's box, so the order and number of draws are part of the look.
 */
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Fills outlines with what things are made of: stone, boards, tiles, leaves. One word names the way of painting.</summary>
internal static class Surfaces
{
    /// <summary>Is followed by the width of the stroke.</summary>
    private const string Line = "line";

    /// <summary>
    /// A crescent 8 wide, like the tiles, with its lowest point 5 below its ends; tiles of another
    /// width need another edge.
    /// </summary>
    private const string TileEdge = "M0 0Q.4 5 4 5Q7.6 5 8 0Q7 3.800 4 3.900Q1 3.800 0 0Z";

    private static readonly SKColor WindowFrame = SKColor.Parse("4A2A26");

    /// <summary>How dark it is around decides how far lamps shine.</summary>
    public static void Shade(this SKCanvas canvas, SKPath path, string how, Shades shades, float dark)
    {
        // Skia's Bounds also spans the control points of curves, so the box can be larger than the
        // visible shape.
        var box = path.Bounds;
        switch (how)
        {
            case "flat":
                canvas.Fill(path, shades.Body);
                break;
            case "lit":
                canvas.Fill(path, SKColors.White.Fade(.16f));
                break;
            case "dim":
                canvas.Fill(path, shades.Shade.Fade(.42f));
                break;
            case "down":
                canvas.Fill(path, shades.Light, shades.Body, shades.Shade);
                break;
            case "across":
                canvas.Across(path, shades);
                break;
            case "relief":
                canvas.Relief(path, shades, soft: Math.Min(box.Width, box.Height) * .09f, shine: .2f);
                break;
            case "mist":
                canvas.Soft(path, blur: 3, shades.Body.Fade(.8f));
                break;
            case "shine":
                canvas.Light(box.MidX, box.MidY, box.Width * .8f, box.Height * .8f, shades.Body.Fade(.4f + .4f * dark));
                break;
            // The frame comes first: the fill then covers the inner half of its stroke and leaves
            // 1.2 around the pane. The light comes last and reaches past the outline: a pane 10
            // wide gets a radius of 11, at a strength from .15 for dark 0 to .75 for dark 1.
            case "glow":
                canvas.Stroke(path, width: 2.4f, WindowFrame);
                canvas.Fill(path, shades.Light, shades.Body);
                canvas.Light(box.MidX, box.MidY, box.Width * .7f + 4, box.Height * .9f + 4, shades.Body.Fade(.15f + .6f * dark));
                break;
            case "masonry":
                Rows(canvas, path, shades, high: 7, wide: 13, shift: .5f);
                break;
            case "blocks":
                Rows(canvas, path, shades, high: 16, wide: 30, shift: .5f);
                break;
            case "boards":
                Rows(canvas, path, shades, high: 6, wide: 60, shift: .27f);
                break;
            case "planks":
                Planks(canvas, path, shades);
                break;
            case "tiles":
                Tiles(canvas, path, shades);
                break;
            case "leaves":
                Leaves(canvas, path, shades);
                break;
            case "puffs":
                Puffs(canvas, path, shades);
                break;
            // Tried after the fixed words; "line2.5" strokes 2.5 wide. Sun.Trace knows strokes by
            // the same start and turns other ways into "flat", so the word of a new filled way
            // must not begin with "line".
            case var _ when how.StartsWith(Line):
                canvas.Stroke(path, RecipeLine.Number(how[Line.Length..]), shades.Body);
                break;
            default:
                throw new FormatException($"'{how}' is no way to paint a surface");
        }
    }

    /// <summary>Fills everything that was gathered, at once.</summary>
    public static void Fill(this SKCanvas canvas, SKPathBuilder gathered, SKColor colour)
    {
        using var path = gathered.Detach();
        // Detach has taken the gathered path out of the builder, so a builder can be painted only
        // once and must not be added to afterwards.
        gathered.Dispose();
        canvas.Fill(path, colour);
    }

    /// <summary>Surfaces of one size look alike in every build.</summary>
    private static Random ChanceFor(float size) => new((int)(size * 7));

    /// <summary>Rows of stones or boards, each row shifted against the one above.</summary>
    private static void Rows(SKCanvas canvas, SKPath wall, Shades shades, float high, float wide, float shift)
    {
        const float Gap = 1, Joint = .8f;
        canvas.Across(wall, shades);
        var box = wall.Bounds;
        // The seed is the width times 7, cut to a whole number: 10 and 10.1 both give 70 and the
        // same sequence. An added or dropped draw below changes the pieces after it.
        var chance = ChanceFor(box.Width);
        var pieces = new Pieces();
        for (var (y, row) = (box.Top, 0); y < box.Bottom; y += high, row++)
        {
            // Only the fraction of row * shift counts, so a row starts at the left edge or less
            // than one width before it, and no strip stays bare. Boards, 60 wide with a shift of
            // .27, start 0, 16.2, 32.4, 48.6 and then 4.8 further left.
            for (var x = box.Left - wide * (row * shift % 1); x < box.Right;)
            {
                var length = wide * chance.Vary(least: .7f, range: .6f);
                // Half a gap stays free at each side, so neighbours are 1 apart and a joint of .8
                // fits between them.
                pieces.Add(SKRect.Create(x + Gap / 2, y + Gap / 2, length - Gap, high - Gap), round: 1, kind: chance.Next(5));
                pieces.Joints.AddRect(SKRect.Create(x + length - Joint / 2, y, Joint, high));
                x += length;
            }
            pieces.Joints.AddRect(SKRect.Create(box.Left, y + high - Joint / 2, box.Width, Joint));
        }
        pieces.Lay(canvas, wall, shades, light: .11f, dark: .24f, joint: .42f);
    }

    /// <summary>
    /// Upright boards from the top of the box to its foot. The seed is the height here, so walls of
    /// one height but different widths begin with the same planks at the left.
    /// </summary>
    private static void Planks(SKCanvas canvas, SKPath wall, Shades shades)
    {
        const float Joint = 1;
        canvas.Fill(wall, shades.Light, shades.Body, shades.Body, shades.Shade);
        var box = wall.Bounds;
        var chance = ChanceFor(box.Height);
        var pieces = new Pieces();
        for (var x = box.Left; x < box.Right;)
        {
            var wide = chance.Vary(least: 5, range: 4);
            pieces.Add(SKRect.Create(x, box.Top, wide, box.Height), round: 0, kind: chance.Next(4));
            x += wide;
            pieces.Joints.AddRect(SKRect.Create(x - Joint / 2, box.Top, Joint, box.Height));
        }
        pieces.Lay(canvas, wall, shades, light: .07f, dark: .2f, joint: .6f);
    }

    private static void Tiles(SKCanvas canvas, SKPath roof, Shades shades)
    {
        const int Wide = 8, High = 7;
        canvas.Across(roof, shades);
        var box = roof.Bounds;
        var chance = ChanceFor(box.Width);
        var pieces = new Pieces();
        using var edge = Brush.Svg(TileEdge);
        for (var (y, row) = (box.Top, 0); y < box.Bottom; y += High, row++)
        {
            // In whole numbers, odd rows start 1 * 8 / 2 = 4 further left, which is half a tile.
            for (var x = box.Left - row % 2 * Wide / 2; x < box.Right; x += Wide)
            {
                // A tile is 9.6 high but rows are 7 apart, so it overlaps the row above by 2.6.
                // Its edge, set at y + 2, is lowest at y + 7, where the next row begins.
                var tile = new SKRect(left: x + .4f, top: y - 3, right: x + 7.6f, bottom: y + 6.6f);
                pieces.Add(tile, round: 3.4f, kind: chance.Next(5));
                pieces.Joints.AddPath(edge, x, y + 2);
            }
        }
        pieces.Lay(canvas, roof, shades, light: .15f, dark: .28f, joint: .5f);
    }

    /// <summary>A crown of many dabs that reach over the outline: dark ones first, light ones last where the light falls.</summary>
    private static void Leaves(SKCanvas canvas, SKPath crown, Shades shades)
    {
        const int Tones = 6;
        const float DabShare = .034f, LeastDabPixels = 1.5f, RoomForADab = 2.2f, DabWidening = 1.25f;

        // The tone, counted from the darkest, at which the leaves have the colour of the body.
        const float BodyTone = 2.6f;

        var box = crown.Bounds;
        var chance = ChanceFor(box.Width);
        // Dabs grow with the crown, so the number of tries stays the same: 100 by 100 gives a dab
        // of 3.4 and 394 tries. At a small scale the floor of 1.5 pixels takes over: at .2 the dab
        // is 7.5 and 81 tries are made.
        var dab = MathF.Max(MathF.Sqrt(box.Width * box.Height) * DabShare, LeastDabPixels / canvas.TotalMatrix.ScaleX);
        var byTone = Enumerable.Range(0, Tones).Select(_ => new SKPathBuilder()).ToArray();
        for (var i = 0; i < box.Width * box.Height / (dab * dab * RoomForADab); i++)
        {
            var (right, down) = (chance.Vary(least: -1, range: 2), chance.Vary(least: -1, range: 2));
            var (x, y) = (box.MidX + right * box.Width / 2, box.MidY + down * box.Height / 2);
            if (!crown.Contains(x, y))
                continue;
            // Light comes from the upper left. The centre has .52, which is tone 3, before chance
            // shifts it by up to .17. Towards the corners the value can pass 1 or fall below 0, so
            // the tone is clamped.
            var lit = .52f - .3f * right - .42f * down + .34f * (chance.NextSingle() - .5f);
            var size = dab * chance.Vary(least: .7f, range: .6f);
            var oval = new SKRect(x - size * DabWidening, y - size, x + size * DabWidening, y + size);
            byTone[Math.Clamp((int)(lit * Tones), 0, Tones - 1)].AddOval(oval);
        }
        // Shows through wherever no dab falls, so the crown has no holes.
        canvas.Fill(crown, shades.Body.Mix(shades.Shade, .55f), shades.Shade);
        foreach (var (tone, dabs) in byTone.Index())
        {
            // Tone 0 is pure Shade, tone 2 has .77 of Body, tone 3 has .13 of Light and tone 5 has
            // .8 of it.
            var colour = tone < BodyTone
                ? shades.Shade.Mix(shades.Body, tone / BodyTone)
                : shades.Body.Mix(shades.Light, (tone - BodyTone) / (Tones / 2));
            canvas.Fill(dabs, colour);
        }
    }

    /// <summary>A body of soft balls, as clouds and smoke are; those at the upper left are the lightest.</summary>
    private static void Puffs(SKCanvas canvas, SKPath body, Shades shades)
    {
        const int Count = 90;
        var box = body.Bounds;
        var chance = ChanceFor(box.Width);
        var balls = Enumerable.Range(0, Count).Select(_ => (X: chance.NextSingle(), Y: chance.NextSingle(), Size: chance.NextSingle()));
        // Sorting reads the lazy sequence to its end, so the dice are thrown ball by ball before
        // the first is painted. Lower balls come first and upper ones lie over them. Reading balls
        // a second time would throw new ones.
        foreach (var (x, y, size) in balls.OrderByDescending(ball => ball.Y))
        {
            var at = new SKPoint(box.Left + x * box.Width, box.Top + y * box.Height);
            if (!body.Contains(at.X, at.Y))
                continue;
            var reach = Math.Min(box.Width, box.Height) * (.22f + .2f * size);
            var lit = Math.Clamp(1.15f - y * .9f - x * .25f + .2f * size, 0, 1);
            // Both mixes give Body at .5, so the colours meet without a jump; .75 is halfway to
            // Light.
            var colour = lit > .5f ? shades.Body.Mix(shades.Light, lit * 2 - 1) : shades.Shade.Mix(shades.Body, lit * 2);
            canvas.Light(at.X, at.Y, rx: reach * 1.3f, ry: reach, colour.Thin(.8f), SKBlendMode.SrcOver);
        }
    }

    /// <summary>Stones, boards or tiles: some lighter, some darker than the wall they lie on, with joints between them.</summary>
    private sealed class Pieces
    {
        private readonly SKPathBuilder lighter = new(), darker = new();

        public SKPathBuilder Joints { get; } = new();

        /// <summary>Kind 0 is lighter, kind 1 darker, and all others are like the wall.</summary>
        public void Add(SKRect piece, float round, int kind)
        {
            if (kind is 0 or 1)
                (kind == 0 ? lighter : darker).AddRoundRect(piece, round, round);
        }

        /// <summary>
        /// Joints come last, to stay visible over the pieces. Rows can start before the box and run
        /// past it, hence the wall's outline as the limit. Fill disposes of the builders, so Lay
        /// can be called only once.
        /// </summary>
        public void Lay(SKCanvas canvas, SKPath within, Shades shades, float light, float dark, float joint) => canvas.Within(within, () =>
        {
            canvas.Fill(lighter, SKColors.White.Fade(light));
            canvas.Fill(darker, shades.Shade.Fade(dark));
            canvas.Fill(Joints, shades.Shade.Fade(joint));
        });
    }
}
