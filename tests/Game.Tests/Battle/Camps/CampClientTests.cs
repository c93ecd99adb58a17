/*
 * Plays battles between camps through the whole client against the test's own server, and checks
 * the log, the clock and what stands on the screen. Fight gives a console command, waits for the
 * scene and the replies, and hands back the running PvpScheduler. PlayToTheEnd and PlayToTheFallOf
 * then step frames until the result opens or a lord is dead, while other tests cut the battle
 * short with OnEndGame. The managers, the scheduler and the clock are reached through static
 * members, so what one battle leaves there meets the next one in the same test.
 */
using Sixways.LocalServer;
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Battle.Camps;

/// <summary>The client's road through a battle between camps: computed, reported, shown, and left with its result.</summary>
public sealed class CampClientTests : IDisposable
{
    private const string ResultPanel = "PvpBattleResultPanel";
    /// <summary>
    /// Both are the length of a stepped frame: 40 frames of Tick pass 8 units of time, 10 of Stride
    /// pass 1.
    /// </summary>
    private const float Tick = 0.2f, Stride = 0.1f;
    /// <summary>
    /// Bounds the loops that wait for an end: 6000 frames of Stride are 600 units of time, after
    /// which an assertion fails instead of the test running on.
    /// </summary>
    private const int MostFrames = 6000;

    /// <summary>
    /// The share of its health by which a bar may be off, where a heal or a blow was cut short at the ends of the other's.
    /// </summary>
    private const float Drift = 0.05f;

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so each case enters a game of
    /// its own and Dispose ends it.
    /// </summary>
    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    [Fact]
    public void ABattleIsReportedBeforeItIsShownAndLeadsBackToTown()
    {
        var scheduler = Fight("camp 10110101 300");
        var log = PvpBattleLogManager.Instance;
        // Fight has awaited the replies but played nothing to its end, so the verdict and the
        // damage must already come from the computation and not from what is shown.
        Assert.Equal(log.Battle!.IsWonBy(PlayerInfo.Instance.GpId, ""), log.IsWin);
        Assert.True(log.GetPlayerDamage(PlayerInfo.Instance.GpId) > 0);

        PlayToTheEnd();
        game.Settle();
        game.Player.Click($"{ResultPanel}/buttons/closeBtn");
        game.AwaitScene();
        Assert.Equal(SVSceneManager.SCENE_MAIN_SCENE, SVSceneManager.GetInstance().GetCurrentScene().GetName());
        // The variable still refers to the scheduler after the scene has gone, so it is asked
        // whether it lives instead of being compared with null.
        Assert.False(scheduler.Alive());
        Assert.Null(PvpBattleController.Instance);
        Assert.Equal(1, Clock.Scale);
    }

    /// <summary>Whatever their order on the screen: all blows land, once, and those fall who have fallen in the computation.</summary>
    [Theory]
    [InlineData("camp 10110101 300")]
    [InlineData("camp 10110101 30")]
    [InlineData("camp 20110101 200")]
    [InlineData("camp 190110101 300")]
    public void TheReplayEndsWhereTheComputationDid(string command)
    {
        var scheduler = Fight(command);
        // The second round plays what the replay button at the end of the first has started, so a
        // replay has to end like the first showing.
        for (var time = 0; time < 2; time++)
        {
            PlayToTheEnd();
            var shown = scheduler.View.Players.ToList();
            // Assert.All passes on an empty list. This line makes sure that there are players and
            // that somebody has fallen.
            Assert.Contains(shown, player => player.IsDead);
            // FellIn is above 0 only for those who fell in the computation. Survivors must still
            // stand, so a death too many fails as well as one too few.
            Assert.All(shown, player => Assert.Equal(player.Player.FellIn > 0, player.IsDead));
            Assert.DoesNotContain(shown, player => player.IsAwaiting);
            // With a MaxHp of 2000 the bar may differ from the computed health by 100 in either
            // direction.
            Assert.All(shown, player => Assert.InRange(player.CurHp - player.Player.CurHp, -Drift * player.MaxHp, Drift * player.MaxHp));
            game.Settle();
            game.Player.Click($"{ResultPanel}/buttons/rePlayBtn");
        }
    }

    [Fact]
    public void ASkippedBattleShowsOneResultAndTheRewardIsNotLost()
    {
        var scheduler = Fight("camp 10110101 300");
        game.App.Step(40, Tick);
        // The speed is raised first, so that finding the clock at 1 afterwards shows that the end
        // of the battle has set it back.
        scheduler.CurTimeScale = 3;
        scheduler.View.OnEndGame();
        // The second call stands for an end that is reported twice. It must not open another
        // result, which Assert.Single checks below.
        scheduler.View.OnEndGame();
        game.App.Step(5, Tick);

        Assert.Single(UIManager.GetInstance().GetUIAnchor().All<PvpBattleResultController>());
        Assert.Equal(1, Clock.Scale);
        game.Settle();
        game.Player.Click($"{ResultPanel}/buttons/rePlayBtn");
        game.App.Step(20, Tick);
        Assert.Null(UIManager.Find<PvpBattleResultController>());
        Assert.NotEmpty(scheduler.View.Players);
    }

    /// <summary>Shots would strike nobody behind the result, and a replay begin with the last numbers.</summary>
    [Fact]
    public void WhoeverSkipsABattleEndsWhatIsUnderWay()
    {
        var (scheduler, field) = (Fight("camp 10110101 300"), BattleManager.Instance.HpParent);
        // Waits for a moment with both a blow under way and a number on the field. Without it the
        // two checks that follow could pass because there was nothing to end.
        game.App.Until(() => !scheduler.View.Hurts.IsIdle && field.All<HarmValueWnd>().Count > 0);

        scheduler.View.OnEndGame();
        Assert.True(scheduler.View.Hurts.IsIdle);
        // No frame is stepped between these calls and the check, so the numbers have to be removed
        // by the calls themselves and cannot just have run out.
        scheduler.RePlayGame();
        Assert.Empty(field.All<HarmValueWnd>());
    }

    [Fact]
    public void EachBlowHasItsNumberHoweverSmall()
    {
        var (scheduler, field) = (Fight("camp 10110101 300"), BattleManager.Instance.HpParent);
        game.App.Step(5, Stride);
        // Stops the battle and then waits until its last blows and numbers are gone, so that only
        // the numbers made by this test are counted.
        scheduler.View.GameStop = true;
        game.App.Until(() => scheduler.View.Hurts.IsIdle && field.All<HarmValueWnd>().Count == 0);

        var struck = scheduler.View.Players.Select(static player => player.Ctrl!).ToList();
        struck.ForEach(static unit => PvpHurtManager.ShowNumber(unit, 1, PvpSkillActionType.None));
        // There is one frame for each unit, but each is only 0.01 long. With 12 units 0.12 passes,
        // so the first number should still be there when the last has appeared.
        game.App.Step(struck.Count, 0.01f);
        Assert.Equal(struck.Count, field.All<HarmValueWnd>().Count);
    }

    /// <summary>The heads of those who met last would stand over the introduction of all.</summary>
    [Fact]
    public void AReplayBeginsBeforeAnybodyHasMet()
    {
        var scheduler = Fight("camp 90110102 300");
        var heads = Interface.Find("PvpBattlePanel/topObj")!;
        Assert.False(heads.Active);
        // The heads must have been shown once before the replay. Otherwise finding them hidden
        // afterwards would not prove that the replay hides them again.
        game.App.Until(() => heads.Active);
        scheduler.View.OnEndGame();
        game.Settle();
        game.Player.Click($"{ResultPanel}/buttons/rePlayBtn");
        game.App.Step(5, Tick);

        // The introduction is already filled at this point, so the heads are hidden while there is
        // something to introduce and not merely because nothing has begun.
        Assert.NotEmpty(Interface.Find("PvpBattlePanel/campBattleControl/left/attackGrid")!.Children);
        Assert.False(heads.Active);
        game.App.Until(() => heads.Active);
    }

    /// <summary>
    /// The first battle is left at double speed, and the next one, begun in the same game, must not
    /// inherit it.
    /// </summary>
    [Fact]
    public void EachBattleBeginsAtItsUsualSpeed()
    {
        Fight("camp 10110101 300");
        game.Player.Click("PvpBattlePanel/rightGrid/speedBtn");
        Assert.Equal(2, PvpScheduler.Instance!.CurTimeScale);
        PvpScheduler.Instance.View.OnEndGame();
        game.Settle();
        game.Player.Click($"{ResultPanel}/buttons/closeBtn");
        game.AwaitScene();

        Assert.Equal(1, Fight("camp 10110101 300").CurTimeScale);
    }

    [Fact]
    public void AHaltedBattleGoesOnOrEnds()
    {
        var scheduler = Fight("camp 10110101 300");
        game.App.Until(() => scheduler.View.Players.Any(static player => player.CurHp < player.MaxHp));
        // Double speed is chosen before the pause, so that going on has to restore 2. With the
        // usual speed, a clock simply set to 1 would go unnoticed.
        game.Player.Click("PvpBattlePanel/rightGrid/speedBtn");
        game.Player.Click("PvpBattlePanel/topObj/pauseBtn");
        Assert.Equal(0, Clock.Scale);
        game.Player.Click("PvpBattlePanel/stopPanel/continueBtn");
        Assert.Equal(2, Clock.Scale);

        // This time the battle ends out of the pause, with the clock at 0. The result must come
        // all the same, and the clock must return to 1 and not to 0 or 2.
        game.Player.Click("PvpBattlePanel/topObj/pauseBtn");
        game.Player.Click("PvpBattlePanel/stopPanel/endBtn");
        game.Settle();
        Assert.NotNull(UIManager.Find<PvpBattleResultController>());
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void ABlowThatWasAvoidedOrThrownBackHasOnlyAWord()
    {
        var (scheduler, field) = (Fight("camp 10110101 300"), BattleManager.Instance.HpParent);
        game.App.Step(5, Stride);
        // As the battle's own numbers would mix with those below, it is stopped and the field is
        // left to empty first.
        scheduler.View.GameStop = true;
        game.App.Until(() => scheduler.View.Hurts.IsIdle && field.All<HarmValueWnd>().Count == 0);

        var unit = scheduler.View.Players.First().Ctrl!;
        PvpHurtManager.ShowNumber(unit, 0, PvpSkillActionType.AbsorbHarm);
        PvpHurtManager.ShowNumber(unit, 0, PvpSkillActionType.Miss);
        PvpHurtManager.ShowNumber(unit, 50, PvpSkillActionType.ReboundHarm);
        game.App.Step(3, 0.01f);
        var shown = field.All<HarmValueWnd>().Select(static number => number.valueLab.Text + number.tipLab.Text);
        // Three calls leave two texts: one of the calls with 0 shows nothing, and the 50 that was
        // thrown back appears without its figure. Sorting makes the order of appearance
        // irrelevant, and the space after the word belongs to the text.
        Assert.Equal(["Miss", "Reflect "], shown.Order());
    }

    /// <summary>At the summit it may be a hidden one.</summary>
    [Fact]
    public void ATeamThatWasNotNeededIsNotSeenInTheResult()
    {
        Fight("camp 180110101 10").View.OnEndGame();
        game.Settle();
        var battle = PvpBattleLogManager.Instance.Battle!;
        // Neither of the two defending teams was beaten, so one of them was enough against both
        // attackers. The winners' grid must therefore hold one icon, while the losers' grid holds
        // two.
        Assert.Equal((2, 2), (battle.GetLeftPlayerNum(PvpCampType.Defend), battle.Info.GetCampInfoList(PvpCampType.Defend).Count));
        Assert.Single(Interface.Find($"{ResultPanel}/multiResultController/winHeroGrid")!.All<PvpBattleMultiResultIconItem>());
        Assert.Equal(2, Interface.Find($"{ResultPanel}/multiResultController/loseHeroGrid")!.All<PvpBattleMultiResultIconItem>().Count());
    }

    /// <summary>Whoever loses his lord with heroes still standing has seen him struck down.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWeakLordsFallIsSeen(bool attacks)
    {
        const int strikesAll = 70004;
        // The battle is built on the server and handed straight to Replay, because a console
        // command would not let the test choose heroes and health.
        PvpBattleLogManager.Instance.Replay(game.Server.Running.Read(player =>
        {
            var own = Opponents.Make(player.Turn, 1, new(20, 1), [(0, 70001), (5, 70002), (10, 70003)]);
            var other = Opponents.Make(player.Turn, 2, new(20, 1), [(0, strikesAll), (5, 70005), (10, 70006)]);
            // Only the lord of "own" gets 1000 health. The heroes of both teams get int.MaxValue,
            // so they outlast him, and the other lord keeps what he was made with.
            foreach (var fighter in own["teamHeros"].Concat(other["teamHeros"]).Append(own["mainHero"]))
                fighter["battleProp"].Find("attr", (int)AttributeType.MaxHp)!["value"] = fighter == own["mainHero"] ? 1000 : int.MaxValue;
            return CampBattles.Document(player.Turn, PvpPlayId.Arena, [attacks ? own : other], [attacks ? other : own]);
        }));
        game.AwaitScene();
        var view = PvpScheduler.Instance!.View;
        game.App.Until(() => view.Players.Count(player => player.IsLord) == 2);
        // The weak lord belongs to "own", which is the attacking camp when attacks is true and the
        // defending one otherwise. So each case follows the same lord on the other side of the
        // field.
        var lord = view.Players.Single(player => player.IsLord && player.IsAttacker == attacks);
        Assert.InRange(PlayToTheFallOf(lord), 0.05f, 0.95f);
    }

    /// <summary>Their lord's fall decides, so his health must not be told by a small bar alone.</summary>
    [Fact]
    public void OnceAllHeroesHaveFallenThePlateShowsTheirLord()
    {
        var scheduler = Fight("camp 10110101 5000");
        var losers = scheduler.View.GetActionCamp(PvpCampType.Defend);
        // LoneLord is null as long as heroes of his camp stand. The loop goes on until he is alone
        // and has lost health, since a full plate would not tell his bar from one that was never
        // updated.
        for (var frame = 0; frame < MostFrames && !(losers.LoneLord is { } struck && struck.CurHp < struck.MaxHp); frame++)
            game.App.Step(1, Stride);
        // A frame without time lets the plate take over the latest health while no further blow
        // can change it.
        game.App.Step(1, 0);
        var lord = losers.LoneLord!;
        // The camp's health counts its heroes only and is 0 here although the lord stands, so the
        // plate must show his share: 750 of 1000 is a fill of 0.75.
        Assert.Equal(0, losers.Health);
        Assert.Equal(lord.CurHp / lord.MaxHp, Interface.Find("PvpBattlePanel/topObj/defendPlayer/health")!.Get<Sprite>()!.Fill, 2);
    }

    /// <summary>A lord stands at the edge of the field, but not of the picture in which he falls.</summary>
    [Fact]
    public void TheLastFightIsSeenInTheMiddle()
    {
        var scheduler = Fight("camp 10110101 10");
        // Gives the players time to come onto the field before the attacking lord is looked up, as
        // Single throws if he is not there.
        game.App.Step(10, Stride);
        var lord = scheduler.View.Players.Single(player => player is { IsLord: true, IsAttacker: true });
        Assert.InRange(PlayToTheFallOf(lord), 0.2f, 0.8f);
    }

    /// <summary>
    /// In the computation many want to the same point. On the screen everybody has a spot of his own, where he is seen whole, and only
    /// leaves it to strike.
    /// </summary>
    [Theory]
    [InlineData("camp 170110101 600")]
    [InlineData("camp 10110101 300")]
    [InlineData("camp 50110101 300")]
    public void EverybodyCanBeToldFromTheOthers(string command)
    {
        var scheduler = Fight(command);
        // Counts the standing heroes of all frames together, and adds up the share of each that is
        // covered by others.
        var (seen, hidden) = (0, 0f);
        while (UIManager.Find<PvpBattleResultController>() is null)
        {
            game.App.Step(1, Stride);
            var standing = scheduler.View.Players.Where(player => player is { IsDead: false, IsLord: false })
                .Select(player => player.Ctrl!).ToList();
            seen += standing.Count;
            // Each pair comes up in both orders. The distance is thus checked twice, but the
            // covering is added only when "other" is the one in front.
            foreach (var (one, other) in standing.SelectMany(one => standing.Where(other => other != one).Select(other => (one, other))))
            {
                var apart = one.Stance - other.Stance;
                // Being apart along one axis is enough: a distance of 0.4 and 2.0 passes, one of
                // 1.2 and 1.4 fails.
                Assert.True(MathF.Abs(apart.X) > 1.5f || MathF.Abs(apart.Z) > 1.5f, $"{one.Stance} and {other.Stance}");
                // The smaller Z is nearer to the viewer, so only then can "other" hide "one".
                if (other.Transform.Position.Z < one.Transform.Position.Z)
                    hidden += Covered(PictureOf(one), PictureOf(other));
            }
        }
        // Makes sure that enough was observed for a mean, and that the division below is not by
        // zero.
        Assert.True(seen > 500);
        // The mean over all heroes and frames: if 1000 were seen, the covered shares may add up to
        // 75.
        Assert.InRange(hidden / seen, 0, 0.075f);

        static (Vector2 Least, Vector2 Most) PictureOf(PvpActionController unit)
        {
            var (foot, top) = (Camera.Main!.WorldToScreen(unit.Transform.Position), Camera.Main.WorldToScreen(unit.Overhead));
            // Takes a figure to be half as wide as it is high: a height of 80 gives 20 to either
            // side of the foot.
            var half = new Vector2((top.Y - foot.Y) / 4, 0);
            return (foot.AsVector2() - half, new Vector2(foot.X, top.Y) + half);
        }
        static float Covered((Vector2 Least, Vector2 Most) one, (Vector2 Least, Vector2 Most) front)
        {
            // Cut off at zero, since two negative sides of pictures that do not touch would
            // multiply to a positive area. If 10 by 80 of a picture of 40 by 80 is covered, the
            // share is 0.25.
            var common = Vector2.Max(default, Vector2.Min(one.Most, front.Most) - Vector2.Max(one.Least, front.Least));
            return common.X * common.Y / ((one.Most - one.Least).X * (one.Most - one.Least).Y);
        }
    }

    /// <summary>Bodies turn to the front, while blows and shots keep their way.</summary>
    [Fact]
    public void WhoeverFightsShowsTheirFace()
    {
        var scheduler = Fight("camp 10110101 300");
        game.App.Step(10, Stride);
        Assert.All(scheduler.View.Players, player =>
        {
            // The body turns apart from the unit that carries it. The body must look towards the
            // viewer, while the unit itself still points mainly along the road.
            Assert.InRange(player.Ctrl!.Body!.Transform.Forward.Z, -0.9f, -0.3f);
            Assert.InRange(player.Ctrl.Transform.Forward.Z, -0.5f, 0.5f);
        });
    }

    /// <summary>From a log, over an open screen: the battle leads back to it.</summary>
    [Fact]
    public void AStoredBattleIsShownWithoutRewardAndLeadsBackToItsScreen()
    {
        // An ordinary battle is fought and closed first, so whatever it left behind in the
        // managers would show in the stored one.
        Fight("camp 10110101 300");
        var document = game.Server.Running.Read(player =>
            CampBattles.Document(player.Turn, PvpPlayId.Arena, [Opponents.OnLadder(player.Turn, 5)], [Opponents.OnLadder(player.Turn, 9)]));
        PvpScheduler.Instance!.View.OnEndGame();
        game.Settle();
        game.Player.Click($"{ResultPanel}/buttons/closeBtn");
        game.AwaitScene();
        game.Settle();

        var log = MailController.Create();
        PvpBattleLogManager.Instance.Replay(document);
        game.AwaitScene();
        PlayToTheEnd();
        Assert.False(UIManager.Find<PvpBattleResultController>()!.Object.Find("rewardObj")!.Active);
        game.Settle();
        game.Player.Click($"{ResultPanel}/buttons/closeBtn");
        game.Settle();

        // It must be the very screen that was open before, not a new one of the same kind.
        Assert.Same(log, UIManager.GetInstance().PeakUIComponent());
        Assert.Null(PvpScheduler.Instance);
    }

    /// <summary>Whoever writes there during a battle would else see it behind the result, and again on the page after it.</summary>
    [Fact]
    public void TheLiveChatClosesWithTheBattle()
    {
        Fight("camp 10110101 300");
        // Both chat windows have to be open during the battle, or their absence at the end would
        // say nothing.
        Assert.NotNull(MsgDMPanel.Create());
        game.Press("MsgDMPanel/historyBtn");
        Assert.NotNull(UIManager.Find<MsgDMHistoryPanel>());

        PlayToTheEnd();
        Assert.Null(UIManager.Find<MsgDMHistoryPanel>());
        Assert.Null(UIManager.Find<MsgDMPanel>());
        Assert.IsType<PvpBattleResultController>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>
    /// Whatever the player could open before the answer, the battle would take its place, and close a formation that is not saved.
    /// </summary>
    [Fact]
    public void NobodyGoesElsewhereOnTheWayToAReplayOrToASparringMatch()
    {
        PlayerInfoPanelController.CreateByGpId("cast0036");
        game.AwaitReplies();
        game.Settle();
        // Each way sends a request and has to block the screen until the answer comes. The last
        // one presses a button of the player's panel, so that panel must be on top again before
        // each turn.
        Action[] ways =
        [
            () => ArenaManager.Instance.Replay(new() { Id = "0" }),
            () => ScoreArenaManager.Instance.Replay("0"),
            () => GuildWarManager.Instance.PlayBattleRec(new(0, 0, "", 0, 0)),
            () => game.Player.Click("OtherPlayerInfoPanel/battleBtn"),
        ];
        foreach (var setOut in ways)
        {
            // None of those battles is known any more.
            game.CloseDownTo<PlayerInfoPanelController>();
            // Nothing may be loading beforehand, or the check after setting out would prove
            // nothing.
            Assert.Null(LoadingController.Instance);
            // The answers are held back before the request goes out, which keeps open the time
            // between question and answer in which the screen must be blocked.
            game.Server.Faults.HoldAnswers();
            setOut();
            Assert.NotNull(LoadingController.Instance);
            game.Server.Faults.AnswerAll();
            game.AwaitReplies();
            game.Settle();
        }
        game.AwaitScene();
    }

    /// <summary>The refusal comes while the field is still being loaded.</summary>
    [Theory]
    [InlineData(6000, true)]
    [InlineData(Refused.BadArguments, false)]
    public void ARefusedReportShowsTheResultAtOnceOrLeadsBackToTown(int status, bool showsResult)
    {
        // The refusal is prepared before the command, because the report is sent on the way into
        // the battle.
        game.Server.Faults.AnswerWithStatus(NetProtocol.ON_SUBMIT_BATTLE_RESULT, status);
        game.Console("camp 10110101 300");
        game.AwaitScene();
        game.AwaitReplies();
        game.Settle();
        // Result and battle belong together: either both are there or both are gone.
        Assert.Equal(showsResult, UIManager.Find<PvpBattleResultController>() is not null);
        Assert.Equal(showsResult, PvpScheduler.Instance is not null);
    }

    /// <summary>A room's leader starts while one of its members still fights for himself.</summary>
    [Fact]
    public void ABattleBetweenCampsTakesThePlaceOfATowerBattle()
    {
        new BattleDriver(game).Enter(110101).Fill().Start();
        var scheduler = Fight("camp 10110101 300");
        scheduler.View.OnEndGame();
        game.Settle();
        game.Player.Click($"{ResultPanel}/buttons/closeBtn");
        game.AwaitScene();

        // The tower battle must not come back when the other one is closed. The player lands on
        // the screen for choosing a wave.
        Assert.Null(FightWnd.Instance);
        Assert.IsType<StoryWaveChooseController>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>
    /// The list may change only with the server's answer, and the listener is told once, not a
    /// second time for the saving itself.
    /// </summary>
    [Fact]
    public void SavedTeamsComeFromTheServerAlone()
    {
        var (log, heard) = (PvpBattleLogManager.Instance, 0);
        log.AddTeamDel(() => heard++);
        Assert.Equal(9, log.GetTeamInfoByType(2).Count);

        log.OnSaveTeamInfo(2, JsonValue.Array([0, Roster()]));
        game.AwaitReplies();

        // The answer replaces the nine places from before with exactly the two that were saved.
        Assert.Equal([0, Roster()], log.GetTeamInfoByType(2));
        Assert.Equal(1, heard);

        static int Roster() => HeroManager.Instance.GetHeroInfoList()[0].heroId;
    }

    /// <summary>
    /// Waits for the scene before the replies, so that callers find the battle on the field and its
    /// report answered. Tests that expect no battle afterwards do not use it.
    /// </summary>
    private PvpScheduler Fight(string command)
    {
        game.Console(command);
        game.AwaitScene();
        game.AwaitReplies();
        return PvpScheduler.Instance!;
    }

    /// <summary>Returns where in the picture he stood last, from 0 at the left edge to 1.</summary>
    private float PlayToTheFallOf(PvpActionPlayer lord)
    {
        var place = 0f;
        for (var frame = 0; frame < MostFrames && !lord.IsDead; frame++)
        {
            // Read before each step, as he may be dead after it: the value kept is from the last
            // frame in which he stood. At 960 of a width of 1920 it is 0.5.
            place = Camera.Main!.WorldToScreen(lord.Ctrl!.Transform.Position).X / Screen.Width;
            game.App.Step(1, Stride);
        }
        Assert.True(lord.IsDead);
        return place;
    }

    /// <summary>
    /// Returns at once if a result is already open, so a replay must have closed the old one before
    /// this is called again.
    /// </summary>
    private void PlayToTheEnd()
    {
        for (var frame = 0; frame < MostFrames && UIManager.Find<PvpBattleResultController>() is null; frame++)
            game.App.Step(1, Stride);
        Assert.NotNull(UIManager.Find<PvpBattleResultController>());
    }
}
