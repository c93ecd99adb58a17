/*
 * Tests the star battlefield: its chapters of six battles, their chests, the red dot, and the rule
 * that limits which heroes may stand. The constructor enters an advanced game and hands it to a
 * BattleDriver. Tests that need a known rule call SetRule, which also opens the panel, and then go
 * into battle from there. Others jump ahead by a console command or write the "starChapter"
 * section, and one theory asks StarCondition directly without playing.
 */
using Sixways.LocalServer;
using static Sixways.Game.Tests.Support.BattleDriver;

namespace Sixways.Game.Tests.Trials;

public sealed class StarBattlefieldTests : IDisposable
{
    private static readonly Section Chapters = new("starChapter", "{}");

    private readonly TestGame game = new();
    private readonly BattleDriver battle;

    public StarBattlefieldTests() => battle = new(game.Enter(advanced: true));

    private static StarBattlefieldMgr Stars => StarBattlefieldMgr.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AChapterIsWonBattleByBattleAndItsChestOpensOnce()
    {
        // Fixes the rule, so that the six line-ups do not depend on whichever one the player would
        // have.
        SetRule(0);
        battle.GoBy("StarBattlefieldPanel/battleBtn");
        for (var wave = 1; wave <= 6; wave++)
        {
            battle.Fill().Start().State.agentManager.Decide();
            battle.Finish();
            // Counts down from 5 after the first battle to 0 after the sixth.
            Assert.Equal(6 - wave, Stars.LeftWaves(1));
            // Next leads on to another battle of the chapter. After the sixth there is none, so
            // the test leaves instead.
            if (wave < 6)
                battle.Next();
        }
        battle.Leave();
        Assert.Equal(2, Stars.currChapterId);
        game.Player.Click("StarBattlefieldPanel/scrollver/0/rewardObj");
        game.AwaitReplies();
        Assert.False(Stars.CanReceiveReward(1));
    }

    [Fact]
    public void TheMapOpensAtTheChapterThatIsFought()
    {
        // Puts the player at the second battle of chapter 9: chapter 8 is won, one battle of
        // chapter 9 is won and five are left, and chapter 10 is locked.
        game.Ask(NetProtocol.CONSOLE_STAR_BATTLEFIELD_JUMP, new() { ["chapterId"] = 9, ["waveId"] = 2 });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.StarBattlefield);
        game.AwaitReplies();
        Assert.Contains(LanguageTool.GetText("chapter_name_format", 9), game.Player.Texts("StarBattlefieldPanel/scrollver"));
        // Places count from 0, so 7, 8 and 9 are chapters 8, 9 and 10.
        Assert.Equal(["All battles won!", "5 battles left", "Locked"], Enumerable.Range(7, 3).Select(place =>
            game.Player.Text($"StarBattlefieldPanel/scrollver/{place}/stateLab")));
        // The chest already shows on the chapter being fought, and is missing from the locked one.
        Assert.Equal([true, true, false], Enumerable.Range(7, 3).Select(HasChest));
        game.Press("StarBattlefieldPanel/scrollver/7/rewardObj");
        // Closes whatever the reward has opened over the map before looking at the chest again.
        game.CloseDownTo<StarBattlefieldCtrl>();
        Assert.False(HasChest(7));

        static bool HasChest(int place) => Interface.Find($"StarBattlefieldPanel/scrollver/{place}/rewardObj")!.Active;
    }

    [Fact]
    public void TheSkyCallsForAFirstLookAndForChests()
    {
        // Two causes light the dot. This first one goes out when the map is opened; the second, a
        // chest that can be taken, is tested after the jump.
        Assert.True(RedDots.Instance.IsLit(WndType.StarBattlefield));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.StarBattlefield);
        game.AwaitReplies();
        Assert.False(RedDots.Instance.IsLit(WndType.StarBattlefield));

        game.Ask(NetProtocol.CONSOLE_STAR_BATTLEFIELD_JUMP, new() { ["chapterId"] = 3, ["waveId"] = 1 });
        RedDots.Instance.TouchAll();
        Assert.True(RedDots.Instance.IsLit(WndType.StarBattlefield));
        // The list is completed before the first claim, because each claim changes what
        // CanReceiveReward answers.
        foreach (var chapter in Stars.Chapters.Where(row => Stars.CanReceiveReward(row.ChapterId)).ToList())
            game.Ask(NetProtocol.ON_STAR_BATTLEFIELD_GET_PASS_REWARD, new() { ["chapterId"] = chapter.ChapterId });
        RedDots.Instance.TouchAll();
        Assert.False(RedDots.Instance.IsLit(WndType.StarBattlefield));
    }

    [Fact]
    public void TheFirstOtherRuleOfADayIsFree()
    {
        SetRule(0);
        var button = Interface.Find("StarBattlefieldPanel/rule/refreshBtn")!.Get<PriceButton>()!;
        Assert.Equal("Free", button.Price);
        game.Press("StarBattlefieldPanel/rule/refreshBtn");
        // The same button is read again, so its price has to change in place once the free refresh
        // is used.
        Assert.Equal("10", button.Price);
    }

    /// <summary>Another rule would cost diamonds, and there is no battle left that it could be for.</summary>
    [Fact]
    public void NobodyPaysForARuleAfterTheLastBattle()
    {
        game.Ask(NetProtocol.CONSOLE_STAR_BATTLEFIELD_JUMP, new() { ["chapterId"] = 10, ["waveId"] = 6 });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.StarBattlefield);
        game.AwaitReplies();
        game.Player.PointOf("StarBattlefieldPanel/rule/refreshBtn");
        // Writes the sixth battle of chapter 10 as won instead of fighting it. No battle is left
        // then, so NextWave is null and the rule's part of the page is hidden.
        game.Change(player => player[Chapters]["chapterInfo"].Find("chapterId", 10)!["waves"].Add(6));
        game.AwaitReplies();
        game.Settle();
        Assert.Null(Stars.NextWave);
        Assert.False(Interface.Find("StarBattlefieldPanel/rule")!.Active);
    }

    /// <summary>The rules of the first kinds ask for lands, those after them for a kind of damage, and the last for quality.</summary>
    [Theory]
    [InlineData(11)]
    [InlineData(61)]
    public void ARowOfHeroesTellsWhatTheRuleLooksAt(int condition)
    {
        SetRule(condition);
        battle.GoBy("StarBattlefieldPanel/battleBtn");
        var rule = battle.State.plan.Rule!;
        // Each hero's icon must bear a badge with just the text that the rule gives for that hero.
        Assert.All(battle.Row, icon => Assert.Contains(rule.Mark(icon.agent.id), icon.Object.All<Badge>().Select(badge => badge.Text)));
    }

    /// <summary>Three physical heroes at most, and then four magic ones at least.</summary>
    [Fact]
    public void TheRuleRefusesHeroesAndTheStart()
    {
        // Hero ids grouped by damage type, with type 1 as the physical heroes that condition 61
        // limits.
        var heroes = HeroManager.Instance.GetHeroInfoList().ToLookup(hero => hero.config.DamageType, hero => hero.heroId);
        SetRule(61);
        battle.GoBy("StarBattlefieldPanel/battleBtn");
        // Tries one hero more than the rule allows. The fourth must be refused with a message and
        // leave three in the line-up.
        foreach (var (place, hero) in heroes[1].Take(4).Index())
            Place(hero, place);
        Assert.True(game.Player.Sees("No more heroes of this kind"));
        Assert.Equal(3, PlacesOf(heroes[1]).Count());
        battle.State.OnQuitGame();
        game.Settle();

        SetRule(72);
        battle.GoBy("StarBattlefieldPanel/battleBtn");
        // Nobody has been placed for this rule, so the start is refused and gameStart stays false.
        game.Player.Click($"{Hud}/startBtn");
        Assert.False(battle.State.gameStart);
        Assert.True(game.Player.Sees("Place more Magic heroes."));
    }

    [Fact]
    public void TheRuleOfANewDayHoldsFromTheNextLineUpOn()
    {
        SetRule(0);
        battle.GoBy("StarBattlefieldPanel/battleBtn").Fill();
        var banned = HeroManager.Instance.GetHeroConfigById(battle.LineUp[0])!.Camp;
        // Condition 30 plus a land shuts out that land: a first hero of land 2 gives 32. DrawRule
        // is used because SetRule would close the battle that is being lined up.
        DrawRule(30 + banned);
        // The battle lined up under the old rule may still start. The line-up carried on by Next
        // is then judged by the new one and refused.
        battle.Start().State.agentManager.Decide();
        battle.Finish();
        battle.Next();
        game.Player.Click($"{Hud}/startBtn");
        Assert.False(battle.State.gameStart);
    }

    /// <summary>
    /// Type 1 with "2 3" allows at most two heroes of land 3, type 3 shuts out the land it names,
    /// and type 4 with "2" allows at most two different lands. Whoever is replaced no longer
    /// counts: with 1 1 2 standing, a hero of land 3 may replace id 2, leaving lands 1 and 3, but
    /// not id 1, which leaves 1, 2 and 3. Type 2 does not refuse the hero in its row, even with
    /// nobody placed.
    /// </summary>
    [Theory]
    [InlineData(1, "2 3", "3 3", 3, 0, false)]
    [InlineData(1, "2 3", "3 3 4", 3, 4, false)]
    [InlineData(1, "2 3", "3 3 4", 3, 3, true)]
    [InlineData(1, "2 3", "3 3", 4, 0, true)]
    [InlineData(3, "2", "", 2, 0, false)]
    [InlineData(4, "2", "1 1 2", 3, 0, false)]
    [InlineData(4, "2", "1 1 2", 3, 1, false)]
    [InlineData(4, "2", "1 1 2", 3, 2, true)]
    [InlineData(4, "2", "1 1 2", 1, 2, true)]
    [InlineData(2, "2 3", "", 1, 0, true)]
    public void TheRuleJudgesWhoeverWouldStandAfterwards(int type, string numbers, string placed, int camp, int replaced, bool isAllowed)
    {
        // A hero's id is its land, and ten more for each further one from there.
        List<int> standing = [];
        foreach (var land in Numbers(placed))
            standing.Add(land + 10 * standing.Count(other => other % 10 == land));
        StarChapterConditionEntity row = new() { Type = type, ConditionPara = { Numbers(numbers) } };
        var rule = new StarCondition(row, id => new HeroEntity { Id = id, Camp = id % 10 });
        // Adding 90 keeps the land, as 93 % 10 is 3, and sets the newcomer's id apart from those
        // standing. A replaced id of 0 matches nobody.
        Assert.Equal(isAllowed, rule.MayStand(camp + 90, replaced, standing));
    }

    /// <summary>He plays on elsewhere. What he leaves in it for another week comes by letter.</summary>
    [Fact]
    public void TheLastChestFillsEveryWeekThoughItsOwnerNeverLooksIn()
    {
        SetRule(0);
        var last = PackagedTables.Shipped.Load<GameConfigStarChapter>().Root[^1];
        // Stores the last chapter as fully won, with its first chest taken and nothing yet of the
        // weekly one.
        game.Change(player => player[Chapters]["chapterInfo"].Add(new JsonValue
        {
            ["chapterId"] = last.ChapterId, ["waves"] = JsonValue.Array(1, 2, 3, 4, 5, 6), ["recvChapter"] = 1,
            ["recvRepeat"] = 0, ["canRecvRepeat"] = 0,
        }));
        game.CloseDownTo<MainCtrl>();
        Assert.Equal((false, 0), (Stars.CanReceiveReward(last.ChapterId), ChestsInLetters()));
        WaitAWeek();
        // After one week the chest can be taken and no letter has come.
        Assert.Equal((true, 0), (Stars.CanReceiveReward(last.ChapterId), ChestsInLetters()));
        WaitAWeek();
        // The second week fills the chest again, so the one left untaken moves into a letter and
        // exactly one is found.
        Assert.Equal((true, 1), (Stars.CanReceiveReward(last.ChapterId), ChestsInLetters()));

        // A letter counts when it holds at least the full amount of each gift in the weekly
        // reward, whatever else is in it.
        int ChestsInLetters() => game.Server.Running.Read(player => player[new Section("letters", "[]")].Count(letter =>
            last.RepeatReward.All(gift => letter["rewardInfo"].Find("type", gift.Type).GetInt("num") >= gift.Num)));

        void WaitAWeek()
        {
            game.Console($"wait {7 * Days.Day}");
            game.AwaitReplies();
            game.Settle();
        }
    }

    private static IEnumerable<int> Numbers(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse);

    /// <summary>
    /// The line-up has a hero id for each place; this gives the indexes of the places where one of
    /// these heroes stands.
    /// </summary>
    private IEnumerable<int> PlacesOf(IEnumerable<int> heroes) =>
        battle.LineUp.Index().Where(stone => heroes.Contains(stone.Item)).Select(stone => stone.Index);

    /// <summary>
    /// Puts a hero on a stone as a player would: he is selected first, then the pointer is pressed
    /// and released on the place. The rule may refuse him, so callers check the line-up afterwards.
    /// </summary>
    private void Place(int hero, int place)
    {
        game.App.Step();
        FightWnd.Instance!.OnSelected(battle.State.agentManager.GetRosterAgent(hero)!);
        game.Player.Press(PointOf(place));
        game.Player.Release();
        game.AwaitReplies();
        game.Settle();
    }

    /// <summary>
    /// Closes down to the town first, so it can be called after another battle has been quit. The
    /// rule is written once the replies to opening the panel are in, so that these do not come
    /// after it.
    /// </summary>
    private void SetRule(int condition)
    {
        game.CloseDownTo<MainCtrl>();
        game.AwaitScene();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.StarBattlefield);
        game.AwaitReplies();
        DrawRule(condition);
        game.Settle();
    }

    /// <summary>
    /// Changes the player's section on the server and leaves the screens alone, which lets a test
    /// use it while a line-up is open.
    /// </summary>
    private void DrawRule(int condition) =>
        game.Change(player => player[Chapters]["conditionId"] = condition);
}
