/*
 * Follows the world boss through a lent hero, a helper, a fight, the rankings and the chests, and
 * looks at the envelope window and at the hours without a boss. The stops share no state: each
 * enters the game anew with its own time on the server. After a window is opened or the clock is
 * moved, replies are awaited before the picture, which would otherwise show old data.
 */
namespace Sixways.Tour;

internal static class BossesStops
{
    /// <summary>From three o'clock, when the server of the tour stands, to a quarter past eight.</summary>
    private const string ToTheBoss = "wait 18900";

    /// <summary>The boss's hour with a fight, a helper and a lent hero, and the chests after it.</summary>
    [Stop]
    private static void WorldBoss(TestGame game)
    {
        game.Enter(advanced: true, ToTheBoss);
        game.Picture("world-boss-town");
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WorldBoss);
        game.AwaitReplies();
        // The server moves on by 12 seconds, the client by 6 seconds of frames, after which new
        // replies are awaited.
        game.Console("wait 12");
        game.App.Step(12, .5f);
        game.AwaitReplies();
        game.Picture("world-boss");
        game.Press("WorldBossPanel/heroItem");
        game.Press("WorldBossHelpHeroPanel/grid/1");
        game.Picture("world-boss-lend");
        game.Press("WorldBossHelpHeroPanel/confirmBtn");
        game.Press("WorldBossPanel/helpHeroSelectCtr/list/1/icon");
        game.Picture("world-boss-helper");
        // The driver is kept in a variable because the line-up is pictured between GoBy and Fill.
        var battle = new BattleDriver(game).GoBy("WorldBossPanel/battleBtn");
        game.Picture("world-boss-line-up");
        battle.Fill().Start();
        battle.RunUntil(() => battle.Seconds > 60);
        game.Picture("world-boss-battle");
        battle.Finish();
        game.Picture("world-boss-result");
        battle.Leave();
        game.AwaitReplies();
        game.Picture("world-boss-fought");
        game.Press("WorldBossPanel/helpHeroSelectCtr/helpTabs/1");
        game.Picture("world-boss-lenders");
        game.Press("WorldBossPanel/rewardBtn");
        game.Picture("world-boss-rewards");
        game.Press("WorldBossRewardRankPanel/2");
        game.Picture("world-boss-last-hit");
        game.CloseDownTo<WorldBossController>();
        // A quarter past eight plus 45 minutes is nine o'clock, when the fight is over and the
        // chests can be opened.
        game.Console("wait 2700");
        game.App.Step(4, .5f);
        game.AwaitReplies();
        // Whatever has opened over the boss's window at the end is closed first, so that the
        // chests are in view.
        game.CloseDownTo<WorldBossController>();
        game.Picture("world-boss-chests");
        game.Press("WorldBossPanel/openBtn");
        game.Picture("world-boss-chest-opened");
    }

    [Stop]
    private static void Envelopes(TestGame game)
    {
        game.Enter(advanced: true, ToTheBoss);
        game.Settle();
        // Created by hand only if the game has not already opened it.
        if (UIManager.Find<WorldBossRedBagCtr>() is null)
            WorldBossRedBagCtr.Create();
        game.AwaitReplies();
        game.Picture("envelope");
        game.Press("WorldBossRedBag/diamondsBtn_1");
        game.Picture("envelope-opened");
    }

    [Stop]
    private static void WorldBossAway(TestGame game)
    {
        // Twenty past eleven at night, when only the last ranking is left to see.
        game.Enter(advanced: true, "wait 30000");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WorldBoss);
        game.AwaitReplies();
        game.Picture("world-boss-last-ranking");
        game.CloseDownTo<WorldBossController>();
        game.Picture("world-boss-away");
    }
}
