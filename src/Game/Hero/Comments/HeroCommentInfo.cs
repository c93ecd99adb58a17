namespace Sixways.Game.Hero;

/// <summary>What somebody has written about a hero.</summary>
public sealed record HeroCommentInfo(string uuid, string name, string content, int likeCount, long time)
{
    public static HeroCommentInfo Of(JsonValue json) => new(
        json.GetString("id"), json["name"].GetText(), WQUtility.DecodeBase64(json.GetString("content")), json.GetInt("likeCount"),
        json.GetLong("time"));

    /// <summary>The best ones first, then the latest, and no more than the settings allow.</summary>
    public static List<HeroCommentInfo> InOrder(IEnumerable<HeroCommentInfo> comments)
    {
        var (settings, now) = (GlobalConfig.Instance, ServerClock.Now);
        var best = comments.OrderByDescending(comment => comment.Score(now, settings.heroCommentIndex)).ToList();
        var top = best.Take(settings.heroCommentTopCount);
        var latest = best.Skip(settings.heroCommentTopCount).OrderByDescending(comment => comment.time);
        return [.. top.Concat(latest).Take(settings.heroCommentMaxCount)];
    }

    /// <summary>Likes count less with age; a comment younger than a minute has no score yet.</summary>
    /// <param name="minutesAStep">A step of age.</param>
    private int Score(long now, int minutesAStep)
    {
        var steps = (now - time) / 60 / (double)Math.Max(1, minutesAStep);
        return now - time < 60 ? 0 : int.CreateSaturating(likeCount / (steps * steps));
    }
}
