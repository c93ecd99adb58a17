using System.Runtime.CompilerServices;
using Sixways.ContentBuilder.Pictures;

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

    private static IEnumerable<string> Alike(string[] layers, int mostInCommon, params string[] kinds)
    {
        var parts = LayerKind.Read(Root()).Where(layer => layers.Contains(layer.Kind.Name))
            .SelectMany(layer => layer.Parts, (layer, named) => (named.Part, layer.Kind.Name)).ToDictionary();
        // Anybody may wear one.
        parts.Remove("Feather");
        var people = RecipeLine.Read(Root(), "sprites/heroes.txt").Where(recipe => Array.Exists(kinds, recipe.Name.StartsWith))
            .Select(recipe => (Name: recipe[1], Parts: recipe.Words.Select(word => word.Split('@')[0])
                .Where(parts.ContainsKey).DistinctBy(part => parts[part]).ToHashSet())).DistinctBy(person => person.Name).ToList();
        Assert.True(people.Count > 30);
        return from one in people
               from other in people
               where string.CompareOrdinal(one.Name, other.Name) < 0
               let shared = one.Parts.Intersect(other.Parts).ToList()
               where shared.Count > mostInCommon
               select $"{one.Name} and {other.Name}: {string.Join(", ", shared)}";
    }

    private static string Root([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(here, "../../../.."));
}
