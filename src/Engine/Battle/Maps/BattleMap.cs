namespace Sixways.Engine.Battle;

/// <summary>A battlefield made from a theme and a layout: ground, landmarks and scattered scenery, all of it still.</summary>
internal sealed class BattleMap
{
    private const int Seed = 7, MostTries = 20_000;

    /// <summary>Scenery this high or higher keeps out of the camera's way to bases and paths.</summary>
    private const float Tall = 1.2f;

    private readonly List<Vector3> taken = [];
    private readonly Terrain terrain;

    public BattleMap(Recipe theme, MapLayout layout, RecipeBook book)
    {
        Light = Light.Of(theme);
        Haze = Paint.Of(theme, "haze").Colour;
        terrain = new(layout, theme);
        terrain.Write(Pages);
        foreach (var mark in layout.Landmarks)
            Put(book.Thing(mark.Part, theme, theme), mark.Position, mark.Facing, 1);
        var stone = book.Thing(theme.Text("base"), theme, theme);
        foreach (var place in layout.Bases)
            Put(stone, place, 0, 1);
        var random = new Random(Seed);
        foreach (var line in theme.Lines.Skip(1))
            Scatter(line, book.Thing(line[0], theme, line), random);
    }

    public Light Light { get; }
    public Vector3 Haze { get; }
    public float LowestGround => terrain.Lowest;
    public VertexPages Pages { get; } = new();
    public List<Lamp> Lamps { get; } = [];

    /// <summary>Reads all of a theme without laying out any ground.</summary>
    public static void Check(Recipe theme, RecipeBook book)
    {
        theme.Allow(2, "sun sunlight rim sky earth haze grass dry path bank base rise hills veins");
        _ = (Light.Of(theme), Paint.Of(theme, "haze"), new Terrain(new([], [], []), theme));
        foreach (var part in (string[])[theme.Text("base"), "gate", "keep", "lookout", "hearthstone"])
            book.Thing(part, theme, theme);
        foreach (var line in theme.Lines.Skip(1))
            _ = (book.Thing(line[0], theme, line), new Scattering(line));
    }

    private void Scatter(Recipe line, FigureMesh mesh, Random random)
    {
        var rule = new Scattering(line);
        var height = mesh.Positions.Max(corner => corner.Y);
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
            if (isCrowded || IsInTheWay(x, z, height * scale, rule))
                continue;

            if (rule.Gap > 0)
                taken.Add(place);
            Put(mesh, place, rule.Along ? terrain.TowardsPath(x, z) : random.Next(360), scale);
            left--;
        }
    }

    private bool IsInTheWay(float x, float z, float height, Scattering rule)
    {
        // The ground that the camera sees behind a thing, and how much of it is hidden, as shares of the thing's height.
        const float Behind = 0.7f, Hidden = 0.45f, PathRoom = 0.5f;
        if (height < Tall || rule.Along)
            return false;
        var covered = z + height * Behind;
        return terrain.PathDistance(x, covered) < PathRoom || !terrain.Free(x, covered, height * Hidden);
    }

    private void Put(FigureMesh mesh, Vector3 position, float facing, float scale)
    {
        var placement = Matrix4x4.CreateScale(scale) * Skeleton.Turn(new(0, facing, 0)) * Matrix4x4.CreateTranslation(position);
        new Figure(mesh, FigureMesh.Rigid, placement).Write(Pages);
        Lamps.AddRange(mesh.Lamps.Select(lamp => lamp with { Position = Vector3.Transform(lamp.Position, placement) }));
    }

    private sealed class Scattering
    {
        public readonly int Count;
        public readonly float From, To, Gap;
        public readonly (float From, float To) Size;
        public readonly bool Along;

        public Scattering(Recipe line)
        {
            line.Allow(2, "from to gap size along");
            Count = (int)line.Number(1);
            (From, To) = (line.Number("from", 0.5f), line.Number("to", 99));
            Gap = line.Number("gap", 0);
            Size = line.Span("size", 1);
            Along = line.Has("along");
        }
    }
}
