using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The places behind the screens, by their recipes. They are calm and without outlines, so that controls stand out.</summary>
internal sealed class Scenery
{
    public const int Wide = 1280, High = 720;

    /// <summary>How far scenes go on beyond their left and right edge, for screens that slide or are wider.</summary>
    public const int Side = 160;

    private const int DeepestUse = 8;
    private const string Near = "near", Person = "person";

    private readonly Dictionary<string, List<RecipeLine>> scenes = [];
    private readonly Lazy<People> people;

    public Scenery(string root)
    {
        Things = new(root);
        people = new(() => new(root));
        Places = RecipeLine.Read(root, "scenes/places.txt")
            .ToLookup(line => line.Name, line => line.Follow(() => new SKPoint(RecipeLine.Number(line[1]), RecipeLine.Number(line[2]))));
        foreach (var file in Directory.GetFiles(Path.Combine(root, RecipeLine.Folder, "scenes"), "scenes*.txt").Order())
            Read(RecipeLine.Read(root, $"scenes/{Path.GetFileName(file)}"));
    }

    public Things Things { get; }

    /// <summary>The people in the scene, painted only where no controls cover them.</summary>
    public People People => people.Value;

    /// <summary>The places on each map, in their order along the road.</summary>
    public ILookup<string, SKPoint> Places { get; }

    /// <summary>Every thing that moves, with the scene or piece in which it is written, from far to near.</summary>
    public IEnumerable<(string Scene, RecipeLine Step)> Moving =>
        scenes.SelectMany(scene => scene.Value.Where(step => step.Name == "move").Select(step => (scene.Key, step)));

    /// <summary>Paints the part of the scene that the canvas shows.</summary>
    /// <param name="blur">How much everything behind the scene's "near" is blurred. People are left out there.</param>
    public void Paint(SKCanvas canvas, string scene, float blur = 0)
    {
        using var painter = new ScenePainter(canvas, this, scene);
        var steps = Steps(scene, 0);
        var far = steps.TakeWhile(step => step.Name != Near).Count();
        PaintAll(steps.Take(far).Where(step => blur == 0 || step.Name != Person));
        if (blur > 0)
            canvas.Blur(blur);
        PaintAll(steps.Skip(far + 1));

        void PaintAll(IEnumerable<RecipeLine> some)
        {
            foreach (var step in some)
                step.Follow(() => painter.Step(step.Words));
        }
    }

    /// <summary>Paints a single thing, its foot at the canvas's origin.</summary>
    public void Paint(SKCanvas canvas, Prop prop)
    {
        using var painter = new ScenePainter(canvas, this, prop.Name);
        painter.Put(prop with { X = 0, Y = 0 });
    }

    /// <summary>The road of a map: where it comes in, its places, and where it goes out.</summary>
    public SKPoint[] Road(string map)
    {
        var road = Own(map).Find(step => step.Name == "road") ?? throw new FormatException($"'{map}' has no road");
        var ends = road.Words[^4..].Select(RecipeLine.Number).ToArray();
        return [new(ends[0], ends[1]), .. Places[map], new(ends[2], ends[3])];
    }

    private List<RecipeLine> Own(string scene) =>
        scenes.GetValueOrDefault(scene) ?? throw new FormatException($"no scene is called '{scene}'");

    /// <summary>The steps of a scene; "use" includes those of another one.</summary>
    private List<RecipeLine> Steps(string scene, int depth) => depth > DeepestUse
        ? throw new FormatException($"'{scene}' uses itself")
        : [.. Own(scene).SelectMany(step => step.Name == "use" ? step.Follow(() => Steps(step[1], depth + 1)) : [step])];

    private void Read(List<RecipeLine> lines)
    {
        List<RecipeLine>? steps = null;
        foreach (var line in lines)
        {
            if (line.Words is not ["scene" or "piece", var name])
                (steps ?? throw line.Fault("a step stands before the first scene")).Add(line);
            else if (!scenes.TryAdd(name, steps = []))
                throw line.Fault($"there is a scene '{name}' already");
        }
    }
}
