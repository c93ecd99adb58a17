using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Fills outlines with what things are made of: stone, boards, tiles, leaves. One word names the way of painting.</summary>
internal static class Surfaces
{
    private static readonly SKColor WindowFrame = SKColor.Parse("4A2A26");

    /// <summary>How dark it is around decides how far lamps shine.</summary>
    public static void Shade(this SKCanvas canvas, SKPath path, string how, Shades shades, float dark)
    {
        var r = path.Bounds;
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
                canvas.Relief(path, shades, Math.Min(r.Width, r.Height) * .09f, .2f);
                break;
            case "mist":
                canvas.Soft(path, 3, shades.Body.Fade(.8f));
                break;
            case "shine":
                canvas.Light(r.MidX, r.MidY, r.Width * .8f, r.Height * .8f, shades.Body.Fade(.4f + .4f * dark));
                break;
            case "glow":
                canvas.Stroke(path, 2.4f, WindowFrame);
                canvas.Fill(path, shades.Light, shades.Body);
                canvas.Light(r.MidX, r.MidY, r.Width * .7f + 4, r.Height * .9f + 4, shades.Body.Fade(.15f + .6f * dark));
                break;
            case "masonry":
                Rows(canvas, path, shades, 7, 13, .5f);
                break;
            case "blocks":
                Rows(canvas, path, shades, 16, 30, .5f);
                break;
            case "boards":
                Rows(canvas, path, shades, 6, 60, .27f);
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
            case var _ when how.StartsWith("line"):
                canvas.Stroke(path, RecipeLine.Number(how[4..]), shades.Body);
                break;
            default:
                throw new FormatException($"'{how}' is no way to paint a surface");
        }
    }

    /// <summary>Rows of stones or boards, each row shifted against the one above.</summary>
    private static void Rows(SKCanvas canvas, SKPath wall, Shades shades, float high, float wide, float shift)
    {
        canvas.Across(wall, shades);
        var (r, chance, pieces) = (wall.Bounds, new Random((int)(wall.Bounds.Width * 7)), new Pieces());
        for (var (y, row) = (r.Top, 0); y < r.Bottom; y += high, row++)
        {
            for (var x = r.Left - wide * (row * shift % 1); x < r.Right;)
            {
                var length = wide * (.7f + .6f * chance.NextSingle());
                pieces.Add(SKRect.Create(x + .5f, y + .5f, length - 1, high - 1), 1, chance.Next(5));
                pieces.Joints.AddRect(SKRect.Create(x + length - .4f, y, .8f, high));
                x += length;
            }
            pieces.Joints.AddRect(SKRect.Create(r.Left, y + high - .4f, r.Width, .8f));
        }
        pieces.Lay(canvas, wall, shades, .11f, .24f, .42f);
    }

    private static void Planks(SKCanvas canvas, SKPath wall, Shades shades)
    {
        canvas.Fill(wall, shades.Light, shades.Body, shades.Body, shades.Shade);
        var (r, chance, pieces) = (wall.Bounds, new Random((int)(wall.Bounds.Height * 7)), new Pieces());
        for (var x = r.Left; x < r.Right;)
        {
            var wide = 5 + 4 * chance.NextSingle();
            pieces.Add(SKRect.Create(x, r.Top, wide, r.Height), 0, chance.Next(4));
            x += wide;
            pieces.Joints.AddRect(SKRect.Create(x - .5f, r.Top, 1, r.Height));
        }
        pieces.Lay(canvas, wall, shades, .07f, .2f, .6f);
    }

    private static void Tiles(SKCanvas canvas, SKPath roof, Shades shades)
    {
        canvas.Across(roof, shades);
        var (r, chance, pieces) = (roof.Bounds, new Random((int)(roof.Bounds.Width * 7)), new Pieces());
        using var edge = Brush.Svg("M0 0Q.4 5 4 5Q7.6 5 8 0Q7 3.800 4 3.900Q1 3.800 0 0Z");
        for (var (y, row) = (r.Top, 0); y < r.Bottom; y += 7, row++)
            for (var x = r.Left - row % 2 * 4; x < r.Right; x += 8)
            {
                pieces.Add(new(x + .4f, y - 3, x + 7.6f, y + 6.6f), 3.4f, chance.Next(5));
                pieces.Joints.AddPath(edge, x, y + 2);
            }
        pieces.Lay(canvas, roof, shades, .15f, .28f, .5f);
    }

    /// <summary>A crown of many dabs that reach over the outline: dark ones first, light ones last where the light falls.</summary>
    private static void Leaves(SKCanvas canvas, SKPath crown, Shades shades)
    {
        var (r, chance) = (crown.Bounds, new Random((int)(crown.Bounds.Width * 7)));
        var dab = MathF.Max(MathF.Sqrt(r.Width * r.Height) * .034f, 1.5f / canvas.TotalMatrix.ScaleX);
        var steps = Enumerable.Range(0, 6).Select(_ => new SKPathBuilder()).ToArray();
        for (var i = 0; i < r.Width * r.Height / (dab * dab * 2.2f); i++)
        {
            var (u, v) = (chance.NextSingle() * 2 - 1, chance.NextSingle() * 2 - 1);
            var (x, y) = (r.MidX + u * r.Width / 2, r.MidY + v * r.Height / 2);
            if (!crown.Contains(x, y))
                continue;
            var lit = .52f - .3f * u - .42f * v + .34f * (chance.NextSingle() - .5f);
            var size = dab * (.7f + .6f * chance.NextSingle());
            steps[Math.Clamp((int)(lit * 6), 0, 5)].AddOval(new(x - size * 1.25f, y - size, x + size * 1.25f, y + size));
        }
        canvas.Fill(crown, shades.Body.Mix(shades.Shade, .55f), shades.Shade);
        for (var i = 0; i < steps.Length; i++)
            canvas.Fill(steps[i], i < 3 ? shades.Shade.Mix(shades.Body, i / 2.6f) : shades.Body.Mix(shades.Light, (i - 2.6f) / 3));
    }

    /// <summary>A body of soft balls, as clouds and smoke are.</summary>
    private static void Puffs(SKCanvas canvas, SKPath body, Shades shades)
    {
        var (r, chance) = (body.Bounds, new Random((int)(body.Bounds.Width * 7)));
        var balls = Enumerable.Range(0, 90).Select(_ => (X: chance.NextSingle(), Y: chance.NextSingle(), Size: chance.NextSingle()));
        foreach (var (x, y, size) in balls.OrderByDescending(ball => ball.Y))
        {
            var at = new SKPoint(r.Left + x * r.Width, r.Top + y * r.Height);
            var reach = Math.Min(r.Width, r.Height) * (.22f + .2f * size);
            if (!body.Contains(at.X, at.Y))
                continue;
            var lit = Math.Clamp(1.15f - y * .9f - x * .25f + .2f * size, 0, 1);
            var colour = lit > .5f ? shades.Body.Mix(shades.Light, lit * 2 - 1) : shades.Shade.Mix(shades.Body, lit * 2);
            canvas.Light(at.X, at.Y, reach * 1.3f, reach, colour.Thin(.8f), SKBlendMode.SrcOver);
        }
    }

    /// <summary>Fills everything that was gathered, at once.</summary>
    public static void Fill(this SKCanvas canvas, SKPathBuilder gathered, SKColor colour)
    {
        using var path = gathered.Detach();
        gathered.Dispose();
        canvas.Fill(path, colour);
    }

    /// <summary>Stones, boards or tiles: some lighter, some darker than the wall they lie on, with joints between them.</summary>
    private sealed class Pieces
    {
        private readonly SKPathBuilder[] odd = [new(), new()];

        public SKPathBuilder Joints { get; } = new();

        public void Add(SKRect piece, float round, int kind)
        {
            if (kind < odd.Length)
                odd[kind].AddRoundRect(piece, round, round);
        }

        public void Lay(SKCanvas canvas, SKPath within, Shades shades, float light, float dark, float joint)
        {
            canvas.Save();
            canvas.ClipPath(within, SKClipOperation.Intersect, true);
            canvas.Fill(odd[0], SKColors.White.Fade(light));
            canvas.Fill(odd[1], shades.Shade.Fade(dark));
            canvas.Fill(Joints, shades.Shade.Fade(joint));
            canvas.Restore();
        }
    }
}
