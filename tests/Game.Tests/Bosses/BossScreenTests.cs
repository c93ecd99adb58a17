/*
 * Plays the boss screens against the local server and checks what the player sees and what the
 * server has kept. A test enters through Visit or game.Enter, changes the server's state with
 * game.Change, presses buttons by their paths and reads the client's managers, WorldBossManager
 * and WildBossManager. The client hears of such changes through the server's messages, so
 * AwaitReplies usually stands between a change and the check. Console commands such as "wait 600"
 * move the clock by seconds, and Pass lets the client's own time run as well. Each test has its
 * own TestGame, which is disposed after it.
 */
using Sixways.Game.Tests.App;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Bosses;

/// <summary>The bosses' screens in the real game.</summary>
public sealed class BossScreenTests : IDisposable
{
    /// <summary>
    /// Five hours, which lead from the start of a test to the opening of the world boss. He then
    /// stays for one hour, so "wait 3300" after it leaves five minutes.
    /// </summary>
    private const string ToEight = "wait 18000";

    private readonly TestGame game = new();

    private static WorldBossManager Boss => WorldBossManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ALentHeroStandsBesideOnesOwnOfTheSameNameAndTheHourMayEndMeanwhile()
    {
        Visit(WndType.WorldBoss, ToEight, "wait 3300");
        var helper = Boss.Helpers.MaxBy(helper => helper.Hero.Level)!;
        game.Change(me =>
        {
            // The player gets his own copy of the lent hero. Level 60 is set by hand, and Reckon
            // must follow so that the hero's other values fit it.
            me.Give(helper.Hero.Id, 1);
            var own = Roster.Owned(me, helper.Hero.Id);
            (own["level"], own["starLevel"]) = (60, 9);
            Roster.Reckon(me, own);
        });
        game.CloseDownTo<WorldBossController>();
        game.Press($"WorldBossPanel/helpHeroSelectCtr/list/{Boss.Helpers.ToList().IndexOf(helper)}/icon");

        var battle = new BattleDriver(game).GoBy("WorldBossPanel/battleBtn");
        // The hero may stand in the line-up already. He is taken off, so that both of his icons
        // can be read in the row.
        foreach (var (place, _) in battle.LineUp.Index().Where(stone => stone.Item == helper.Hero.Id))
            battle.TakeOff(place);
        // Both icons carry the same hero id, so only isAssist tells the lent one from the player's
        // own.
        var levels = battle.Row.Where(icon => icon.agent.id == helper.Hero.Id)
            .Select(icon => (icon.agent.isAssist, icon.Object.Below<HeroItemCtrl>()!.mLevel)).ToList();
        Assert.Equal([(true, helper.Hero.Level), (false, 60)], levels);
        battle.Fill().Start();
        Assert.Equal(2, battle.LineUp.Count(hero => hero == helper.Hero.Id));
        // Must be read while the battle still exists. The place is needed below, to look it up in
        // the line-up that the server has kept.
        var lentPlace = battle.State.assistHeroAgent!.towerBottomId;
        // Only about 300 seconds of the hour were left, so it ends during the fight. The fight
        // must count all the same.
        game.Console("wait 600");
        battle.Finish();
        battle.Leave();
        game.AwaitReplies();
        game.CloseDownTo<WorldBossController>();

        Assert.Equal((1, false, true), (Boss.battleCount, Boss.IsOpenTime(), Boss.IsBossBoxTime()));
        game.Change(me =>
        {
            var own = TowerBattles.LineUp(me, "world boss", 8);
            // The saved line-up keeps the player's own hero and leaves the lent one's place empty,
            // or the next battle would begin with a hero who is not his.
            Assert.Equal((0, 1), (own[lentPlace], own.Count(hero => hero == helper.Hero.Id)));
        });
        Assert.InRange(Boss.Ranking.MyRank, 1, 301);
        game.Press("WorldBossPanel/openBtn");
        Assert.Equal(1, Boss.availbaleCount);
    }

    [Fact]
    public void AHelperIsChosenAnewForEachFight()
    {
        Visit(WndType.WorldBoss, ToEight);
        var helpers = UIManager.Find<WorldBossController>()!.Object.Below<HelpHeroSelectCtr>()!;
        game.Press("WorldBossPanel/helpHeroSelectCtr/list/0/icon");
        Assert.NotEmpty(helpers.Chosen);
        new BattleDriver(game).GoBy("WorldBossPanel/battleBtn");
        // The battle is left from the line-up, before it has started. Even so the choice must be
        // gone when the page is back.
        game.Player.Click("FightWnd/quitBattleBtn");
        game.AwaitScene();
        game.Settle();
        Assert.Empty(helpers.Chosen);
    }

    [Fact]
    public void TheChosenHelperComesAlong()
    {
        Visit(WndType.WorldBoss, ToEight, "wait 300");
        game.Press("WorldBossPanel/helpHeroSelectCtr/list/0/icon");
        var battle = new BattleDriver(game).GoBy("WorldBossPanel/battleBtn");
        Assert.NotNull(battle.State.assistHeroAgent);
        Assert.True(game.Player.Sees("Helper"));
    }

    [Fact]
    public void EachPressOpensOneEnvelopeAndTheNextTakesItsPlace()
    {
        const int FreeShare = 10;
        Visit(WndType.WorldBoss, ToEight);
        game.Change(player =>
        {
            // These three come on top of whatever already lies there, so the count is read below
            // and only its range is checked.
            foreach (var author in (string[])["Ann", "Bob", "Cleo"])
                RedEnvelopes.Leave(player.Turn, (author, 1), "The Boss", player.Now);
        });
        game.AwaitReplies();
        game.Settle();
        var (count, renown) = (Unopened(), KnapsackManager.Instance.GetItemNum(KnapsackType.PrestigeCoin));
        Assert.InRange(count, 3, 9);
        for (var opened = 1; opened <= count; opened++)
        {
            game.Press("WorldBossRedBag/freeBtn");
            // With four envelopes, the second press must leave two and have brought 20 in all. A
            // press that opened two at once, or none, fails here.
            Assert.Equal((count - opened, renown + FreeShare * opened),
                (Unopened(), KnapsackManager.Instance.GetItemNum(KnapsackType.PrestigeCoin)));
        }

        int Unopened() => Boss.GetWorldBossRedBagDic().Values.Count(envelope => !envelope.isOpen);
    }

    /// <summary>On the way into a battle it would lie over the fight.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANewEnvelopeOpensWhereverThePlayerIsButNotOnHisWayIntoABattle(bool isOnTheWay)
    {
        game.Enter(advanced: true);
        // Only the flag is set, no scene is really changed. It is what decides whether the window
        // may open.
        SVSceneManager.GetInstance().SetLoadingScene(isOnTheWay);
        game.Change(player => RedEnvelopes.Leave(player.Turn, ("Somebody", 1), "The Boss", player.Now));
        game.AwaitReplies();
        Assert.Equal(!isOnTheWay, UIManager.Find<WorldBossRedBagCtr>() != null);
    }

    [Fact]
    public void AnOpenedEnvelopeTellsOnRequestWhoHasTakenFromItSince()
    {
        game.Enter(advanced: true);
        game.Change(player => RedEnvelopes.Leave(player.Turn, ("Somebody", 1), "The Boss", player.Now));
        game.AwaitReplies();
        game.Settle();
        game.Press("WorldBossRedBag/freeBtn");
        game.AwaitReplies();
        game.CloseDownTo<WorldBossRedBagCtr>();
        Assert.True(RedDots.Instance.IsLit(WndType.WorldBoss));
        var before = Boss.LookedAt!.logList.Count;
        // Others take from the envelope during these 25 minutes. The page learns of it when the
        // button below asks the server again.
        game.Console("wait 1500");
        game.Press("WorldBossRedBag/resetBtn");
        game.AwaitReplies();
        Assert.True(Boss.LookedAt!.logList.Count > before);
    }

    [Fact]
    public void WhoeverStrikesTheWorldBossDownIsTold()
    {
        Visit(WndType.WorldBoss, ToEight, "wait 300");
        var battle = new BattleDriver(game).GoBy("WorldBossPanel/battleBtn").Fill().Start();
        // The boss is weakened only when the fight is well under way, so he still stands when it
        // begins.
        battle.RunUntil(() => battle.Seconds > 10);
        game.Change(me =>
        {
            var boss = WorldBoss.Of(me.Turn);
            // Leaves him one point, so whatever damage the player's heroes bring is enough to make
            // theirs the last blow.
            boss.Strike(me, boss.Hp - 1);
        });
        battle.Finish();
        Assert.True(game.Player.Sees("has been defeated!"));
    }

    [Fact]
    public void InTownTheBannerTellsOfTheBossAndADotOfItsChests()
    {
        game.Enter(advanced: true, ToEight, "wait 3500");
        // Stands for a fight in the present hour that has earned two chests, without playing it.
        game.Change(me => me[WorldBossFights.Last] = new JsonValue { ["chests"] = 2, ["hour"] = WorldBoss.Of(me.Turn).Hours.PresentEnd });
        Pass(5);
        Assert.True(MessageTopTipsCtr.IsShown);

        game.CloseDownTo<MainCtrl>();
        Assert.Equal(0, Boss.availbaleCount);
        // 3500 + 120 seconds lie past the hour's end. The chests are counted only from then on,
        // hence the 0 before and the 2 after.
        game.Console("wait 120");
        Pass(1);
        Assert.Equal((true, 2), (Boss.IsBossBoxTime(), Boss.availbaleCount));
    }

    [Fact]
    public void TheIconInTownTellsWhetherItCountsToTheBossOrToItsEnd()
    {
        // 18000 - 17700 leaves 300 seconds, so after one more second the icon shows a little less
        // than five minutes.
        game.Enter(advanced: true, "wait 17700");
        Pass(1);
        Assert.Contains(IconTimes(), time => time.StartsWith("Opens in 04:", StringComparison.Ordinal));
        // Now 300 seconds of the hour are over. 3600 - 300 is 55 minutes, less the seconds that
        // have passed meanwhile.
        game.Console("wait 600");
        Pass(1);
        Assert.Contains(IconTimes(), time => time.StartsWith("Closes in 54:", StringComparison.Ordinal));

        // Hidden icons are read too, and it is enough that one of them shows the expected time.
        static IEnumerable<string> IconTimes() =>
            UIManager.Find<MainCtrl>()!.Object.All<MainMenuIconTime>(hidden: true).Select(time => time.Object.Get<Label>()!.Text);
    }

    /// <summary>A machine may sleep through a whole fight. Who is still reading when the boss comes sees how long he stays.</summary>
    [Fact]
    public void WhoeverReadsOfTheLastFightHearsOfTheNextOne()
    {
        game.Enter(advanced: true, ToEight, "wait 3700");
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WorldBoss);
        Pass(1);
        var before = Boss.LastRanking.Rows[0];

        // The server's clock leaps a whole day at once, while the client knows nothing of it. The
        // heartbeat below gives the client an answer from the new day.
        game.Server.Sleep(ServerCalendar.Day);
        game.Ask(NetProtocol.HEART);
        Pass(2);
        Assert.NotEqual(before, Boss.LastRanking.Rows[0]);

        // The clock stood 3700 seconds after an opening. 23 hours more make 86,500, which is 100
        // seconds into the opening of the next day.
        game.Console($"wait {ServerCalendar.Day - ServerCalendar.Hour}");
        Pass(2);
        Assert.Contains(LanguageTool.GetText("world_boss_time_left"), game.Player.Texts("WorldBossLastHurtPanel"));
    }

    [Fact]
    public void WhoStandsBelowTheShownPageIsRankedAllTheSame()
    {
        game.Enter(advanced: true, ToEight, "wait 3500");
        // So small a blow that the player lands below the rows that are shown. The rank must then
        // come from the server, as it cannot be found by looking through the rows.
        game.Change(me => WorldBoss.Of(me.Turn).Strike(me, 1000));
        game.Console("wait 3600");
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WorldBoss);
        Pass(1);
        Assert.InRange(Boss.LastRanking.MyRank, GlobalConfig.Instance.worldBossLastHurt + 1, 301);
        Assert.Equal((Boss.LastRanking.MyRank, 1000), (Boss.Ranking.MyRank, Boss.Ranking.MyDamage));
    }

    [Fact]
    public void FightsGoOnByThemselvesAfterEachRestUntilNoneIsLeft()
    {
        Visit(WndType.WorldBoss, ToEight, "wait 600");
        // Without an earlier fight there is no damage to repeat, so switching it on brings no
        // fight.
        game.Player.Click("WorldBossPanel/autoBtn");
        Pass(3);
        Assert.Equal(0, Boss.battleCount);
        game.Change(me =>
        {
            // One fight is counted as done, and its damage is what the fights that go by
            // themselves start from.
            me[WorldBossFights.State]["count"] = 1;
            me[WorldBossFights.Last]["damage"] = 90_000;
        });
        game.Press("WorldBossPanel/autoBtn");
        Pass(5);
        Assert.Equal(2, Boss.battleCount);
        // Another page may lie on his.
        game.Press("WorldBossPanel/shopBtn");
        // The rest between two fights passes while the shop lies on top, and the third fight must
        // come nevertheless.
        game.Console("wait 60");
        Pass(3);
        // Two fights went by themselves and brought 162,000, which is twice 81,000, or nine tenths
        // of the 90,000 for each. The first one was only written into the count and adds nothing.
        Assert.Equal((3, 162_000), (Boss.battleCount, Boss.Ranking.MyDamage));
        game.CloseDownTo<WorldBossController>();
        // All three fights are used up, so the button must not lead into a battle.
        game.Press("WorldBossPanel/battleBtn");
        Assert.Null(FightWnd.Instance);

        // Sixteen hours later there are fights again, and the same button leads into one.
        game.Console($"wait {16 * ServerCalendar.Hour}");
        Pass(2);
        game.CloseDownTo<WorldBossController>();
        new BattleDriver(game).GoBy("WorldBossPanel/battleBtn");
    }

    [Fact]
    public void AWildBossThatWasLeftAliveIsFoundAgainWithWhatHasHappenedSince()
    {
        // 10049 is the ticket that the call button needs.
        Visit(WndType.WildBossList, "give 10049 1");
        game.Press("WildBossListPanel/callBtn");
        var boss = WildBossManager.Instance.Bosses.Single(boss => boss.callerName == TestGame.PlayerName);
        game.Change(me => WildBoss.Find(me.Turn, boss.id)!.Strike(me, boss.maxHp / 10));
        Open(boss);
        // A tenth of the boss's health is worth a score of 1,000.
        Assert.Equal(1_000, WildBossManager.Instance.Detail!.Me!.score);
        game.CloseDownTo<MainCtrl>();
        game.Console("wait 60");
        // Somebody else strikes while the player is away from the page, and a minute later, so the
        // order of the two lines is certain.
        game.Change(me => WildBoss.Find(me.Turn, boss.id)!.Strike(me.Turn.Find("cast0040")!, boss.maxHp / 5));

        // As after another start of the game: only the file remembers.
        WildBossManager.Instance.Clear();
        WildBossManager.Instance.Init();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WildBossList);
        game.AwaitReplies();
        // The file holds only what the player had seen. The other's blow is added when the page is
        // opened below.
        Assert.Single(WildBossManager.Instance.Log.All);
        Open(boss);

        // The newest line comes first. Mine leaves out the blows in which the player had no part.
        Assert.Equal(["cast0040", PlayerInfo.Instance.GpId], WildBossManager.Instance.Log.All.Take(2).Select(line => line.BattleGpId));
        Assert.Equal([PlayerInfo.Instance.GpId], WildBossManager.Instance.Log.Mine.Select(line => line.BattleGpId));
        var other = WildBossManager.Instance.Bosses.First(other => other.id != boss.id);
        Open(other);
        AssertNothingOf(boss);

        // The list reads the file again, also above the page of another boss.
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WildBossList);
        game.AwaitReplies();
        UIManager.Find<WildBossListCtrl>()!.End();
        game.Settle();
        game.AwaitReplies();
        AssertNothingOf(boss);

        // The manager has one log for whichever boss is looked at. The id of a line begins with
        // that of its boss, which shows whether lines of the first one are left in it.
        static void AssertNothingOf(WildBossListConfig first) =>
            Assert.DoesNotContain(WildBossManager.Instance.Log.All, line => line.Id.StartsWith($"{first.id}-", StringComparison.Ordinal));
    }

    [Fact]
    public void ACalledBossIsListedAlsoOnAPageThatLayBelowAnother()
    {
        Visit(WndType.WildBossList, "give 10049 1", "resetWildBoss");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WildBossList);
        game.AwaitReplies();
        // Leaves the upper page, so the button below belongs to the one that lay under it. That
        // one must still take in the new boss.
        UIManager.Find<WildBossListCtrl>()!.GoBack();
        game.Settle();

        game.Press("WildBossListPanel/callBtn");
        Assert.Contains(WildBossManager.Instance.Bosses, boss => boss.callerName == TestGame.PlayerName);
    }

    /// <summary>Also after the chest that lay there has been opened.</summary>
    [Fact]
    public void APlaceForChestsThatIsEmptySaysSo()
    {
        Visit(WndType.WildBossList);
        game.Change(me => me[WildBosses.State]["boxList"].Add(Json.Item(me.Tables.Lookup<BossRows>().Wild[1].BoxId, 1)));
        game.Press("WildBossListPanel/box0/icon");
        game.CloseDownTo<WildBossListCtrl>();
        // The place must really be empty before it is pressed again, or the hint could not be told
        // from the answer to a chest.
        Assert.Empty(WildBossManager.Instance.Mine.boxList);
        game.Player.Click("WildBossListPanel/box0/icon");
        game.App.Step(2);
        Assert.True(game.Player.Sees(LanguageTool.GetText("not_box_for_now")));
    }

    /// <summary>Another boss has left a better one meanwhile, which stands in its place.</summary>
    [Fact]
    public void TheChestThatIsPaidForIsTheOneThatWasPressed()
    {
        Visit(WndType.WildBossList);
        // Sorted by quality, so the first kind is the poorest and the last the best.
        var kinds = game.Server.Running.Read(me => me.Tables.Lookup<BossRows>().Wild.Values.Select(boss => boss.BoxId).Distinct()
            .OrderBy(GameUtil.GetItemQuality).ToList());
        // Two are needed: the first opens without a question, and only the second asks for a
        // price.
        AddChests(kinds[0], 2);
        game.Press("WildBossListPanel/box0/icon");
        game.CloseDownTo<WildBossListCtrl>();
        game.Press("WildBossListPanel/box0/icon");
        AddChests(kinds[^1], 1);
        game.Press("CostConfirmDlg/frame/buttons/confirmBtn");
        // The poor chest was paid for while the better one took its place on the page. If the
        // place counted instead of the chest, the poor one would be left here.
        Assert.Equal(kinds[^1], WildBossManager.Instance.Mine.boxList.Single().Type);

        void AddChests(int kind, int count) => game.Change(me => me[WildBosses.State]["boxList"].Add(Json.Item(kind, count)));
    }

    /// <summary>Whether he has fought it or not. What befalls another one is not told on its page.</summary>
    [Fact]
    public void WhoeverLooksAtAWildBossSeesEachBlowThatItTakes()
    {
        Visit(WndType.WildBossList);
        var standing = WildBossManager.Instance.Bosses.Where(boss => boss.IsStable).ToList();
        // The player has fought the second boss but not the first, whose page is opened. So the
        // page cannot choose its messages by whom he has fought.
        game.Change(me => WildBoss.Find(me.Turn, standing[1].id)!.Strike(me, standing[1].maxHp / 50));
        Open(standing[0]);
        // The blow falls while the text is being put together, before the screen is searched for
        // it.
        Assert.False(game.Player.Sees($"-{Strike(standing[1]):N0}"));

        // The others may strike at the same moment.
        var before = WildBossManager.Instance.Detail!.wildBossListConfig.hp;
        var loss = Strike(standing[0]);
        Assert.NotEmpty(UIManager.Find<WildBossBattleCtrl>()!.Object.All<WorldBossHurtItem>());
        Assert.InRange(WildBossManager.Instance.Detail!.wildBossListConfig.hp, 0, before - loss);

        // Lets another player strike for a fiftieth of the boss's full health, and returns that
        // amount once the client has heard of it.
        long Strike(WildBossListConfig boss)
        {
            game.Change(me => WildBoss.Find(me.Turn, boss.id)!.Strike(me.Turn.Find("cast0040")!, boss.maxHp / 50));
            game.AwaitReplies();
            return boss.maxHp / 50;
        }
    }

    /// <summary>What his heroes lack may lead him to the list again, and from there to another one.</summary>
    [Fact]
    public void WhoeverComesBackToAWildBossFindsTheSameOne()
    {
        Visit(WndType.WildBossList);
        var standing = WildBossManager.Instance.Bosses.Where(boss => boss.IsStable).ToList();
        Open(standing[0]);
        Open(standing[1]);
        // Closes the page of the second boss, which lay above that of the first. Both use the one
        // Detail of the manager, so the lower page has to fetch its own boss again.
        UIManager.GetInstance().PeakUIComponent()!.BackEnd();
        game.AwaitReplies();
        game.Settle();

        Assert.IsType<WildBossBattleCtrl>(UIManager.GetInstance().PeakUIComponent());
        Assert.Equal(standing[0].id, WildBossManager.Instance.Detail!.wildBossListConfig.id);
    }

    [Fact]
    public void ARobberSeesAtOnceWhatItHasBrought()
    {
        Visit(WndType.WildBossList, "give 10049 1");
        game.Press("WildBossListPanel/callBtn");
        var boss = WildBossManager.Instance.Bosses.Single(boss => boss.callerName == TestGame.PlayerName);
        game.Change(me =>
        {
            WildBoss.Find(me.Turn, boss.id)!.Strike(me, boss.maxHp / 10);
            // The other player brings down the rest. The player needs his own tenth before that,
            // as he must have a score of his own to compare.
            WildBoss.Find(me.Turn, boss.id)!.Strike(me.Turn.Find("cast0040")!, boss.maxHp);
        });
        Open(boss);
        Assert.True(game.Player.Sees(LanguageTool.GetText("wild_boss_beaten")));
        var before = WildBossManager.Instance.Detail!.Me!.score;
        game.Player.Click("WildBossBattlePanel/members/0/robBtn");
        game.AwaitReplies();
        game.App.Step(2);

        var stolen = WildBossManager.Instance.Detail!.Me!.score - before;
        // The other one struck the remaining nine tenths, worth 9,000 by the same measure, so no
        // more than that can be taken from him.
        Assert.InRange(stolen, 1, 9_000);
        Assert.True(
            game.Player.Sees(LanguageTool.GetText("wild_boss_robbed", WildBossManager.Instance.Log.Mine[0].TargetName, $"{stolen:N0}")));
    }

    [Fact]
    public void NobodyPaysForAnotherFightAgainstABossThatHasFallenMeanwhile()
    {
        // The diamonds make the price affordable. Without them an unchanged number would prove
        // nothing.
        Visit(WndType.WildBossList, $"give {KnapsackType.Diamond} 100", "give 10049 1");
        game.Press("WildBossListPanel/callBtn");
        var boss = WildBossManager.Instance.Bosses.Single(boss => boss.callerName == TestGame.PlayerName);
        game.Change(me =>
        {
            WildBoss.Find(me.Turn, boss.id)!.Strike(me, boss.maxHp / 10);
            (me[WildBosses.State]["id"], me[WildBosses.State]["fightBossTime"]) = (boss.id, me.Now);
        });
        Open(boss);
        game.Press("WildBossBattlePanel/overBtn");
        // The boss falls while the question is still open. Confirming must then close it without
        // taking the price.
        game.Change(me => WildBoss.Find(me.Turn, boss.id)!.Strike(me.Turn.Find("cast0040")!, boss.maxHp));
        game.AwaitReplies();
        game.Settle();
        var diamonds = KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);

        game.Press("CostConfirmDlg/confirmBtn");
        Assert.Null(UIManager.Find<CostConfirmDlg>());
        Assert.Equal(diamonds, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
    }

    /// <summary>Neither when the hour ends below the question, nor from the log afterwards.</summary>
    [Fact]
    public void NobodyPaysToTakeBackWhatHasBeenSharedOut()
    {
        Visit(WndType.WildBossList, $"give {KnapsackType.Diamond} 100");
        var boss = WildBossManager.Instance.Bosses.First(boss => boss.IsStable);
        game.Change(me =>
        {
            WildBoss.Find(me.Turn, boss.id)!.Strike(me, boss.maxHp / 10);
            WildBoss.Find(me.Turn, boss.id)!.Strike(me.Turn.Find("cast0040")!, boss.maxHp);
        });
        game.Console("wait 3500");
        game.Change(me =>
        {
            // Here the player is the one who is robbed, which gives his log a line with a button
            // to take it back. The time set below makes that cost something.
            WildBoss.Find(me.Turn, boss.id)!.Rob(me.Turn.Find("cast0040")!, me);
            me[WildBosses.State]["fightPlayerTime"] = me.Now;
        });
        var diamonds = KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);
        TakeBack();
        // 3500 + 200 seconds pass the full hour after the boss's fall, when the spoils are shared
        // out. The question was asked before that and is answered after it.
        game.Console("wait 200");
        game.AwaitReplies();
        game.CloseDownTo<CostConfirmDlg>();
        game.Press("CostConfirmDlg/confirmBtn");
        Assert.Equal(diamonds, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));

        game.CloseDownTo<WildBossListCtrl>();
        TakeBack();
        // From the log the question must not even appear any more, whereas the first time it was
        // there to be confirmed.
        Assert.Null(UIManager.Find<CostConfirmDlg>());

        void TakeBack()
        {
            Open(boss);
            game.Press("WildBossBattlePanel/logTabs/1");
            game.Press("WildBossBattlePanel/logs/0/takeBackBtn");
        }
    }

    [Fact]
    public void WhoeverComesTooLateForABossIsLedFromTheLineUpToItsPage()
    {
        Visit(WndType.WildBossList, "give 10049 1");
        game.Press("WildBossListPanel/callBtn");
        var boss = WildBossManager.Instance.Bosses.Single(boss => boss.callerName == TestGame.PlayerName);
        Open(boss);
        var battle = new BattleDriver(game).GoBy("WildBossBattlePanel/battleBtn").Fill();
        // The boss falls while the player is still arranging his heroes, so it is the server that
        // has to refuse the start.
        game.Change(me => WildBoss.Find(me.Turn, boss.id)!.Strike(me.Turn.Find("cast0040")!, boss.maxHp));

        game.Player.Click("FightWnd/startBtn");
        game.AwaitReplies();
        // Only a few steps, so the message is looked for before the change of scene.
        game.App.Step(3);
        Assert.True(game.Player.Sees("This boss has been defeated."));
        game.AwaitScene();
        game.Settle();

        Assert.IsType<WildBossBattleCtrl>(battle.Top);
        Assert.True(game.Player.Sees(LanguageTool.GetText("wild_boss_beaten")));
    }

    /// <summary>A standing boss is the same one in each of its lives.</summary>
    [Fact]
    public void NobodyReadsOfABossesLastLife()
    {
        Visit(WndType.WildBossList);
        var boss = WildBossManager.Instance.Bosses.First(boss => boss.IsStable);
        game.Change(me => WildBoss.Find(me.Turn, boss.id)!.Strike(me.Turn.Find("cast0040")!, boss.maxHp / 5));
        Open(boss);
        var old = WildBossManager.Instance.Log.All[0].Id;
        game.CloseDownTo<WildBossListCtrl>();
        game.Console("wait 1");
        game.Change(me =>
        {
            var standing = WildBoss.Find(me.Turn, boss.id)!;
            // More than any health, so the boss falls whatever others have left of it.
            standing.Strike(me.Turn.Find("cast0040")!, long.MaxValue);
            // After the fall two passes let the boss stand again under the same id. The id alone
            // therefore cannot tell the lines of the old life from those of the new one.
            standing.Pass();
            standing.Pass();
        });
        Open(boss);
        Assert.DoesNotContain(WildBossManager.Instance.Log.All, line => line.Id == old);
    }

    [Fact]
    public void ABallCallsAlsoWhoeverIsWithABoss()
    {
        game.Enter(advanced: true);
        // A negative gift takes away exactly the tickets he has, so the dot starts unlit.
        game.Console($"give 10049 -{KnapsackManager.Instance.GetItemNum(KnapsackType.NormalBossCallTicket)}");
        Assert.False(RedDots.Instance.IsLit(WndType.WildBossList));
        // Writes down that the player is with a boss already, which must not keep the dot from
        // lighting when the ticket comes.
        game.Change(me => me[WildBosses.State]["id"] = WildBoss.List(me.Turn)[0].Id);
        game.Console("give 10049 1");
        Assert.True(RedDots.Instance.IsLit(WndType.WildBossList));
    }

    /// <summary>A window that opened then would go with the scene that is being left.</summary>
    [Fact]
    public void ASettlementThatComesDuringAChangeOfSceneWaitsForTheTown()
    {
        game.Enter(advanced: true);
        // The called boss is felled in the same moment, so its settlement comes due an hour later.
        game.Change(me => WildBoss.Come(me.Turn, 1, me).Strike(me, long.MaxValue));
        SVSceneManager.GetInstance().SetLoadingScene(true);
        // The town is there already, and would show what waits.
        TrialLandController.Create();
        game.CloseDownTo<MainCtrl>();
        game.App.Step(30);
        // The hour and a minute more bring the settlement while the flag still says that a scene
        // is loading.
        game.Console($"wait {Days.Hour + 60}");
        game.AwaitReplies();
        Assert.Null(UIManager.Find<WildBossKillCtrl>());
        // No new message is awaited after this, so the client must have kept the settlement until
        // now.
        SVSceneManager.GetInstance().SetLoadingScene(false);
        game.App.Step(30);
        Assert.NotNull(UIManager.Find<WildBossKillCtrl>());
    }

    [Fact]
    public void WhoeverHadClosedTheGameSeesInTownWhatTheBossHasBrought()
    {
        game.Enter(advanced: true);
        game.Change(me => WildBoss.Come(me.Turn, 1, me).Strike(me, long.MaxValue));
        game.Reopen();
        // The server must have noticed it, or it tells a line that is dying.
        Assert.True(SpinWait.SpinUntil(() => game.Server.Running.Read(me => !me.Turn.Online.Any()), 30_000));
        // Goes to the server directly, as no player is in the game. The settlement comes due while
        // he is away.
        game.Server.Running.Console($"wait {Days.Hour + 60}");
        game.Start().WalkIntoTown();
        game.App.Until(() =>
        {
            // On a busy machine the game's minute would be over before the server has answered.
            game.AwaitReplies();
            // Other popups may lie in front on coming into town and hold back the one that is
            // sought. They are closed one by one, but a base panel is left standing.
            if (UIManager.GetInstance().PeakUIComponent() is { isBasePanel: false } popup and not WildBossKillCtrl)
                popup.BackEnd();
            return UIManager.Find<WildBossKillCtrl>() is not null;
        }, 60);
    }

    /// <summary>
    /// The commands run on entering, before the page is opened, so it shows the state they have
    /// made. Popups are closed down to the town first, or they would lie in the way.
    /// </summary>
    private void Visit(WndType screen, params string[] before)
    {
        game.Enter(advanced: true, before);
        game.Settle();
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(screen);
        game.AwaitReplies();
        game.Settle();
    }

    /// <summary>
    /// Opens the page directly and not through the list, so a test can also open it above another
    /// page.
    /// </summary>
    private void Open(WildBossListConfig boss)
    {
        WildBossBattleCtrl.Create(boss);
        game.AwaitReplies();
        game.Settle();
    }

    /// <summary>
    /// Goes in two steps of half a second and waits for the replies after each second, so that
    /// whatever the client asks on its timers is answered before the next one.
    /// </summary>
    private void Pass(int seconds)
    {
        for (var second = 0; second < seconds; second++)
        {
            game.App.Step(2, .5f);
            game.AwaitReplies();
        }
    }
}
