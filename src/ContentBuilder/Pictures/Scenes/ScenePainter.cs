using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Carries out the steps of one scene, in the light and haze that the last "air" has set.</summary>
internal sealed class ScenePainter(SKCanvas canvas, Scenery scenery, string scene) : IDisposable
{
    private readonly List<(SKPoint At, float Reach)> taken = [];
    private readonly Dictionary<(string, Shades, Air, float), SKImage> stamps = [];
    private List<Prop>? waiting;
    private Air air = Air.Clear;
    private SKColor dusk = SKColors.White;

    private Things Things => scenery.Things;

    public void Step(string[] words)
    {
        float At(int i) => RecipeLine.Number(words[i]);
        float[] Numbers(int from) => [.. words[from..].Select(RecipeLine.Number)];
        Random Chance() => new((int)At(1));
        SKColor Colour(int i) => Air.Lit(RecipeLine.Colour(words[i]), dusk);
        SKColor[] Colours(int from) => [.. Enumerable.Range(from, words[from..].TakeWhile(word => word.Length > 5).Count()).Select(Colour)];
        Shades Paint(int i) => air.On(Things.Paint(words[i]));
        SKPath Outline() => Brush.Svg(string.Join(' ', words[3..]));
        Action step = words[0] switch
        {
            "air" => () => air = new(Colour(1), words.Length > 2 ? Colour(2) : SKColors.White, words.Length > 3 ? At(3) : 0),
            "dusk" => () => dusk = RecipeLine.Colour(words[1]),
            "sky" => () => canvas.Fall(0, At(1), Colours(2)),
            "ridge" => () => canvas.Ridge(At(1), At(2), At(3), Colours(4)),
            "field" => () => canvas.Field(Chance(), At(2), At(3), Colours(4)),
            "grass" => () => canvas.Grass(Chance(), At(2), At(3), Colours(4)),
            "ripples" => () => canvas.Ripples(Chance(), At(2), At(3), Colour(4)),
            "mirror" => () => canvas.Mirror(At(1), At(2), At(3)),
            "stars" => () => canvas.Stars(Chance(), At(2)),
            "motes" => () => canvas.Motes(Chance(), (int)At(2), new(At(3), At(4), At(5), At(6)), At(7), Colour(8)),
            "rain" => () => canvas.Rain(Chance(), (int)At(2), At(3), Colour(4)),
            "light" => () => canvas.Light(At(1), At(2), At(3), At(4), Colour(5)),
            "stain" => () => canvas.Light(At(1), At(2), At(3), At(4), Colour(5), SKBlendMode.SrcOver),
            "edge" => () => canvas.Edge(Colour(1)),
            "shape" => () => With(Outline(), path => canvas.Fill(path, Colour(1), Colour(2))),
            "ink" => () => With(Outline(), path => canvas.Stroke(path, At(1), Colour(2))),
            "soft" => () => With(Outline(), path => canvas.Soft(path, At(1), Colour(2))),
            "part" => () => With(Outline(), path => canvas.Shade(path, words[1], Paint(2), air.Dark)),
            "face" => () => Face(words[1], Paint(2), Numbers(3)),
            "wall" => () => Face(words[1], Paint(2), Spread(At(3), At(4), 0, At(5))),
            "floor" => () => Face(words[1], Paint(2), Spread(At(3), Scenery.High, 1500, At(4))),
            "put" or "hang" or "move" => () => Put(Prop.Read(words[1..], Things.Paint, words[0] == "put")),
            "strew" => () => Strew(Chance(), words),
            "order" => () => Sort(),
            "road" => () => Way(At(1), Colours(2), scenery.Road(scene)),
            "river" => () => Way(At(1), Colours(2), [.. Numbers(5).Chunk(2).Select(at => new SKPoint(at[0], at[1]))]),
            "rungs" => () => With(Terrain.Through(scenery.Road(scene)), path => canvas.Rungs(path, At(1), At(2), Colour(3))),
            "trail" => () => With(Terrain.Through(scenery.Road(words[1]), false), path => canvas.Trail(path, At(2), Colour(3))),
            "marks" => () => Mark(Prop.Read([words[1], "0", "0", .. words[2..]], Things.Paint, true)),
            _ => throw new FormatException($"no step is called '{words[0]}'"),
        };
        step();
    }

    public void Dispose()
    {
        foreach (var stamp in stamps.Values)
            stamp.Dispose();
    }

    private static void With(SKPath path, Action<SKPath> paint)
    {
        paint(path);
        path.Dispose();
    }

    public void Put(Prop prop)
    {
        if (waiting != null)
            Wait(prop);
        else if (prop.Many)
            Stamp(prop);
        else
            Paint(prop);
    }

    private void Paint(Prop prop)
    {
        Shades Of(string tone) => tone switch { "roof" => prop.Roof, "trim" => prop.Trim, _ => Things.Paint(tone) };
        canvas.Save();
        canvas.Translate(prop.X, prop.Y);
        canvas.Scale(prop.Size);
        if (prop.Grounded)
            Shadow(Things.Bounds(prop.Name));
        foreach (var part in Things.Parts(prop.Name))
            part.Line.Follow(() => Paint(part, Of));
        canvas.Restore();
    }

    private void Paint(Things.Part part, Func<string, Shades> paint)
    {
        if (part.IsThing)
            Paint(part.Thing(paint));
        else
            canvas.Shade(part.Outline, part.How, part.How is "glow" or "shine" ? paint(part.Tone) : air.On(paint(part.Tone)), air.Dark);
    }

    private void Shadow(SKRect body)
    {
        var colour = air.On(Inks.Line).Fade(.42f);
        canvas.Light(body.MidX + body.Width * .1f, 2, body.Width * .66f + 8, 5 + body.Width * .08f, colour, SKBlendMode.SrcOver);
    }

    /// <summary>Puts the same thing on every place of the map.</summary>
    private void Mark(Prop plate)
    {
        foreach (var place in scenery.Places[scene])
            Put(plate with { X = place.X, Y = place.Y });
    }

    /// <summary>Things of a crowd are painted once for each colour and size, then only stamped.</summary>
    private void Stamp(Prop prop)
    {
        var full = .6f;
        while (full * 1.3f < prop.Size * canvas.TotalMatrix.ScaleX)
            full *= 2;
        var one = prop with { X = 0, Y = 0, Size = full };
        var r = Things.Around(one).Grow(14);
        r.Right += r.Width * .3f;
        if (!stamps.TryGetValue((prop.Name, prop.Roof, air, full), out var stamp))
        {
            using var sheet = SKSurface.Create(new SKImageInfo((int)r.Width, (int)r.Height));
            sheet.Canvas.Translate(-r.Left, -r.Top);
            using var painter = new ScenePainter(sheet.Canvas, scenery, scene) { air = air };
            painter.Paint(one);
            stamps[(prop.Name, prop.Roof, air, full)] = stamp = sheet.Snapshot();
        }
        var size = prop.Size / full;
        var into = SKRect.Create(prop.X + r.Left * size, prop.Y + r.Top * size, stamp.Width * size, stamp.Height * size);
        canvas.DrawImage(stamp, into, new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <summary>Between two "order" steps things wait, then they are painted from far to near.</summary>
    private void Sort()
    {
        var all = waiting;
        waiting = all == null ? [] : null;
        foreach (var prop in all?.OrderBy(prop => prop.Y).ToArray() ?? [])
            Put(prop);
    }

    private void Wait(Prop prop)
    {
        var r = Things.Around(prop);
        if (!prop.Many)
            taken.Add((new(r.MidX, r.MidY), Math.Max(r.Width, r.Height) * .45f));
        waiting!.Add(prop);
    }

    /// <summary>A crowd of things, the far ones small, none before what must be seen.</summary>
    private void Strew(Random chance, string[] words)
    {
        float Between(int i, float part) => float.Lerp(RecipeLine.Number(words[i]), RecipeLine.Number(words[i + 1]), part);
        var (names, colours) = (words[9].Split(','), words[10].Split(','));
        var crowd = new List<Prop>();
        for (var i = 0; i < RecipeLine.Number(words[2]); i++)
        {
            var (x, depth, size) = (Between(3, chance.NextSingle()), chance.NextSingle(), .8f + .4f * chance.NextSingle());
            var colour = Things.Paint(colours[chance.Next(colours.Length)]);
            var prop = new Prop(names[i % names.Length], x, Between(5, depth), size * Between(7, depth), colour, colour, true, true);
            if (!Hides(prop))
                crowd.Add(prop);
        }
        foreach (var prop in crowd.OrderBy(prop => prop.Y))
            Put(prop);
    }

    private bool Hides(Prop prop)
    {
        var r = Things.Around(prop);
        r.Inflate(-r.Width * .25f, 0);
        SKPoint Nearest(SKPoint to) => new(Math.Clamp(to.X, r.Left, r.Right), Math.Clamp(to.Y, r.Top, r.Bottom));
        return taken.Exists(place => SKPoint.Distance(place.At, Nearest(place.At)) < place.Reach);
    }

    /// <summary>Paints a road or river through its points; nothing is strewn on it.</summary>
    private void Way(float wide, SKColor[] colours, SKPoint[] points)
    {
        using var path = Terrain.Through(points);
        using var way = new SKPathMeasure(path);
        for (var at = 0f; at < way.Length; at += 20)
            taken.Add((way.GetPosition(at), wide * .8f));
        canvas.Way(path, wide, colours);
    }

    /// <summary>Lays a wall or floor: first its own width and height, then four corners, clockwise from the upper left.</summary>
    private void Face(string how, Shades shades, float[] at)
    {
        using var wall = Brush.Box(new(0, 0, at[0], at[1]));
        canvas.Save();
        canvas.Concat(Terrain.Onto(at[0], at[1], new(at[2], at[3]), new(at[4], at[5]), new(at[6], at[7]), new(at[8], at[9])));
        canvas.Shade(wall, how, shades, air.Dark);
        canvas.Restore();
    }

    /// <summary>A face from edge to edge of the picture; a floor's foot is wider than its top, and so is what it is made of.</summary>
    private static float[] Spread(float top, float bottom, float wider, float size)
    {
        const float left = -Scenery.Side, right = Scenery.Wide + Scenery.Side;
        var (wide, high) = ((right - left) / size, (bottom - top + wider / 2) / size);
        return [wide, high, left, top, right, top, right + wider, bottom, left - wider, bottom];
    }
}
