/*
 * Makes one hero's entry in the atlas, lights a star, reads the bonuses, resets, and then leafs
 * through the remaining pages. Results that lie on top are closed down to the sky window before
 * its next button is pressed.
 */
namespace Sixways.Tour;

internal static class AtlasStops
{
    private const string Sky = "StarAtlasPanel";

    [Stop]
    private static void Stars(TestGame game)
    {
        game.Enter(advanced: true, "level 50", "give 10074 400", "give 10073 2000");
        CallAltarHeroPreviewCtrl.Create(70018);
        game.Picture("atlas-book");
        game.Press("CallAltarHeroPreviewPanel/atlasBtn");
        game.Picture("atlas-entry");
        game.PressAndPicture("AtlasActiveAndUpPanel/confirmBtn", "atlas-entry-made");
        game.Press("CallAltarHeroPreviewPanel/starAtlasBtn");
        game.Picture("atlas-sky");
        // The star is fetched by its numbers and its window created directly, without a click on
        // the sky.
        StarPositionCtrl.Create(StarAtlasMgr.Instance.Growth.GetStarPositionEntity(1, 13)!);
        game.Picture("atlas-star");
        game.PressAndPicture("StarPositionPanel/activeBtn", "atlas-star-lit");
        game.Press($"{Sky}/curRatingObj");
        game.Picture("atlas-bonuses");
        game.CloseDownTo<StarAtlasCtrl>();
        game.Press($"{Sky}/resetBtn");
        game.Picture("atlas-reset");
        game.CloseDownTo<StarAtlasCtrl>();
        var pages = UIManager.Find<StarAtlasCtrl>()!.Object.Find("tabGrid")!.Get<TabRail>()!;
        // Page 0 has been on show all along, so the loop starts at 1. Names count from 1: tab 1
        // becomes atlas-page-2.
        for (var page = 1; page < pages.Tabs.Count; page++)
            game.PressAndPicture($"{Sky}/tabGrid/{page}", $"atlas-page-{page + 1}");
    }
}
