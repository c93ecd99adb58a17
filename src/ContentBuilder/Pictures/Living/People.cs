using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Reads the persons and paints them layer by layer, from the back to the front.</summary>
internal sealed class People
{
    public const string Folder = "living", PersonsFile = $"{Folder}/persons.txt", LayersFile = $"{Folder}/layers.txt";

    /// <summary>The lines that stand for the portrait's head and for what is behind it.</summary>
    private const string Behind = "behind", Head = "head";

    private const string Portraits = "heroes";
    private const char LeftOutMark = '-';

    /// <summary>How much of the soles lies before the line on which a person stands.</summary>
    private const float SoleDepth = 3;

    private const string Legs = "legs", Mouth = "mouth", Laugh = "laugh", Frown = "frown", Gasp = "gasp";

    /// <summary>The usual mouths of beaten and of surprised people.</summary>
    private const string UsualFrown = "MouthFrown", UsualGasp = "MouthOh";

    /// <summary>How parts move that are only seen while a person moves.</summary>
    private static readonly string[] Moments = ["drift", "rise", "fall", "wave", "glow", "blink", Laugh, Frown, Gasp];

    private readonly SpritePainter painter;
    private readonly Dictionary<string, LayerKind> kinds = [];
    private readonly Dictionary<string, LayerKind> kindOfPart = [];

    /// <summary>The mouths that are shown instead of others while a person laughs, frowns or gasps.</summary>
    private readonly Dictionary<string, string> laughs = [], frowns = [], gasps = [];

    public People(string root)
    {
        painter = new(root, $"{Folder}/bodies.txt");
        foreach (var (kind, parts) in LayerKind.Read(root))
        {
            kinds.Add(kind.Name, kind);
            foreach (var (part, laugh, frown, gasp) in parts)
            {
                kindOfPart.Add(part, kind);
                if (kind.Name != Mouth)
                    continue;
                laughs.Add(part, laugh ?? part);
                frowns.Add(part, frown ?? UsualFrown);
                gasps.Add(part, gasp ?? UsualGasp);
            }
        }
        var portraits = RecipeLine.ByName(painter.Recipes(Portraits));
        foreach (var line in RecipeLine.Read(root, PersonsFile))
        {
            if (line.IsIndented)
                All[^1].Lines.Add(line);
            else
                All.Add(new(line, portraits.GetValueOrDefault(line[1]) ?? throw line.Fault($"no portrait is called '{line[1]}'"), []));
        }
    }

    public List<Person> All { get; } = [];

    /// <summary>A line for each person: its name, its portrait and its stance.</summary>
    public static IEnumerable<RecipeLine> Headers(string root) => RecipeLine.Read(root, PersonsFile).Where(line => !line.IsIndented);

    /// <summary>Paints a whole person, the soles on the canvas's origin.</summary>
    public void Draw(SKCanvas canvas, string name)
    {
        var person = All.Find(person => person.Name == name) ?? throw new FormatException($"nobody is called '{name}'");
        var layers = Layers(person).FindAll(layer => !Moments.Contains(layer.Kind.Manner));
        var pieces = layers.SelectMany(layer => layer.Pieces).ToList();
        canvas.Save();
        canvas.Translate(-SpritePainter.Side / 2, -Ground(person, layers));
        pieces.ForEach(piece => piece.Edge(canvas));
        pieces.ForEach(piece => piece.Draw(canvas));
        canvas.Restore();
        pieces.ForEach(piece => piece.Dispose());
    }

    /// <summary>The line on which a person stands.</summary>
    public static float Ground(Person person, List<Layer> layers) =>
        layers.Where(layer => layer.Kind.Manner == Legs).Select(layer => layer.Body.Bottom - SoleDepth).DefaultIfEmpty()
            .Max() is > 0 and var ground
            ? ground
            : throw person.Header.Fault("a person needs legs to stand on");

    public List<Layer> Layers(Person person) => [.. person.Lines.SelectMany(line => line.Follow<IEnumerable<Layer>>(() =>
        line.Name is Behind or Head ? [.. OfPortrait(person.Portrait, line)] : [Own(person, line)]))];

    private Layer Own(Person person, RecipeLine line)
    {
        var kind = kinds.GetValueOrDefault(line.Name) ?? throw new FormatException($"no layer is called '{line.Name}'");
        var limb = line.Words.FirstOrDefault(word => word.StartsWith($"{Limb.Word}="))?.Split('=')[1];
        return new(kind, Paint(person.Portrait, line.Words.Skip(1)), limb == null ? null : Limb.Read(Limb.Word, limb)[0].Joints);
    }

    private List<Piece> Paint(RecipeLine portrait, IEnumerable<string> words) => [.. painter.Pieces(portrait[1], words, isLarge: true)];

    /// <summary>The parts of the portrait that belong to the head, joined where neighbours move alike.</summary>
    private IEnumerable<Layer> OfPortrait(RecipeLine portrait, RecipeLine line)
    {
        List<(LayerKind Kind, List<string> Words)> runs = [];
        foreach (var word in portrait.Words.Skip(2))
        {
            var part = word.Split('@')[0];
            var isWanted = kindOfPart.TryGetValue(part, out var kind)
                && kind.Name.StartsWith(Behind) == (line.Name == Behind)
                && !line.Words.Contains(LeftOutMark + part);
            if (!isWanted)
                continue;
            if (runs.Count == 0 || runs[^1].Kind != kind)
                runs.Add((kind!, []));
            runs[^1].Words.Add(word);
        }
        List<Layer> layers = [.. runs.SelectMany(run => run.Kind.Name switch
        {
            LayerKind.Eyes => SplitEyes(run.Kind, Head(run.Words)),
            Mouth =>
            [
                new(run.Kind with { Manner = Mouth }, Head(run.Words)),
                new(run.Kind with { Manner = Laugh }, Head(Instead(run.Words, laughs))),
                new(run.Kind with { Manner = Frown }, Head(Instead(run.Words, frowns))),
                new(run.Kind with { Manner = Gasp }, Head(Instead(run.Words, gasps))),
            ],
            _ => (IEnumerable<Layer>)[new(run.Kind, Head(run.Words))],
        })];
        Piece.ShadeFaces([.. layers.SelectMany(layer => layer.Pieces)]);
        return layers;

        List<Piece> Head(IEnumerable<string> words) => Paint(portrait, portrait.Words.Where(EyeSet.IsWord).Concat(words));
    }

    /// <summary>Other mouths in the same place.</summary>
    private static IEnumerable<string> Instead(List<string> mouths, Dictionary<string, string> others) =>
        mouths.Select(mouth => mouth.Split('@', 2)).Select(words => string.Join('@', [others[words[0]], .. words.Skip(1)]));

    /// <summary>The white stays, the iris looks around, the lid comes down, and folds stay where they are.</summary>
    private static IEnumerable<Layer> SplitEyes(LayerKind kind, List<Piece> pieces) =>
        pieces.GroupBy(piece => LayerKind.PartOfEye(piece.FineStuff!, piece))
            .Select(part => new Layer(kind with { Manner = part.Key }, [.. part]));
}
