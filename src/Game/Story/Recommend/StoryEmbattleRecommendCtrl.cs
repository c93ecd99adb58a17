namespace Sixways.Game.Story;

/// <summary>How others won the present battle: the line-ups most liked, and the latest ones.</summary>
public sealed class StoryEmbattleRecommendCtrl : UIComponent
{
    /// <summary>So many of the most liked stand by themselves.</summary>
    public const int Popular = 3;

    private const string GUI_PATH = "StoryEmbattleRecommendPanel";

    private UIEndlessList hotList = null!, recentList = null!;
    private Label battleLab = null!;

    private static StoryManager Story => StoryManager.Instance;

    public static StoryEmbattleRecommendCtrl Create() => Create<StoryEmbattleRecommendCtrl>(GUI_PATH);

    protected override void OnCreated()
    {
        base.OnCreated();
        Story.LoadRecommendInfo();
    }

    protected override void DrawState()
    {
        battleLab.Text = Story.battleStoryChapterWaveEntity!.GetWaveTitle();
        Show(hotList, Story.Recommended.Take(Popular));
        Show(recentList, Story.Recommended.Skip(Popular).Reverse());
    }

    private void Show(UIEndlessList list, IEnumerable<StoryRecommendData> lineUps) =>
        list.Show([.. lineUps], (StoryEmbattleRecommendItem item, StoryRecommendData lineUp) =>
            item.Init(lineUp, StoryEmbattleRecommendLookCtrl.Create));
}
