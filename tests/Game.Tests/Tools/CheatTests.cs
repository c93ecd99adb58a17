/*
 * Uses the cheat panel as a developer would and checks its effect in the managers for items,
 * story, quests, guides and the summit. Open brings up a game with the panel already there, and
 * each test disposes of the game it gets. One test leaves the client out and sends console
 * commands straight to a server that has no console.
 */
namespace Sixways.Game.Tests.Tools;

public sealed class CheatTests
{
    /// <summary>
    /// The panel's button is missing at first and works once developers are allowed.
    /// </summary>
    [Fact]
    public void TheCupboardIsThereForDevelopersOnly()
    {
        using var game = new TestGame().Enter();
        Assert.False(game.Player.Sees("Developers"));
        DeveloperConsole.Allow();
        // The town is loaded again after Allow, so that its menu is built with the permission in
        // force.
        MainScene.Load();
        game.AwaitScene();
        game.Player.Click("MainMenuPanel/cheatBtn");
        Assert.NotNull(UIManager.Find<CheatCtrl>());
    }

    [Fact]
    public void ItGivesWhatIsAskedForAndRefusesWhatIsNoNumber()
    {
        using var game = Open();
        var coins = KnapsackManager.Instance.GetItemNum(KnapsackType.Coin);
        Type("idInput", "10001");
        // No number has been typed yet. Neither this press nor the one after "many" may add
        // anything, which the count of 0 below shows for both.
        Press("addItemObj");
        Type("numInput", "many");
        Press("addItemObj");
        Assert.Equal(0, Held(KnapsackType.Coin));
        Type("numInput", "7");
        Press("addItemObj");
        Assert.Equal(7, Held(KnapsackType.Coin));

        Press("oneGetHeraldyBtn");
        Press("oneGetEmblemBtn");
        Assert.Equal((100, 100), (KnapsackManager.Instance.GetItemNum(31011), KnapsackManager.Instance.GetItemNum(65011)));

        void Type(string field, string text) => game.Player.Type("CheatPanel/" + field, text);
        void Press(string button) => game.Press("CheatPanel/" + button);
        // Counts what has been gained since the start, so the coins a new player owns don't
        // matter.
        int Held(int item) => KnapsackManager.Instance.GetItemNum(item) - coins;
    }

    [Fact]
    public void StoryQuestAndGuidesAreWhereTheyWereSentTo()
    {
        using var game = Open();
        game.Player.Type("CheatPanel/storyInput", "110202");
        game.Press("CheatPanel/storyBtn");
        Assert.True(StoryManager.Instance.IsPassId(110202));
        // Neither the step right after the one typed nor the later chapter may count as passed.
        Assert.False(StoryManager.Instance.IsPassId(110203) || StoryManager.Instance.IsPassId(120101));

        game.Player.Type("CheatPanel/mainLineInput", "5");
        game.Press("CheatPanel/mainLineBtn");
        Assert.Equal(5, TaskManager.Instance.GetCurMainLineTaskId());

        // Takes the fourth guide in order of number. The guides up to and including it must be
        // over, and those after it must not.
        var last = BaseGuideDataManager.Instance.GetTaskDic().Keys.Order().ElementAt(3);
        game.Player.Type("CheatPanel/gotoGuideInput", $"{last}");
        game.Press("CheatPanel/gotoGuideBtn");
        Assert.All(BaseGuideDataManager.Instance.GetTaskDic().Keys,
            guide => Assert.Equal(guide <= last, BaseGuideDataManager.Instance.IsEnd(guide)));
    }

    /// <summary>An empty field ends the step that is on.</summary>
    [Theory]
    [InlineData("", PeakGameState.OutGame32To16FirstDay)]
    [InlineData("4", PeakGameState.OutGame16TO8)]
    public void TheSummitGoesOn(string typed, PeakGameState expected)
    {
        using var game = Open();
        game.Player.Type("CheatPanel/betStateInput", typed);
        game.Press("CheatPanel/peakGameBtn");
        Assert.Equal(expected, PeakGameManager.Instance.gameState);
    }

    /// <summary>The client's hidden button protects nothing.</summary>
    [Theory]
    [InlineData(NetProtocol.CONSOLE_OPERATION, "{'module':'addBag','type':10000,'num':5}")]
    [InlineData(NetProtocol.CONSOLE_ADD_SOCIETY_ASSETS, "{}")]
    [InlineData(NetProtocol.CONSOLE_STAR_BATTLEFIELD_JUMP, "{'chapterId':1,'waveId':2}")]
    [InlineData(NetProtocol.ON_SERVER_BATTLE_CHECK, "{'id':1,'parentId':1101,'remainHp':100,'console':1}")]
    public void AServerWithoutTheConsoleRefusesItsCommands(int code, string fields)
    {
        using var server = new TestServer(options => options with { AllowConsole = false });
        // The rows write JSON with single quotes to stay readable inside C# strings; here they
        // become the double quotes that JSON demands.
        var reply = server.NewPlayer().Send(code, JsonValue.Parse(fields.Replace('\'', '"')));
        Assert.Equal(Refused.NotOpen, reply.GetInt("sc"));
    }

    /// <summary>
    /// Creates the panel directly, so neither the menu button nor the permission for it is needed.
    /// The caller owns the game and has to dispose of it.
    /// </summary>
    private static TestGame Open()
    {
        var game = new TestGame().Enter();
        CheatCtrl.Create();
        game.Settle();
        return game;
    }
}
