/*
 * Makes random moves in battles between camps and checks after each that no error was logged, that
 * at most one result is open and that somebody fights if there is none. The dice choose from a
 * list of moves, and a new battle is begun whenever none is running. At the end the test must find
 * its way out by going back alone, and nothing of the battle may remain. The names of the moves
 * are kept, so a failure can tell what led to it.
 */
namespace Sixways.Game.Tests.Battle.Camps;

/// <summary>A player who presses at random while camps fight, and whose server begins another battle when it likes.</summary>
public sealed class CampPlayerTests : IDisposable
{
    private const int UsualMoves = 150, LongMoves = 1500, UsualPlayers = 2;

    private static readonly string[] Battles =
    [
        "camp 10110101 300", "camp 10110101 10", "camp 20110101 200", "camp 50110101 200", "camp 90110102 300", "camp 10111101 300",
        "camp 190110101 300", "camp 170110101 300",
    ];

    private readonly TestGame game = new();
    private readonly List<string> done = [];
    private Random dice = null!;

    public CampPlayerTests() => game.Enter(advanced: true);

    public static TheoryData<int> Players => Seeds.Usually(UsualPlayers);

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Players))]
    public void EveryBattleHasOneWayOut(int seed)
    {
        (dice, Chance.Seed) = (new(seed), seed);
        // Repeated entries are weights: of 8 moves 3 press something and 2 wait. BeginAnother acts
        // only once in 4 times, so a battle is replaced in about 1 of 32 moves.
        Action[] moves = [PressSomething, PressSomething, PressSomething, Wait, Wait, StrikeEscape, LoseTheLine, BeginAnother];
        for (var move = 0; move < (Seeds.AreMany ? LongMoves : UsualMoves); move++)
        {
            if (PvpScheduler.Instance is null)
                Begin();
            var next = moves[dice.Next(moves.Length)];
            // Noted before the move is made, so that a move that fails is the last one in the
            // complaint.
            done.Add(next.Method.Name);
            next();
            game.AwaitScene();
            Look();
        }
        // Each try goes one step back and lets the game settle, and 40 tries without leaving the
        // battle count as a dead end.
        for (var tries = 0; PvpScheduler.Instance is not null; tries++)
        {
            Check(tries < 40, "There is no way out.");
            UIManager.GetInstance().PeakUIComponent()?.GoBack();
            game.Settle();
            game.AwaitScene();
        }
        game.CloseDownTo<MainCtrl>();
        game.AwaitScene();
        Check(Clock.Scale == 1 && PvpBattleController.Instance is null && Camera.Main is null, "The battle has left something.");
        Check(UIManager.GetInstance().GetUIAnchor().All<PvpBattleResultController>().Count == 0, "A result is left.");
    }

    private void Begin()
    {
        var battle = Battles[dice.Next(Battles.Length)];
        done.Add(battle);
        game.Console(battle);
        game.AwaitScene();
    }

    private void BeginAnother()
    {
        if (dice.Next(4) == 0)
            Begin();
    }

    private void PressSomething()
    {
        if (UIManager.GetInstance().PeakUIComponent() is not { } top || top.Object.All<HitBox>() is not { Count: > 0 } boxes)
            return;
        // Any other window on top is closed instead of pressed, which keeps the moves within the
        // battle and its result.
        if (top is not (PvpBattleController or PvpBattleResultController))
        {
            top.BackEnd();
            return;
        }
        var box = boxes[dice.Next(boxes.Count)];
        done.Add($"{top.Object.Name}/{box.Object.Name}");
        game.Player.Click(Interface.ToScreen(box.Transform.ToWorld(box.Centre).AsVector2()));
    }

    private void Wait() => game.App.Step(dice.Next(1, 120), 0.05f);

    private void StrikeEscape()
    {
        game.Player.Strike(Key.Escape);
        game.App.Step(2);
    }

    private void LoseTheLine()
    {
        // Goes on only when the dice show 0, once in 3 times.
        if (dice.Next(3) > 0)
            return;
        game.Server.Faults.HangUp(NetProtocol.HEART);
        game.Ask(NetProtocol.HEART);
    }

    private void Look()
    {
        Check(game.App.Errors.Count == 0, string.Join('\n', game.App.Errors));
        // A closed result may still hang under the anchor for a while, so only those not yet
        // closed are counted.
        var results = UIManager.GetInstance().GetUIAnchor().All<PvpBattleResultController>().Count(result => !result.IsClosed);
        Check(results <= 1, "There are two results.");
        // Without a result there must be players on the field or a battle still in play, else the
        // player would look at an empty field.
        if (PvpScheduler.Instance is { } scheduler && results == 0)
            Check(scheduler.View.Players.Any() || scheduler.Battle.IsPlay, "Nobody fights.");
    }

    private void Check(bool holds, string complaint)
    {
        if (holds)
            return;
        game.App.Errors.Clear();
        Assert.Fail($"{complaint}\nOn {UIManager.GetInstance().PeakUIComponent()}, after {string.Join(", ", done.TakeLast(14))}");
    }
}
