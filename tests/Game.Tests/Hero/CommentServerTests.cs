/*
 * Checks the server's comment page with two bots and no client. Write sends a comment and gives
 * back the status, where 0 means accepted, while pages and like counts are read from the notices
 * that follow a request. The two bots share one server, so what one writes shows in the page of
 * the other.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>What players write about the heroes, on the server.</summary>
public sealed class CommentServerTests : IDisposable
{
    private const int Joss = 70018;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void OnePlayerFillsNoPageAndLikesACommentOnce()
    {
        var (one, other) = (server.NewPlayer("one"), server.NewPlayer("other"));
        Assert.Equal(0, Write(other, "He mended my gate."));
        for (var words = 1; words <= 110; words++)
            Assert.Equal(0, Write(one, $"Look at me! {words}"));
        // A Hangul filler, a space and a zero-width space: not empty, but nothing to see, so it is
        // refused.
        Assert.NotEqual(0, Write(one, "\u3164 \u200b"));
        // Eighty signs, but 160 UTF-16 units in a C# string, and still accepted.
        Assert.Equal(0, Write(one, string.Concat(Enumerable.Repeat("😀", 80))));

        var told = one.Do(ON_ADD_HERO_COMMET_INFO, Words("And now?")).Notified(NetCall.ON_HERO_COMMET_LOAD).Single();

        var page = other.Do(ON_LOAD_HERO_COMMET_INFO, new() { ["heroId"] = Joss }).Notified(NetCall.ON_HERO_COMMET_LOAD).Single();
        // More than 110 comments by one player take five places and leave room for the single one
        // by the other.
        Assert.Equal((5, 1), (Count(one), Count(other)));
        Assert.Equal(page.ToJson(), told.ToJson());
        Assert.Equal(page.GetLength(), page.Select(comment => comment.GetString("id")).Distinct().Count());

        var liked = page.First(comment => comment.GetString("gpId") == other.PlayerId);
        // The same player likes twice, and both notices report a count of 1.
        Assert.Equal([1, 1], new[] { one, one }.Select(fan => fan.Do(ON_HERO_CLICK_LIKE, new() { ["heroId"] = Joss, ["id"] = liked["id"] })
            .Notified(NetCall.ON_HERO_COMMET_UPDATE).Single().GetInt("likeCount")));

        int Count(Bot author) => page.Count(comment => comment.GetString("gpId") == author.PlayerId);
    }

    private static int Write(Bot author, string text) =>
        author.Send(ON_ADD_HERO_COMMET_INFO, Words(text)).GetInt("sc");

    private static JsonValue Words(string text) => new() { ["heroId"] = Joss, ["content"] = WQUtility.EncodeBase64(text) };
}
