/*
 * Compares two sets of content files: the list of picture grounds, from which it takes the blurred
 * ones, and the screen templates, from which it takes the pictures used on cards. The test fails
 * if a name is in both.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Pictures;

public sealed partial class CardPictureTests
{
    /// <summary>Grounds with one word more than others lie out of focus behind their windows; a card needs a cut of its own.</summary>
    private const int WordsOfASharpGround = 7;

    private static readonly string Content = Path.GetFullPath(Path.Combine(Here(), "../../../../content"));

    [Fact]
    public void NoCardShowsAPlaceOutOfFocus()
    {
        // A line of eight words or more counts as blurred; its first word is the ground's name.
        var blurred = File.ReadLines(Path.Combine(Content, "pictures/cuts/grounds.txt"))
            .Where(line => !line.StartsWith('#')).Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .Where(words => words.Length > WordsOfASharpGround).Select(words => words[0]).ToHashSet();
        var shown = Directory.EnumerateFiles(Path.Combine(Content, "screens"), "*.xml", SearchOption.AllDirectories)
            .SelectMany(file => Card().Matches(File.ReadAllText(file))).Select(card => card.Groups["picture"].Value).ToList();

        Assert.NotEmpty(shown);
        Assert.DoesNotContain(shown, blurred.Contains);
    }

    /// <summary>
    /// The picture must follow in the same tag, since the pattern does not cross a closing bracket.
    /// </summary>
    [GeneratedRegex("""(<PictureCard|path="card")[^>]* picture="(?<picture>[^"]+)""")]
    private static partial Regex Card();

    private static string Here([CallerFilePath] string here = "") => here;
}
