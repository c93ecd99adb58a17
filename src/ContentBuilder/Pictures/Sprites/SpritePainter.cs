using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Paints people, strays, things and signs. Each recipe is a palette and parts, from back to front.</summary>
/// <param name="furtherParts">Files of parts that only some pictures use.</param>
internal sealed class SpritePainter(string root, params string[] furtherParts)
{
    /// <summary>Parts are drawn on a square of this side.</summary>
    public const float Side = 100;

    private const float FittedSide = 92;
    private const string UnfittedMark = "full", HeadBone = "head";

    /// <summary>The colour of the light behind a person.</summary>
    private const string BackLight = "fx";

    private static readonly string[] PartFiles = ["parts/people.txt", "parts/things.txt", "parts/strays.txt", "parts/emoticons.txt"];

    private readonly Materials materials = new(root);
    private readonly Dictionary<string, RecipeLine> palettes = RecipeLine.ByName(RecipeLine.Read(root, "parts/palettes.txt"));
    private readonly ILookup<string, RecipeLine> parts =
        PartFiles.Concat(furtherParts).SelectMany(file => RecipeLine.Read(root, file, columns: 4)).ToLookup(line => line.Name);

    /// <summary>The layers of the heads' parts, which only turned heads need.</summary>
    private readonly Lazy<Dictionary<string, LayerKind>> headLayers = new(() => LayerKind.Read(root)
        .Where(layer => layer.Kind.Bone == HeadBone)
        .SelectMany(layer => layer.Parts, (layer, named) => (named.Part, layer.Kind)).ToDictionary());

    /// <summary>The recipes of these files of the sprites' folder.</summary>
    public IEnumerable<RecipeLine> Recipes(params string[] files) =>
        RecipeLine.ByName(files.SelectMany(file => RecipeLine.Read(root, $"sprites/{file}.txt"))).Values;

    /// <summary>Draws the recipe as it places its parts or, fitted, as large as the square allows.</summary>
    public void Draw(SKCanvas canvas, SKRect square, RecipeLine recipe, bool fitted = false, bool isLarge = false) => recipe.Follow(() =>
    {
        var pieces = Pieces(recipe, isLarge).ToList();
        canvas.Save();
        canvas.Translate(square.Left, square.Top);
        canvas.Scale(square.Width / Side);
        if (fitted && !recipe.Words.Contains(UnfittedMark))
            Fit(canvas, pieces);
        Piece.ShadeFaces(pieces);
        pieces.ForEach(piece => piece.Edge(canvas));
        pieces.ForEach(piece => piece.Draw(canvas));
        pieces.ForEach(piece => piece.Dispose());
        canvas.Restore();
    });

    /// <summary>The box of the person's face, hair and hat; the whole square if there is none.</summary>
    public SKRect Head(RecipeLine recipe)
    {
        var head = recipe.Words.Where((word, column) =>
            column < 2 || word.Contains('=') || headLayers.Value.ContainsKey(Cut(word, '@').Item1));
        var own = recipe with { Words = [.. head] };
        return own.Words.Skip(2).All(word => word.Contains('=')) ? SKRect.Create(Side, Side) : Reach(own);
    }

    /// <summary>How far the recipe's parts reach on their square, which they may leave.</summary>
    public SKRect Reach(RecipeLine recipe) => recipe.Follow(() =>
    {
        var pieces = Pieces(recipe).ToList();
        var reach = Reach(pieces);
        pieces.ForEach(piece => piece.Dispose());
        return reach;
    });

    /// <summary>The colour that the recipe's palette keeps for the ground behind it.</summary>
    public SKColor Ground(RecipeLine recipe) => recipe.Follow(() => Colour(Colours(recipe[1]), "ground").Shades.Body);

    private IEnumerable<Piece> Pieces(RecipeLine recipe, bool isLarge = false) =>
        Pieces(recipe[1], recipe.Words.Skip(2).Where(word => word != UnfittedMark), isLarge);

    private static void Fit(SKCanvas canvas, List<Piece> pieces)
    {
        var bounds = Reach(pieces);
        var size = FittedSide / Math.Max(bounds.Width, bounds.Height);
        canvas.Translate(Side / 2 - bounds.MidX * size, Side / 2 - bounds.MidY * size);
        canvas.Scale(size);
    }

    private static SKRect Reach(List<Piece> pieces)
    {
        var seen = pieces.Where(piece => piece.Seen).Select(piece => piece.Bounds).ToList();
        return seen.Count > 0 ? seen.Aggregate(SKRect.Union) : throw new FormatException("the recipe shows nothing");
    }

    /// <summary>Follows a recipe's words: colours, places and bent limbs count for all parts behind them.</summary>
    /// <param name="isLarge">Whether the stuff is drawn in its finest detail.</param>
    public IEnumerable<Piece> Pieces(string palette, IEnumerable<string> words, bool isLarge = false)
    {
        var colours = Colours(palette);
        var place = SKMatrix.Identity;
        EyeSet? eyes = null;
        HeadTurn? turn = null;
        Limb?[] limbs = [null];
        foreach (var word in words)
        {
            var (name, value) = Cut(word, '=');
            if (name == "at")
                place = Place(value);
            else if (name == EyeSet.Word)
                eyes = EyeSet.Read(value);
            else if (name == HeadTurn.Word)
                turn = HeadTurn.Read(value);
            else if (name is Limb.Word or Limb.PairWord)
                limbs = Limb.Read(name, value);
            else if (value != "")
                colours[name] = Colour(colours, value);
            else
                foreach (var piece in limbs.SelectMany(limb => Shapes(word, colours, place, limb, eyes, turn, isLarge)))
                    yield return piece;
        }
    }

    /// <summary>The shapes of a part; a name that no file knows is an icon of the icon package, cast in the main colour.</summary>
    private IEnumerable<Piece> Shapes(
        string word, Dictionary<string, Stuff> colours, SKMatrix around, Limb? limb, EyeSet? eyes, HeadTurn? turn, bool isLarge)
    {
        var (part, own) = Cut(word, '@');
        var place = SKMatrix.Concat(around, Place(own));
        if (!parts.Contains(part))
            return [new Piece(Colour(colours, "main"), "icon", part, place)];
        var layer = eyes == null && turn == null ? null : headLayers.Value.GetValueOrDefault(part);
        return parts[part].Select(shape => shape.Follow(() =>
        {
            var piece = new Piece(Colour(colours, shape[1]), shape[2], shape[3], place, limb, isLarge ? shape[1] : null)
            {
                BackLight = colours.TryGetValue(BackLight, out var light) ? light.Shades.Body : SKColors.White,
            };
            if (layer != null && eyes != null)
                piece.Reshape(path => eyes.Set(path, around, layer));
            if (layer != null && turn != null)
                piece.Reshape(path => turn.Turn(path, around, layer.Depth, layer.LooksAround(shape[1], piece)));
            return piece;
        }));
    }

    private Dictionary<string, Stuff> Colours(string palette)
    {
        if (palette == "-")
            return [];
        var line = palettes.GetValueOrDefault(palette) ?? throw new FormatException($"no palette is called '{palette}'");
        return line.Follow(() =>
        {
            var colours = Colours(line[1]);
            foreach (var (name, value) in line.Words.Skip(2).Select(word => Cut(word, '=')))
                colours[name] = Colour(colours, value);
            return colours;
        });
    }

    private Stuff Colour(Dictionary<string, Stuff> colours, string name) =>
        colours.TryGetValue(name, out var own) ? own
        : name[^1] is '-' or '+' ? Colour(colours, name[..^1]).Turned(name[^1])
        : Stuff.Read(name, materials);

    private static (string, string) Cut(string word, char mark) =>
        word.IndexOf(mark) is var at and >= 0 ? (word[..at], word[(at + 1)..]) : (word, "");

    /// <summary>
    /// Reads "x,y,size,turn,width": where the middle of a part stands, how large (below 0 mirrored), turned by degrees, how much wider.
    /// </summary>
    private static SKMatrix Place(string text)
    {
        if (text == "")
            return SKMatrix.Identity;
        var numbers = text.Split(',').Select(RecipeLine.Number).ToArray();
        var size = numbers.Length > 2 ? numbers[2] : 1;
        var width = numbers.Length > 4 ? numbers[4] : 1;
        return SKMatrix.CreateTranslation(numbers[0], numbers[1])
            .PreConcat(SKMatrix.CreateRotationDegrees(numbers.ElementAtOrDefault(3)))
            .PreConcat(SKMatrix.CreateScale(size * width, Math.Abs(size)))
            .PreConcat(SKMatrix.CreateTranslation(-Side / 2, -Side / 2));
    }
}
