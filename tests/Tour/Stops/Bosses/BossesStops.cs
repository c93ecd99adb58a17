/*
 * Plays through the world boss, its envelopes and the wild bosses against the tour's local server,
 * taking pictures along the way. A stop enters with the server's clock moved on, opens a window,
 * waits for replies and then presses its way through. Fights go through one BattleDriver: go to
 * the line-up, fill it, start, run to a moment, finish and leave. Where playing on would take too
 * long, game.Change writes to the server's state, and the client learns of it through later
 * requests.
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
        // The server's clock and the client's frames move separately: 12 seconds pass on the
        // server, while 12 steps of half a second give the client 6 seconds.
        game.Console("wait 12");
        game.App.Step(12, .5f);
        game.AwaitReplies();
        game.Console("wait 12");
        // The ranking of damage fills by and by, so the picture waits until more than two entries
        // are there.
        game.App.Until(() => UIManager.Find<WorldBossController>()!.Object.All<WorldBossHurtItem>().Count() > 2, 20);
        game.App.Step(4, .1f);
        game.Picture("world-boss", settle: false);
        game.Press("WorldBossPanel/heroItem");
        game.Press("WorldBossHelpHeroPanel/grid/1");
        game.Picture("world-boss-lend");
        game.Press("WorldBossHelpHeroPanel/confirmBtn");
        game.Press("WorldBossPanel/helpHeroSelectCtr/list/1/icon");
        game.Picture("world-boss-helper");
        // GoBy stops at the line-up, which is pictured before Fill and Start are called on the
        // same driver.
        var battle = new BattleDriver(game).GoBy("WorldBossPanel/battleBtn");
        game.Picture("world-boss-line-up");
        battle.Fill().Start();
        battle.RunUntil(() => battle.Seconds > 50);
        game.Picture("world-boss-battle");
        battle.Finish();
        game.Picture("world-boss-result");
        battle.Leave();
        // Only 0.4 seconds pass after leaving and no settling follows, because the number is shown
        // for a short while. The settled window is pictured after the replies.
        game.App.Step(4, .1f);
        game.Picture("world-boss-number", settle: false);
        game.AwaitReplies();
        game.Picture("world-boss-fought");
        game.Press("WorldBossPanel/helpHeroSelectCtr/helpTabs/1");
        game.Picture("world-boss-lenders");
        game.Press("WorldBossPanel/shopBtn");
        game.Picture("world-boss-shop");
        game.CloseDownTo<WorldBossController>();
        game.Press("WorldBossPanel/rewardBtn");
        game.Picture("world-boss-rewards");
        game.Press("WorldBossRewardRankPanel/2");
        game.Picture("world-boss-last-hit");
        game.CloseDownTo<WorldBossController>();
        // 45 minutes on from a quarter past eight is nine o'clock, when the boss's hour is over
        // and the window offers chests.
        game.Console("wait 2700");
        game.App.Step(4, .5f);
        game.AwaitReplies();
        game.CloseDownTo<WorldBossController>();
        game.Picture("world-boss-chests");
        game.Press("WorldBossPanel/openBtn");
        game.Picture("world-boss-chest-opened");
        game.CloseDownTo<WorldBossController>();
        // The second opening needs no picture of its own. It uses up what is left, so that the
        // third press shows the window without chests.
        game.Press("WorldBossPanel/openBtn");
        game.CloseDownTo<WorldBossController>();
        game.PressAndPicture("WorldBossPanel/openBtn", "world-boss-no-chests");
    }

    [Stop]
    private static void Envelopes(TestGame game)
    {
        game.Enter(advanced: true, ToTheBoss);
        game.Settle();
        // The envelope is put on the server before the window is asked for, so that there is
        // something to open.
        game.Change(player => LocalServer.RedEnvelopes.Leave(player.Turn, ("Ann", 1), "The Boss", player.Now));
        // The window may have come up by itself after the change. It is created only if it is
        // absent, so that there are not two.
        if (UIManager.Find<WorldBossRedBagCtr>() is null)
            WorldBossRedBagCtr.Create();
        game.AwaitReplies();
        game.Picture("envelope");
        game.Press("WorldBossRedBag/diamondsBtn_1");
        game.Press("WorldBossRedBag/freeBtn");
        game.Picture("envelope-opened");
    }

    [Stop]
    private static void WorldBossAway(TestGame game)
    {
        // 30000 seconds after three o'clock is twenty past eleven at night, well after the boss's
        // hour.
        game.Enter(advanced: true, "wait 30000");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WorldBoss);
        game.AwaitReplies();
        game.Picture("world-boss-last-ranking");
        game.CloseDownTo<WorldBossController>();
        game.Picture("world-boss-away");
    }

    /// <summary>A boss is called, fought, left for the night, and found again with what has happened since.</summary>
    [Stop]
    private static void WorldBossFalls(TestGame game)
    {
        // This is five past eight, ten minutes earlier than in the other fights with this boss.
        game.Enter(advanced: true, "wait 18300");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WorldBoss);
        game.AwaitReplies();
        game.Settle();
        var battle = new BattleDriver(game).GoBy("WorldBossPanel/battleBtn").Fill().Start();
        battle.RunUntil(() => battle.Seconds > 10);
        // The boss is struck down to 1 health on the server while the fight still runs, so the
        // damage reported when it finishes is enough to fell it. After Finish it would be too
        // late.
        game.Change(me =>
        {
            var boss = LocalServer.WorldBoss.Of(me.Turn);
            boss.Strike(me, boss.Hp - 1);
        });
        battle.Finish();
        game.Picture("world-boss-felled");
        battle.Leave();
        game.AwaitReplies();
        game.Picture("world-boss-next");
    }

    [Stop]
    private static void WildBosses(TestGame game)
    {
        game.Enter(advanced: true, "give 10049 9", "wait 7200");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WildBossList);
        game.AwaitReplies();
        game.Picture("wild-bosses");
        game.PressAndPicture("WildBossListPanel/composeBtn", "wild-boss-compose");
        game.Press("WildBossComposePanel/composeBtn");
        game.CloseDownTo<WildBossListCtrl>();
        game.Press("WildBossListPanel/nextBtn");
        game.Press("WildBossListPanel/callBtn");
        game.Picture("wild-boss-called");
        // The list may hold bosses that others have called, so the player's own is looked up by
        // the caller's name. Its index serves as the row in the path below, and First throws if
        // the call brought no boss.
        var mine = WildBossManager.Instance.Bosses.Index().First(boss => boss.Item.callerName == PlayerInfo.Instance.Name).Index;
        game.Press($"WildBossListPanel/bosses/{mine}/goBtn");
        game.Picture("wild-boss");
        var battle = new BattleDriver(game).GoBy("WildBossBattlePanel/battleBtn").Fill().Start();
        battle.RunUntil(() => battle.Seconds > 15);
        game.Picture("wild-boss-battle");
        battle.Finish();
        game.Picture("wild-boss-result");
        battle.Leave();
        game.AwaitReplies();
        game.Picture("wild-boss-fought");
        // The boss keeps a thousandth of its full health, 50 out of 50,000 for example, so that
        // the second fight fells it. The time of the last fight is reset along with it.
        game.Change(me =>
        {
            var boss = LocalServer.WildBoss.Find(me.Turn, me[LocalServer.WildBosses.State].GetString("id"))!;
            boss.Strike(me, boss.Hp - boss.FullHp / 1000);
            me[LocalServer.WildBosses.State]["fightBossTime"] = 0;
        });
        // The client still holds the old health and time, so the detail is loaded anew before the
        // next fight.
        WildBossManager.Instance.LoadDetail(() => { });
        game.AwaitReplies();
        game.App.Step(2, .6f);
        // Fill is not called again; this fight starts with the line-up as the first one left it.
        battle.GoBy("WildBossBattlePanel/battleBtn").Start().Finish();
        game.Picture("wild-boss-felled");
        battle.Leave();
        game.AwaitReplies();
        game.Console("wait 600");
        game.App.Step(4, .5f);
        game.AwaitReplies();
        game.Picture("wild-boss-later");
        // Chests are written straight into the player's state, two of one kind and one of another,
        // so the pictures do not depend on what the fights earned.
        game.Change(me => me[LocalServer.WildBosses.State]["boxList"] = JsonValue.Array(LocalServer.Json.Item(18403, 2),
            LocalServer.Json.Item(18405, 1)));
        game.Console("wait 3600");
        game.App.Step(4, .5f);
        game.AwaitReplies();
        game.Picture("wild-boss-settled");
        game.CloseDownTo<WildBossListCtrl>();
        game.Picture("wild-boss-chests");
        game.Press("WildBossListPanel/box0/icon");
        game.Picture("wild-boss-chest-opened");
    }
}
