/*
 * Fills one row with a recommended line-up and passes its two buttons on: a like goes to
 * StoryManager, a look to the callback given to Init. Init has to run first, because OnLike reads
 * the data that it stores.
 */
namespace Sixways.Game.Story;

/// <summary>One recommended line-up with its lord.</summary>
public sealed class StoryEmbattleRecommendItem : Component
{
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, levelLab = null!;
    private UIEndlessList heroGrid = null!;
    private Button likeBtn = null!, lookBtn = null!;
    private StoryRecommendData data = null!;
    private Action<StoryRecommendData>? look;

    /// <param name="shown">Shows the line-up on the milestones, where that can be done.</param>
    public void Init(StoryRecommendData lineUp, Action<StoryRecommendData>? shown)
    {
        (data, look) = (lineUp, shown);
        head.Init(lineUp.PlayerIcon, lineUp.PlayerIconFrame, level: 0);
        (nameLab.Text, levelLab.Text) =
            (Label.Plain(lineUp.PlayerName), LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, lineUp.PlayerLevel));
        // Ids for which no hero is found drop out in OfType, so an icon's place in the grid does
        // not tell the hero's base.
        heroGrid.Show(
            [.. lineUp.Embattle.Select(HeroManager.Instance.GetHeroConfigById).OfType<HeroEntity>()],
            (HeroIconItem icon, HeroEntity hero) => icon.SetInfo(hero));
        likeBtn.Grey = lineUp.IsLiked;
        likeBtn.Text = LanguageTool.GetText("line_up_likes", lineUp.LikeCount);
        // In the middle of a fight the milestones are in use.
        var hasField = FightWnd.Instance is { canUpHero: true } || UIManager.Find<BattleEndWnd>() is not null;
        lookBtn.Object.Active = shown is not null && hasField;
    }

    private void OnLike()
    {
        // IsLiked turns true when the like is answered, for every line-up of the same heroes, so a
        // like on one row can make another row give this tip.
        if (data.IsLiked)
            WeakTipCtrl.CreateTip("line_up_liked");
        else
            likeBtn.SendOnce(() => StoryManager.Instance.LikeRecommended(this, data));
    }

    private void OnLook() => look?.Invoke(data);
}
