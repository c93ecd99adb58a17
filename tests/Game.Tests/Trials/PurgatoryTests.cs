/*
 * Tests the fights against the Purgatory leader, whose Hp is shown as dirt that fights wash off.
 * The constructor enters an advanced game with console commands that include 50 of item 10020,
 * then opens the panel. Fights run through BattleDriver, while the test of the map writes the
 * cooldown on the server instead of fighting for it.
 */
namespace Sixways.Game.Tests.Trials;

public sealed class PurgatoryTests : IDisposable
{
    private const int First = 1311;

    private readonly TestGame game = new();
    private readonly BattleDriver battle;

    public PurgatoryTests()
    {
        battle = new(game.Enter(advanced: true, "chapterCheat 1", "chapterCheat 2", "give 10020 50"));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Purgatory);
        game.Settle();
    }

    /// <summary>
    /// Looked up anew at each access, so a number needed for comparison has to be copied out before
    /// the fight.
    /// </summary>
    private static PurgatoryMonsterInfo Leader => StoryManager.Instance.GetPurgatoryInfo(First)!;

    private static long Tickets => KnapsackManager.Instance.GetItemNum(KnapsackType.PurgatoryCoin);

    public void Dispose() => game.Dispose();

    [Fact]
    public void AFightWashesOffTheLordsHealthTimesTheTicketsUntilTheLeaderIsClean()
    {
        var (dirt, tickets) = (Leader.Hp, Tickets);
        battle.GoBy("PurgatoryPanel/fightBtn").Fill();
        var team = battle.LineUp;
        battle.Start().State.agentManager.Decide();
        battle.Finish();
        var washed = dirt - Leader.Hp;
        Assert.Equal(tickets - 1, Tickets);
        // With one ticket the dirt washed off equals the health the main hero has left after the
        // battle, give or take 1.
        Assert.Equal(battle.State.agentManager.mainHeroAgent!.curHp, washed, 1f);
        Assert.True(game.Player.Sees("% dirty"));
        battle.Leave();

        // Each round stakes the most tickets the panel allows and must bring back the first
        // fight's team without a call to Fill. The loop ends when the clean leader gets a
        // cooldown.
        while (Leader.CdTime == 0)
        {
            game.Player.Click("PurgatoryPanel/fightMoreBtn");
            game.Settle();
            game.Player.Click("HurtMorePanel/maxBtn");
            battle.GoBy("HurtMorePanel/confirmBtn");
            Assert.Equal(team, battle.LineUp);
            battle.Start().State.agentManager.Decide();
            battle.Finish();
            battle.Leave();
        }
        // Once clean, the leader has his full dirt again, but cannot be fought until CdTime has
        // passed.
        Assert.Equal(dirt, Leader.Hp);
        Assert.True(Leader.CdTime > ServerClock.Now);
        game.Player.Click("PurgatoryPanel/fightBtn");
        Assert.True(game.Player.Sees("It will return soon"));
    }

    [Fact]
    public void TheMapCountsDownToTheLeadersReturnAndThenShowsHim()
    {
        const int Minute = 60;
        game.Change(player => player[new LocalServer.Section("purgatoryMonsterInfo", "[]")][0]["cdTime"] = player.Now + Minute);
        game.CloseDownTo<MainCtrl>();
        StoryMapController.Create(StoryKey.Purgatory);
        game.Settle();
        var plate = Interface.Find("StoryMapPanel/bossCtrl")!;
        // Both parts are fetched once and read again after the wait, so the plate has to change in
        // place for the test to pass.
        var (countdown, dirt) = (plate.Find("recoveryLab")!.Get<Countdown>()!, plate.Find("hpSlider")!);
        Assert.NotEmpty(countdown.Value);
        Assert.False(dirt.Active);
        // The wait covers the whole cooldown of 60; the client then has as long again to empty the
        // countdown.
        game.Console($"wait {Minute}");
        game.App.Until(() => countdown.Value == "", within: Minute);
        Assert.True(dirt.Active);
    }

    [Fact]
    public void HeroesOfSomeLandsLikeTheWork()
    {
        var row = StoryManager.Instance.GetPurgatory(First)!;
        battle.GoBy("PurgatoryPanel/fightBtn");
        foreach (var hero in battle.Row.Select(icon => icon.agent))
        {
            var attack = HeroManager.Instance.GetHeroInfoById(hero.id)!.GetAttrValue(BaseEntity.Types.AttributeType.Attack);
            // A hero whose Camp is among the row's Camps fights with 15 percent more: 1000 attack
            // becomes 1150, and stays 1000 for others.
            var factor = row.Camps.Contains(hero.heroEntity.Camp) ? 1.15f : 1;
            Assert.Equal(attack * factor, hero.baseBattleProp.Attack, 0.5f);
        }
    }
}
