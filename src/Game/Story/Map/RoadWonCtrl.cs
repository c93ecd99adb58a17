/*
 * Fills a popup for a finished road: Create passes the road's last level to Init, which looks up
 * the level after it for the card.
 */
namespace Sixways.Game.Story;

/// <summary>Celebrates the end of a road, and gives a first look at the next one.</summary>
public sealed class RoadWonCtrl : UIComponent
{
    private Label roadLab = null!;
    private Badge difficultyBadge = null!;
    private PictureCard nextCard = null!;

    /// <param name="last">The last level of the road.</param>
    public static RoadWonCtrl Create(StoryChapterEntity last)
    {
        var popup = Create<RoadWonCtrl>("RoadWonPanel");
        popup.Init(last);
        return popup;
    }

    /// <summary>
    /// DequeueFunc is handed to EndThen as a callback, not called here.
    /// </summary>
    public override void BackEnd() => EndThen(GotoFucManager.Instance.DequeueFunc);

    private void Init(StoryChapterEntity last)
    {
        roadLab.Text = LanguageTool.GetText(last.RoadKey);
        difficultyBadge.Object.Active = last.Level > StoryKey.Normal;
        difficultyBadge.Text = StoryNames.Difficulty(last.Level);
        // Null when no level follows: the card then keeps the map of the last level and gets an
        // empty note.
        var next = StoryManager.Instance.Rows.LevelAfter(last.GetParentId());
        (nextCard.Picture, nextCard.Text) = ($"map_{(next ?? last).Icon}", LanguageTool.GetText(next?.RoadKey ?? "story_all_roads_won"));
        // With a LevelLimit of 40, a player at level 39 reads which level is needed, and one at 40
        // is told of the next road.
        nextCard.Note = next is null ? ""
            : next.LevelLimit > PlayerInfo.Instance.Level ? LanguageTool.GetText("player_level_up_openlevel", next.LevelLimit)
            : LanguageTool.GetText("story_next_road");
    }
}
