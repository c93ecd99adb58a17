/*
 * Checks how PersonPaints.Complete adds a person's portrait colours to the lines of a figures
 * file. The constructor writes a small palettes file and a persons file into a temporary
 * directory, each test adds its own figures through Write, and Dispose deletes it all.
 */
using Sixways.ContentBuilder;
using Sixways.ContentBuilder.Battle;
using Sixways.ContentBuilder.Pictures;

namespace Sixways.Game.Tests.Pictures;

public sealed class PersonPaintsTests : IDisposable
{
    private readonly DirectoryInfo root = Directory.CreateTempSubdirectory("sixways-persons-");

    public PersonPaintsTests()
    {
        // The palette "ann" builds on "a" and replaces its hair, so the figure must get 102030 for
        // hair and keep the other three colours. The "~" after the skin does not reach the figure.
        Write($"{RecipeLine.Folder}/{PersonPaints.Palettes}", "a - skin=F8CDA6~ hair=C8683A iris=5A9A4A brow=6A3A20\nann a hair=102030");
        Write($"{RecipeLine.Folder}/{People.PersonsFile}", "ann hero_1 staff\n head");
    }

    public void Dispose() => root.Delete(recursive: true);

    [Fact]
    public void AFigureHasTheSkinHairAndEyesOfItsPortrait()
    {
        const string Person = "figure ann human mage base head", Stray = "figure muddle human monster stray muddle skin=aabbcc";

        Assert.Equal(
            [$"{Person} skin=F8CDA6 hair=102030 brow=6A3A20 iris=5A9A4A", Stray],
            PersonPaints.Complete(Write("figures.txt", $"{Person}\n{Stray}"), root.FullName));
    }

    [Fact]
    public void AFigureWithEyesOfItsOwnStopsTheBuild()
    {
        var figures = Write("figures.txt", "# people\nfigure ann human mage base head iris=0000ff");

        var fault = Assert.Throws<ContentFault>(() => PersonPaints.Complete(figures, root.FullName).ToList());
        Assert.StartsWith($"{figures}:2: 'iris=0000ff'", fault.Message);
    }

    private string Write(string name, string text)
    {
        var file = new FileInfo(Path.Combine(root.FullName, name));
        file.Directory!.Create();
        File.WriteAllText(file.FullName, text);
        return file.FullName;
    }
}
