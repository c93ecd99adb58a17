/*
 * Steers a game through the login screens for tests, as extension methods of TestGame. WalkUntil
 * is the core: it steps frames and presses the first button of WaysOn that can be reached, until a
 * condition holds; WalkIntoTown is that walk with the town as its end. SignUp and LogIn fill in
 * forms through Fill, which sends them and waits for the replies.
 */
namespace Sixways.Game.Tests.App;

/// <summary>A player at the login screens.</summary>
internal static class Visitor
{
    /// <summary>
    /// Bounds a walk, so that a stuck game fails with its state and topmost screen in place of
    /// hanging the run.
    /// </summary>
    private const int MostFrames = 20_000;

    // From the topmost kind of screen to the lowest.
    private static readonly string[] WaysOn =
    [
        "ConfirmDlg/confirmBtn", "ConfirmDlgTwo/confirmBtn", "NotifyPanel/closeBtn", "PvpBattleResultPanel/closeBtn",
        "MyTeamPanel/WndPanel/bar/close", "GameCreatePanel/startBtn", "KolvarLoginPanel/quickLoginBtn", "EnterGamePanel/netFailBtn",
        "EnterGamePanel/startBtn",
    ];

    public static LoginState? State => LoginManager.GetInstance()?.State;

    /// <summary>
    /// The main screen alone is not enough, as the loading screen may still be there with it.
    /// </summary>
    public static bool IsInTown => UIManager.Find<MainCtrl>() != null && Scenes.Find<LoadingSync>() == null;

    public static void Sees(this TestGame game, string key) => Assert.True(game.Player.Sees(LanguageTool.GetText(key)), key);

    /// <summary>Presses whatever leads on, each time the game waits, until the town is there. Fails when the game is stuck.</summary>
    /// <param name="giveUp">Clicks beside dialogs in place of confirming them.</param>
    public static void WalkIntoTown(this TestGame game, Action? eachFrame = null, bool giveUp = false) =>
        game.WalkUntil(() => IsInTown, eachFrame, giveUp);

    public static void WalkUntil(this TestGame game, Func<bool> isThere, Action? eachFrame = null, bool giveUp = false)
    {
        for (var frame = 0; !isThere(); frame++)
        {
            Assert.True(frame < MostFrames, $"Stuck in {State}, under {UIManager.GetInstance().PeakUIComponent()}.");
            eachFrame?.Invoke();
            if (Outside.Busy)
                Thread.Sleep(2);
            // While work outside the game is under way no game time passes, so timeouts in the
            // game don't depend on how fast the machine is. The short sleep above gives that work
            // real time.
            game.App.Step(1, Outside.Busy ? 0 : 0.1f);
            // The condition is asked again after the step, so that nothing is pressed once the
            // goal is reached.
            if (Outside.Busy || isThere() || WaysOn.FirstOrDefault(CanBePressed(game)) is not { } button)
                continue;
            // Giving up concerns the first entry, ConfirmDlg; other buttons are pressed as usual.
            if (giveUp && button == WaysOn[0])
                game.Player.Click(new Vector2(40, 40));
            else
                game.Player.Click(button);
        }
    }

    /// <summary>
    /// Opens the form if it isn't there yet, so it can be called again after a refusal. Pass
    /// repeated to send two passwords that differ.
    /// </summary>
    public static void SignUp(this TestGame game, string email, string password = "signpost", string? repeated = null)
    {
        if (UIManager.Find<KolvarSignUpController>() == null)
            game.Press("KolvarLoginPanel/signUpBtn");
        game.Fill("KolvarSignUpPanel", ("accountInput", email), ("passwordInput", password), ("repeatInput", repeated ?? password));
    }

    public static void LogIn(this TestGame game, string email, string password = "signpost") =>
        game.Fill("KolvarLoginPanel", ("accountInput", email), ("passwordInput", password));

    private static void Fill(this TestGame game, string form, params (string Field, string Text)[] entries)
    {
        foreach (var (field, text) in entries)
            Interface.Find($"{form}/{field}")!.Get<Field>()!.Value = text;
        game.Player.Click($"{form}/sendBtn");
        game.AwaitReplies();
    }

    /// <summary>
    /// Being active isn't enough: the button must also be what lies topmost at its own point, so
    /// one covered by a dialog is passed over.
    /// </summary>
    private static Func<string, bool> CanBePressed(TestGame game) =>
        path => Interface.Find(path) is { ActiveInTree: true } button && Interface.At(game.Player.PointOf(path)) == button;
}
