namespace Sixways.Engine.Battle;

/// <summary>A battlefield made from a theme and a layout: ground, landmarks and scattered scenery.</summary>
internal sealed class BattleMap
{
    private const int Seed = 7, MostTries = 20_000;

    /// <summary>Scenery this high or higher keeps out of the camera's way to bases and paths.</summary>
    private const float Tall = 1.2f;

    /// <summary>Between camps, only low scenery stands within this distance of a road's middle, so that no fighter is hidden.</summary>
    private const float Knee = 0.42f, FightersRoom = 1.9f;

    /// <summary>A darker road would hide the figures on a dim screen.</summary>
    private const float LeastBrightness = 0.27f;

    /// <summary>How much brighter or darker than the ground the road is at least.</summary>
    private const float LeastContrast = 1.2f;

    /// <summary>Moving things are drawn in each frame. If there are more, the rest stands still, as do those far away.</summary>
    private const int MostMoving = 12;

    private readonly List<Vector3> taken = [];
    private readonly MapLayout layout;
    private readonly Terrain terrain;

    /// <param name="hour">Changes the light and adds things such as lamps; null by day.</param>
    public BattleMap(Recipe theme, Recipe? hour, MapLayout layout, RecipeBook book)
    {
        Light = hour == null ? Light.Of(theme) : Light.Of(theme).At(hour);
        Haze = Paint.Of(hour ?? theme, "haze").Colour;
        Dullness = hour?.Number("dull", 0) ?? 0;
        (this.layout, terrain) = (layout, new(layout, theme));
        terrain.Write(Meshes);
        foreach (var mark in layout.Landmarks)
            Put(book.Thing(mark.Part, theme, theme, hour), mark.Position, mark.Facing, 1);
        var stone = book.Thing(theme.Text("base"), theme, theme, hour);
        foreach (var place in layout.Bases)
            Put(stone, place, 0, 1);
        var random = new Random(Seed);
        foreach (var line in theme.Lines.Skip(1))
            Scatter(line, book.Thing(line[0], theme, line, hour), random);
        // Everything else stays where it is by day, and lamps keep their distance from each other.
        taken.Clear();
        taken.AddRange(Lamps.Select(lamp => lamp.Position with { Y = 0 }));
        foreach (var line in hour?.Lines.Skip(1) ?? [])
            Scatter(line, book.Thing(line[0], theme, line, hour), random);
    }

    public Light Light { get; }
    public Vector3 Haze { get; }

    /// <summary>How much of their colours all things lose in little light.</summary>
    public float Dullness { get; }
    public float LowestGround => terrain.Lowest;
    public bool HasWater => terrain.HasWater;
    public MeshBatch Meshes { get; } = new();
    public List<Lamp> Lamps { get; } = [];

    /// <summary>What is drawn anew in each frame.</summary>
    public List<MovingThing> Moving { get; } = [];

    /// <summary>Reads all of a theme without laying out any ground.</summary>
    public static void Check(Recipe theme, RecipeBook book)
    {
        theme.Allow(2, "sun sunlight rim sky earth haze grass dry path bank base rise hills veins pools lake");
        _ = (Light.Of(theme), Paint.Of(theme, "haze"), new Terrain(new([], [], []), theme));
        if (Paint.Of(theme, "grass").Finish != Finish.Glow && Contrast(theme) is < LeastContrast and > 1 / LeastContrast)
            throw theme.Wrong("the ground is as bright as the road");
        foreach (var part in (string[])[theme.Text("base"), "gate", "keep", "lookout", "hearthstone"])
            book.Thing(part, theme, theme);
        foreach (var line in theme.Lines.Skip(1))
            _ = (book.Thing(line[0], theme, line), new Scattering(line));
    }

    /// <summary>The same for what an hour adds to a theme.</summary>
    public static void Check(Recipe hour, Recipe theme, RecipeBook book)
    {
        hour.Allow(2, "share dull sun sunlight rim sky earth haze");
        _ = (Light.Of(hour), hour.Number("share", 1), hour.Number("dull", 0), Paint.Of(hour, "haze"));
        if (Light.Of(theme).At(hour).BrightnessOf(Paint.Of(theme, "path").Colour) < LeastBrightness)
            throw hour.Wrong($"nobody is seen on the road of '{theme[1]}'");
        _ = book.Thing(theme.Text("base"), theme, theme, hour);
        foreach (var line in hour.Lines.Skip(1))
            _ = (book.Thing(line[0], theme, line, hour), new Scattering(line));
    }

    /// <summary>How many times as bright the road is as what lies beside it.</summary>
    private static float Contrast(Recipe theme)
    {
        var (light, ground) = (Light.Of(theme), (Paint.Of(theme, "grass").Colour + Paint.Of(theme, "dry").Colour) / 2);
        return light.BrightnessOf(Paint.Of(theme, "path").Colour) / light.BrightnessOf(ground);
    }

    private void Scatter(Recipe line, FigureMesh mesh, Random random)
    {
        var rule = new Scattering(line);
        if (rule.Across)
        {
            foreach (var (place, facing) in terrain.Across(rule.Gap))
                Put(mesh, place, facing, 1);
            return;
        }
        var height = mesh.AllPositions.Max(corner => corner.Y);
        var swims = Array.Exists(mesh.Moving, part => part.Motion == Motion.Swims);
        for (int tries = 0, left = rule.Count; left > 0 && tries < MostTries; tries++)
        {
            var x = float.Lerp(Terrain.Left, Terrain.Right, random.NextSingle());
            var z = float.Lerp(Terrain.Near, Terrain.Far, random.NextSingle());
            var distance = terrain.PathDistance(x, z);
            if (distance < rule.From || distance > rule.To || !terrain.Free(x, z, rule.Gap / 2))
                continue;

            var place = new Vector3(x, terrain.Height(x, z), z);
            var scale = float.Lerp(rule.Size.From, rule.Size.To, random.NextSingle());
            var isCrowded = rule.Gap > 0 && taken.Exists(other => Vector3.Distance(other, place) < rule.Gap);
            if (isCrowded || IsInTheWay(x, z, height * scale, rule) || (swims && !CanSwim(x, z)))
                continue;

            if (rule.Gap > 0)
                taken.Add(place);
            Put(mesh, place, rule.Along ? terrain.TowardsPath(x, z) : random.Next(360), scale);
            left--;
        }
    }

    /// <summary>Whether there is water all along its way, and no building on it or before it.</summary>
    private bool CanSwim(float x, float z)
    {
        const float Room = 0.5f, Before = 2.4f;
        return terrain.IsWater(x, z, MovingThing.Reach + Room)
            && terrain.Free(x, z, MovingThing.Reach) && terrain.Free(x, z - Before, MovingThing.Reach);
    }

    private bool IsInTheWay(float x, float z, float height, Scattering rule)
    {
        // The ground that the camera sees behind a thing, and how much of it is hidden, as shares of the thing's height.
        const float Behind = 0.7f, BehindBetweenCamps = 1.2f, Hidden = 0.45f, PathRoom = 0.5f;
        if (height > Knee && (layout.IsFoughtOn(x, z, PathRoom) || layout.IsFoughtOn(x, z + height * BehindBetweenCamps, FightersRoom)))
            return true;
        if (height < Tall)
            return false;
        var covered = z + height * Behind;
        return (!rule.Along && terrain.PathDistance(x, covered) < PathRoom) || !terrain.Free(x, covered, height * Hidden);
    }

    private void Put(FigureMesh mesh, Vector3 position, float facing, float scale)
    {
        var placement = Matrix4x4.CreateScale(scale) * Skeleton.Turn(new(0, facing, 0)) * Matrix4x4.CreateTranslation(position);
        new Figure(mesh, FigureMesh.Rigid, placement).Write(Meshes);
        foreach (var thing in mesh.Moving.Select(part => new MovingThing(part, placement)))
        {
            if (Moving.Count < MostMoving && !Terrain.IsOutside(position))
                Moving.Add(thing);
            else
                thing.At(0).Write(Meshes);
        }
        Lamps.AddRange(mesh.Lamps.Select(lamp => lamp with { Position = Vector3.Transform(lamp.Position, placement) }));
    }

    private sealed class Scattering
    {
        public readonly int Count;
        public readonly float From, To, Gap;
        public readonly (float From, float To) Size;
        public readonly bool Along, Across;

        public Scattering(Recipe line)
        {
            line.Allow(2, "from to gap size along");
            Across = line[1] == "across";
            Count = Across ? 0 : (int)line.Number(1);
            (From, To) = (line.Number("from", 0.5f), line.Number("to", 99));
            Gap = line.Number("gap", 0);
            Size = line.Span("size", 1);
            Along = line.Has("along");
        }
    }
}
