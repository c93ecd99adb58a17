/*
 * Spoils one line in a copy of the packaged recipes and checks that RecipeBook.Check blames that
 * very line. Each case has a temporary folder of its own, filled with the whole set because
 * recipes refer to names in other files. The reported file, line number and problem are then
 * compared with the change that was made.
 */
using Sixways.Engine.Battle;

namespace Sixways.Engine.Tests.Figures;

public sealed class RecipeTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("recipes").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Besides misspelt words, some cases are well formed and refused for their meaning, such as a
    /// name used twice or a road too dark for anybody to be seen on.
    /// </summary>
    [Theory]
    [InlineData("figures.txt", "figure odrin human warrior base person", "figure odrin human warrior base preson", "no part 'preson'")]
    [InlineData("figures.txt", "figure odrin human warrior", "figure odrin human worrier", "no stance 'worrier'")]
    [InlineData("figures.txt", "figure lisbet", "figure odrin", "already")]
    [InlineData("parts.txt", "blob legL 0 -.26 0 .24", "blob lgeL 0 -.26 0 .24", "no bone 'lgeL'")]
    [InlineData("parts.txt", ".26 skin pair", ".26 skin pari", "'pari' means nothing")]
    [InlineData("clips.txt", "  chest.x 0 1 .5 4 1 1", "  chest.x 0 1 .5 4 1", "in pairs")]
    [InlineData("clips.txt", "  chest.x 0 1 .5 4 1 1", "  chets.x 0 1", "no body has a bone")]
    [InlineData("effects.txt", "  sight life=.8", "  sight life=O.8", "is no number")]
    [InlineData("effects.txt", "colour=ff4838", "colour=main", "no paint 'main'")]
    [InlineData("parts.txt", "rings=6 coat=straw", "rings=6 coat=hay", "nothing is made of 'hay'")]
    [InlineData("signatures.txt", "  solid goat.1 ", "  solid gaot.1 ", "no figure 'gaot.1'")]
    [InlineData("signatures.txt", "effect herd", "effect blast", "already")]
    [InlineData("maps.txt", "  sheep 9", "  shep 9", "no part 'shep'")]
    [InlineData("maps.txt", "sunlight=94c8e4", "sunlight=0c1018", "nobody is seen on the road")]
    [InlineData("maps.txt", "path=dcb680", "path=98b84c", "the ground is as bright as the road")]
    [InlineData("parts.txt", "duck.swimming swims", "duck.swimming swins", "nothing moves as 'swins'")]
    public void AWrongLineIsNamedWithItsFileAndNumber(string name, string right, string wrong, string problem)
    {
        // The application is needed only to find the packaged recipes; the check below runs after
        // it has been disposed.
        using (Application.Headless())
        {
            foreach (var packaged in Directory.GetFiles(Path.Combine(Resources.Folder, PackagedRecipes.Folder)))
                File.WriteAllText(Path.Combine(folder, Path.GetFileName(packaged)), File.ReadAllText(packaged));
        }
        var file = Path.Combine(folder, name);
        var lines = File.ReadAllLines(file);
        // The first line containing the text is the one changed. If the packaged recipes no longer
        // contain it, the index is -1 and the next line throws, so these cases must be kept in
        // step with the recipes.
        var index = Array.FindIndex(lines, line => line.Contains(right));
        lines[index] = lines[index].Replace(right, wrong);
        File.WriteAllLines(file, lines);

        var fault = Assert.Throws<RecipeFault>(() => new RecipeBook(folder).Check());
        Assert.Equal((file, index + 1), (fault.File, fault.Line));
        Assert.Contains(problem, fault.Problem);
    }
}
