/*
 * Fights the trial stories from the hub to the payment, and checks what a day's end does to them.
 * The constructor enters the game and hands it to a BattleDriver, which fills the line-up, starts,
 * finishes and leaves battles. Two tests come to a level by clicking through panels; others use
 * Enter, which asks the manager for the first level directly. Stars, battle counts and the list of
 * used heroes are then read from the managers, and waiting 86400 seconds clears the last two but
 * not the stars.
 */
namespace Sixways.Game.Tests.Trials;

public sealed class TrialStoryTests : IDisposable
{
    // A kind that is open on the day at which the test server's clock stands.
    private const int Kind = 1;

    private readonly TestGame game = new();
    private readonly BattleDriver battle;

    public TrialStoryTests() => battle = new(game.Enter(advanced: true));

    private static TrialLandManager Trials => TrialLandManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ATrialIsEnteredFromTheHubWonPaidAndLeftForItsLevels()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.TrialLand);
        game.Settle();
        Assert.IsType<TrialLandController>(battle.Top).SetPage(2);
        // Forty steps of 0.05 make two seconds, in which the page comes to rest before its card is
        // clicked.
        game.App.Step(40, 0.05f);
        game.Player.Click("TrialLandPanel/10/card");
        game.Player.Click($"TrialStoryPanel/{Kind}");
        var coins = KnapsackManager.Instance.GetItemNum(KnapsackType.Coin);
        battle.GoBy("TrialLevelPanel/grid/0/battleBtn").Fill();
        // A 0 in the line-up is an empty place. The team is copied now, since it is compared only
        // after the battle has been left.
        var team = battle.LineUp.Where(hero => hero != 0).ToList();
        battle.Start();
        // In this battle the main hero has 0.4 of the lord's own health.
        Assert.Equal(0.4f, battle.State.agentManager.mainHeroAgent!.GetMaxHp() / LordHealth(), 0.01f);
        battle.State.agentManager.Decide();

        Assert.Equal(3, battle.Finish());
        Assert.Equal(coins + battle.State.plan.Gold, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));
        battle.Leave();
        Assert.IsType<TrialLevelPanelCtrl>(battle.Top);
        Assert.Equal((1, 3), (Trials.GetTrialStoryBattleCount(Kind), Trials.GetTrialStoryWaveStar(Kind, 1)));
        // Both sides are sorted, as the order in which the heroes were noted doesn't matter.
        Assert.Equal(team.Order(), PlayerInfo.Instance.trialStoryUsedHeroList.Order());

        game.Player.Click("TrialLevelPanel/grid/0/sweepBtn");
        game.AwaitReplies();
        // A sweep counts as a battle too: one fought and one swept make 2.
        Assert.Equal(2, Trials.GetTrialStoryBattleCount(Kind));
    }

    [Fact]
    public void TheLevelsOpenWhereThePlayerGoesOn()
    {
        game.Console("level 60");
        game.Change(player =>
        {
            // Six levels with three stars each make the seventh the next one.
            for (var level = 1; level <= 6; level++)
                player[new LocalServer.Section("trialStoryStar", "[]")]
                    .Add(new JsonValue { ["type"] = Kind, ["level"] = level, ["star"] = 3 });
        });
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.TrialStory, Kind);
        game.Settle();
        // The grid counts from 0, so 6 is the seventh level. Its button must be within reach
        // without any scrolling by the test.
        battle.GoBy("TrialLevelPanel/grid/6/battleBtn");
    }

    [Fact]
    public void ADefeatPaysTheCoinsThatHaveRainedAndItsHeroesRestUntilTomorrow()
    {
        // The battle may be lost only after some gold has fallen, or there would be no coins to
        // tell of.
        Enter().Fill().Start().RunUntil(() => ShowGoldManager.Instance.allTrailHurtGold > 0);
        battle.State.agentManager.DecideWith(0);
        Assert.Equal(0, battle.Finish());
        Assert.True(game.Player.Sees("Coins earned"));
        battle.Leave();

        var before = PlayerInfo.Instance.trialStoryUsedHeroList;
        Enter();
        // The proposed line-up leaves out whoever has fought here today.
        Assert.Empty(battle.LineUp.Intersect(before));
        // Tired heroes still stand in the row, and only placing one is answered with the reason.
        var tired = battle.Row.First(icon => PlayerInfo.Instance.trialStoryUsedHeroList.Contains(icon.agent.id)).agent.id;
        battle.Place(tired, 0);
        Assert.True(game.Player.Sees("already fought here today"));
        // Left without a fight, so that the second visit is not decided as a battle.
        battle.State.OnQuitGame();
        game.Settle();

        game.Console("wait 86400");
        game.Settle();
        Assert.Equal((0, 0), (Trials.GetTrialStoryBattleCount(Kind), PlayerInfo.Instance.trialStoryUsedHeroList.Count));
    }

    [Fact]
    public void ABattleThatMidnightOvertakesCountsForYesterdayThoughItsTrialIsClosedByThen()
    {
        Enter().Fill().Start();
        // The day passes between the start and the decision, so the result comes in when the trial
        // is already closed.
        game.Console("wait 86400");
        battle.State.agentManager.Decide();
        Assert.Equal(3, battle.Finish());
        Assert.Equal((false, 3), (Trials.IsOpen(Trials.GetTrialStoryEntity(Kind)!), Trials.GetTrialStoryWaveStar(Kind, 1)));
        // The stars are kept, but the battle and its heroes don't burden the new day.
        Assert.Equal((0, 0), (Trials.GetTrialStoryBattleCount(Kind), PlayerInfo.Instance.trialStoryUsedHeroList.Count));
    }

    [Fact]
    public void WhoseHeroesHaveAllHelpedHearsThatOnceTheLevelIsReached()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.TrialStory);
        // Writes each hero the player owns into the list of used ones, so that nobody is left to
        // send.
        game.Change(player => player[LocalServer.TrialStories.Used] = JsonValue.Array(
            player[LocalServer.Roster.Heroes].Select(hero => hero.GetInt("heroId"))));
        game.Settle();
        game.Player.Click($"TrialStoryPanel/{Kind}");
        game.Player.Click("TrialLevelPanel/grid/0/battleBtn");
        Assert.True(game.Player.Sees("All your heroes have helped today."));
        // The second level has two obstacles, no rested hero and an unbeaten first level, and the
        // answer names the level.
        Assert.Equal(LanguageTool.GetText("pass_pre_level"), Trials.WhyNot(Trials.GetTrialStoryWaveList(Kind)[1]));
    }

    private static float LordHealth() =>
        PlayerManager.Instance.GetPlayerMainHeroInfo().GetValueByType(BaseEntity.Types.AttributeType.TowerHp);

    private BattleDriver Enter() => battle.Arrive(() => Trials.EnterBattle(Trials.GetTrialStoryWaveList(Kind)[0]));
}
