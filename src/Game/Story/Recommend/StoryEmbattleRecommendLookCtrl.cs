namespace Sixways.Game.Story;

/// <summary>Shows a recommended line-up on the battle's own bases. The list waits below it, unseen.</summary>
public sealed class StoryEmbattleRecommendLookCtrl : UIComponent
{
    private const string GUI_PATH = "StoryEmbattleRecLookPanel";

    private Label nameLab = null!;

    public static void Create(StoryRecommendData lineUp)
    {
        Create<StoryEmbattleRecommendLookCtrl>(GUI_PATH).nameLab.Text = Label.Plain(lineUp.PlayerName);
        GameMgr.Instance?.SetEmbattleHero(lineUp.Embattle);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        GameMgr.Instance?.ResetEmbattleHero();
    }
}
