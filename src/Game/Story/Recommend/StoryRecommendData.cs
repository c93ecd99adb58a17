namespace Sixways.Game.Story;

/// <summary>A line-up that somebody else recommends for a battle of the story.</summary>
public sealed class StoryRecommendData(JsonValue record)
{
    public string PlayerName { get; } = record["playerName"].GetText();

    public int PlayerLevel { get; } = record.GetInt("playerLevel");

    public int PlayerIcon { get; } = record.GetInt("playerIcon");

    public int PlayerIconFrame { get; } = record.GetInt("playerIconFrame");

    public int LikeCount { get; private set; } = record.GetInt("likeCount");

    /// <summary>Hero ids by base, 0 for an empty one.</summary>
    public IReadOnlyList<int> Embattle { get; } = [.. record["embattle"].Select(hero => hero.GetInt())];

    /// <summary>The player likes it, which counts once.</summary>
    public bool IsLiked { get; private set; } = record.GetInt("isLiked") > 0;

    public void AddLikeCount()
    {
        LikeCount++;
        IsLiked = true;
    }
}
