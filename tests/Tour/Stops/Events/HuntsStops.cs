/*
 * Takes one treasure panel through a single call, two ten-calls and the tabs 2 to 4, with pictures
 * on the way. Both stops pass a day, a window and a name to the same walk, and the name starts
 * each picture's file name, so the two runs do not overwrite one another.
 */
namespace Sixways.Tour;

internal static class HuntsStops
{
    [Stop]
    private static void Treasures(TestGame game) => Hunt(game, day: 16, WndType.HuntTreasure, "hunt");

    [Stop]
    private static void Souls(TestGame game) => Hunt(game, day: 30, WndType.HuntTreasure2, "souls");

    /// <summary>From the first key to the exchange.</summary>
    private static void Hunt(TestGame game, int day, WndType function, string name)
    {
        game.Enter(advanced: true, $"day {day}", "level 46", "give 14219 32");
        // Step takes a count and a length in seconds: 40 steps of .5 move the app 20 seconds on
        // before anything is opened.
        game.App.Step(40, .5f);
        game.AwaitReplies();
        game.CloseDownTo<MainCtrl>();
        game.Picture($"{name}-town");
        GotoFucManager.Instance.GotoFunctionOfId(function);
        game.AwaitReplies();
        game.Picture(name);
        game.PressAndPicture("SecretHuntTreasurePanel/callOneBtn", $"{name}-one");
        game.App.Step(20, .1f);
        game.Press("SecretHuntTreasurePanel/callTenBtn");
        game.App.Step(40, .1f);
        game.Picture($"{name}-ten");
        // No picture is taken of the second ten-call itself; the pages below are pictured after
        // it.
        game.Press("SecretHuntTreasurePanel/callTenBtn");
        game.App.Step(40, .1f);
        foreach (var page in (string[])["2", "3", "4"])
        {
            game.Press($"SecretHuntTreasurePanel/tabList/{page}");
            game.Picture($"{name}-page-{page}");
        }
    }
}
