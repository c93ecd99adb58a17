namespace Sixways.Engine.Tests.Services;

public sealed class WholeFileTests
{
    private const UnixFileMode Owners = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
    private const UnixFileMode Everybodys =
        Owners | UnixFileMode.GroupRead | UnixFileMode.GroupExecute | UnixFileMode.OtherRead | UnixFileMode.OtherExecute;

    /// <summary>
    /// The usual folder of the saves is closed even when an older game has left it open; one that a player has named is as he wants it.
    /// </summary>
    [Theory]
    [InlineData(true, Owners)]
    [InlineData(false, Everybodys)]
    public void TheSavesAreThePlayersAlone(bool close, UnixFileMode expected)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There a folder inherits who may read it.");
        var folder = Directory.CreateTempSubdirectory("sixways-");
        folder.UnixFileMode = Everybodys;
        WholeFile.MakeFolder(folder.FullName, close);
        Assert.Equal(expected, File.GetUnixFileMode(folder.FullName));
        Assert.Equal(Owners, WholeFile.MakeFolder(Path.Combine(folder.FullName, "new")).UnixFileMode);
        folder.Delete(recursive: true);
    }

    /// <summary>A slow disk must not hold up its picture, so it is written beside the game.</summary>
    [Fact]
    public void WhatAPlayedGameSavesIsThereWhenItHasEnded()
    {
        var folder = Directory.CreateTempSubdirectory("sixways-");
        var file = Path.Combine(folder.FullName, "saves", "evening");
        List<Exception> failures = [];
        using (var app = Application.Headless(dataPath: folder.FullName))
        {
            SceneObject.Create("player").Add<Probe>().After(0, () =>
            {
                foreach (var number in Enumerable.Range(0, 100))
                    WholeFile.ReplaceSoon(file, [(byte)number], failures.Add);
                WholeFile.ReplaceSoon(Path.Combine(file, "below"), [1], failures.Add);
                Application.Quit();
            });
            app.Run();
        }
        Assert.Equal([99], File.ReadAllBytes(file));
        Assert.Single(failures);
        folder.Delete(recursive: true);
    }
}
