namespace Sixways.Game.Tests.Tavern;

/// <summary>A day at the tavern: heroes are chosen, sent, and tell what has happened.</summary>
public sealed class PubScreenTests : IDisposable
{
    private const string Card = "PubPanel/grid/0";

    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public PubScreenTests()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Pub);
        game.AwaitReplies();
        game.Settle();
    }

    private static PubManager Pub => PubManager.Instance;

    private static BarTaskInfo First => PlayerManager.Instance.GetBarTaskInfos()[0];

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheChosenHeroOutlastsATurnedCardAndANewList()
    {
        game.Press($"{Card}/showTaskBtn");
        game.Press($"{Card}/hero1");
        game.Press("SelectCampHeroPanel/endlessList/0");
        var (task, chosen) = (First, Pub.HeroesOf(First)[0]);
        Assert.NotEqual(0, chosen);
        Assert.Equal(LanguageTool.GetText("start_task"), game.Player.Text($"{Card}/quickBtn"));

        game.Press("PubPanel/grid/1/showTaskBtn");
        game.Console($"level {PlayerInfo.Instance.Level + 1}");
        game.Change(player => player[new("barTaskInfo", "{}")]["produceNextTaskTime"] = 7);
        game.CloseDownTo<PubPanelController>();
        Assert.NotSame(task, First);
        Assert.Equal(chosen, Pub.HeroesOf(First)[0]);
        game.Press($"{Card}/showTaskBtn");
        game.Press($"{Card}/quickBtn");

        Assert.Equal([chosen], First.heroIds);
    }

    [Fact]
    public void TheHeroesComeHomeWithAStoryAndTheirPay()
    {
        game.Press($"{Card}/showTaskBtn");
        while (PlayerManager.Instance.GetBarTaskInfos().Count > 0)
        {
            game.Press($"{Card}/quickBtn");
            game.Console("wait 900");
            game.Settle();
            var hero = HeroManager.Instance.GetHeroConfigById(First.heroIds[0])!;
            game.Press($"{Card}/showTaskBtn");
            Assert.Contains(LanguageTool.GetText(hero.Name), game.Player.Text("PubTaskComplete/story"));
            game.CloseDownTo<PubPanelController>();
        }
        Assert.False(Pub.IsFull);
    }

    /// <summary>One walk for those who come home soon after the first; but he never waits for an hour.</summary>
    [Theory]
    [InlineData(-60, 600, false)]
    [InlineData(-2400, 600, true)]
    [InlineData(-60, 3600, true)]
    public void TheTavernCallsWhenTheFirstHasWaitedLongEnough(int home, int away, bool calls)
    {
        var hero = HeroManager.Instance.GetHeroInfoList()[0].heroId;
        game.Change(player => player[new("barTaskInfo", "{}")] = JsonValue.Parse(
            $$"""
            {"produceNextTaskTime":{{player.Now + ServerCalendar.Day}},"taskList":[
            {"taskId":101,"finishTime":{{player.Now + home}},"heroIdList":[{{hero}}]},
            {"taskId":103,"finishTime":{{player.Now + away}},"heroIdList":[{{hero}}]}]}
            """));
        Assert.Equal(calls, PlayerManager.Instance.PubShowRed());
    }

    /// <summary>Who is free stands ready, and the next errand turns round by itself: a press for each, after the first.</summary>
    [Fact]
    public void ThreeErrandsTakeFourPresses()
    {
        SetErrands(101, 103, 105);
        game.Press($"{Card}/showTaskBtn");
        for (var errand = 0; errand < 3; errand++)
            game.Press($"PubPanel/grid/{errand}/quickBtn");
        Assert.All(PlayerManager.Instance.GetBarTaskInfos().Take(3), errand => Assert.True(errand.IsStarted));
    }

    /// <summary>While the first waits for its answer, a press on the second does nothing; the answer then brings the list anew.</summary>
    [Fact]
    public void TheLastTwoErrandsAreClaimedOneAfterTheOther()
    {
        var hero = HeroManager.Instance.GetHeroInfoList()[0].heroId;
        game.Change(player => player[new("barTaskInfo", "{}")] = JsonValue.Parse(
            $$"""
            {"produceNextTaskTime":{{player.Now + ServerCalendar.Day}},"taskList":[{"taskId":101,"finishTime":5,"heroIdList":[{{hero}}]},
             {"taskId":210,"finishTime":5,"heroIdList":[{{hero}}]}]}
            """));
        game.Settle();
        var answer = game.Server.Faults.AnswerLate(NetProtocol.COMPLETE_BAR_TASK);
        game.Player.Click($"{Card}/showTaskBtn");
        game.Player.Click("PubPanel/grid/1/showTaskBtn");
        answer();
        game.AwaitReplies();
        Assert.Single(PlayerManager.Instance.GetBarTaskInfos());
        game.CloseDownTo<PubPanelController>();
        game.Press($"{Card}/showTaskBtn");
        Assert.Empty(PlayerManager.Instance.GetBarTaskInfos());
    }

    /// <summary>Nobody can be in two places, and on no errand twice.</summary>
    [Fact]
    public void AHeroIsOfferedOnlyWhileFree()
    {
        SetErrands(101, 210);
        var (geese, windmill) = (First, PlayerManager.Instance.GetBarTaskInfos()[1]);
        Assert.True(Pub.ChooseQuickly(geese) && Pub.ChooseQuickly(windmill));
        Assert.Equal(Pub.HeroesOf(geese), Pub.HeroesOf(windmill));

        Pub.Start(geese);
        game.AwaitReplies();

        Assert.Equal([0], Pub.HeroesOf(windmill));
        Assert.DoesNotContain(Pub.SelectCamp(windmill, 0), hero => First.heroIds.Contains(hero.heroId));
    }

    private void SetErrands(params int[] ids) => game.Change(player => player[new("barTaskInfo", "{}")]["taskList"] =
        JsonValue.Array(ids.Select(id => new JsonValue { ["taskId"] = id, ["finishTime"] = 0, ["heroIdList"] = JsonValue.Array() })));
}
