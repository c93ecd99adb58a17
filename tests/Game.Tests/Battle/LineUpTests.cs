/*
 * Places, moves and removes heroes by hand on the screen before a fight and checks the line-up
 * that results. Enter opens a wave with all bases empty, and LineUp then gives the hero's id for
 * each base, with 0 for a free one. Place, Move and TakeOff act through the driver and can be
 * chained, while finer gestures go straight to the player's pointer. The tests around the start
 * button hold back or refuse the server's answer to see what can be pressed meanwhile and
 * afterwards.
 */
using static Sixways.Game.Tests.Support.BattleDriver;

namespace Sixways.Game.Tests.Battle;

public sealed class LineUpTests : IDisposable
{
    /// <summary>
    /// A point on the screen away from the bases, where dropping a hero must change nothing.
    /// </summary>
    private static readonly Vector2 Meadow = new(1150, 400);

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void HeroesArePlacedSwappedReplacedAndTakenOffAndTheServerKeepsIt()
    {
        var battle = Enter(110101);
        var (first, second, third) = (battle.Row[0].agent.id, battle.Row[1].agent.id, battle.Row[2].agent.id);
        int PowerOf(int hero) => HeroManager.Instance.GetHeroInfoById(hero)!.battleSword;
        // The row is sorted by power with the strongest first, which the check of its first place
        // further down relies on.
        Assert.True(PowerOf(first) >= PowerOf(second) && PowerOf(second) >= PowerOf(third));

        // The steps build on each other: a move to a taken base swaps the two, a move to a free
        // one leaves 0 behind, and placing on a taken base sends the former hero back to the row.
        Assert.Equal([first, second, 0], battle.Place(first, 0).Place(second, 1).LineUp);
        Assert.Equal([second, first, 0], battle.Move(0, 1).LineUp);
        Assert.Equal([0, first, second], battle.Move(0, 2).LineUp);
        Assert.Equal([0, third, second], battle.Place(third, 1).LineUp);
        Assert.Equal(first, battle.Row[0].agent.id);
        Assert.Equal([0, third, second], battle.Move(1, Meadow).LineUp);
        // Neither a mere click on a standing hero nor a portrait dropped on the meadow may alter
        // the line-up.
        game.Player.Click(PointOf(2, height: 2));
        game.Settle();
        game.Player.Drag($"{Hud}/heroes/0", Meadow);
        game.Settle();
        Assert.Equal([0, third, second], battle.LineUp);
        Assert.Equal([0, third, 0], battle.TakeOff(2).LineUp);
        Assert.Equal(third, Assert.Single(battle.State.agentManager.agentHeroList).id);

        game.Player.Click($"{Hud}/quitBattleBtn");
        game.Settle();
        // Entered again without a wave and without clearing the bases, so the line-up seen here is
        // the one that was kept.
        Assert.Equal([0, third, 0], battle.Enter().LineUp);
    }

    /// <summary>Who left now would have paid for nothing, and over an open page the fight would begin unseen.</summary>
    [Fact]
    public void WhileTheStartIsOnItsWayNothingElseCanBePressed()
    {
        var battle = Enter(110101).Fill();
        // Holds the answer back until answer() is called, which leaves the start under way for as
        // long as the test needs.
        var answer = game.Server.Faults.AnswerLate(NetProtocol.ON_STORY_FIGHT);
        game.Player.Click($"{Hud}/startBtn");
        game.App.Step(5);
        // The click itself throws, because the button cannot be reached while the start is
        // pending.
        Assert.Throws<InvalidOperationException>(() => game.Player.Click($"{Hud}/heroInfoBtn"));
        answer();
        battle.RunUntil(() => battle.State.gameStart);
        battle.State.OnQuitGame();
        game.Settle();

        battle.Enter();
        game.Server.Faults.AnswerWithStatus(NetProtocol.ON_STORY_FIGHT, Refused.LevelTooLow);
        game.Press($"{Hud}/startBtn");
        // A refusal has to free the controls again, so this time the same button opens its page.
        game.Press($"{Hud}/heroInfoBtn");
        Assert.IsType<HeroListPanelCtrl>(battle.Top);
    }

    /// <summary>Behind some heads other milestones lie.</summary>
    [Fact]
    public void WhoeverIsSetDownOnAHeroTakesHisPlaceAndNotThatOfAnotherBehindHim()
    {
        var battle = Enter(110204, "level 10", "pass 1 9").Fill();
        for (var place = 1; place < battle.LineUp.Count; place++)
        {
            // Read anew each time, as every swap changes who stands on base 0: [a, b, c] becomes
            // [b, a, c] and then [c, a, b].
            var (first, other) = (battle.LineUp[0], battle.LineUp[place]);
            // Dropped on the head and not at the feet, since on the screen a head may lie over
            // another base.
            battle.Move(0, HeadOf(battle.State.agentManager.GetHeroAgentForId(other)!));
            Assert.Equal((other, first), (battle.LineUp[0], battle.LineUp[place]));
        }
    }

    [Fact]
    public void ASwipeScrollsTheRowAndPicksNobodyUp()
    {
        var battle = Enter(110101);
        var last = battle.Row[^1].agent.id;
        game.Player.Drag($"{Hud}/heroes/7", game.Player.PointOf($"{Hud}/heroes/1"));
        game.Settle();
        // The swipe shows in the row itself: its last entry now holds another hero.
        Assert.NotEqual(last, battle.Row[^1].agent.id);
        Assert.Equal([0, 0, 0], battle.LineUp);
    }

    /// <summary>Hands are careful: they pull slowly, straight to where the hero is to stand.</summary>
    [Theory]
    [InlineData(90)]
    [InlineData(35)]
    [InlineData(12)]
    public void AHeroWhoIsPulledSlowlyOutOfTheRowAtAnyAngleComesAlong(float degrees)
    {
        var battle = Enter(110101);
        var hero = battle.Row[0].agent.id;
        game.Player.Press($"{Hud}/heroes/0");
        var (start, (sin, cos)) = (Pointer.Position, MathF.SinCos(float.DegreesToRadians(degrees)));
        // Goes on in steps of 8 until the pointer has risen by about 80. At 90 degrees that takes
        // 80 of way, at 12 degrees about 385, nearly all of it sideways, where it could be taken
        // for a swipe.
        for (var way = 0; way * sin < 80; way += 8)
            game.Player.MoveTo(start + new Vector2(cos, sin) * way);
        game.Player.MoveTo(PointOf(0));
        game.Player.Release();
        game.Settle();
        Assert.Equal([hero, 0, 0], battle.LineUp);
    }

    [Fact]
    public void ABarredHeroIsRefusedAndLeavesTheBaseAsItWas()
    {
        var battle = Enter(130301, "level 60", "pass 6 10", "pass 6 10 2", "pass 1 3 3");
        // A permitted hero has to stand there first, so that a refusal can be told from a base
        // that was empty anyway.
        var allowed = battle.Row.Find(icon => !battle.State.plan.BarredHeroes.Contains(icon.agent.id))!.agent.id;
        var barred = battle.Place(allowed, 0).Row.Find(icon => battle.State.plan.BarredHeroes.Contains(icon.agent.id))!.agent.id;
        battle.Place(barred, 0);
        Assert.Equal(allowed, battle.LineUp[0]);
        Assert.True(game.Player.Sees("This hero cannot fight here."));
    }

    [Fact]
    public void TheStartNeedsAHeroAsksAboutFreeBasesAndSurvivesARefusal()
    {
        var battle = Enter(110101);
        game.Player.Click($"{Hud}/startBtn");
        Assert.True(game.Player.Sees("Place at least one hero first."));

        battle.Place(battle.Row[0].agent.id, 0);
        game.Player.Click($"{Hud}/startBtn");
        // Closes the question about the free bases without starting the fight.
        game.Player.Click("ConfirmDlgTwo/closeBtn");
        game.Settle();
        game.Server.Faults.AnswerWithStatus(NetProtocol.ON_STORY_FIGHT, Refused.BadArguments);
        battle.Fill();
        game.Player.Click($"{Hud}/startBtn");
        game.AwaitReplies();
        game.CloseDownTo<FightWnd>();
        // After the refusal the line-up can still be changed, so the screen has not stayed locked.
        Assert.Equal(0, battle.TakeOff(2).LineUp[2]);

        var stamina = KnapsackManager.Instance.GetItemNum(KnapsackType.Power);
        battle.Fill();
        var answer = game.Server.Faults.AnswerLate(NetProtocol.ON_STORY_FIGHT);
        var start = game.Player.PointOf($"{Hud}/startBtn");
        // Two clicks before the answer arrives must start one fight: the stamina below falls by
        // the cost of a single start.
        game.Player.Click(start);
        game.Player.Click(start);
        answer();
        game.AwaitReplies();
        Assert.Equal(stamina - battle.State.plan.Costs.Single().Num, KnapsackManager.Instance.GetItemNum(KnapsackType.Power));
        Assert.NotEqual("", battle.State.battleId);
    }

    [Fact]
    public void AVisitToTheRosterKeepsTheLineUpAndBringsTheHeroesAsTheyAreNow()
    {
        var battle = Enter(110101).Fill();
        var (before, agent) = (battle.LineUp, battle.State.agentManager.agentHeroList[0]);
        game.Player.Click($"{Hud}/heroInfoBtn");
        game.Settle();
        battle.Top!.BackEnd();
        game.Settle();
        Assert.Equal(before, battle.LineUp);
        // The heroes are built anew after the visit, so that changes made in the roster reach the
        // fight; the id stays, the object does not.
        Assert.NotSame(agent, battle.State.agentManager.GetHeroAgentForId(agent.id));
        Assert.DoesNotContain(battle.Row, icon => before.Contains(icon.agent.id));
        Assert.Equal(3, battle.Start().Finish());
    }

    [Fact]
    public void NoControlCoversAMilestoneOfTheStory()
    {
        Enter(110101);
        // Interface.At finds the control under a point of the screen; null means that the
        // milestone is free to be pressed.
        static bool IsCovered(Vector3 point) => Interface.At(Camera.Main!.WorldToScreen(point).AsVector2()) is not null;
        var covered = StoryManager.Instance.Rows.Waves.Values.DistinctBy(wave => wave.MapName)
            .Where(wave => GameUtil.GetVector3List(wave.Tower).Exists(IsCovered));
        Assert.Empty(covered.Select(wave => wave.MapName));
    }

    [Fact]
    public void TheLiveChatsButtonShowsWhetherLinesFlyAsSoonAsThatIsSwitched()
    {
        Enter(110101);
        // Both rounds press the same switch, so the first turns the lines off and the second turns
        // them on again.
        foreach (var picture in (string[])["danmu_guan", "danmu"])
        {
            game.Player.Click($"{Hud}/msgDMBtn");
            game.Settle();
            game.Player.Click("MsgDMPanel/msgOpenBtn");
            game.CloseDownTo<FightWnd>();
            Assert.Equal(picture, Interface.Find($"{Hud}/msgDMBtn")!.Get<MenuButton>()!.Picture);
        }
    }

    /// <summary>
    /// The texts in before prepare the player's progress as the game is entered. Empty clears any
    /// line-up, so tests start from free bases.
    /// </summary>
    private BattleDriver Enter(int wave, params string[] before) =>
        new BattleDriver(game.Enter(advanced: true, before)).Enter(wave).Empty();
}
