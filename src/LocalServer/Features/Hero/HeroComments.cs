using System.Text;

namespace Sixways.LocalServer;

/// <summary>What everybody writes about the heroes. The lines of the others stand in the sheet "comments"; players add their own.</summary>
public static class HeroComments
{
    /// <summary>A player likes a comment once.</summary>
    public static readonly Section Liked = new("likedComments", "[]") { Notify = Notify.Private };

    private const string Board = "heroComments", Likes = "likes";
    private const int MostLetters = 80, Kept = 100;

    /// <summary>Whoever writes more about a hero takes back his own first words, and nobody else's.</summary>
    private const int KeptOfOne = 5;

    [Command(NetProtocol.ON_LOAD_HERO_COMMET_INFO)]
    private static void Load(Player player, Arguments args) =>
        player.Tell(NetCall.ON_HERO_COMMET_LOAD, JsonValue.Array(On(player, HeroOf(player, args))));

    [Command(NetProtocol.ON_ADD_HERO_COMMET_INFO)]
    private static void Post(Player player, Arguments args)
    {
        var (hero, text) = (HeroOf(player, args), args.Line("content"));
        Refusal.If(text == "", Refused.BadArguments);
        Refusal.If(text.EnumerateRunes().Count() > MostLetters, Refused.TextTooLong);
        var board = player.Turn.Shared(Board);
        board["count"] = board.GetInt("count") + 1;
        var posts = board.EnsureArray($"{hero}");
        posts.Add(Comment($"{player.Id}_{board["count"]}", player, text, 0, player.Now));
        if (posts.Count(post => post.GetString("gpId") == player.Id) > KeptOfOne)
            Drop(board, posts, posts.First(post => post.GetString("gpId") == player.Id));
        if (posts.GetLength() > Kept)
            Drop(board, posts, posts[0]);
        // All of them: older words may have gone for these, and nobody can like what is gone.
        player.Tell(NetCall.ON_HERO_COMMET_LOAD, JsonValue.Array(On(player, hero)));
    }

    [Command(NetProtocol.ON_HERO_CLICK_LIKE)]
    private static void Like(Player player, Arguments args)
    {
        var (hero, id) = (HeroOf(player, args), args.Text("id"));
        Refusal.If(On(player, hero).All(comment => comment.GetString("id") != id), Refused.BadArguments);
        // The client knows only what was liked since it was started.
        if (player[Liked].All(liked => liked.GetString() != id))
        {
            player[Liked].Add(JsonValue.Text(id));
            var likes = player.Turn.Shared(Board).EnsureObject(Likes);
            likes[id] = likes.GetInt(id) + 1;
        }
        player.Tell(NetCall.ON_HERO_COMMET_UPDATE, On(player, hero).First(comment => comment.GetString("id") == id));
    }

    private static void Drop(JsonValue board, JsonValue posts, JsonValue post)
    {
        board[Likes].Remove(post.GetString("id"));
        posts.RemoveAll(post.Equals);
    }

    private static int HeroOf(Player player, Arguments args) =>
        player.Tables.Lookup<HeroGrowth>().Heroes.ContainsKey(args.Int("heroId")) ? args.Int("heroId")
            : throw new Refusal(Refused.BadArguments);

    /// <summary>The whole board of a hero, with the likes of the players counted in.</summary>
    private static List<JsonValue> On(Player player, int hero)
    {
        var board = player.Turn.Shared(Board);
        List<JsonValue> all = [.. OfTheOthers(player, hero), .. board[$"{hero}"].Select(post => post.DeepCopy())];
        foreach (var comment in all)
            comment["likeCount"] = comment.GetInt("likeCount") + board[Likes].GetInt(comment.GetString("id"));
        return all;
    }

    private static IEnumerable<JsonValue> OfTheOthers(Player player, int hero)
    {
        foreach (var (place, line) in Sheet.Lines("comments").Index().Where(entry => entry.Item.Int("hero") == hero))
        {
            var (who, posted) =
                (People.All.First(person => person.Name == line["who"]), player.Turn.StartOfDay(player.Now) - line.Int("days") * Days.Day);
            yield return Comment($"c{place}", player.Turn.Find(who.Id)!, line["text"], line.Int("likes"), posted);
        }
    }

    private static JsonValue Comment(string id, Player author, string text, int likes, long time) => new()
    {
        ["id"] = id,
        ["gpId"] = author.Id,
        ["name"] = Profile.ShownName(author),
        ["areaId"] = 1,
        ["content"] = Convert.ToBase64String(Encoding.UTF8.GetBytes(text)),
        ["likeCount"] = likes,
        ["time"] = time,
    };
}
