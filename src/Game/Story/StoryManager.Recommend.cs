namespace Sixways.Game.Story;

// The line-ups that others recommend for the present battle.
public sealed partial class StoryManager
{
    /// <summary>Most liked first.</summary>
    public IReadOnlyList<StoryRecommendData> Recommended { get; private set; } = [];

    public void LoadRecommendInfo()
    {
        Recommended = [];
        About(battleStoryChapterWaveEntity!, new(NetProtocol.ON_LOAD_RECOMMEND_EMBATTLE)).Send();
    }

    /// <summary>It is the heroes that are liked, whoever has sent them.</summary>
    public void LikeRecommended(Component owner, StoryRecommendData lineUp)
    {
        var alike = Recommended.Where(other => other.Embattle.SequenceEqual(lineUp.Embattle)).ToList();
        var command = About(battleStoryChapterWaveEntity!,
            new(owner, NetProtocol.ON_LIKE_RECOMMEND_EMBATTLE, _ => alike.ForEach(other => other.AddLikeCount())));
        command["embattle"] = JsonValue.Array(lineUp.Embattle);
        command.Send();
    }

    [Push(NetCall.ON_LOAD_RECOMMEND_EMBATTLE, Member = NetStatus.DATA)]
    private void LoadRecommendSuccess(JsonValue lineUps) => Recommended = [.. lineUps.Select(record => new StoryRecommendData(record))];
}
