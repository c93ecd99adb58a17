/*
 * Leads story battles and some later modes from the line-up to the result, with pictures on the
 * way. BattleDriver enters, fills, starts and finishes the battles, while clicks and presses of
 * the player work the controls that are to be shown. Where a moment is rare, a stop bends the
 * battle's state, such as injuryRatio or the lord's health, until it comes. Pictures of running
 * fights are taken with settle off, those of resting screens mostly without it.
 */
namespace Sixways.Tour;

internal static class BattleStops
{
    private const string Hud = BattleDriver.Hud, Result = BattleDriver.Result;

    [Stop]
    private static void FirstBattles(TestGame game)
    {
        var battle = new BattleDriver(game.Enter()).Enter(110101);
        game.Picture("battle-first-line-up");
        // The press is held across the move and the picture, so the hero is seen in the hand; only
        // the release sets it down.
        game.Player.Press($"{Hud}/heroes/0");
        game.Player.MoveTo(BattleDriver.PointOf(1));
        game.Picture("battle-carrying");
        game.Player.Release();
        game.Settle();
        battle.Fill();
        game.Player.Click($"{Hud}/startBtn");
        game.AwaitReplies();
        game.Picture("battle-new-stray");
        battle.Meet();
        game.App.Step(5, 0.1f);
        game.Picture("battle-begins", settle: false);
        battle.RunUntil(() => GameMgr.Instance!.Progress > 0.7f);
        game.Picture("battle-first-fight", settle: false);
        // Popups stay open here because the new hero's panel is one of them and is pictured next.
        // The second Finish closes it and goes on to the result.
        battle.Finish(closePopups: false);
        battle.RunUntil(() => UIManager.Find<NewHeroPanelCtrl>() is not null);
        game.Picture("battle-first-hero");
        battle.Finish();
        game.Picture("battle-first-victory");
        battle.Next();
        game.Picture("battle-second-line-up");
        game.Player.Click($"{Hud}/quitBattleBtn");
        game.Picture("battle-back-in-chooser");
    }

    /// <summary>Somebody stands right before the milestone that is free, and only one kind of stray comes.</summary>
    [Stop]
    private static void FreeMilestoneBehindAHero(TestGame game)
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110204).Fill();
        // The count is read once, before anybody is taken off, so every place gets its turn. Fill
        // closes the gap again, which leaves just one place empty in each picture.
        foreach (var place in Enumerable.Range(0, battle.LineUp.Count))
        {
            battle.TakeOff(place);
            game.Picture($"battle-free-milestone-{place}");
            battle.Fill();
        }
        battle.Enter(110101);
        game.Player.Click($"{Hud}/monseterBtn");
        game.Picture("battle-one-stray");
    }

    /// <summary>Arrows tell which way round the strays will walk.</summary>
    [Stop]
    private static void RoadThatMeetsItself(TestGame game)
    {
        new BattleDriver(game.Enter(advanced: true)).Enter(110302).Fill();
        game.Picture("battle-loop");
    }

    [Stop]
    private static void GrownTeam(TestGame game)
    {
        var battle = new BattleDriver(game.Enter(advanced: true, "pass 2 10")).Enter(210102).Fill();
        game.Picture("battle-line-up");
        // One press does both: it rests on the take-off icon for the picture, then moves on and is
        // let go over place 1, so the hero is not released on the icon.
        game.Player.Press(BattleDriver.PointOf(0, height: 1));
        game.Player.MoveTo(game.Player.PointOf($"{Hud}/moveBackIcon"));
        game.Picture("battle-take-off");
        game.Player.MoveTo(BattleDriver.PointOf(1));
        game.Player.Release();
        game.Player.Click($"{Hud}/monseterBtn");
        game.Picture("battle-strays");
        game.CloseDownTo<FightWnd>();
        battle.Start().Automatic();
        game.Player.Click($"{Hud}/speedBtn");
        // The container is not shown from the start, so the fight runs until it appears, and three
        // short steps more.
        battle.RunUntil(() => Interface.Find($"{Hud}/totalContainer")!.Active);
        game.App.Step(3, 0.05f);
        game.Picture("battle-hud", settle: false);
        game.Player.Click($"{Hud}/stopBtn");
        game.Picture("battle-paused");
        game.Player.Click("SettingWnd/stopBtn");
        battle.Finish();
        game.Picture("battle-victory");
        game.Player.Click($"{Result}/battleStatisticsBtn");
        game.Picture("battle-statistics");
    }

    [Stop]
    private static void NarrowVictory(TestGame game)
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 1"])).Enter(110101).Fill().Start();
        // Strays hardly suffer at this ratio and get through to the lord. Once he has less than
        // half his health, the ratio goes back to 1 so that the battle can still be won. With 1000
        // at most, 500 is not yet enough and 499 is.
        battle.State.injuryRatio = 0.01f;
        battle.RunUntil(() => battle.State.agentManager.mainHeroAgent is { } lord && lord.curHp < lord.GetMaxHp() / 2);
        battle.State.injuryRatio = 1;
        // The advice about missing stars is a popup, which Finish would otherwise close before its
        // picture.
        battle.Finish(closePopups: false);
        battle.RunUntil(() => battle.Top is UnFullstarPanel);
        game.Picture("battle-star-advice");
        battle.Finish();
        game.Picture("battle-one-star");
    }

    [Stop]
    private static void ManyRewards(TestGame game)
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 4"])).Enter(110501).Fill().Start();
        // A hundredfold health carries the lord through to victory, since this stop is only after
        // the rewards.
        battle.State.agentManager.mainHeroAgent!.curHp *= 100;
        battle.Finish();
        game.Picture("battle-many-rewards");
    }

    [Stop]
    private static void Defeat(TestGame game)
    {
        var battle = new BattleDriver(game.Enter(before: ["level 10", "pass 1 9"])).Enter(111001).Empty();
        // A single hero on place 0 is too little to hold the road, so the lord is bound to come
        // into danger and fall.
        battle.Place(battle.Row[0].agent.id, 0).Start();
        battle.RunUntil(() => Interface.Find($"{Hud}/mainHeroDyingTex")!.Active);
        game.Picture("battle-lord-in-danger", settle: false);
        battle.RunUntil(() => !battle.State.gameStart);
        game.Picture("battle-lord-falls", settle: false);
        // Sixteen steps of 0.05 let 0.8 seconds pass between the fall and the heroes' grief.
        game.App.Step(16, 0.05f);
        game.Picture("battle-heroes-grieve", settle: false);
        battle.Finish();
        game.Picture("battle-defeat");
    }

    [Stop]
    private static void LostToABoss(TestGame game)
    {
        var battle = new BattleDriver(game.Enter(before: "pass 1 1")).Enter(110103).Empty();
        // Again one hero alone, but Finish runs straight through to the result, as no moment of
        // the fight is wanted here.
        battle.Place(battle.Row[0].agent.id, 0).Start().Finish();
        game.Picture("battle-lost-to-a-boss");
        battle.Leave();
        game.Picture("battle-back-from-defeat");
    }

    [Stop]
    private static void ScreensOfLaterModes(TestGame game)
    {
        var battle = new BattleDriver(game.Enter(advanced: true));
        ModeFights.AllowStarts(game, times: 3);
        // Gives each of the first three heroes 40 seconds. The hero trial at the end of this stop
        // takes them as its HeroSeconds.
        var seconds = HeroManager.Instance.GetHeroInfoList().Take(3).ToDictionary(hero => hero.heroId, _ => 40);
        var cloister = PracticeBattle.PlanOf("cloister", 1, 1)!;
        // Hands over every kind of card but the first: a plan with five kinds starts with four
        // ids.
        battle.Open(cloister with { Title = "Cloister", Cards = [.. cloister.CardKinds.Skip(1).Select(card => card.Id)] });
        battle.Fill().Start().RunUntil(() => GameMgr.Instance!.Progress > 0.1f);
        // Not every stray leaves a card, and a short fight may bring none.
        while (FightWnd.Instance!.endlessBuffCardPanel.buffList.Count < cloister.CardKinds.Count)
            FightWnd.Instance.endlessBuffCardPanel.FireBuffCard(Vector3.Zero);
        battle.RunUntil(() => battle.Top is NewBuffCardTipPanel);
        game.Picture("battle-first-card");
        game.CloseDownTo<FightWnd>();
        game.Player.Press($"{Hud}/endlessBuffCardPanel/cardIcon");
        game.Picture("battle-cloister");
        game.Player.Release();
        // The plan is copied with a tenth of the wave ratio. The picture waits until more than
        // 1500 of coins have been struck loose, so that the counter has something to show.
        battle.Open(PracticeBattle.PlanOf("trial", 1, 1)! with { Title = "Coin Trial", Gold = 5000, WaveRatio = 0.1f });
        battle.Fill().Start().RunUntil(() => ShowGoldManager.Instance.allTrailHurtGold > 1500);
        game.Picture("battle-coins");
        battle.Open(PracticeBattle.PlanOf("herotrial", 1, 1)! with { Title = "Hero Trial", HeroSeconds = seconds, WaveRatio = 0.1f });
        battle.Fill().Start().RunUntil(() => battle.State.heroTrialIntegral > 0);
        game.Picture("battle-hero-trial");
    }
}
