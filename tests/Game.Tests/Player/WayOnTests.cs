/*
 * Follows the ways that the game's tables offer, from newly opened functions, quests and goals,
 * and checks that each ends at a page and not at a closed door. The broad tests walk whole tables
 * through Try, which navigates, notes a fault where the town is still on top, and returns to the
 * town for the next way. Their faults are gathered and reported together at the end. The other
 * tests take single ways and check the very page or tab that is reached.
 */
namespace Sixways.Game.Tests.Player;

/// <summary>
/// What the game announces is there, and every button that says Go leads somewhere, on the level at which the player first sees it.
/// </summary>
public sealed class WayOnTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> faults = [];

    private static GotoFucManager Navigation => GotoFucManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Raises the player level by level and tries what opens at each at that very level, since a
    /// function that works later may still be shut when it is announced.
    /// </summary>
    [Fact]
    public void WhatALevelOpensCanBeFoundAtOnce()
    {
        game.Enter(before: ["day 2", "chapterCheat 1", "chapterCheat 2", "chapterCheat 3"]);
        JoinAGuild();
        var announced = 0;
        for (var level = 2; level <= PlayerManager.Instance.playerMaxLevel; level++)
        {
            game.Console($"level {level}");
            // The celebration of the new level lies over the town. It has to go first, or Try
            // would take it for a page that has opened.
            game.CloseDownTo<MainCtrl>();
            var opened = Navigation.GetFunctionConfigOfLv(level);
            announced += opened.Count;
            // Rows up to LastScreen are screens themselves and are entered by their own id. Those
            // beyond it name in FunctionId the screen on which they are found.
            foreach (var row in opened)
                Try($"Level {level}, {LanguageTool.GetText(row.FunctionName)}",
                    row.Id <= OpenFunItem.LastScreen ? row.Id : row.FunctionId, row.FunctionValue);
            foreach (var quest in Tables.Load<GameConfigDailyTask>().Root.Where(quest => quest.OpenLevel == level && quest.FunctionId > 0))
                Try($"Level {level}, {LanguageTool.GetText($"daily_name_{quest.TaskId}")}", quest.FunctionId, quest.FunctionValue);
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // Guards against a table that yields few rows or none, with which the loop would find no
        // faults because it tried nothing.
        Assert.True(announced > 60, $"{announced}");
    }

    /// <summary>Not at the door of the house that it is a part of.</summary>
    [Theory]
    [InlineData(19, "CallAltarPanel/coinGear")]
    [InlineData(36, "TimeTemplePanel")]
    [InlineData(38, "StarBattlefieldPanel")]
    public void WhatHasJustOpenedIsEnteredAtItsOwnPage(int level, string page)
    {
        // Entering one level lower makes the console command a real step up, for instance from 18
        // to 19, so that the panel opens and its first card is what this level brings.
        game.Enter(before: $"level {level - 1}").Console($"level {level}");
        game.Settle();
        game.Press("PlayerLevelUpPanel/first/funBg");
        Assert.True(Interface.Find(page) is { ActiveInTree: true });
    }

    [Theory]
    [InlineData(6, "Hero Grades", "Grade")]
    [InlineData(8, "Hero Stars", "Star")]
    public void WhatRaisesAHeroIsEnteredAtTheTabThatBearsItsName(int level, string name, string tab)
    {
        game.Enter(before: $"level {level - 1}").Console($"level {level}");
        game.Settle();
        // The name may stand on any of the three cards. Single fails if it is on none or on two.
        var card = new[] { "first", "second", "third" }.Single(card => game.Player.Text($"PlayerLevelUpPanel/{card}/funName") == name);
        game.Press($"PlayerLevelUpPanel/{card}/funBg");
        var tabs = Interface.Find("HeroDetailPanel")!.Below<SubTabs>()!;
        Assert.Equal(tab, tabs[tabs.Index].Text);
    }

    /// <summary>A new level is told over the victory that has brought it, and names what to try next.</summary>
    [Fact]
    public void WhoSetsOutFromAPageOverAVictoryComesBackToThatPage()
    {
        var battle = new BattleDriver(game.Enter(advanced: true));

        OpenOverAVictory(WndType.LostCloister);
        battle.GoBy("LostCloisterPanel/button").Fill().Start().State.agentManager.DecideWith(0);
        battle.Finish();
        battle.Leave();
        Assert.IsType<LostCloisterController>(battle.Top);

        OpenOverAVictory(WndType.KingdomWar);
        game.Press("ArenaPanel/enemies/3/challengeBtn");
        new CampDriver(game).Fight<ArenaController>("TeamEmbattlePanel/saveEmbattleBtn");
        Assert.IsType<ArenaController>(battle.Top);

        void OpenOverAVictory(WndType mode)
        {
            // The battle is finished but not left, so the page opened next lies over its result. A
            // second battle is then started from that page, and leaving it must lead back there.
            battle.Enter(110101).Fill().Start().State.agentManager.DecideWith(100);
            battle.Finish();
            Navigation.GotoFunctionOfId(mode);
            game.AwaitReplies();
            game.Settle();
        }
    }

    /// <summary>The 7-Day Goals, each on its day, by a player who comes every evening.</summary>
    [Fact]
    public void TheGoalsOfTheFirstWeekLeadToWhatThePlayerHasOpen()
    {
        game.Enter();
        JoinAGuild();
        foreach (var goals in Tables.Load<GameConfigAchieveWeek>().Root.Where(goal => goal.FunctionId > 0).GroupBy(goal => goal.Day))
        {
            game.Console($"day {goals.Key}");
            // Day 1 is tried at level 10 and day 7 at level 40, five levels more for each day.
            game.Console($"level {5 * (goals.Key + 1)}");
            game.CloseDownTo<MainCtrl>();
            // Goals of one day that share a function are tried once, with the values of the first.
            // The same function is tried again on another day, when the level is different.
            foreach (var goal in goals.DistinctBy(goal => goal.FunctionId))
                Try($"Day {goals.Key}", goal.FunctionId, goal.FunctionValue);
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Not to the guild's street, on which there are many doors.</summary>
    [Fact]
    public void WhoeverIsToSignInAtTheGuildIsLedToThatPage()
    {
        const int Quest = 11, SignIns = 32;
        game.Enter(before: "level 30");
        JoinAGuild();
        game.AwaitReplies();
        game.Settle();
        int[] ways =
        [
            Tables.Load<GameConfigDailyTask>().Root.Single(quest => quest.TaskId == Quest).FunctionId,
            Tables.Load<GameConfigAchieveWeek>().Root.Single(goal => goal.TaskId == SignIns).FunctionId,
        ];
        foreach (var way in ways)
        {
            // Each way starts from the town, so that the page found at the end was not left open
            // by the way before.
            game.CloseDownTo<MainCtrl>();
            Navigation.GotoFunctionOfId(way);
            game.AwaitReplies();
            Assert.NotNull(UIManager.Find<SocietySignInController>());
        }
    }

    /// <summary>Not to those whom he has already.</summary>
    [Fact]
    public void WhoeverIsToMakeAFriendIsShownWhomHeCanAsk()
    {
        const int Friends = 30;
        game.Enter(before: "level 25");
        game.CloseDownTo<MainCtrl>();
        var goal = Tables.Load<GameConfigAchieveWeek>().Root.Single(row => row.TaskId == Friends);
        // The value goes along with the function, because it can choose the part of the page that
        // is shown. Here that must be the one with the bar for adding friends.
        Navigation.GotoFunctionOfId(goal.FunctionId, goal.FunctionValue);
        game.AwaitReplies();
        game.Settle();
        Assert.True(Interface.Find("FriendWnd/addBar") is { ActiveInTree: true });
    }

    /// <summary>On Hard there are other signs to win than on Normal.</summary>
    [Fact]
    public void ABattleThatIsAskedForIsOnTheMapThatOpens()
    {
        const int DoneOnNormal = 200000;
        game.Enter(before: ["level 60", "chapterCheat 1", "chapterCheat 2", "chapterCheat 3"]);
        // Quests and weekly goals are brought into one shape, and those with the same counter and
        // the same first value are tried once. An empty list of values counts as 0 in that
        // comparison.
        var asked = Tables.Load<GameConfigMainlineTask>().Root.Select(quest => (quest.TaskId, quest.FunctionId, quest.FunctionValue))
            .Concat(Tables.Load<GameConfigAchieveWeek>().Root.Select(goal => (goal.TaskId, goal.FunctionId, goal.FunctionValue)))
            .Where(way => way.TaskId > DoneOnNormal).DistinctBy(way => (way.TaskId, way.FunctionValue.FirstOrDefault())).ToList();
        Assert.Equal(4, asked.Count);
        foreach (var (counter, function, values) in asked)
        {
            Navigation.GotoFunctionOfId(function, values);
            game.Settle();
            // What remains of the counter is the number of the tab, counted from one, while Index
            // counts from zero. A counter of 200002 asks for the tab with index 1.
            Assert.Equal(counter - DoneOnNormal, UIManager.Find<StoryMapController>()!.Object.Below<SubTabs>()!.Index + 1);
            game.CloseDownTo<MainCtrl>();
        }
    }

    /// <summary>
    /// Done on the server's side without the guild screens. Ways that lead into the guild could not
    /// be judged for a player who has none.
    /// </summary>
    private void JoinAGuild() =>
        game.Change(static player => LocalServer.Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));

    /// <summary>
    /// Tries one way from the town and notes a fault instead of throwing, so that one run names all
    /// the ways that fail. It expects the town to be on top when it is called and leaves it so.
    /// </summary>
    private void Try(string what, int function, IReadOnlyList<int> values)
    {
        // Zero means that the table names no function. Nothing has been opened then, so there is
        // nothing to close either.
        if (function == 0)
        {
            faults.Add($"{what}: it leads nowhere.");
            return;
        }
        var isMade = Navigation.GotoFunctionOfId(function, values);
        game.AwaitReplies();
        game.Settle();
        // A way fails if the navigation refuses it, or if it claims success but the town is still
        // on top once the replies are in.
        if (!isMade || UIManager.GetInstance().PeakUIComponent() is MainCtrl)
            faults.Add($"{what}: {(WndType)function} does not open.");
        game.CloseDownTo<MainCtrl>();
    }
}
