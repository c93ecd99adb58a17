/*
 * Raises the rules of one code, then pictures its stars, skill and wishes. The gifts on entering
 * pay for all the presses, so the loop over the rules and the amounts given belong together.
 */
namespace Sixways.Tour;

internal static class CodesStops
{
    private const string Code = "DaduruCodeInfoPanel";

    [Stop]
    private static void RulesAndSkills(TestGame game)
    {
        game.Enter(advanced: true, "level 60", "give 64001 300", "give 64002 30", "give 64003 9", "give 10003 90000000");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.DaduruCode);
        game.Picture("codes");
        game.Press("DaduruCodePanel/code1/press");
        // The first rule gets all its stars, the next one begins.
        foreach (var rule in (int[])[0, 0, 0, 0, 0, 0, 1])
        {
            game.Press($"{Code}/codeGrid/{rule}/btn");
            // Whatever a press opens on top is closed, so that the next button can be reached.
            game.CloseDownTo<DaduruCodeInfoCtrl>();
        }
        game.Press($"{Code}/codeGrid/2/likeBtn");
        game.Picture("code-rules");
        game.Press($"{Code}/codeGrid/0/card");
        game.Picture("code-stars");
        game.CloseDownTo<DaduruCodeInfoCtrl>();
        game.Press($"{Code}/skill1/btn");
        game.PressAndPicture("CodeActiveAndUpPanel/confirmBtn", "code-skill");
        game.CloseDownTo<DaduruCodeInfoCtrl>();
        game.Press($"{Code}/options/1/button");
        game.Picture("code-wishes");
    }
}
