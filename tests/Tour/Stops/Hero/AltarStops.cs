/*
 * Pictures the summoning altar, the two halls for gear and artifacts, and the book of heroes with
 * its exchange of fragments. A draw is played in small steps: FirstCalls stops at fixed moments of
 * the animation, while the longer stops let WatchDraw carry it to the end. Pictures taken in the
 * middle of a draw pass settle: false, because settling would let the animation run on past the
 * moment wanted.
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
        // The seconds are gaps between pictures, not times from the start: wakes is taken after
        // 1.6 seconds, knocks at 2.6, and hero, the last, at 4.9.
        foreach (var (seconds, name) in new[] { (1.6f, "wakes"), (1f, "knocks"), (.4f, "bursts"), (.4f, "light"), (.2f, "steps-out"),
            (.1f, "stands"), (.2f, "hero-comes"), (1f, "hero") })
        {
            // Seconds become whole steps of 1/30, so 1.6 makes 48 steps and .1 makes 3.
            game.App.Step((int)(seconds * 30), 1 / 30f);
            game.Picture($"altar-{name}", settle: false);
        }
        game.Player.Click("CallAltarRewardPanel/stage");
        game.App.Step(30, 1 / 30f);
        game.Picture("altar-gain", settle: false);
        // One more second completes the gain, and this time the picture may settle.
        game.App.Step(30, 1 / 30f);
        game.Picture("altar-one");
        game.Player.Click("sureBtn");
        game.Picture("altar-again");
    }

    [Stop]
    private static void TenCalls(TestGame game)
    {
        // The seed fixes what is drawn, so that the pictures stay comparable from one run to the
        // next.
        game.Enter(true, "seed 5");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SummonAltar);
        game.Picture("altar-grown");
        for (var draw = 0; draw < 4; draw++)
        {
            // Only the first draw starts at the altar; the reward panel then covers it, and its
            // own callBtn starts the other three.
            game.Player.Click(draw == 0 ? "heroAltar/reelTenCallBtn" : "callBtn");
            game.AwaitReplies();
            game.App.Step(30, 1 / 30f);
            game.WatchDraw();
            game.Picture($"altar-ten-{draw}");
        }
        game.Press("CallAltarRewardPanel/buttons/shareBtn");
        game.Picture("altar-ten-shared");
    }

    /// <summary>Gear and artifacts come out of halls of their own, at work and at rest.</summary>
    [Stop]
    private static void Halls(TestGame game)
    {
        game.Enter(true, "seed 5", "give 10000 50000");
        foreach (var (hall, name, altar) in new[] { (WndType.EquipCall, "gear", "diamondGear"), (WndType.ArtifactCall,
            "artifacts", "diamondRelic") })
        {
            GotoFucManager.Instance.GotoFunctionOfId(hall);
            game.Picture($"altar-{name}");
            game.Player.Click($"{altar}/callTenBtn");
            game.AwaitReplies();
            game.App.Step(30, 1 / 30f);
            // One second into the draw the hall is still at work; the next picture is taken once
            // the draw is over.
            game.Picture($"altar-{name}-works", settle: false);
            game.WatchDraw();
            game.Picture($"altar-{name}-ten");
            // Both halls have a callTenBtn, so the first is closed before the second is opened.
            UIManager.GetInstance().CloseAllUI();
        }
    }

    /// <summary>The book of all heroes, and what becomes of fragments that nobody needs.</summary>
    [Stop]
    private static void Book(TestGame game)
    {
        game.Enter(true);
        CallAltarHeroPreviewCtrl.Create();
        game.Picture("book");
        game.Player.Click("kinds/1");
        game.Picture("book-camp-battles");
        game.Player.Click("qualityBtns/1");
        game.Picture("book-sss");
        game.Player.Click("discussBtn");
        game.AwaitReplies();
        game.Picture("book-comments");
        UIManager.GetInstance().CloseAllUI();
        HeroExchangePanel.Create();
        game.Picture("fragments");
        game.Player.Click("oneKeyAddBtn");
        game.Picture("fragments-chosen");
        // What was chosen by oneKeyAddBtn is melted here; the result is closed before the exchange
        // tab can be clicked.
        game.PressAndPicture("decomposeBtn", "fragments-melted");
        game.CloseDownTo<HeroExchangePanel>();
        game.Player.Click("mTogs/1");
        game.Picture("fragments-exchange");
    }
}
