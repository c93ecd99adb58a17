/*
 * Turns the steps of a scene's recipe into painting on a canvas that the caller owns. Step finds
 * the action by the step's name and runs it at once. Some steps only set fields, such as the air,
 * the sun or the last way, which later steps read, so the order of the recipe decides the result.
 * Things go through Put, which lets them wait for sorting, stamps them or paints them. Crowds come
 * from Scatter, which leaves out what would stand before a place in keptFree.
 */
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Carries out the steps of one scene, in the light and haze that the last "air" has set.</summary>
internal sealed class ScenePainter(SKCanvas canvas, Scenery scenery, string scene) : IDisposable
{
    /// <summary>How much wider a floor is at its foot, on each side.</summary>
    private const float FloorSpread = 1500;

    /// <summary>Stamps are painted in this size and its doubles, and enlarged by no more than this.</summary>
    private const float SmallestStamp = .6f, MostEnlarged = 1.3f;

    /// <summary>Room around a stamp for soft edges, and the share of its width that its stain needs at the right.</summary>
    private const float StampRoom = 14, ShadowRoom = .3f;

    /// <summary>The share of its size that a thing or a way keeps free of crowds; a way does so at every step along it.</summary>
    private const float ThingReach = .45f, WayReach = .8f, WayStep = 20;

    /// <summary>What a person's feet take up to either side.</summary>
    private const float PersonReach = 18;

    /// <summary>
    /// Circles that crowds stay out of. Ways and single things that wait for sorting add to it and
    /// nothing is taken out, so a crowd heeds only what came before it.
    /// </summary>
    private readonly List<(SKPoint At, float Reach)> keptFree = [];
    /// <summary>
    /// The key has what changes a stamp's look. Trim is left out because Scatter gives its things
    /// one colour for both roof and trim.
    /// </summary>
    private readonly Dictionary<(string Name, Shades Roof, bool Grounded, Air Air, Sun? Sun, float Size), SKImage> stamps = [];
    /// <summary>
    /// Null means that things are painted at once; a list, even an empty one, means that they wait.
    /// </summary>
    private List<Prop>? waiting;
    /// <summary>
    /// The points of the last road or river, which "wear", "flow" and "parapet" follow.
    /// </summary>
    private SKPoint[] way = [];
    private Air air = Air.Clear;
    private Sun? sun;
    private Distance? distance;
    private SKColor dusk = SKColors.White;

    private Things Things => scenery.Things;

    public void Step(string[] words)
    {
        // Each group answers null for a name that it does not know, so the next one is asked. The
        // columns are read only when the action runs.
        var step = new SceneStep(words, dusk);
        var paint = Setting(step) ?? Ground(step) ?? Sky(step) ?? Drawing(step) ?? Standing(step) ?? Travelling(step)
            ?? throw new FormatException($"no step is called '{step.Name}'");
        paint();
    }

    /// <summary>
    /// Stamps live as long as the painter, since any later crowd may use them again.
    /// </summary>
    public void Dispose()
    {
        foreach (var stamp in stamps.Values)
            stamp.Dispose();
    }

    public void Put(Prop prop)
    {
        if (waiting != null)
        {
            Wait(prop);
            return;
        }
        // The haze is worked out when a thing is painted, not when it starts to wait. With a
        // distance from 200 to 800, a thing at 500 is half way: .5 squared times 7 is 1.75,
        // rounded to 2, so it gets 2/7 of the full thickness.
        var near = air;
        air = distance?.Before(near, prop.Y) ?? near;
        if (prop.Many)
            Stamp(prop);
        else
            Paint(prop);
        // The steps that follow must find the scene's own air, not the haze of this thing.
        air = near;
    }

    /// <summary>
    /// Takes over the path and disposes it after the work, so the work must not keep it.
    /// </summary>
    private static void With(SKPath path, Action<SKPath> paint)
    {
        paint(path);
        path.Dispose();
    }

    /// <summary>A surface as wide as the picture; a floor gets wider towards the viewer.</summary>
    private static Face Across(float top, float bottom, float wider, float size)
    {
        const float Left = -Scenery.Side, Right = Scenery.Wide + Scenery.Side;
        // The surface's own measure, before it is put in perspective. A floor 400 high on the
        // picture, with 1500 as wider and size 2, is (400 + 750) / 2 = 575 units deep; a wall of
        // that height is 200.
        var own = new SKSize((Right - Left) / size, (bottom - top + wider / 2) / size);
        return new(own, [new(Left, top), new(Right, top), new(Right + wider, bottom), new(Left - wider, bottom)]);
    }

    /// <summary>
    /// Apart from "order", these only change fields. A bare "sun" or "distance" switches it off
    /// again, and "air" with nothing but a light has no haze.
    /// </summary>
    private Action? Setting(SceneStep step) => step.Name switch
    {
        "air" => () => air = new(step.Colour(1), Haze: step.Has(2) ? step.Colour(2) : SKColors.White, Thick: step.Has(3) ? step[3] : 0),
        "sun" => () => sun = step.Has(1) ? new(Lean: step[1], Length: step[2], Shade: step.Colour(3), Gleam: step.Colour(4)) : null,
        "distance" => () => distance = step.Has(1) ? new(From: step[1], To: step[2], step.Colour(3), Thick: step[4]) : null,
        "dusk" => () => dusk = RecipeLine.Colour(step.Words[1]),
        "order" => SortWaiting,
        _ => null,
    };

    /// <summary>
    /// Surfaces leave columns 1 and 2 to Shade, so their measures start at column 3. "pave" is a
    /// floor seen only inside its outline, which starts at column 5, after the floor's own columns.
    /// </summary>
    private Action? Ground(SceneStep step) => step.Name switch
    {
        "ridge" => () => canvas.Ridge(seed: step[1], y: step[2], rough: step[3], step.Colours(4)),
        "field" => () => canvas.Field(step.Chance(), top: step[2], bottom: step[3], step.Colours(4)),
        "dune" => () => canvas.Dune(x: step[1], y: step[2], wide: step[3], light: step.Colour(4), shade: step.Colour(5)),
        "grass" => () => canvas.Grass(step.Chance(), top: step[2], bottom: step[3], step.Colours(4)),
        "ripples" => () => canvas.Ripples(step.Chance(), top: step[2], bottom: step[3], step.Colour(4)),
        "mirror" => () => canvas.Mirror(line: step[1], bottom: step[2], strength: step[3]),
        "face" => () => Lay(step, new(new(step[3], step[4]), step.Points(5))),
        "wall" => () => Lay(step, Across(top: step[3], bottom: step[4], wider: 0, size: step[5])),
        "floor" => () => LayFloor(step),
        "pave" => () => With(step.Outline(5), path => canvas.Within(path, () => LayFloor(step))),
        _ => null,
    };

    /// <summary>
    /// "stain" is "light" laid on with SrcOver, so that a dark colour can darken what is below it.
    /// </summary>
    private Action? Sky(SceneStep step) => step.Name switch
    {
        "sky" => () => canvas.Fall(from: 0, to: step[1], step.Colours(2)),
        "stars" => () => canvas.Stars(step.Chance(), bottom: step[2]),
        "motes" => () => canvas.Motes(step.Chance(), count: (int)step[2], step.Area(3), size: step[7], step.Colour(8)),
        "rain" => () => canvas.Rain(step.Chance(), count: (int)step[2], slant: step[3], step.Colour(4)),
        "light" => () => canvas.Light(x: step[1], y: step[2], rx: step[3], ry: step[4], step.Colour(5)),
        "stain" => () => canvas.Light(x: step[1], y: step[2], rx: step[3], ry: step[4], step.Colour(5), SKBlendMode.SrcOver),
        "edge" => () => canvas.Edge(step.Colour(1)),
        _ => null,
    };

    /// <summary>
    /// The outline starts at column 3 in each of these. Only "part" passes through Shade and so
    /// takes on the air.
    /// </summary>
    private Action? Drawing(SceneStep step) => step.Name switch
    {
        "shape" => () => With(step.Outline(3), path => canvas.Fill(path, step.Colour(1), step.Colour(2))),
        "ink" => () => With(step.Outline(3), path => canvas.Stroke(path, width: step[1], step.Colour(2))),
        "soft" => () => With(step.Outline(3), path => canvas.Soft(path, blur: step[1], step.Colour(2))),
        "part" => () => With(step.Outline(3), path => Shade(step, path)),
        _ => null,
    };

    /// <summary>
    /// Of the first three only "put" stands on the ground and gets a shadow. "marks" has no place
    /// of its own, so zeros are put in: "marks flag 2 red" is read as "flag 0 0 2 red".
    /// </summary>
    private Action? Standing(SceneStep step) => step.Name switch
    {
        "put" or "hang" or "move" => () => Put(Prop.Read(step.Words[1..], Things.Paint, grounded: step.Name == "put")),
        "person" => () => Stand(step.Words[1], x: step[2], y: step[3], size: step[4]),
        "strew" or "drift" => () => Strew(step, grounded: step.Name == "strew"),
        "grove" => () => Grow(step),
        "marks" => () => Mark(Prop.Read([step.Words[1], "0", "0", .. step.Words[2..]], Things.Paint, grounded: true)),
        _ => null,
    };

    /// <summary>
    /// "piles" and "rungs" follow this scene's road whatever way was painted last, and "trail" the
    /// road of the scene that it names.
    /// </summary>
    private Action? Travelling(SceneStep step) => step.Name switch
    {
        "road" => () => Way(wide: step[1], step.Colours(2), scenery.Road(scene)),
        "wear" => () => With(Terrain.Through(way), path => canvas.Wear(path, step.Chance(), wide: step[2], step.Colours(3))),
        "flow" => () => With(Terrain.Through(way), path => canvas.Flow(path, step.Chance(), wide: step[2], step.Colours(3))),
        "river" => () => Way(wide: step[1], step.Colours(2), step.Points(5)),
        "parapet" => () => With(Terrain.Through(way), path => Fence(path, step)),
        "piles" => () => With(
            Terrain.Through(scenery.Road(scene)), path => canvas.Piles(path, wide: step[1], gap: step[2], step.Colour(3), step.Colour(4))),
        "rungs" => () => With(
            Terrain.Through(scenery.Road(scene)), path => canvas.Rungs(path, wide: step[1], gap: step[2], step.Colour(3))),
        "trail" => () => With(
            Terrain.Through(scenery.Road(step.Words[1]), whole: false), path => canvas.Footprints(
                path, scenery.Places[step.Words[1]].ToList(), size: step[2], step.Colour(3))),
        _ => null,
    };

    private void Shade(SceneStep step, SKPath path) => canvas.Shade(path, step.Words[1], air.On(Things.Paint(step.Words[2])), air.Dark);

    private void Paint(Prop prop)
    {
        // "roof" and "trim" stand for the colours of this one thing; other tones are looked up by
        // name.
        Shades Of(string tone) => tone switch { "roof" => prop.Roof, "trim" => prop.Trim, _ => Things.Paint(tone) };
        canvas.Save();
        canvas.Translate(prop.X, prop.Y);
        canvas.Scale(prop.Size);
        if (prop.Grounded)
        {
            // Shadows come first, so that the thing covers them where they overlap.
            sun?.CastShadow(canvas, Things, prop.Name);
            Shadow(Things.Bounds(prop.Name));
        }
        if (prop.Grounded && sun is { } light)
            light.Model(canvas, Things.Bounds(prop.Name), PaintParts);
        else
            PaintParts();
        canvas.Restore();

        void PaintParts()
        {
            foreach (var part in Things.Parts(prop.Name))
                part.Line.Follow(() => Paint(part, Of));
        }
    }

    private void Paint(Things.Part part, Func<string, Shades> paint)
    {
        if (part.IsThing)
        {
            // The inner thing gets the outer one's lookup, so it can take over its roof or trim. A
            // thing must not contain itself, directly or through others, or this would not end.
            Paint(part.Thing(paint));
            return;
        }
        if (part.How == "tiles")
            sun?.ShadeBelow(canvas, part.Outline);
        // Glowing and shining parts keep their own colour, because they give light and the air
        // must not dim them.
        canvas.Shade(part.Outline, part.How, part.How is "glow" or "shine" ? paint(part.Tone) : air.On(paint(part.Tone)), air.Dark);
    }

    /// <summary>A hero, in the light and haze of the scene.</summary>
    private void Stand(string name, float x, float y, float size)
    {
        // Heroes are drawn in their own colours onto a layer, and the filter is applied when the
        // layer is restored. The shadow stays outside it because its colour has already been
        // through the air. Heroes bypass Put, so they never wait and get no haze from the
        // distance.
        using var light = new SKPaint { ColorFilter = air.Filter };
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        Shadow(new(-PersonReach, 0, PersonReach, 0));
        canvas.SaveLayer(light);
        scenery.People.Draw(canvas, name);
        canvas.Restore();
        canvas.Restore();
    }

    /// <summary>A flat stain below the thing, a little to its right.</summary>
    private void Shadow(SKRect body)
    {
        // Measured in the thing's units, around its foot at height 0. A body 100 wide gets a stain
        // reaching 74 to either side and 13 up and down, with its middle moved 10 to the right.
        var colour = air.On(Inks.Line).Fade(.42f);
        canvas.Light(body.MidX + body.Width * .1f, y: 2, rx: body.Width * .66f + 8, ry: 5 + body.Width * .08f, colour, SKBlendMode.SrcOver);
    }

    /// <summary>Puts the same thing on every place of the map.</summary>
    private void Mark(Prop plate)
    {
        // Each copy goes through Put, so it can wait and take the haze of its own height.
        foreach (var place in scenery.Places[scene])
            Put(plate with { X = place.X, Y = place.Y });
    }

    /// <summary>Things of a crowd are painted once for each colour and size, then only stamped.</summary>
    private void Stamp(Prop prop)
    {
        // The canvas's scale counts too, so enlarged pictures get finer stamps. A size of 1 on a
        // canvas scaled by 1.5 needs 1.5: .6 reaches only .78, while 1.2 reaches 1.56 and is
        // taken.
        var paintedSize = SmallestStamp;
        while (paintedSize * MostEnlarged < prop.Size * canvas.TotalMatrix.ScaleX)
            paintedSize *= 2;
        // At 0, 0 the bounds are relative to the thing's foot, so one stamp serves every place.
        var model = prop with { X = 0, Y = 0, Size = paintedSize };
        var bounds = Things.Around(model).Grow(StampRoom * MathF.Max(1, 2 * paintedSize));
        bounds.Right += bounds.Width * ShadowRoom;
        if (prop.Grounded && sun is { } light)
            bounds = light.WithShadow(bounds);
        var key = (prop.Name, prop.Roof, prop.Grounded, air, sun, paintedSize);
        if (!stamps.TryGetValue(key, out var stamp))
            stamps[key] = stamp = NewStamp(model, bounds);
        var scale = prop.Size / paintedSize;
        // The stamp's own sides are used, not those of the bounds, because NewStamp cuts them to
        // whole pixels and the picture would otherwise be stretched.
        var into = SKRect.Create(prop.X + bounds.Left * scale, prop.Y + bounds.Top * scale, stamp.Width * scale, stamp.Height * scale);
        canvas.DrawImage(stamp, into, new SKSamplingOptions(SKFilterMode.Linear));
    }

    private SKImage NewStamp(Prop model, SKRect bounds)
    {
        using var sheet = SKSurface.Create(new SKImageInfo((int)bounds.Width, (int)bounds.Height));
        sheet.Canvas.Translate(-bounds.Left, -bounds.Top);
        // The air already has the haze of the distance in it, so only air and sun are handed on,
        // and Paint is called directly. The image outlives the sheet and belongs to the stamps.
        using var painter = new ScenePainter(sheet.Canvas, scenery, scene) { air = air, sun = sun };
        painter.Paint(model);
        return sheet.Snapshot();
    }

    /// <summary>Between two "order" steps things wait, then they are painted from far to near.</summary>
    private void SortWaiting()
    {
        // The first "order" starts the list and the second paints it, so they must come in pairs:
        // what still waits at the end is not painted. The field is cleared before painting, or Put
        // would make the things wait again.
        var gathered = waiting;
        waiting = gathered == null ? [] : null;
        PutFarToNear(gathered ?? []);
    }

    private void PutFarToNear(List<Prop> props)
    {
        // A smaller Y is farther away. Things at the same height keep their order, since OrderBy
        // is stable.
        foreach (var prop in props.OrderBy(prop => prop.Y))
            Put(prop);
    }

    private void Wait(Prop prop)
    {
        var bounds = Things.Around(prop);
        // A thing of 100 by 60 keeps a circle of 45 around its middle free. Members of a crowd
        // keep nothing free, so they may overlap.
        if (!prop.Many)
            keptFree.Add((new(bounds.MidX, bounds.MidY), Math.Max(bounds.Width, bounds.Height) * ThingReach));
        waiting!.Add(prop);
    }

    /// <summary>A crowd of things, the far ones small, none before what must be seen.</summary>
    /// <param name="grounded">What drifts through the air casts no shadow.</param>
    private void Strew(SceneStep step, bool grounded)
    {
        // One draw decides both height and size: 0 is at farY with the least size, 1 at nearY with
        // the greatest.
        var (left, right) = (step[3], step[4]);
        var (farY, nearY) = (step[5], step[6]);
        Scatter(step, grounded, chance =>
        {
            var x = float.Lerp(left, right, chance.NextSingle());
            var depth = chance.NextSingle();
            return (x, float.Lerp(farY, nearY, depth), depth);
        });
    }

    /// <summary>A crowd around a place, dense in its middle and with the greatest things there.</summary>
    private void Grow(SceneStep step)
    {
        var (middle, wide, high) = (new SKPoint(step[3], step[4]), step[5] / 2, step[6] / 2);
        Scatter(step, grounded: true, chance =>
        {
            // The distance is drawn evenly along the radius, not over the area, so about half of
            // the things land in the inner quarter of the area.
            var (turn, apart) = (chance.NextSingle() * MathF.Tau, chance.NextSingle());
            return (middle.X + MathF.Cos(turn) * apart * wide, middle.Y + MathF.Sin(turn) * apart * high, 1 - apart);
        });
    }

    /// <param name="place">Where the next one stands, and how it lies between the sizes.</param>
    private void Scatter(SceneStep step, bool grounded, Func<Random, (float X, float Y, float Size)> place)
    {
        // One source feeds place, size and colour in this order, so another draw in between would
        // change the whole crowd. A thing left out has already used its draws, and the rest stay
        // where they are.
        var chance = step.Chance();
        var (least, most) = (step[7], step[8]);
        var (names, colours) = (step.Words[9].Split(','), step.Words[10].Split(','));
        var crowd = new List<Prop>();
        for (var i = 0; i < step[2]; i++)
        {
            var (x, y, depth) = place(chance);
            var size = chance.Vary(least: .8f, range: .4f) * float.Lerp(least, most, depth);
            var colour = Things.Paint(colours[chance.Next(colours.Length)]);
            // Names take turns, while colours are drawn by chance.
            var prop = new Prop(names[i % names.Length], x, y, size, colour, colour, grounded, Many: true);
            if (!Hides(prop))
                crowd.Add(prop);
        }
        PutFarToNear(crowd);
    }

    /// <summary>Only the middle half of a thing's width counts.</summary>
    private bool Hides(Prop prop)
    {
        // A body from 0 to 80 counts from 20 to 60. A free place at 100 on its level is 40 away
        // from that, so with a reach of 45 the thing is left out.
        var body = Things.Around(prop);
        body.Inflate(-body.Width / 4, 0);
        SKPoint Nearest(SKPoint to) => new(Math.Clamp(to.X, body.Left, body.Right), Math.Clamp(to.Y, body.Top, body.Bottom));
        return keptFree.Exists(place => SKPoint.Distance(place.At, Nearest(place.At)) < place.Reach);
    }

    /// <summary>Paints a road or river through its points; nothing is strewn on it.</summary>
    private void Way(float wide, SKColor[] colours, SKPoint[] points)
    {
        way = points;
        using var path = Terrain.Through(points);
        using var measure = new SKPathMeasure(path);
        // A way 50 wide keeps 40 free around a point at every 20 units of its length.
        for (var at = 0f; at < measure.Length; at += WayStep)
            keptFree.Add((measure.GetPosition(at), wide * WayReach));
        canvas.Way(path, wide, colours);
    }

    private void Fence(SKPath road, SceneStep step)
    {
        // The tone comes from columns 4 and 5, as the first three hold the measures; hence Shade
        // for steps, which reads columns 1 and 2, does not fit here.
        foreach (var parapet in Wayside.Parapets(road, wide: step[1], left: step[2], right: step[3]))
            With(parapet, wall => canvas.Shade(wall, step.Words[4], air.On(Things.Paint(step.Words[5])), air.Dark));
    }

    private void LayFloor(SceneStep step) => Lay(step, Across(top: step[3], Scenery.High, FloorSpread, size: step[4]));

    private void Lay(SceneStep step, Face face)
    {
        using var flat = Brush.Box(SKRect.Create(face.Size));
        canvas.Save();
        // The surface is shaded as a flat rectangle in its own units, and the matrix brings it
        // onto the four corners. Without the restore, later steps would be painted in the same
        // perspective.
        canvas.Concat(Terrain.Onto(face.Size, face.Corners));
        Shade(step, flat);
        canvas.Restore();
    }

    /// <summary>A wall or floor: its own size, and where its four corners are seen, clockwise from the upper left.</summary>
    private sealed record Face(SKSize Size, SKPoint[] Corners);
}
