/*
 * Checks that one bad line in any recipe file stops the build with the file, the line number and
 * the problem. Each case writes the whole set of sound recipes into a temporary directory, adds
 * the bad line to one of them, and runs the item, ground and portrait steps until one throws.
 */
using Sixways.ContentBuilder;
using Sixways.ContentBuilder.Pictures;

namespace Sixways.Game.Tests.Pictures;

public sealed class RecipeFaultTests : IDisposable
{
    /// <summary>
    /// A small set that hangs together: the item and the hero use the palette "base" and the part
    /// "Ball", the ground cuts the scene "yard", and "ann" has the portrait "hero_1". A change to
    /// one name here must be followed in the others, or cases fail for the wrong reason.
    /// </summary>
    private static readonly Dictionary<string, string> Sound = new()
    {
        ["materials.txt"] = "white FFFFFF FFFFFF FFFFFF",
        ["parts/palettes.txt"] = "base - main=white",
        ["parts/emoticons.txt"] = "",
        ["parts/people.txt"] = "",
        ["parts/strays.txt"] = "",
        ["parts/things.txt"] = "Ball main body O 50 50 20 20",
        ["sprites/items.txt"] = "item_1 base Ball",
        ["scenes/paints.txt"] = "",
        ["scenes/places.txt"] = "",
        ["scenes/buildings.txt"] = "hut flat roof M0 0h9v9z",
        ["scenes/scenes.txt"] = "scene yard\nput hut 5 5",
        ["cuts/grounds.txt"] = "yard 16 16 yard 0 0 16",
        ["sprites/heroes.txt"] = "hero_1 base Ball",
        ["living/bodies.txt"] = "Leg main body R 40 0 20 120 5",
        ["living/layers.txt"] = "legs hips 0 legs 0\nface head 0 rigid 0 Ball",
        ["living/persons.txt"] = "ann hero_1 staff\n legs bends=44,116,43,134,42,151,.3 Leg\n head",
    };

    private readonly DirectoryInfo root = Directory.CreateTempSubdirectory("sixways-recipes-");

    public void Dispose() => root.Delete(recursive: true);

    /// <summary>
    /// The bad line comes last in its file, and some cases rest on that: "use yard" falls into the
    /// scene "yard" itself, and the lines that start with a blank go on with the person "ann".
    /// </summary>
    [Theory]
    [InlineData("sprites/items.txt", "item_2 base Bal", "no part or icon is called 'Bal'")]
    [InlineData("sprites/items.txt", "item_2 bass Ball", "no palette is called 'bass'")]
    [InlineData("sprites/items.txt", "item_2 base Ball@50,x", "'x' is no number")]
    [InlineData("sprites/items.txt", "item_2 base turn=4 Ball", "a value is missing")]
    [InlineData("sprites/items.txt", "item_2 base eyes=1,0 Ball", "a value is missing")]
    [InlineData("sprites/items.txt", "item_1 base Ball", "already stands in")]
    [InlineData("parts/things.txt", "Ball pink body O 50 50 9 9", "no colour or material is called 'pink'")]
    [InlineData("parts/things.txt", "Ball main bodily O 50 50 9 9", "'bodily' is no way")]
    [InlineData("parts/things.txt", "Ball main body O 50 50", "a value is missing")]
    [InlineData("scenes/buildings.txt", "hut shiny roof M0 0h9v9z", "'shiny' is no way")]
    [InlineData("scenes/scenes.txt", "put tent 5 5", "no thing is called 'tent'")]
    [InlineData("scenes/scenes.txt", "fog 3", "no step is called 'fog'")]
    [InlineData("scenes/scenes.txt", "person tim 5 5 1", "nobody is called 'tim'")]
    [InlineData("scenes/scenes.txt", "use yard", "uses itself")]
    [InlineData("cuts/grounds.txt", "park 16 16 park 0 0 16", "no scene is called 'park'")]
    [InlineData("living/persons.txt", "bob hero_2 staff", "no portrait is called 'hero_2'")]
    [InlineData("living/persons.txt", "bob hero_1 staff", "needs legs")]
    [InlineData("living/persons.txt", " wings Leg", "no layer is called 'wings'")]
    [InlineData("living/persons.txt", " legs bend=44,116 Leg", "a value is missing")]
    public void ABadLineStopsThePaintingWithItsPlace(string file, string line, string problem)
    {
        foreach (var (name, text) in Sound)
        {
            var path = new FileInfo(Path.Combine(root.FullName, RecipeLine.Folder, name));
            path.Directory!.Create();
            // The remark before the bad line proves that skipped lines are counted too.
            File.WriteAllText(path.FullName, name == file ? $"{text}\n# a remark\n{line}" : text);
        }

        // The steps run in turn and the first fault ends the run, so a bad line must be met before
        // anything else fails.
        var thrown = Record.Exception(() =>
        {
            new ItemSprites().Build(root.FullName, root.FullName);
            new GroundPictures().Build(root.FullName, root.FullName);
            new PortraitStep().Build(root.FullName, root.FullName);
        });

        // A step that works in parallel wraps its faults in an AggregateException, which may be
        // nested. Flatten brings the real fault to the front.
        var fault = Assert.IsType<ContentFault>(thrown is AggregateException many ? many.Flatten().InnerExceptions[0] : thrown);
        Assert.StartsWith($"{RecipeLine.Folder}/{file}:{Sound[file].Split('\n').Length + 2}: ", fault.Message);
        Assert.Contains(problem, fault.Message);
    }
}
