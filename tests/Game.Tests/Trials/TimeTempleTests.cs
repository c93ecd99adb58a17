/*
 * Plays the time temple and the hour with a hero through their panels, in a game that the
 * constructor has entered and led to the temple. The tests press buttons by path, then compare
 * what CampTrialMgr holds with what they expect. Which house is open depends on the clock, so Open
 * is asked afresh and a test that moves the clock keeps the former id. Presses that start a battle
 * are followed by a wait for the scene, the others by a wait for replies.
 */
namespace Sixways.Game.Tests.Trials;

public sealed class TimeTempleTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly CampDriver camp;

    public TimeTempleTests()
    {
        game.Enter(advanced: true, "grow 60");
        camp = new CampDriver(game).LineUp(PvpPlayId.CampTrial);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.TimeTemple);
        game.Settle();
    }

    private static CampTrialMgr Temple => CampTrialMgr.Instance;

    /// <summary>
    /// Single throws unless exactly one house has an open time of 0, so each reading also checks
    /// that neither none nor two are open.
    /// </summary>
    private static int Open => Temple.GetTimeTempleList().Single(house => Temple.GetOpenTime(house.Id) == 0).Id;

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheOpenHouseIsFoughtWaveByWaveItsMasterFillsTheBoxAndTomorrowAnotherOpens()
    {
        // Kept, because Open names another house once the day has passed.
        var house = Open;
        var coins = KnapsackManager.Instance.GetItemNum(KnapsackType.Coin);
        game.Press($"TimeTemplePanel/{house}");
        Assert.True(camp.Fight<CampTrialCtrl>("CampTrialPanel/battleBtn"), "The first wave is for everybody.");
        Assert.Equal(2, Temple.GetCamTrialInfo(house).CurrWave);
        Assert.Equal(coins + 550, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));
        // Writes five waves as passed into each trial on the server's record, so that the box can
        // be pressed without fighting them.
        game.Change(player =>
        {
            foreach (var trial in player[new LocalServer.Section("timeTempleInfo", "{}")]["trialInfo"])
                (trial["passedWave"], trial["currWave"]) = (5, 6);
        });
        game.Settle();
        Press("CampTrialPanel/boxAni");
        Assert.False(Temple.HasBox(house));

        game.Console("wait 86400");
        game.Settle();
        // The ids go round from 1 to 3: house 1 is followed by 2, and 3 by 3 % 3 + 1 = 1.
        Assert.Equal(house % 3 + 1, Open);
        // A fight from the former house's road would be one in the new house.
        Assert.Null(UIManager.Find<CampTrialCtrl>());
        Assert.False(Interface.Find($"TimeTemplePanel/time{Open}")!.Active, "The open house no longer counts the time until it opens.");
    }

    [Fact]
    public void AWonWaveLeadsStraightToTheNextAlsoWhenItWasWatchedAgain()
    {
        FightStrongly();
        var first = PvpBattleLogManager.Instance.Battle;
        // The first round watches the same battle again and the second goes on, so the button to
        // go on must be offered after both.
        foreach (var next in (string[])["rePlayBtn", "goOnBtn"])
        {
            PvpScheduler.Instance!.View.OnEndGame();
            game.Settle();
            Assert.True(Interface.Find("PvpBattleResultPanel/buttons/goOnBtn")!.Active);
            game.Press($"PvpBattleResultPanel/buttons/{next}");
        }
        game.AwaitScene();

        // Another battle object shows that a new wave was begun and not the first one played once
        // more.
        Assert.NotSame(first, PvpBattleLogManager.Instance.Battle);
        Assert.Null(UIManager.Find<PvpBattleResultController>());
        camp.Watch();
        Assert.IsType<CampTrialCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>The next wave would be another house's.</summary>
    [Fact]
    public void AResultThatMidnightOvertakesLeadsOnlyBack()
    {
        FightStrongly();
        PvpScheduler.Instance!.View.OnEndGame();
        game.Settle();
        // Held from before midnight, so that the same button is looked at on both sides of the
        // reset.
        var goOn = Interface.Find("PvpBattleResultPanel/buttons/goOnBtn")!;
        Assert.True(goOn.Active);
        // One second after the next reset, while the result still stands open.
        game.Console($"clock {PlayerInfo.Instance.GetNextResetTime() + 1}");
        game.AwaitReplies();
        game.Settle();
        Assert.False(goOn.Active);
    }

    [Fact]
    public void AnHourWithAHeroTeachesAndAnotherCanBeAskedFor()
    {
        Press("TimeTemplePanel/timeTrialBtn");
        var first = Temple.Lesson;
        Press("TimeCultivationPanel/refreshBtn");
        Assert.NotEqual(first, Temple.Lesson);
        Press("TimeCultivationPanel/trialBtn");
        Assert.Equal((1, 1), (Temple.RefreshCount, Temple.CultivationCount));
    }

    /// <summary>Goes into the open house's next wave with heroes who win it.</summary>
    private void FightStrongly()
    {
        // The heroes' values are multiplied by five on the server before the battle is asked for.
        game.Change(player =>
        {
            foreach (var attribute in player[new LocalServer.Section("heroInfo", "[]")].SelectMany(hero => hero["battleProp"]))
                attribute["value"] = attribute.GetDouble("value") * 5;
        });
        game.Press($"TimeTemplePanel/{Open}");
        game.Press("CampTrialPanel/battleBtn");
        game.AwaitScene();
    }

    private void Press(string button)
    {
        game.Press(button);
        game.AwaitReplies();
        game.Settle();
    }
}
