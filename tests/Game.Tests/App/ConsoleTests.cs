/*
 * Starts a test game for each test and sends it console lines, by typing them into the panel or by
 * handing them straight to the console through Run. Success is judged by the windows and scenes
 * that follow, and by the answer text.
 */
namespace Sixways.Game.Tests.App;

/// <summary>Lines of the developers' console that lead somewhere: they get there, or say why not.</summary>
public sealed class ConsoleTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("story 110303")]
    [InlineData("trial 1")]
    [InlineData("chaos 100101")]
    [InlineData("purgatory 1311")]
    public void ABattleTakesLineUpAndStartAndLeadsBackToTheTown(string row)
    {
        game.Enter(advanced: true, "pass 3 10", "pass 3 10 2", "give 10010 900", "give 10020 10");
        var battle = new BattleDriver(game);
        ConsolePanel.Toggle();
        game.Player.Type("ConsolePanel/lineInput", $"fight {row}");
        // The key press is handed to the driver as the action that leads into the battle.
        battle.Arrive(() => game.Player.Strike(Key.Enter)).Fill().Start();
        Assert.Contains(battle.LineUp, hero => hero != 0);

        battle.State.OnQuitGame();
        game.AwaitScene();
        game.Settle();

        Assert.NotNull(UIManager.Find<MainCtrl>());
        Assert.Null(FightWnd.Instance);
    }

    [Fact]
    public void EveryFunctionAndBattleOpensOrSaysWhyNot()
    {
        game.Enter(advanced: true);
        string[] battles = ["cloister", "star", "guildboss", "wildboss", "worldboss", "herotrial", "checkpoint"];
        // The functions come from the game's own table, so a new row is tested without a change
        // here.
        var lines = Tables.Load<GameConfigFunction>().Root.Select(row => $"open {row.Id}").Concat(battles.Select(kind => $"fight {kind}"));
        List<string> silent = [];
        foreach (var line in lines)
        {
            var before = UIManager.GetInstance().GetUICount();
            var answer = Run(line);
            game.AwaitScene();
            game.Settle();
            // A line fails if its answer and the windows disagree, as with "Opened." and no new
            // window or a new window without that answer, and also if it says nothing.
            if ((answer == "Opened.") != UIManager.GetInstance().GetUICount() > before || answer == "")
                silent.Add($"{line}: {answer}");
            // The next line has to start from the same windows, as only their number is compared.
            game.CloseDownTo<MainCtrl>();
        }
        Assert.True(silent.Count == 0, string.Join('\n', silent));
    }

    /// <summary>
    /// Keeps the last answer that arrives before RunLine returns; without one it stays empty.
    /// </summary>
    private static string Run(string line)
    {
        var answer = "";
        DeveloperConsole.RunLine(line, text => answer = text);
        return answer;
    }
}
