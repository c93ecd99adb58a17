/*
 * Opens battles of the later modes and checks what the server hears, which verdict is shown and
 * how the controls behave. PlanOf turns a short text such as "star 101" into a plan, which a test
 * may alter before it goes to the driver. The usual path is Open, Fill and Start, then either
 * Decide, which settles the fight at once, or RunUntil, which plays it. Answers of the server have
 * to be prepared before the command that they answer is sent. xUnit builds the class anew for each
 * case, so each one has its own game.
 */
using static Sixways.Game.Tests.Support.BattleDriver;

namespace Sixways.Game.Tests.Battle;

/// <summary>The screen and the commands of the later modes, from their rows alone.</summary>
public sealed class LaterModeTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly BattleDriver battle;

    public LaterModeTests()
    {
        battle = new(game.Enter(advanced: true));
        ModeFights.AllowStarts(game, times: 3);
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Each row holds a mode and three pairs of a command with the fields its message must carry,
    /// parted by spaces: the world boss has to send "team" and "index" with 23708.
    /// </summary>
    [Theory]
    [InlineData("purgatory 110101", 23300, "team", 23300, "team", 23301, "reduceHp")]
    [InlineData("chaos 100101", 24870, "team", 24871, "", 24872, "remainHp battleId")]
    [InlineData("star 101", 26301, "teamInfo", 26302, "", 26303, "isWin battleId")]
    [InlineData("checkpoint", 24301, "teamInfo", 24301, "teamInfo", 20020, "damageInfo battleId")]
    [InlineData("wildboss", 24410, "team", 24403, "battleArray", 24404, "damage battleId")]
    [InlineData("worldboss", 23708, "team index", 23706, "", 23707, "injury assistantid")]
    [InlineData("trial", 23603, "team", 23600, "", 23602, "remainHp battleId dogShit")]
    [InlineData("cloister", 22701, "heroIds", 22707, "", 22702, "energyArray monsterInfo buffInfo battleId")]
    public void EachModeSpeaksItsOwnCommandsAndLeadsBackToTheTown(
        string kind, int lineUp, string lineUpFields, int start, string startFields, int end, string endFields)
    {
        battle.Open(PlanOf(kind)).Fill().Start().State.agentManager.Decide();
        game.App.Until(() => battle.Top is MainCtrl, 30);
        foreach (var (code, fields) in ((int, string)[])[(lineUp, lineUpFields), (start, startFields), (end, endFields)])
        {
            // The last message with this code is taken, and indexing fails if none was heard.
            // Where line-up and start share a code, as with 23300, both pairs look at the same
            // message.
            var heard = game.Server.Faults.Heard(code)[^1];
            Assert.All(fields.Split(' ', StringSplitOptions.RemoveEmptyEntries), field => Assert.True(heard.HasKey(field), field));
        }
    }

    [Fact]
    public void NoButtonOfTheFightStandsWhereAnotherStandsInOtherModes()
    {
        // Select is lazy: the two fights are opened one after the other while Distinct asks for
        // them. Tuples compare by value, so a single entry means that both buttons stand at the
        // same points in both modes.
        var places = new[] { "star 101", "checkpoint" }.Select(kind =>
        {
            battle.Open(PlanOf(kind)).Fill().Start();
            return (game.Player.PointOf($"{Hud}/speedBtn"), game.Player.PointOf($"{Hud}/stopBtn"));
        });
        Assert.Single(places.Distinct());
    }

    /// <summary>He walks on until he has reached the lord, and what he has taken by then counts.</summary>
    [Fact]
    public void NobodyHangsHisHeadWhenTheWorldBossHasReachedTheLord()
    {
        var agents = battle.Open(PlanOf("worldboss")).Fill().Start().State.agentManager;
        agents.DecideWith(remainHp: 0);
        game.App.Step(2, 0.1f);
        Assert.True(agents.mainHeroAgent!.IsDie());
        // Assert.All passes on an empty list, so the heroes have to be there for the next check to
        // mean anything.
        Assert.NotEmpty(agents.agentHeroList);
        Assert.All(agents.agentHeroList, hero => Assert.NotEqual("Grief", hero.agentController!.agentAnimator.State));
    }

    /// <summary>
    /// Each row names the end command, the notification that comes with its answer and the data
    /// from which the verdict is read. For chaos 2 stars win and 0 lose, while purgatory counts as
    /// won even with an empty list of rewards.
    /// </summary>
    [Theory]
    [InlineData("chaos 100101", 24872, 64002, """{"star": 2}""", true)]
    [InlineData("chaos 100101", 24872, 64002, """{"star": 0}""", false)]
    [InlineData("star 101", 26303, 68002, """{"isWin": 0}""", false)]
    [InlineData("purgatory 110101", 23301, 51901, """{"rewardInfo": []}""", true)]
    [InlineData("checkpoint", 20020, 60002, """{"rewardInfo": [{"type": 10001, "num": 5}]}""", true)]
    [InlineData("wildboss", 24404, 61003, """{"deltaScore": 7}""", true)]
    public void EachModeFindsItsVerdict(string row, int end, int item, string data, bool isWin)
    {
        // Has to precede Decide, since the answer to the end command carries the verdict.
        AnswerWithItem(end, item, data);
        battle.Open(PlanOf(row)).Fill().Start().State.agentManager.Decide();
        battle.Finish();
        Assert.Equal(isWin, Assert.IsType<BattleEndWnd>(battle.Top).battleWin);
    }

    [Fact]
    public void ALentHeroStandsBesideOnesOwnOfTheSameName()
    {
        var own = HeroManager.Instance.GetHeroInfoList()[0].heroId;
        // The lent hero has the id of one already in the team, so the id alone cannot tell them
        // apart; isBattle of assistHeroAgent shows whether the lent one stands.
        var start = JsonValue.Parse($$"""
            {"data": {"team": [{{own}}], "assistHero": {"heroId": {{own}}, "level": 99, "grade": 1, "gpId": "ann", "battleProp": [] } } }
            """);
        battle.Arrive(() => battle.State.Open(PlanOf("worldboss"), start));
        Assert.Equal((own, false), (battle.LineUp[0], battle.State.assistHeroAgent!.isBattle));
        battle.Place(own, 1);
        Assert.Equal((own, true), (battle.LineUp[1], battle.State.assistHeroAgent.isBattle));
        int Told() => game.Server.Faults.Heard(NetProtocol.WORLD_BOSS_EMBATTLE).Count;
        // Placing has already been reported, so only the growth of this count shows what the move
        // itself sends.
        var told = Told();

        battle.Move(1, 0);

        Assert.Equal(told + 1, Told());
        // The message names base 0, to which the lent hero has just been moved.
        Assert.Equal(0, game.Server.Faults.Heard(NetProtocol.WORLD_BOSS_EMBATTLE)[^1].GetInt("index"));
    }

    [Fact]
    public void ABoutOfTheHeroTrialIsReportedAndTheNextGoesOnWithTheSameStrays()
    {
        var seconds = HeroManager.Instance.GetHeroInfoList().Take(2).ToDictionary(hero => hero.heroId, _ => 20);
        var bouts = 0;
        // Fixes the dice before the battle opens, so that the points of the bout do not vary from
        // run to run.
        Chance.Seed = 1;
        AnswerWithItem(23903, 58002, """{"myGroupScore": 1}""");
        battle.Open(PlanOf("herotrial") with { HeroSeconds = seconds, Settled = _ => bouts++, WaveRatio = 0.1f }).Fill().Start();
        battle.RunUntil(() => battle.State.battleStop);
        // Both are read at the moment the bout stops, before any reply is handled, to be compared
        // with what is reported and sent later.
        var (points, sent) = (battle.State.heroTrialIntegral, GameMgr.Instance!.Sent);
        game.AwaitReplies();
        game.Settle();
        Assert.Equal((1, points), (bouts, Assert.Single(game.Server.Faults.Heard(23903)).GetFloat("score")));
        Assert.True(points > 0);

        FightWnd.Instance!.ClearHeroTrialIntegra();
        game.Settle();
        battle.Fill().Start().RunUntil(battle.State.GameStart);
        // From the end of one bout to the start of the next at most two more messages may go out.
        Assert.InRange(GameMgr.Instance.Sent, sent, sent + 2);

        // This bout gets no verdict.
        battle.RunUntil(() => battle.State.battleStop);
        game.App.Until(() => battle.Top is MainCtrl, 30);
    }

    [Fact]
    public void BetweenTwoBoutsOfTheHeroTrialThereIsNothingToPauseAndTheNextBeginsAtItsUsualSpeed()
    {
        var hero = HeroManager.Instance.GetHeroInfoList()[0].heroId;
        AnswerWithItem(23903, 58002, """{"myGroupScore": 1}""");
        battle.Open(PlanOf("herotrial") with { HeroSeconds = new Dictionary<int, int> { [hero] = 20 }, Settled = _ => { } }).Fill().Start();
        game.Player.Click($"{Hud}/speedBtn");
        // The settings page is left open on purpose while the bout comes to its end; further down
        // the fight has to be on top again.
        FightWnd.Instance!.OnSetWnd();
        ((AgentHero)battle.State.agentManager.agentHeroList.Single()).Controller.ClearHero();
        battle.State.HeroTrialStop();
        game.AwaitReplies();
        game.Settle();
        Assert.IsType<FightWnd>(battle.Top).ClearHeroTrialIntegra();
        game.Settle();

        battle.Fill().Start();
        // Pressed before the bout has begun, the pause button has to leave the fight on top.
        game.Player.Click($"{Hud}/stopBtn");
        Assert.IsType<FightWnd>(battle.Top);
        battle.RunUntil(battle.State.GameStart);
        game.Player.Click($"{Hud}/speedBtn");
        // The button was pressed once in the first bout. Had that speed carried over, this press
        // would give 1.75, the step after 1.5; reaching 1.5 shows that the new bout began at 1.
        Assert.Equal(1.5f, Clock.Scale);
        game.Player.Click($"{Hud}/stopBtn");
        Assert.IsType<SettingWnd>(battle.Top);
        Assert.Equal(0, Clock.Scale);
    }

    [Fact]
    public void NobodyIsAskedToPlaceHeroesWhomTheRuleRefuses()
    {
        // The rule refuses any hero placed besides the one replaced. With one hero in the team
        // already, the other bases can take nobody.
        battle.Open(PlanOf("star 101") with
        {
            Team = [HeroManager.Instance.GetHeroInfoList()[0].heroId],
            Rule = new("One is enough.")
            {
                Refuses = (_, replaced, placed) => placed.Any(other => other != replaced) ? "No more." : null,
                Lacks = _ => null,
                Mark = _ => "",
            },
        });
        game.Player.Press($"{Hud}/heroes/0");
        // Over base 1 the dragged hero would be a second one, so the mark turns to Bad; over base
        // 0 he replaces the one who stands there, which the rule allows.
        foreach (var (place, light) in new[] { (1, Palette.Bad), (0, Palette.Good) })
        {
            game.Player.MoveTo(PointOf(place));
            Assert.Equal(light, Scenes.Find<GroundMark>()!.Tint);
        }
        game.Player.Release();
        game.Settle();
        game.Player.Click($"{Hud}/startBtn");
        // Bases are still free, yet no question about them lies over the fight after the start is
        // pressed.
        Assert.IsType<FightWnd>(battle.Top);
    }

    [Fact]
    public void TheStarBattlefieldsLineUpHasNoListsAndThatOfTheHeroTrialNoStars()
    {
        battle.Open(PlanOf("star 101"));
        Assert.All(["monseterBtn", "heroInfoBtn"], button => Assert.False(Interface.Find($"{Hud}/{button}")!.ActiveInTree));

        var seconds = HeroManager.Instance.GetHeroInfoList().ToDictionary(hero => hero.heroId, _ => 20);
        battle.Open(PlanOf("herotrial") with { HeroSeconds = seconds }).Empty();
        var portraits = FightWnd.Instance!.Object.All<HeroItemCtrl>();
        Assert.NotEmpty(portraits);
        // Level, grade and stars, in this order, have the same plain values for all portraits,
        // whatever the player's own heroes have reached.
        Assert.All(portraits, portrait => Assert.Equal((0, 1, 0), (portrait.mLevel, portrait.mGrade, portrait.mStarLevel)));
    }

    [Theory]
    [InlineData("cloister", false)]
    [InlineData("chaos 100101", true)]
    public void TheListOfStraysTellsOfTheLordOnlyWhereHeStands(string row, bool hasLord)
    {
        battle.Open(PlanOf(row));
        game.Player.Click($"{Hud}/monseterBtn");
        game.Settle();
        Assert.Equal(hasLord, game.Player.Texts("MonseterInfoPanel").Any(text => text.Contains("your lord")));
    }

    [Fact]
    public void PointsStillInTheAirCountForTheirOwnBoutAndOnlyOnce()
    {
        // The hero gets only 2 seconds below, which keeps the bout shorter than the flight of a
        // token.
        var (gold, hero) = (ShowGoldManager.Instance, HeroManager.Instance.GetHeroInfoList()[0].heroId);
        AnswerWithItem(23903, 58002, """{"myGroupScore": 1}""");
        battle.Open(PlanOf("herotrial") with { HeroSeconds = new Dictionary<int, int> { [hero] = 2 } }).Fill().Start();
        battle.RunUntil(battle.State.GameStart);

        // A token flies for longer than this bout lasts.
        gold.CalculateHeroTrialIntegral(7000, default);
        battle.RunUntil(() => battle.State.battleStop);
        // Comes after the bell, so these 40 points belong to no bout.
        gold.CalculateHeroTrialIntegral(40, default);
        game.AwaitReplies();
        // A hundred steps of 0.1 give each token time to land, so a late or second count would
        // show.
        game.App.Step(100, .1f);

        var reported = Assert.Single(game.Server.Faults.Heard(23903)).GetFloat("score");
        // Leaves room for points from the fight itself, but not for the 7000 counted twice.
        Assert.InRange(reported, 7000, 7999);
        // If the late 40 points were added after the report, the state and the counter would
        // exceed the reported score.
        Assert.Equal((reported, $"{reported:N0}"), (battle.State.heroTrialIntegral, game.Player.Text($"{Hud}/goldNumLab")));
    }

    [Fact]
    public void DamageTurnsIntoCoinsThatReachTheCounter()
    {
        var (gold, coins) = (ShowGoldManager.Instance, GlobalConfig.Instance.trialLandMeanRatio);
        // A start at float.MaxValue keeps the strays away, so only the damage given by hand earns
        // coins.
        var round = TestBattle.Round(100001, coins, at: float.MaxValue, path: 8);
        battle.Open(PlanOf("trial") with { Gold = coins * 3, Waves = [round] }).Fill().Start();
        // The health of one stray. The plan holds three coins for each stray, so each full share
        // of this damage is worth 3.
        var step = AgentMonster.Of(round.MonsterId, round.PathId, PathType.Middle, 1)!.curHp;
        // Shares add up and only whole ones pay: 0.4 and 0.8 give 0, 2.3 gives 2 × 3 = 6, and 3.05
        // gives 3 × 3 = 9. The rest has to be carried over, or the last step would add nothing.
        foreach (var (share, earned) in ((float, int)[])[(0.4f, 0), (0.4f, 0), (1.5f, 6), (0.75f, 9)])
        {
            gold.CalculateTrialHurtGold(share * step, default);
            Assert.Equal(earned, gold.allTrailHurtGold);
        }
        var nearest = float.MaxValue;
        // The condition also measures: on each check it keeps the smallest depth at which a coin
        // was found, until the counter has taken in all 9.
        battle.RunUntil(() =>
        {
            if (Scenes.Find<ObjMove>() is { } coin)
                nearest = Math.Min(nearest, Camera.Main!.WorldToScreen(coin.Transform.Position).Z);
            return game.Player.Text($"{Hud}/goldNumLab") == "9";
        });
        // Depth of the world's origin as seen by the camera. A coin that came closer than half of
        // it would look far too large.
        var map = Camera.Main!.WorldToScreen(default).Z;
        Assert.True(nearest > map / 2, "A coin at the counter covers the map.");
    }

    [Fact]
    public void StraysThatOthersCallShareTheBattlesCoins()
    {
        var gold = ShowGoldManager.Instance;
        // Picks the first monster with a skill that calls others at level 1. Skills without a row
        // for that level, and buffs without one, are passed over.
        var row = Tables.Load<GameConfigMonster>().Root.First(stray => stray.SkillIds
            .SelectMany(id => SkillManager.Instance.GetSkillLevelConfig(id, 1)?.BuffId ?? [])
            .Any(id => HeroManager.Instance.GetBuffConfigById(id)?.Kind == BuffType.CreatMonster));
        var round = TestBattle.Round(row.Id, count: 2, at: float.MaxValue, path: 8);
        battle.Open(PlanOf("trial") with { Gold = 5000, Waves = [round] }).Fill().Start();
        // The health of both callers together, without that of the strays they call.
        var callers = 2 * AgentMonster.Of(row.Id, round.PathId, PathType.Middle, 1)!.curHp;

        gold.CalculateTrialHurtGold(callers, default);
        // Damage worth the callers' whole health must earn something but not everything, as part
        // of the coins belongs to the strays they call.
        Assert.InRange(gold.allTrailHurtGold, 1, 4900);
        gold.CalculateTrialHurtGold(3 * callers, default);
        // The damage now comes to four times the callers' health, and the sum stops exactly at the
        // battle's 5000.
        Assert.Equal(5000, gold.allTrailHurtGold);
    }

    [Fact]
    public void ACardIsReadByHoldingAndPlayedByATapAndTheClockEndsTheCloister()
    {
        battle.Open(PlanOf("cloister") with { Cards = [PlanOf("cloister").CardKinds[0].Id] }).Fill().Start();
        var (bar, icon) = (FightWnd.Instance!.endlessBuffCardPanel, $"{Hud}/endlessBuffCardPanel/cardIcon");
        game.Player.Press(icon);
        game.Settle();
        Assert.True(Interface.Find($"{Hud}/buffCardTip")!.Active);
        game.Player.Release();
        // Letting go after a long hold has only shown the tip; the card is still in hand.
        Assert.Single(bar.buffList);
        game.Player.Press(icon);
        // Letting go away from the card does not play it either.
        game.Player.MoveTo(game.Player.PointOf(icon) + new Vector2(200, 250));
        game.Player.Release();
        Assert.Single(bar.buffList);
        game.Player.Click(icon);
        game.Settle();
        Assert.Empty(bar.buffList);
        Assert.All(battle.State.agentManager.agentHeroList,
            hero => Assert.True(battle.State.bufferManager.HaveSameTypeBuff(hero.gpid, BuffType.ChangeAtk)));

        // Goes round the whole cycle and one step further, so the fight is left at 1.5, which is
        // needed again below.
        foreach (var speed in (float[])[1.5f, 1.75f, 2, 1, 1.5f])
        {
            game.Player.Click($"{Hud}/speedBtn");
            Assert.Equal(speed, Clock.Scale);
        }
        // Repeated until a card is in hand, since one call need not bring one.
        while (bar.buffList.Count == 0)
            bar.FireBuffCard(default);
        battle.RunUntil(() => battle.Top is NewBuffCardTipPanel);
        Assert.Equal(0, Clock.Scale);
        // A press that was meant for the fight does not send the explanation away.
        game.App.Step();
        game.Player.Click(game.Player.PointOf("NewBuffCardTipPanel/closeBtn"));
        Assert.IsType<NewBuffCardTipPanel>(battle.Top);
        game.CloseDownTo<FightWnd>();
        // Closing the explanation gives back the speed that was chosen before, not the usual one.
        Assert.Equal(1.5f, Clock.Scale);

        // The only stray of this wave never sets out, so nothing but the clock can end the fight.
        battle.Open(PlanOf("cloister") with { Waves = [TestBattle.Round(100001, 1, at: float.MaxValue, path: 9)] }).Fill().Start();
        var began = Clock.Game;
        battle.RunUntil(() => !battle.State.gameStart);
        Assert.Equal(GlobalConfig.Instance.endlessActionTime, Clock.Game - began, tolerance: 0.2);
    }

    /// <summary>It is there in the next wave.</summary>
    [Fact]
    public void ACardThatTheBellOvertakesIsNotSpent()
    {
        battle.Open(PlanOf("cloister") with { Cards = [PlanOf("cloister").CardKinds[0].Id] }).Fill().Start();
        game.Player.Click($"{Hud}/endlessBuffCardPanel/cardIcon");
        // Decided right after the click, while the card is still on its way to taking effect.
        battle.State.agentManager.Decide();
        game.App.Step(19, .05f);
        Assert.Single(FightWnd.Instance!.endlessBuffCardPanel.buffList);
    }

    [Fact]
    public void EveryCardDoesSomethingToItsSide()
    {
        var kinds = PlanOf("cloister").CardKinds;
        PlayerInfo.Instance.firstGetBuffCard = 1;
        // The team holds one card of each kind at once, so that the checks at the end can look at
        // their joint effect.
        battle.Open(PlanOf("cloister") with { Cards = [.. kinds.Select(card => card.Id)], GrowthSteps = 9999 }).Fill().Start();
        var agents = battle.State.agentManager;
        // Some cards act on strays, so one has to be on the road before any card is played.
        battle.RunUntil(() => agents.agentMonsterList.Count > 0);
        var (hero, stray) = (agents.agentHeroList[0], agents.agentMonsterList[0]);
        // Taken before the first card as the measure for the comparisons below.
        var (attack, interval, anger) = (hero.GetAttack(), hero.GetAttackSpeed(), hero.CurAnger);

        // The same point serves for all cards, because those that are left close up to the first
        // place.
        var first = game.Player.PointOf($"{Hud}/endlessBuffCardPanel/cardIcon");
        // Counts what must be left after each card: with three kinds 2, 1 and 0. A double click
        // that played two would fall short at once.
        for (var left = kinds.Count - 1; left >= 0; left--)
        {
            // Whoever clicks twice plays one card.
            game.Player.Click(first);
            game.Player.Click(first);
            game.Settle();
            Assert.Equal(left, FightWnd.Instance!.endlessBuffCardPanel.buffList.Count);
        }

        // The attack speed is an interval, so a faster hero has the smaller value.
        Assert.True(hero.GetAttack() > attack && hero.GetAttackSpeed() < interval && hero.CurAnger >= anger + 40);
        Assert.True(stray.isStopMove && stray.GetMoveSpeed() < stray.moveSpeed);
    }

    [Fact]
    public void TheHeroTrialTakesOnlySoManyAndCountsTheirPoints()
    {
        // Gives the three heroes 40, 41 and 42 seconds, different on purpose so that their order
        // in the row can be checked.
        var seconds = HeroManager.Instance.GetHeroInfoList().Take(3).Index()
            .ToDictionary(hero => hero.Item.heroId, hero => 40 + hero.Index);
        battle.Open(PlanOf("herotrial") with { HeroSeconds = seconds, MostHeroes = 2, WaveRatio = 0.1f }).Empty();
        // The row is expected the other way round: whoever has the most seconds left comes first.
        Assert.Equal(seconds.Keys.Reverse(), battle.Row.Select(icon => icon.agent.id));
        // Three heroes are on offer, but the plan's limit of 2 stops the filling.
        Assert.Equal(2, battle.Fill().LineUp.Count(hero => hero != 0));
        battle.Start().RunUntil(() => battle.State.heroTrialIntegral > 0);
        Assert.Equal($"{battle.State.heroTrialIntegral}", game.Player.Text($"{Hud}/goldNumLab"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheFightIsHeardUnlessTheSoundIsOff(bool isOn)
    {
        SessionManager.GetInstance().SetSoundOn(isOn);
        var isHeard = false;
        battle.Enter(110101).Fill().Start();
        // A sound may be gone by the next check, so |= remembers that one was found. The third
        // kill ends the wait when there is nothing to hear.
        battle.RunUntil(() => (isHeard |= Scenes.Find<BattleAudioSource>() is not null) || battle.State.KillCount > 2);
        Assert.Equal(isOn, isHeard);
        // The battle's music is chosen in both cases; only the sounds of the fight depend on the
        // switch here.
        Assert.Contains("tafang", AudioManager.Instance.Music.Clip?.Name, StringComparison.OrdinalIgnoreCase);
    }

    [Fact]
    public void ABattleTimerThatIsAddedTwiceFiresTwiceUnlessItsTargetIsGone()
    {
        var (kept, gone, fired) = (SceneObject.Create("kept"), SceneObject.Create("gone"), 0);
        FixedCallNull count = () => fired++;
        foreach (var target in (SceneObject[])[kept, kept, gone])
            BattleClockTimer.AddFixed(target, count, 0.3f);
        gone.Destroy();
        game.Settle();
        // Merged timers would give 1, and a timer that outlived its target would give 3.
        Assert.Equal(2, fired);
    }

    /// <param name="row">A kind, with its key unless that is 1.</param>
    private static BattlePlan PlanOf(string row) =>
        PracticeBattle.PlanOf(row.Split(' ')[0], row.Split(' ') is [_, var key] ? int.Parse(key) : 1, level: 1)!;

    /// <summary>
    /// The data is put into the answer as raw text, so it has to be valid JSON. The item's code
    /// goes into resCmd, which tells the notification apart from the answer to the command itself.
    /// </summary>
    private void AnswerWithItem(int command, int item, string data) => game.Server.Faults.AnswerWith(
        command, JsonValue.Parse($$"""{"notifyList": [{"resCmd": {{item}}, "data": {{data}} }]}"""));
}
