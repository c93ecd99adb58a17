/*
 * Plays the hero trial through a whole running game: activating heroes, fighting bouts for score,
 * the rankings and the change of the week. Each test enters the game itself, because some need a
 * special clock. Most open the trial's page and wait for the server's replies before reading
 * HeroTrialManager. A bout needs activated heroes first; then BattleDriver fills the line-up and
 * runs until battleStop, after which the verdict has to arrive before the standing can be checked.
 * Dispose ends the game after each test.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Trials;

public sealed class HeroTrialTests : IDisposable
{
    /// <summary>
    /// One minute before midnight UTC between a Sunday and a Monday, in Unix seconds. Waiting 70
    /// seconds from here leads into the next week.
    /// </summary>
    private const long SundaysLastMinute = 1768175940;

    /// <summary>
    /// Key to the season's record in the player's document, through which a test sets scores
    /// directly instead of earning them.
    /// </summary>
    private static readonly Section Season = new("heroTrialSeason", "{}");

    private readonly TestGame game = new();

    private static HeroTrialManager Trial => HeroTrialManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoeverPointsAtASkillReadsOfTheLevelThatAPressShows()
    {
        game.Enter(advanced: true);
        HeroTrialCtrl.Create();
        game.AwaitReplies();
        game.Settle();
        var skill = Interface.Find("HeroTrialPanel/skills/0")!.Get<SkillItem>()!;
        // The hint is read before the press, so that it is what the player sees while he only
        // points.
        var hint = skill.Object.Get<HoverTip>()!.Text;

        game.Press("HeroTrialPanel/skills/0");
        var level = int.Parse(Interface.Find("SkillTipsPanel/level")!.Get<AttributeLine>()!.Value);
        // The expected hint is built from the level on the opened panel, so both places must agree
        // on the level.
        Assert.Equal(SkillItem.HintOf(SkillManager.Instance.GetSkillLevelConfig(skill.skillId, level)), hint);
        // At level 1 the comparison would also hold for a hint that ignored the hero's real level.
        Assert.True(level > 1);
    }

    /// <summary>From far down among the weakest he moves up to the other activated ones.</summary>
    [Fact]
    public void TheListFollowsAHeroWhomThePlayerActivates()
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HeroTrial);
        game.AwaitReplies();
        game.Settle();
        var list = Interface.Find("HeroTrialPanel/heroes")!.Get<UIEndlessList>()!;
        // The last owned hero in the list has the longest way up once he is activated, which makes
        // the move plain to see.
        var place = Trial.Heroes().ToList().FindLastIndex(hero => HeroManager.Instance.IsOwnHero(hero.Id));
        var hero = Trial.Heroes()[place].Id;
        list.RepositionNow(place);
        game.Press($"HeroTrialPanel/heroes/{place}/icon");
        Assert.Null(list.GetItemObj(0));
        game.Press("HeroTrialPanel/activateBtn");
        game.Press("CostConfirmDlg/confirmBtn");
        game.AwaitReplies();
        game.Settle();
        Assert.Equal(hero, Trial.Heroes()[0].Id);
        Assert.NotNull(list.GetItemObj(0));
    }

    [Fact]
    public void HeroesWhoseTimeIsUpMakeRoomForOthersAndTheWeekEndsWithALetter()
    {
        var battle = new BattleDriver(game.Enter(advanced: true));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HeroTrial);
        game.AwaitReplies();
        game.Settle();
        game.Player.Click("HeroTrialPanel/battleBtn");
        // Nobody is activated yet, so the button gives a message and no battle begins.
        Assert.True(game.Player.Sees("Activate a hero first."));
        // The ids are copied now, because activating a hero changes the order of the list and
        // later lookups by place would find others.
        var heroes = Trial.Heroes().Take(7).Select(hero => hero.Id).ToList();
        game.Press("HeroTrialPanel/activateBtn");
        game.Press("CostConfirmDlg/confirmBtn");
        game.AwaitReplies();
        Assert.True(Trial.SecondsOf(heroes[0]) > 100);
        // For an activated hero the button stays in sight but grey.
        Assert.True(Interface.Find("HeroTrialPanel/activateBtn")!.Get<PriceButton>() is { Grey: true, Object.ActiveInTree: true });
        // The first hero went through the buttons; the other six are activated directly to keep
        // the test short.
        heroes.Skip(1).ToList().ForEach(Trial.Activate);
        game.AwaitReplies();

        battle.GoBy("HeroTrialPanel/battleBtn").Fill();
        Assert.Equal(Trial.GetCurWaveEntity()!.BattleNum, battle.LineUp.Count(hero => hero != 0));
        Assert.True(battle.Start().Automatic().State.selfmotionBattle);
        // Adds score by hand, so that the bout brings at least 500 whatever happens in it.
        battle.State.AddHeroTrialIntegral(500);
        battle.RunUntil(() => battle.State.battleStop);
        game.AwaitReplies();
        game.Settle();
        // Seven were activated and two are left: the time of the five others ended with this bout.
        Assert.Equal(2, Trial.GetHadActivateHeroNum());
        game.Press("HeroTrialBattleEndPanel/continueBtn");
        // Continuing starts with empty places and without automatic fighting, although the bout
        // before had both set.
        Assert.Equal((0, false), (battle.LineUp.Count(hero => hero != 0), battle.State.selfmotionBattle));
        battle.Fill().Start().RunUntil(battle.State.GameStart);
        battle.RunUntil(() => battle.State.battleStop);
        game.AwaitReplies();
        game.Settle();
        game.Press("HeroTrialBattleEndPanel/quitBtn");
        game.AwaitScene();
        Assert.IsType<HeroTrialCtrl>(battle.Top);
        Assert.True(Trial.Standing.GetInt("myGroupScore") >= 500);
        // The price of activating this hero again within the week. It is back at 0 after the
        // week's change below.
        Assert.Equal(20, Trial.CostOf(heroes[0]));

        // The page stays open.
        game.Console("wait 604800");
        game.AwaitReplies();
        game.Settle();
        // The page may ask the server again while it settles after the new week, so the replies
        // are awaited a second time.
        game.AwaitReplies();
        Assert.Equal((2, 0, 0), (Trial.curWaveId, Trial.Standing.GetInt("myGroupScore"), Trial.CostOf(heroes[0])));
    }

    [Fact]
    public void WhoeverLeavesABoutLosesItsScoreAndKeepsTheTimeOfTheHeroesAndWhomHeLookedAt()
    {
        var battle = ActivateTheFirst();
        // ActivateTheFirst returns while its request is still on the way. The order of the list
        // and the seconds are only valid once it is answered.
        game.AwaitReplies();
        var hero = Trial.Heroes()[0].Id;
        var seconds = Trial.SecondsOf(hero);
        // Looks at another hero than the activated one, so that a page which simply falls back to
        // the first line is noticed.
        game.Press("HeroTrialPanel/heroes/2/icon");
        var shown = game.Player.Text("HeroTrialPanel/nameLab");
        battle.GoBy("HeroTrialPanel/battleBtn").Fill().Start().RunUntil(battle.State.GameStart);
        battle.State.AddHeroTrialIntegral(500);

        FightWnd.Instance!.OnSetWnd();
        game.Press("SettingWnd/quitBtn");
        game.AwaitScene();
        game.AwaitReplies();
        // The 500 points added above are gone, and the seconds are exactly those from before the
        // bout: leaving early costs no time.
        Assert.Equal((0, seconds), (Trial.Standing.GetInt("myGroupScore"), Trial.SecondsOf(hero)));
        Assert.Equal(shown, game.Player.Text("HeroTrialPanel/nameLab"));
    }

    /// <summary>A captain may begin while the verdict is on its way. Its window could not be closed there.</summary>
    [Fact]
    public void AVerdictThatComesDuringAnotherBattleCountsAndOpensNoWindowThere()
    {
        var battle = ActivateTheFirst();
        battle.GoBy("HeroTrialPanel/battleBtn").Fill().Start().RunUntil(battle.State.GameStart);
        battle.State.AddHeroTrialIntegral(500);
        // Builds a finished arena battle between two from the ladder, to have another battle on
        // the screen when the verdict comes.
        var other = game.Server.Running.Read(player => CampBattles.Document(
            player.Turn, PvpPlayId.Arena, [Opponents.OnLadder(player.Turn, 5)], [Opponents.OnLadder(player.Turn, 9)]));
        // Must be set before the bout ends, since the result is sent then. The reply is held back
        // until the returned action is called.
        var answer = game.Server.Faults.AnswerLate(NetProtocol.HERO_TRIAL_SUBMIT_BATTLE_RESULT);
        battle.RunUntil(() => battle.State.battleStop);

        PvpBattleLogManager.Instance.Replay(other);
        // The verdict is released only once the other battle is really there; earlier it would
        // meet the trial's own scene.
        game.App.Until(() => PvpBattleController.Instance is not null);
        answer();
        game.AwaitReplies();
        Assert.True(Trial.Standing.GetInt("myGroupScore") > 0);
        Assert.Null(UIManager.Find<HeroTrialBattleEndPanel>());
    }

    /// <summary>Others may overtake the player while he looks.</summary>
    [Fact]
    public void TheOpenPageHearsOfAnotherRankAndKeepsTheRest()
    {
        game.Enter(advanced: true);
        HeroTrialCtrl.Create();
        game.AwaitReplies();
        // The message holds the rank and nothing else. The client has to merge it into the
        // standing: the wave and the list of the group must still be there afterwards.
        game.Change(player => player.TellOnline(NetCall.HERO_TRIAL_UPDATE_RANK_INFO, new() { ["myGroupRank"] = 3 }));
        game.AwaitReplies();
        game.Settle();
        Assert.Equal("3", Interface.Find("HeroTrialPanel/myRank")!.Get<Fact>()!.Value);
        Assert.Equal((1, true), (Trial.curWaveId, Trial.Standing["groupRankInfo"].GetLength() > 0));
    }

    /// <summary>A season has more players than the list has lines.</summary>
    [Fact]
    public void TheOwnPlaceStandsBelowEachRankingUnderTheNameThatThePlayerTyped()
    {
        // The quotation marks show whether the name is escaped and read back properly on its way
        // through JSON.
        const string Name = "Tin \"Ear\"";
        game.Enter(advanced: true);
        Assert.Equal(0, game.Ask(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = JsonValue.Text(Name) }).GetInt("sc"));
        var page = HeroTrialRankRewardCtrl.Create(2).Object;
        game.AwaitReplies();
        game.Settle();
        var mine = page.Find("myRow")!.Get<RankRow>()!;
        Assert.Equal((0, Name, "Not ranked"), (mine.Rank, mine.Text, mine.Value));

        // One point in the season and a million in the week: the same player falls behind the last
        // listed line in one ranking and leads the other.
        game.Change(player => (player[Season]["season"], player[Season]["week"]) = (1, 1_000_000));
        Trial.Load();
        game.AwaitReplies();
        game.Settle();
        // His rank is greater than the number of lines sent, so it cannot have been found by
        // searching the list.
        Assert.Equal((true, "1"), (mine.Rank > Trial.Standing["seasonRankInfo"].GetLength(), mine.Value));

        game.Press("HeroTrialRankRewardPanel/0");
        var first = page.Find("ranks")!.Get<UIEndlessList>()!.GetItemObj(0)!.Get<RankRow>()!;
        // The other ranking goes by the week's score. There he is first, and the top line must be
        // marked as his own.
        Assert.Equal((1, Name, true), (mine.Rank, first.Text, first.Own));
    }

    /// <summary>The trial's page lies under the battle, and hears of the new day.</summary>
    [Fact]
    public void ABoutThatSundaysMidnightOvertakesCountsForItsWeekAndThePageComesBackWithTheNext()
    {
        var battle = new BattleDriver(game.Enter(advanced: true, $"clock {SundaysLastMinute}"));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HeroTrial);
        game.AwaitReplies();
        game.Settle();
        Trial.Heroes().Take(7).ToList().ForEach(hero => Trial.Activate(hero.Id));
        game.AwaitReplies();
        battle.GoBy("HeroTrialPanel/battleBtn").Fill().Start();
        // The bout is under way when midnight passes, so the trial's page below hears of the new
        // day while the old week's battle goes on.
        game.Console("wait 70");
        game.AwaitReplies();
        game.Settle();
        battle.State.AddHeroTrialIntegral(500);
        battle.RunUntil(() => battle.State.battleStop);
        game.AwaitReplies();
        game.Settle();
        Assert.True(Trial.Standing.GetInt("myGroupScore") >= 500, Trial.Standing.ToJson());
        // Assert.False also fails on null, so the button has to exist and be hidden.
        Assert.False(Interface.Find("HeroTrialBattleEndPanel/continueBtn")?.ActiveInTree, "Last week's stage is closed.");

        game.Press("HeroTrialBattleEndPanel/quitBtn");
        game.AwaitScene();
        game.AwaitReplies();
        Assert.Equal((2, 0), (Trial.curWaveId, Trial.Standing.GetInt("myGroupScore")));
        // The new week begins with a group score of 0, while the points of the bout remain in the
        // season's score.
        Assert.True(Trial.Standing.GetInt("mySeasonScore") >= 500);
    }

    /// <summary>
    /// Enters the game, opens the page and pays for the hero shown first. The activation is not
    /// awaited here, so a caller that reads its outcome must call AwaitReplies.
    /// </summary>
    private BattleDriver ActivateTheFirst()
    {
        var battle = new BattleDriver(game.Enter(advanced: true));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HeroTrial);
        game.AwaitReplies();
        game.Settle();
        game.Press("HeroTrialPanel/activateBtn");
        game.Press("CostConfirmDlg/confirmBtn");
        return battle;
    }
}
