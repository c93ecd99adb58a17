using System.Runtime.CompilerServices;
using Sixways.ContentBuilder.Pictures;

namespace Sixways.Game.Tests.Pictures;

public sealed class FaceTests
{
    private const int MostInCommon = 2;

    private static readonly string[] Features = ["face", "nose", "eyes", "brows", "mouth"];

    /// <summary>Somebody who shares more with another is not told apart with hair and clothes covered.</summary>
    [Fact]
    public void HeroesHaveFacesOfTheirOwn()
    {
        var features = LayerKind.Read(Root()).Where(layer => Features.Contains(layer.Kind.Name))
            .SelectMany(layer => layer.Parts, (layer, named) => (named.Part, layer.Kind.Name)).ToDictionary();
        var faces = RecipeLine.Read(Root(), "sprites/heroes.txt").Where(recipe => recipe.Name.StartsWith("hero_"))
            .Select(recipe => (Name: recipe[1], Parts: recipe.Words.Select(word => word.Split('@')[0])
                .Where(features.ContainsKey).DistinctBy(part => features[part]).ToHashSet())).ToList();

        var alike = from one in faces
                    from other in faces
                    where string.CompareOrdinal(one.Name, other.Name) < 0
                    let shared = one.Parts.Intersect(other.Parts).ToList()
                    where shared.Count > MostInCommon
                    select $"{one.Name} and {other.Name}: {string.Join(", ", shared)}";

        Assert.True(faces.Count > 30);
        Assert.Empty(alike);
    }

    private static string Root([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(here, "../../../.."));
}
