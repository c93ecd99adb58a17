using System.IO.Compression;
using Sixways.Camp;

namespace Sixways.Game.Tests.Battle.Camps;

/// <summary>
/// Battles between camps whose course is known to the last draw. Together they visit every rule; `scripts/camp FOLDER` prints any of them.
/// </summary>
public sealed class RecordedBattleTests
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "Battle", "Camps", "Battles");

    public static TheoryData<string> Names() =>
        [.. Directory.GetFiles(Folder, "battle.json", SearchOption.AllDirectories).Select(file => Directory.GetParent(file)!.Name).Order()];

    [Theory]
    [MemberData(nameof(Names))]
    public void ItsCourseIsAlwaysTheSame(string name)
    {
        var folder = Path.Combine(Folder, name);
        using var file = File.OpenRead(Path.Combine(folder, "course.txt.gz"));
        using var known = new StreamReader(new GZipStream(file, CompressionMode.Decompress));
        var lines = RecordedBattle.Read(folder).Course().Split('\n');

        for (var line = 0; line < lines.Length - 1; line++)
            Assert.Equal((line + 1, known.ReadLine()), (line + 1, lines[line]));
        Assert.Null(known.ReadLine());
    }
}
