/*
 * Walks through the summoning altar, once with a new player's first calls and once with four
 * rounds of ten. Each walk enters the game, opens the altar, and then alternates between clicks,
 * waiting for the server and pictures.
 */
namespace Sixways.Tour;

internal static class AltarStops
{
    /// <summary>A new player's free call and first scroll, and what the altar shows on the way.</summary>
    [Stop]
    private static void FirstCalls(TestGame game)
    {
        game.Enter();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SummonAltar);
        game.Picture("altar");
        game.Player.Click("heroAltar/freeBtn");
        game.AwaitReplies();
        // Each time counts from the picture before, so the six are taken 1.6, 2.6, 3, 3.4, 3.9 and
        // 4.9 seconds after the reply. They must not settle, or the moment would be over.
        foreach (var (seconds, name) in new[] { (1.6f, "wakes"), (1f, "knocks"), (.4f, "bursts"), (.4f, "light"), (.5f, "hero-comes"), (1f, "hero") })
        {
            game.App.Step((int)(seconds * 30), 1 / 30f);
            game.Picture($"altar-{name}", settle: false);
        }
        game.Player.Click("CallAltarRewardPanel/stage");
        game.App.Step(60, 1 / 30f);
        game.Picture("altar-one");
        game.Player.Click("sureBtn");
        game.Picture("altar-again");
        game.Player.Click("heroAltar/chancesBtn");
        game.Picture("altar-chances");
    }

    [Stop]
    private static void TenCalls(TestGame game)
    {
        game.Enter(true, "seed 5");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SummonAltar);
        game.Picture("altar-grown");
        for (var draw = 0; draw < 4; draw++)
        {
            // The first round starts at the altar itself, the other three from the button that is
            // there after a round has been skipped to its end.
            game.Player.Click(draw == 0 ? "heroAltar/reelTenCallBtn" : "callBtn");
            game.AwaitReplies();
            game.App.Step(30, 1 / 30f);
            game.Player.Click("skipBtn");
            game.Picture($"altar-ten-{draw}");
        }
    }
}
