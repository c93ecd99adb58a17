/*
 * Reads the recipes from which people are drawn and checks that faces, hair, hats and eyes tell
 * them apart, that colours have clear shadows and that sleeves cover arms. Tests gather the
 * offenders as text and expect none, so a failure names them. Heads supplies one recipe per
 * person, and Root finds the content from the place of this source file.
 */
using System.Runtime.CompilerServices;
using Sixways.ContentBuilder.Pictures;
using SkiaSharp;

namespace Sixways.Game.Tests.Pictures;

public sealed class FaceTests
{
    private static readonly string[] Features = ["face", "nose", "eyes", "brows", "mouth"];
    private static readonly string[] Outline = ["behind.hair", "hair", "hat", "braid"];

    /// <summary>Somebody who shares more with another is not told apart with hair and clothes covered.</summary>
    [Fact]
    public void HeroesHaveFacesOfTheirOwn() => Assert.Empty(Alike(Features, mostInCommon: 2, "hero_"));

    /// <summary>On the road one sees the outline first.</summary>
    [Fact]
    public void NobodyWearsTheHairOrTheHatOfAnother() =>
        Assert.Empty(Alike(Outline, mostInCommon: 0, "hero_", "lord_100", "lord_200"));

    /// <summary>The same eyes are another's when they stand closer, lower or larger in the face.</summary>
    [Fact]
    public void NobodyHasTheEyesOfAnotherInTheSamePlace()
    {
        const float least = 1;
        // The names of eye parts are collected first, so that the eyes can be picked out among the
        // other words of a recipe.
        var eyes = LayerKind.Read(Root()).Single(layer => layer.Kind.Name == LayerKind.Eyes).Parts.Select(named => named.Part).ToHashSet();
        // A recipe without an eye setting gets size 1 and no shift. The default is spelt out
        // because an empty setting would have size 0 and look far from everybody else's.
        var people = Heads("hero_", "lord_100", "lord_200").ConvertAll(recipe => (
            Name: recipe[1],
            Eyes: recipe.Words.Select(word => word.Split('@')[0]).First(eyes.Contains),
            Set: recipe.Words.Where(EyeSet.IsWord)
                .Select(word => EyeSet.Read(word.Split('=')[1])).FirstOrDefault(new EyeSet(Apart: 0, Down: 0, Size: 1))));
        // Ordering the names keeps a person from being compared with themselves and reports each
        // pair once.
        Assert.Empty(from one in people
                     from other in people
                     where string.CompareOrdinal(one.Name, other.Name) < 0 && one.Eyes == other.Eyes
                     where Difference(one.Set, other.Set) < least
                     select $"{one.Name} and {other.Name}: {one.Eyes}");
    }

    /// <summary>A shadow hardly darker than its skin, or hair that is not combed, leaves a face flat where it stands large.</summary>
    [Theory]
    [InlineData("skin", false)]
    [InlineData("hair", true)]
    public void EverybodysSkinAndHairHaveClearShadows(string part, bool isHair)
    {
        const float most = .85f;
        var materials = new Materials(Root());
        var stuffs = RecipeLine.Read(Root(), "parts/palettes.txt")
            .SelectMany(palette => palette.Words, (palette, word) => (palette.Name, Words: word.Split('=')))
            .Where(colour => colour.Words[0] == part)
            .Select(colour => (colour.Name, Stuff: Stuff.Read(colour.Words[1], materials))).ToList();
        // A wrong part name or an unread file would give an empty list, which the next check would
        // pass without testing anything.
        Assert.True(stuffs.Count > 30);
        // A shade may have at most 85 percent of the body's brightness: for a body of 600 the
        // limit is 510.
        Assert.Empty(stuffs.Where(colour =>
                colour.Stuff.IsHair != isHair || Brightness(colour.Stuff.Shades.Shade) > most * Brightness(colour.Stuff.Shades.Body))
            .Select(colour => colour.Name));
    }

    /// <summary>Bare skin between a sleeve and the body makes an arm look stuck on.</summary>
    [Fact]
    public void SleevesCoverTheArmsInThem()
    {
        var parts = RecipeLine.Read(Root(), "living/bodies.txt", columns: 4).ToLookup(line => line.Name);
        var arms = RecipeLine.Read(Root(), People.PersonsFile).Where(line => line.Name is "armL" or "armR").ToList();
        Assert.NotEmpty(arms);
        // The words after an arm's first name its shapes, and one name may stand for several
        // lines; a name not found in the lookup adds nothing.
        Assert.Empty(arms.Where(arm => ShowsSkinAbove([.. arm.Words.Skip(1).SelectMany(word => parts[word])]))
            .Select(arm => $"{arm.File}:{arm.Line}"));
    }

    /// <summary>
    /// Columns 1 to 3 of a shape are its stuff, the bone it hangs on and its outline, where a star
    /// after the bone asks for the mirrored outline. The first cloth piece reaching above the
    /// shoulder, at height 0, is taken as the sleeve. An arm without one is meant to be bare and
    /// passes.
    /// </summary>
    private static bool ShowsSkinAbove(List<RecipeLine> shapes)
    {
        const float shoulder = 0, least = 1;
        var bodies = shapes.Where(shape => shape[2].TrimEnd('*') == "body")
            .Select(shape => (Stuff: shape[1], Path: Outlines.Read(shape[3], mirrored: shape[2].EndsWith('*'), open: false))).ToList();
        var sleeves = bodies.Where(body => body.Stuff == "cloth" && body.Path.Bounds.Top < shoulder).ToList();
        if (sleeves.Count == 0)
            return false;
        var sleeve = sleeves[0].Path;
        using var above = Brush.Box(new(-100, -100, 200, sleeve.Bounds.Bottom - 5));
        return bodies.Where(body => body.Stuff == "skin").Any(body =>
        {
            // Skin outside the sleeve is cut to the part above the sleeve's lower edge, since the
            // forearm below may be bare. A remainder no more than 1 wide or high is let pass as a
            // sliver.
            using var bare = body.Path.Op(sleeve, SKPathOp.Difference).Op(above, SKPathOp.Intersect);
            return Math.Min(bare.Bounds.Width, bare.Bounds.Height) > least;
        });
    }

    private static int Brightness(SKColor colour) => colour.Red + colour.Green + colour.Blue;

    /// <summary>
    /// Size is weighted tenfold because it is a factor near 1: a tenth in size counts as much as a
    /// whole unit of shift. Shifts of 0.5 with a size difference of 0.04 give 0.9, which is still
    /// too alike.
    /// </summary>
    private static float Difference(EyeSet one, EyeSet other) =>
        Math.Abs(one.Apart - other.Apart) + Math.Abs(one.Down - other.Down) + 10 * Math.Abs(one.Size - other.Size);

    /// <summary>One recipe for each person of these kinds.</summary>
    private static List<RecipeLine> Heads(params string[] kinds)
    {
        // Somebody may have several recipes; the first one listed stands for the person, who is
        // known by column 1.
        List<RecipeLine> people = [.. RecipeLine.Read(Root(), "sprites/heroes.txt")
            .Where(recipe => Array.Exists(kinds, recipe.Name.StartsWith)).DistinctBy(recipe => recipe[1])];
        Assert.True(people.Count > 30);
        return people;
    }

    private static IEnumerable<string> Alike(string[] layers, int mostInCommon, params string[] kinds)
    {
        // Maps each part to its layer. A part listed twice in the chosen layers would make
        // ToDictionary throw.
        var parts = LayerKind.Read(Root()).Where(layer => layers.Contains(layer.Kind.Name))
            .SelectMany(layer => layer.Parts, (layer, named) => (named.Part, layer.Kind.Name)).ToDictionary();
        // Anybody may wear one.
        parts.Remove("Feather");
        // One part per layer is kept, the first named, so what two people share is counted in
        // layers: with 2 allowed, the same nose, eyes and mouth are reported.
        var people = Heads(kinds).ConvertAll(recipe => (Name: recipe[1], Parts: recipe.Words.Select(word => word.Split('@')[0])
            .Where(parts.ContainsKey).DistinctBy(part => parts[part]).ToHashSet()));
        return from one in people
               from other in people
               where string.CompareOrdinal(one.Name, other.Name) < 0
               let shared = one.Parts.Intersect(other.Parts).ToList()
               where shared.Count > mostInCommon
               select $"{one.Name} and {other.Name}: {string.Join(", ", shared)}";
    }

    private static string Root([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(here, "../../../.."));
}
